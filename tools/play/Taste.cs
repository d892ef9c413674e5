using Game.Data;
using Game.World;

namespace Play;

/// <summary>
/// What a player believes in. Everybody does what the next lantern asks for. Only the sensible one follows the story, too, and reckons what
/// pays for itself; the others have made up their minds.
/// </summary>
/// <param name="Thinks">How much a wish seems to bring besides what it does, in shares of the income; null for what is never bought.</param>
sealed record Taste(string Name, Func<Wish, double?> Thinks)
{
    const int Few = 4;
    const double Dream = 1;                           // pays for itself as soon as it can be paid for

    static readonly Taste[] all =
    [
        new("sensible", _ => 0),
        new("dearest", wish => !IsRoom(wish) || wish.Building!.Order >= Dearest ? 0 : null),             // only the dearest classroom
        new("few", wish => !IsRoom(wish) || wish.Level > 1 || Rooms.Count < Few ? 0 : null),             // few classrooms, but high ones
        new("many", wish => IsRoom(wish) && wish.Level == 1 ? Dream : 0),                                // a new one before each level
        new("masters", wish => wish.Name.StartsWith(Wishes.Master) ? Dream : 0),                         // the best people first
        new("garden", wish => wish.Building?.TypeFlag is TypeFlag.Decoration or TypeFlag.Special ? Dream : 0),
        new("plain", wish => wish.Building?.TypeFlag is TypeFlag.Decoration or TypeFlag.Special ? null : 0),
    ];

    public static IReadOnlyList<Taste> All => all;

    public bool FollowsStory => this == all[0];

    static List<BuildingItem> Rooms => BuildingMgr.Instance.GetBuildingsByFuncType(FunctionType.Teaching);
    static int Dearest => Rooms.Max(room => room.Record.Order);

    public static Taste Find(string name) => all.FirstOrDefault(taste => taste.Name == name)
        ?? throw new ArgumentException($"There is no taste '{name}', only {string.Join(", ", all.Select(taste => taste.Name))}.");

    static bool IsRoom(Wish wish) => wish.Building?.FunctionType == FunctionType.Teaching;
}
