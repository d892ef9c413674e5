namespace Game.Framework;

/// <summary>Whoever would come if a master made room: what they can do, and how they take the bed of the one who goes.</summary>
public sealed record Newcomer(string Name, IReadOnlyCollection<int> Skills, Func<RoleLocalData, Refusal?> TakeBedOf);
