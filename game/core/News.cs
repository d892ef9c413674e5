namespace Game.Core;

/// <summary>A kind of news that the <see cref="Dispatcher"/> carries, and what comes along with it.</summary>
public sealed record News<T>(string Name);

/// <summary>News that say everything by their name.</summary>
public sealed record News(string Name);
