using System.Numerics;
using Engine;
using Game.Characters;
using Game.Core;
using Game.Data;
using Game.Economy;
using Game.Systems;
using Game.Traits;
using Game.World;

namespace Tests.Game;

/// <summary>
/// A player who keeps nothing as it is, and for whom money is no matter: builds and moves houses anywhere, also where they wall in others, hires
/// and dismisses, travels, and closes the game in the middle of everything.
/// </summary>
sealed class Restless
{
    readonly Playthrough game;
    readonly Random dice;
    readonly Func<Refusal?>[] acts;

    public Restless(Playthrough game, int seed)
    {
        this.game = game;
        dice = new(seed);
        acts = [Build, Build, Build, Build, Lift, Lift, Sell, Grow, Grow, Ask, Hire, Hire, Fire, Exchange, Learn, BuyLand, Use, Claim, Travel, Reopen, Call];
        User.TitleId = DB.TitleInfoTable.Count;
        TestGame.UnlockAll();
        GetRich();
    }

    /// <summary>What went wrong.</summary>
    public List<string> Slips { get; } = [];

    static GameManager Hand => GameManager.Instance;
    static AbilityMasterMgr Masters => AbilityMasterMgr.Instance;
    static IReadOnlyList<BuildingItem> Buildings => BuildingMgr.Instance.All;

    /// <summary>Does something. Whatever is refused may not have changed anything.</summary>
    public void Act()
    {
        GetRich();
        if (Hand.BuildingSelected is { } held)
        {
            Place(held);
            if (Hand.PutDown() != null) Hand.PutBack();
            return;
        }
        var act = Any(acts);
        var before = Standing();
        if (act() is { } refusal && Standing() != before) Slips.Add($"{act.Method.Name} was refused ({refusal.Key}): {before} became {Standing()}");
    }

    static void GetRich() => (User.Coin, User.Medal, User.Honor, User.Diamond) = (BigInteger.Pow(10, 14), 1_000_000, 1_000_000, 10_000);

    static string Standing() => $"{User.Coin} {User.Medal} {User.Honor} {User.Diamond}, {Buildings.Count} buildings, {Masters.AmList.Count} masters";

    T Any<T>(IReadOnlyList<T> things) => things[dice.Next(things.Count)];

    // ---- houses ----

    Refusal? Build()
    {
        var refusal = Hand.TakeNew(Any(DB.BuildingsInfoTable.All));
        if (refusal == null) Place(Hand.BuildingSelected!);
        return refusal;
    }

    void Place(BuildingItem building)
    {
        var footing = building.Footing;
        if (Footing.Everywhere.Where(at => footing.IsFreeAt(at.Cell, at.Rotate)).ToArray() is { Length: > 0 } free)
            (footing.Cell, footing.Rotate) = Any(free);
    }

    Refusal? Lift() => Hand.Move(Any(Buildings));
    Refusal? Sell() => Hand.Sell(Any(Buildings));
    Refusal? Grow() => Any(Buildings).LvUp();

    Refusal? Learn()
    {
        int id = Any(DB.BuildingsInfoTable.FindByTypeFlag(TypeFlag.Special).ToArray()).ID;
        return BuildingMgr.Instance.GetSpecialBuildLevel(id) == 0 ? BuildingMgr.Instance.UnlockSpecialBuild(id) : BuildingMgr.Instance.StarUpSpecialBuild(id);
    }

    Refusal? BuyLand() => MapMgr.Instance.NextPlot is { } plot ? MapMgr.Instance.Buy(plot) : null;

    Refusal? Use()
    {
        foreach (var building in Buildings.ToArray()) building.Node.Get<Toy>()?.Use();
        return null;
    }

    // ---- masters ----

    static Refusal? Ask()
    {
        Masters.RefreshMasters();
        return null;
    }

    static Refusal? Hire() => Candidate is { } candidate ? Masters.HireMaster(candidate) : null;
    Refusal? Fire() => Masters.AmList.Count > 4 ? Masters.FireMaster(Any(Masters.AmList)) : null;
    Refusal? Exchange() => Masters.AmList.Count > 0 && Candidate is { } candidate ? Masters.Exchange(Any(Masters.AmList), candidate) : null;

    static Refusal? Call() => Recruitment.Instance.LevelUp();

    static RoleLocalData? Candidate => Masters.WaitAMList.FirstOrDefault(master => master.State == UnitState.Free);

    // ---- gifts, and coming and going ----

    Refusal? Claim()
    {
        foreach (var task in TaskMgr.Instance.MainTask.Concat(User.SceneData.DailyTaskMap).Concat(User.SceneData.AchievementTaskMap).ToArray())
            TaskMgr.Instance.FinishTask(task);
        foreach (var letter in User.SceneData.MessageInfos.ToArray()) UserMessageMgr.Instance.GetReward(letter);
        return null;
    }

    Refusal? Travel()
    {
        int here = User.ShareData.Scene;
        return Leave(() =>
        {
            game.GoTo(Any(DB.SceneInfoTable.All.Where(school => school.ID != here).ToArray()).ID);
            game.Pass(dice.Next(60));
            game.GoTo(here);
        });
    }

    Refusal? Reopen() => Leave(() => game.StayAway(TimeSpan.FromMinutes(dice.Next(2000))));

    /// <summary>Whoever comes back finds the same houses and masters.</summary>
    Refusal? Leave(Action away)
    {
        var left = Own();
        User.IsRehearsal = false;
        away();
        User.IsRehearsal = true;
        if (left.Except(Own()).ToArray() is { Length: > 0 } lost) Slips.Add($"Nobody finds again: {string.Join(", ", lost)}");
        return null;

        static string[] Own() => [.. Buildings.Where(building => building.State == BuildingState.built)
            .Select(building => $"{building.BuildingName} {building.BuildingLv} at {building.BuildingPos}"), .. Masters.AmList.Select(master => $"{master}")];
    }
}
