using Game.Framework;
using Game.World;

namespace Game.UI;

/// <summary>Leads to where one gets on with a task: a card of the building book, a building in the yard, or a page.</summary>
static class TaskWay
{
    const float Journey = 0.6f;                       // seconds

    static UIMgr Screens => UIMgr.Instance;
    static CameraController Camera => CameraController.Instance;

    public static void Go(MissionInfo task)
    {
        Screens.ShowYard();
        switch (task.CounterType)
        {
            case TaskCounter.BuildingsOf: Buy(task); break;
            case TaskCounter.Buildings or TaskCounter.CoinsSpent: Screens.OpenUIPage(UIDefined.BuildView, 0); break;
            case TaskCounter.BuildingsOfFunction:
                if (DB.BuildingsInfoTable.All.Where(row => row.Order > 0 && (int)row.FunctionType == task.RelatedID.FirstOrDefault())
                    .MinBy(row => row.MayBuild() != null) is { } missing) BuildViewController.OpenAt(missing);
                break;
            case TaskCounter.HighestLevelOf or TaskCounter.BuildingsOfLevel or TaskCounter.BuildingsOfStar:
                if (Best(task) is { } house) Camera.OpenBuildLvUpView(house);
                else Buy(task);
                break;
            case TaskCounter.TimesOf or TaskCounter.TimesUsed or TaskCounter.TimesTouched:
                if (Best(task) is { } thing) Camera.FlyTo(thing.Node.WorldPosition, Journey);
                else Buy(task);
                break;
            case TaskCounter.LandLevel:
                if (MapMgr.Instance.NextPlot is { BlockUnlock: var at }) Camera.FlyTo(new(at[0], 0, at[1]), Journey);
                break;
            case TaskCounter.Masters or TaskCounter.MastersOfRarity or TaskCounter.MastersFromStudents:
                Screens.OpenUIPage(UIDefined.AbilityMasterView);
                break;
            case TaskCounter.Bonds: AbilityMasterViewController.OpenBonds(); break;
            case TaskCounter.RecruitmentLevel:
                if (Screens.IsDone(User.MayUse(UnlockSystemEnum.StudentSys))) Screens.OpenUIPage(UIDefined.AnnounceView);
                break;
            case TaskCounter.Graduates:
                if (BuildingMgr.Instance.GetBuildingsByFuncType(FunctionType.Graduation) is [var hall, ..]) Camera.FlyTo(hall.Node.WorldPosition, Journey);
                break;
            case TaskCounter.Stars:
                if (Cheapest is { } next) Camera.OpenBuildLvUpView(next);
                break;
            // The headmaster's page shows where the students' road is too narrow.
            case TaskCounter.TitleGoals or TaskCounter.Times or TaskCounter.TimesOfKind or TaskCounter.Enrolled:
                Screens.OpenUIPage(UIDefined.UserInfoView);
                break;
            case TaskCounter.Rank:
                if (Screens.IsDone(User.MayUse(UnlockSystemEnum.TitleSys))) Screens.OpenUIPage(UIDefined.YearConfirmView3);
                break;
            // These have no place of their own: they are done in the yard.
            case TaskCounter.Once or TaskCounter.Logins or TaskCounter.LoginsInRow or TaskCounter.HonorLevel or TaskCounter.Students or
                TaskCounter.LandBuiltUpon or TaskCounter.Amount or TaskCounter.AmountOfHonor or TaskCounter.AmountOfMedals or
                TaskCounter.CoinsEarned or TaskCounter.Coins or TaskCounter.CoinsInUnit or TaskCounter.MoneySpeed or TaskCounter.HonorSpeed or
                TaskCounter.StudentSpeed or TaskCounter.FinishSpeed:
                break;
            default: App.Log.WarnOnce($"Nobody knows where to get on with {task.CounterType}."); break;
        }
    }

    /// <summary>Nothing can be done for it yet: the page or the hall that it wants comes later, maybe with another school.</summary>
    public static bool IsFarOff(TaskMapData task)
    {
        if (DB.MissionInfoTable.FindByID(task.Id) is not { } info) return true;
        if (info.CounterType == TaskCounter.RecruitmentLevel) return User.MayUse(UnlockSystemEnum.StudentSys) != null;
        bool isOfBuildings = info.CounterType is TaskCounter.BuildingsOf or TaskCounter.HighestLevelOf or TaskCounter.BuildingsOfLevel
            or TaskCounter.BuildingsOfStar or TaskCounter.TimesOf or TaskCounter.TimesUsed or TaskCounter.TimesTouched;
        int wanted = info.CounterType == TaskCounter.BuildingsOf ? (int)info.Params : 1;       // those under construction are on their way
        return isOfBuildings && info.RelatedID.Sum(id => BuildingMgr.Instance.GetBuildingsByID(id).Count) < wanted
            && info.RelatedID.All(id => DB.BuildingsInfoTable.FindByID(id)?.MayBuild() != null);
    }

    static void Buy(MissionInfo task)
    {
        if (DB.BuildingsInfoTable.FindByID(task.RelatedID.FirstOrDefault()) is { } row) BuildViewController.OpenAt(row);
    }

    /// <summary>Of those with another star to come, the one that grows for the least: every star takes some levels.</summary>
    static BuildingItem? Cheapest => BuildingMgr.Instance.All.Where(building => building.MayLvUp() == null &&
        DB.BuildUpgradeInfoTable.All.Any(level => level.BuildID == building.Record.ID && level.StarLevel > building.StarLv))
        .MinBy(building => building.LvUpCost()!.Value.Coin);

    /// <summary>The one that is nearest to what the task wants.</summary>
    static BuildingItem? Best(MissionInfo task) =>
        task.RelatedID.SelectMany(BuildingMgr.Instance.GetBuildingsByID).MaxBy(building => building.BuildingLv);
}
