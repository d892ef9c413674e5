using Game.Data;
using Game.World;

namespace Play;

/// <summary>
/// What a player believes in. Everybody does what the next lantern and the next school ask for. Those who follow the story, too, reckon
/// what pays for itself; the others have made up their minds.
/// </summary>
/// <param name="Thinks">How much a wish seems to bring besides what it does, in shares of the income; null for what is never bought.</param>
/// <param name="LeavesOut">Takes something out of the game, to see what it is worth.</param>
sealed record Taste(string Name, Func<Wish, double?> Thinks, bool FollowsStory = false, Action? LeavesOut = null)
{
    const int Few = 4;
    const double Dream = 1;                           // pays for itself as soon as it can be paid for

    static readonly Taste[] all =
    [
        new("sensible", _ => 0, true),
        new("bondless", _ => 0, true, () =>
        {
            foreach (var skill in DB.BaseSkillInfoTable.All)
                if (skill.FettersID > 0) skill.Args.Clear();
        }),
        new("shopless", wish => wish.Building?.TypeFlag == TypeFlag.Special ? null : 0, true),
        new("alike", _ => 0, true, () =>              // a legend brings no more than anybody else, and teaches no better
        {
            for (int rank = 111; rank <= 114; rank++) DB.BaseSkillInfoTable.FindByID(rank)!.Args.Clear();
            var common = DB.MasterInfoTable.All.First(master => master.Rare == 1).Random;
            foreach (var master in DB.MasterInfoTable.All) master.Random = common;
        }),
        new("dearest", wish => !IsRoom(wish) || wish.Building!.Order >= Dearest ? 0 : null),             // only the dearest classroom
        new("few", wish => !IsRoom(wish) || wish.Level > 1 || Rooms.Count < Few ? 0 : null),             // few classrooms, but high ones
        new("many", wish => IsRoom(wish) && wish.Level == 1 ? Dream : 0),                                // a new one before each level
        new("masters", wish => wish.Name.StartsWith(Wishes.Master) ? Dream : 0),                         // the best people first
        new("garden", wish => wish.Building?.TypeFlag is TypeFlag.Decoration or TypeFlag.Special ? Dream : 0),
        new("plain", wish => wish.Building?.TypeFlag is TypeFlag.Decoration or TypeFlag.Special ? null : 0),
    ];

    public static IReadOnlyList<Taste> All => all;

    static List<BuildingItem> Rooms => BuildingMgr.Instance.GetBuildingsByFuncType(FunctionType.Teaching);
    static int Dearest => Rooms.Max(room => room.Record.Order);

    public static Taste Find(string name) => all.FirstOrDefault(taste => taste.Name == name)
        ?? throw new ArgumentException($"There is no taste '{name}', only {string.Join(", ", all.Select(taste => taste.Name))}.");

    static bool IsRoom(Wish wish) => wish.Building?.FunctionType == FunctionType.Teaching;
}
