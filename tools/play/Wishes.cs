using Game.Characters;
using Game.Core;
using Game.Data;
using Game.Economy;
using Game.Systems;
using Game.World;

namespace Play;

/// <summary>Something that could be bought: what it would bring each minute, and whether a task or a title asks for it.</summary>
/// <param name="Building">That is built or raised, and the level that it gets.</param>
readonly record struct Wish(
    string Name, Price Price, double Brings, bool IsGoal, Func<Refusal?> Act, BuildingsInfo? Building = null, int Level = 0);

/// <summary>Knows everything that the player could buy now, and guesses what it is worth as somebody would who knows the game.</summary>
sealed class Wishes
{
    public const string Asking = "asking around for masters", Master = "master of rank ";

    const int Lessons = 3;                            // that a student takes, more or less
    const double Soon = 5;                            // minutes in which a master should be within reach, or others are looked for
    const double Reserved = 15;                       // minutes for which ground waits for a building that a goal wants
    const double Crowded = 0.15;                      // of those who would enrol find no place
    const double Outshines = 5;                       // times as much earns what old classrooms have to make room for
    const double Shaken = 0.02;                       // of the income falls from a tree, or out of pockets when the drum is beaten
    const double Comfort = 0.01;                      // a level of what makes the day smoother
    const double OneLesson = 36 / 60.0;               // minutes, with the way there
    const double Bond = 0.25;                         // of the income comes with a bond, more or less
    const double Help = 0.04;                         // of what all halls earn is a star of a special building worth
    const double Half = 0.02;                         // of a bond is somebody worth whose other half is missing

    static readonly int moreForLessons = AttributeInfo.IdOf(AttributeEnum.WorkMoney, AttributeScope.Owner, AttributeDataType.PercentValue);

    readonly Queue<int> entered = new();

    static BuildingMgr Buildings => BuildingMgr.Instance;
    static AbilityMasterMgr Masters => AbilityMasterMgr.Instance;
    static GameManager Hand => GameManager.Instance;

    static List<BuildingItem> Rooms => Buildings.GetBuildingsByFuncType(FunctionType.Teaching);
    static double Coin(BuildingItem building) => (double)building.Base(AttributeEnum.Coin);
    static double CoinOf(BuildUpgradeInfo level) => (double)level.Gains.GetValueOrDefault((int)AttributeEnum.Coin);

    /// <summary>Students who enrol in a minute, over the last three.</summary>
    double Students => entered.Count == 0 ? 0.5 : Math.Max(0.5,
        (User.EnterSchoolNumber - entered.Peek()) * 60 / (entered.Count * Chronicle.Glance));

    static double LessonFee => Rooms.Average(Coin);

    /// <summary>Coins of one student from the gate to the farewell.</summary>
    static double Worth => 2 * Buildings.GetBuildingsByTypeFlag(TypeFlag.Classroom).Sum(Coin) + Lessons * LessonFee;

    static double Arrivals => Recruitment.Instance.RoleBornSecond * Chance;
    static double Chance => (double)Income.Instance.RoleEnterPercent / 10_000;
    double TurnedAway => Math.Max(0, Arrivals - Students);
    bool IsCrowded => TurnedAway > Crowded * Arrivals;

    /// <summary>Every class needs one, and some rest.</summary>
    static bool WantsMasters => Masters.AmList.Count < 1.3 * Buildings.All.Count(building => building.GetClassMasterNum() > 0);

    public void Look()
    {
        entered.Enqueue(User.EnterSchoolNumber);
        if (entered.Count > 180 / Chronicle.Glance) entered.Dequeue();
    }

    public IEnumerable<Wish> All(MissionInfo[] goals, double income) =>
    [
        .. Levels(goals, income), .. Houses(goals, income), .. Calls(goals), .. Hires(goals, income), .. Land(goals, income),
        .. Specials(goals, income), .. Scraps(),
    ];

    /// <param name="of">Which building, for example; -1 for any.</param>
    static bool Asks(MissionInfo[] goals, TaskCounter counter, int of = -1) =>
        goals.Any(goal => goal.CounterType == counter && (of < 0 || goal.RelatedID[0] == of));

    IEnumerable<Wish> Levels(MissionInfo[] goals, double income)
    {
        var nearest = Asks(goals, TaskCounter.Stars) ? Buildings.All.Where(building => building.MayLvUp() == null).MinBy(CostToStar) : null;
        foreach (var building in Buildings.All)
        {
            if (building.State != BuildingState.built || building.MayLvUp() != null || building.LvUpCost() is not { } cost) continue;
            var next = building.NextLevel()!;
            double brings = Students * CoinOf(next) * (2 + Lessons / (double)Rooms.Count);
            if (building.Record.FunctionType == FunctionType.Masters && Masters.IsMasterMax() && WantsMasters)
                brings += income / Masters.AmList.Count;
            if (next.Num > building.GetRoomStudentNum() && IsCrowded) brings += Worth / 4;
            if (building.Record.FunctionType is not (FunctionType.Teaching or FunctionType.Masters)) brings += income * Comfort;
            bool isGoal = Asks(goals, TaskCounter.HighestLevelOf, building.Record.ID) ||
                building == nearest;
            yield return new($"{building.BuildingName} level {next.Level}", cost, brings, isGoal, () => building.LvUp(),
                building.Record, next.Level);
        }
    }

    /// <summary>Coins for all levels up to the next star of a building.</summary>
    static double CostToStar(BuildingItem building)
    {
        double coins = 0;
        for (int level = building.BuildingLv + 1; ; level++)
        {
            var next = DB.BuildUpgradeInfoTable.FindByBuildIDAndLevel(building.Record.ID, level);
            if (next == null || next.TitleUnlock > User.TitleId) return double.MaxValue;
            coins += (double)next.Price;
            if (next.StarLevel > building.StarLv) return coins;
        }
    }

    IEnumerable<Wish> Houses(MissionInfo[] goals, double income)
    {
        bool IsNear(int id) => (double)DB.BuildingsInfoTable.FindByID(id)!.BuildCost().Coin < Reserved * income;
        bool isNewStarAsked = Asks(goals, TaskCounter.Stars) && Buildings.All.All(building => CostToStar(building) == double.MaxValue);
        HashSet<int> wanted = isNewStarAsked ? [] : [.. Missing(goals).Where(IsNear)];
        foreach (var row in DB.BuildingsInfoTable.All)
        {
            var use = row.FunctionType;
            bool isToy = row.ClickCooldown > 0;
            if (use == FunctionType.Masters ? User.GroundLv == 1 : wanted.Count > 0 && !isToy && !wanted.Contains(row.ID)) continue;
            if (row.Order == 0 || row.TypeFlag == TypeFlag.Special || row.MayBuild() != null) continue;

            var first = First(row);
            double brings = isToy ? income * Shaken : Students * CoinOf(first) * 2;
            if (IsCrowded && use == FunctionType.Teaching) brings += Math.Min(TurnedAway, first.Num / OneLesson / Lessons) * Worth;
            bool isHall = use is FunctionType.Exam or FunctionType.Graduation;
            if (IsCrowded && (IsFirst(row) || !WantsMasters) && isHall && IsFull(use)) brings += TurnedAway * Worth;
            if (use == FunctionType.Masters && Masters.IsMasterMax() && WantsMasters) brings += income / Masters.AmList.Count;
            if (IsForShow(row) && MapMgr.Instance.NextPlot == null) brings += income * Comfort;
            bool isBond = DB.FettersInfoTable.All.Any(bond => first.Skills.Contains(bond.FettersBuild) && IsComplete(bond, HabitsBut(null)));
            if (isBond) brings += income * Bond;
            bool isAsked = isBond && IsFirst(row) && Asks(goals, TaskCounter.Bonds) || IsFirst(row) && Asks(goals, TaskCounter.TimesOf, row.ID) ||
                Asks(goals, TaskCounter.HighestLevelOf, row.ID) || Asks(goals, TaskCounter.BuildingsOf, row.ID) ||
                Asks(goals, TaskCounter.BuildingsOfFunction, (int)use);
            bool isGoal = isAsked || isNewStarAsked && use == FunctionType.Teaching;      // for a new star none is sold that hangs already
            yield return new(row.Name, row.BuildCost(), brings, isGoal, () => Build(row, isAsked), row, 1);
        }
    }

    /// <summary>
    /// Buildings that the goals want and that may stand here. Land is dear, so they have the first choice, and the first land is for classrooms.
    /// </summary>
    static HashSet<int> Missing(MissionInfo[] goals) =>
        [.. goals.Where(goal => Buildings.GetBuildingsByID(goal.RelatedID.FirstOrDefault()) is var standing && goal.CounterType switch
            {
                TaskCounter.BuildingsOf => standing.Count < goal.Params,
                TaskCounter.HighestLevelOf or TaskCounter.TimesOf => standing.Count == 0,
                _ => false,
            }).Select(goal => goal.RelatedID[0]).Where(id => DB.BuildingsInfoTable.FindByID(id)!.MayBuild() == null)];

    IEnumerable<Wish> Calls(MissionInfo[] goals)
    {
        var recruitment = Recruitment.Instance;
        bool isGoal = Asks(goals, TaskCounter.RecruitmentLevel);
        if (recruitment.Next is { } next && (isGoal || !IsCrowded))
            yield return new($"recruitment {next.Level}", new(next.Price, next.Medal), Recruitment.Arrivals(next) * Chance * Worth, isGoal,
                recruitment.LevelUp);
    }

    /// <summary>Another master, or a better one in place of the least useful. It is not only rank that counts: some belong together.</summary>
    IEnumerable<Wish> Hires(MissionInfo[] goals, double income)
    {
        Masters.LoadAbilityMasterData();
        double lessons = Students * Lessons * LessonFee / Math.Max(1, Masters.AmList.Count);
        double Brings(MasterInfo master, IEnumerable<int> habits, int[] others) =>
            LessonBonus(habits) * lessons - (double)master.Wage + income * Bond * (Bonds([.. others, .. habits]) - Bonds(others));
        double Keeps(AbilityMaster master) => Brings(master.Info, master.RoleInfo.SkillList, HabitsBut(master));

        int? asked = goals.FirstOrDefault(goal => goal.CounterType == TaskCounter.MastersOfRarity)?.RelatedID[0];
        var staff = Masters.AmList.Where(master => asked == null || master.GetRare() < asked);
        var weakest = Masters.IsMasterMax() ? staff.MinBy(Keeps) : null;
        if (weakest == null && Masters.IsMasterMax()) yield break;
        int[] others = HabitsBut(weakest);
        double bonds = Bonds(HabitsBut(null));

        double least = weakest != null ? Keeps(weakest) : 0;
        bool areBondsAsked = User.IsOpen(UnlockSystemEnum.FetterState) && Asks(goals, TaskCounter.Bonds);
        bool IsMissing(IEnumerable<int> habits) => areBondsAsked && Bonds([.. others, .. habits]) > bonds + 0.5;
        bool IsBetter(MasterInfo master, IEnumerable<int> habits) => weakest == null ||
            master.Rare >= weakest.GetRare() && (Brings(master, habits, others) > least || master.Rare >= asked);
        bool IsGood(MasterInfo master, IEnumerable<int> habits) => IsBetter(master, habits) &&
            (master.Rare >= (asked ?? 2) || IsMissing(habits)) && (double)master.Price < Soon * income;

        bool isAnybodyGood = false;
        foreach (var candidate in Masters.WaitAMList.Where(candidate => candidate.State == UnitState.Free).ToArray())
        {
            var (info, habits, price) = (DB.MasterInfoTable.FindByID((int)candidate.TableId)!, candidate.SkillList, Masters.GetPrice(candidate));
            if (!IsBetter(info, habits)) continue;
            isAnybodyGood |= IsGood(info, habits);
            double brings = Brings(info, habits, others) - least;
            if (weakest == null && WantsMasters) brings += income / Masters.AmList.Count;
            yield return new(Master + info.Rare, new(price), brings, Asks(goals, TaskCounter.Masters) || IsMissing(habits) || info.Rare >= asked,
                () => weakest != null ? Masters.Exchange(weakest, candidate) : Masters.HireMaster(candidate));
        }
        bool isSomebodyElse = DB.MasterInfoTable.FindByType(MasterPool.Normal).Any(master => master.TitleUnlock <= User.TitleId &&
            Masters.AmList.All(hired => hired.Info != master) && IsGood(master, master.RandomSkills.Keys));
        if (!isAnybodyGood && isSomebodyElse && (double)Masters.RefreshPrice < income)
            yield return new(Asking, new(Masters.RefreshPrice), income / 30, asked != null, Masters.RefreshMasters);
    }

    /// <summary>How many times its fee a lesson brings in addition, by what a master's skills always do.</summary>
    static double LessonBonus(IEnumerable<int> skills) => skills.Select(id => DB.BaseSkillInfoTable.FindByID(id)!)
        .Where(skill => skill.CastType == CastType.Always).Sum(skill => (double)skill.Args.GetValueOrDefault(moreForLessons)) / Share;

    /// <summary>How many bonds a staff has. One value for all of them together, so that no exchange can be undone by another.</summary>
    static double Bonds(int[] habits) =>
        DB.FettersInfoTable.All.Sum(bond => IsComplete(bond, habits) ? 1 : bond.GroupID.Any(habit => habits.Contains(habit)) ? Half : 0);

    static int[] HabitsBut(AbilityMaster? one) => [.. Masters.AmList.Where(master => master != one).SelectMany(master => master.RoleInfo.SkillList)];

    /// <summary>The masters of a bond are there, or would be. The hall is built for them.</summary>
    static bool IsComplete(FettersInfo bond, int[] habits) => bond.GroupID.All(member => member == bond.FettersBuild || habits.Contains(member));

    static IEnumerable<Wish> Land(MissionInfo[] goals, double income)
    {
        if (MapMgr.Instance.NextPlot is { } plot && User.TitleId >= plot.TitleUnlock)
            yield return new($"land {plot.LevelRequire}", new(plot.UnlockPrice), income / 20, Asks(goals, TaskCounter.LandLevel),
                () => MapMgr.Instance.Buy(plot));
    }

    /// <summary>Their stars cost honour, too. Whoever has as many students as the school's name allows saves it for a better name.</summary>
    static IEnumerable<Wish> Specials(MissionInfo[] goals, double income)
    {
        bool isFull = User.RoleNumber > 0.9 * Buildings.StudentLimit;
        foreach (var row in DB.BuildingsInfoTable.FindByTypeFlag(TypeFlag.Special))
        {
            int star = Buildings.GetSpecialBuildLevel(row.ID);
            bool isGoal = Asks(goals, TaskCounter.BuildingsOfFunction, (int)row.FunctionType), isLandFree = isGoal || Missing(goals).Count == 0;
            if (star > 0 && isLandFree && Buildings.GetSpecialBuildSate(row.ID) == SpecialBuildSate.UnBuild)
                yield return new(row.Name, default, income * Help * star, isGoal, () => Build(row), row, star);
            if (Buildings.GetSpecialBuildCost(row.ID) is { } cost && (star > 0 || isLandFree) && !Lacks(cost.Fragments) &&
                cost.Honor <= (isFull ? 0 : User.Honor))
                yield return new($"{row.Name} star {star + 1}", cost, income * Help, isGoal && star == 0,
                    () => star > 0 ? Buildings.StarUpSpecialBuild(row.ID) : Buildings.UnlockSpecialBuild(row.ID), row, star + 1);
        }
    }

    /// <summary>What the shop has today for the next stars of special buildings.</summary>
    static IEnumerable<Wish> Scraps()
    {
        var missing = DB.BuildingsInfoTable.FindByTypeFlag(TypeFlag.Special)
            .Select(row => Buildings.GetSpecialBuildCost(row.ID)?.Fragments ?? default)
            .Where(Lacks).Select(scraps => scraps.Item).ToHashSet();
        foreach (int id in User.ShareData.TimeShopProductState.Keys)
            if (DB.ShopInfoTable.FindByID(id) is { } offer && missing.Contains(offer.Items) && !ShopMgr.Instance.GetTimeShopProductSate(id))
                yield return new(offer.ItemName, offer.Cost(), 1, false, () => ShopMgr.Instance.Shopping(ShoppingType.Resources, id));
    }

    static bool Lacks((int Item, int Number) scraps) => User.GetFragmentNumber(scraps.Item) < scraps.Number;

    static bool IsFull(FunctionType use)
    {
        var (taken, all) = Buildings.GetFuncBuildingLineUpNum(use);
        return taken > 0.8 * all;
    }

    /// <summary>
    /// Makes room for what is needed: what the least of the others earned is soon forgotten, and for a goal a special building goes, which comes
    /// back as it was. But nothing goes that a goal asks for, or it would come back at once, in place of what has just been built.
    /// </summary>
    static Refusal? Build(BuildingsInfo row, bool isGoal = false)
    {
        if (Hand.TakeNew(row) is { } refusal) return refusal;
        if (!Surveyor.FindPlace(Hand.BuildingSelected!))
        {
            bool isShop = row.TypeFlag == TypeFlag.Special, isNeeded = isGoal || isShop || row.TypeFlag == TypeFlag.Classroom;
            var old = isNeeded ? Surveyor.InTheWayOf(Hand.BuildingSelected!, Spare(row, isGoal)) : [];
            Hand.PutBack();
            double worth = isShop ? Help * Buildings.GetSpecialBuildLevel(row.ID) * Rooms.Sum(Coin) / 2
                : row.FunctionType != FunctionType.Teaching ? Rooms.Sum(Coin) / (IsFirst(row) ? 2 : 4)
                : (isGoal ? Rooms.Sum(Coin) : CoinOf(First(row))) / Outshines;
            if (old.Count == 0 || old.Sum(isGoal ? Coin : Earns) > worth) return new("Build_NoRoom");
            foreach (var building in old) Hand.Sell(building);
            Hand.TakeNew(row);
            Surveyor.FindPlace(Hand.BuildingSelected!);
        }
        if (Hand.PutDown() is not { } noRoom) return null;
        Hand.PutBack();
        return noRoom;
    }

    /// <summary>It works by standing there, and can be sold again.</summary>
    static bool IsForShow(BuildingsInfo row) => row is { FunctionType: FunctionType.Decoration, ClickCooldown: 0 };

    static bool IsFirst(BuildingsInfo row) => Buildings.GetBuildingsByID(row.ID).Count == 0;

    static BuildUpgradeInfo First(BuildingsInfo row) => DB.BuildUpgradeInfoTable.FindByBuildIDAndLevel(row.ID, 1)!;

    static bool HasTwin(BuildingItem building) => Buildings.GetBuildingsByID(building.Record.ID).Count > 1;

    /// <summary>What a building adds to the fee of a lesson. Shops and bathhouses help all halls, and more with each star.</summary>
    static double Earns(BuildingItem building) =>
        building.Record.TypeFlag == TypeFlag.Special ? Help * building.BuildingLv * Rooms.Sum(Coin) : Coin(building);

    /// <summary>What could go for a new building, the least useful first. While stars are asked for, only another goal is worth one.</summary>
    static IEnumerable<BuildingItem> Spare(BuildingsInfo row, bool isGoal)
    {
        MissionInfo[] goals = [.. Goals.Unpaid.Union(Goals.Open)];
        bool areStarsAsked = Asks([.. Goals.Open], TaskCounter.Stars);
        bool IsAsked(BuildingItem building) => areStarsAsked && !isGoal && building.StarLv > 0 || goals.Any(goal => goal.CounterType switch
        {
            TaskCounter.BuildingsOfFunction => goal.RelatedID[0] == (int)building.Record.FunctionType &&
                Buildings.GetBuildingsByFuncType(building.Record.FunctionType).Count <= goal.Params,
            TaskCounter.BuildingsOf => goal.RelatedID[0] == building.Record.ID && Buildings.GetBuildingsByID(building.Record.ID).Count <= goal.Params,
            TaskCounter.HighestLevelOf => goal.RelatedID[0] == building.Record.ID &&
                Buildings.GetBuildingsByID(building.Record.ID).MaxBy(twin => twin.BuildingLv) == building,
            TaskCounter.Bonds => !HasTwin(building) && DB.FettersInfoTable.All.Any(bond => First(building.Record).Skills.Contains(bond.FettersBuild)),
            _ => false,
        });
        return Buildings.All.Where(building => IsForShow(building.Record) || building.Record.TypeFlag == TypeFlag.Special ||
                building.Record.FunctionType == FunctionType.Teaching)
            .Where(building => building.State == BuildingState.built && building.Record != row && building.MaySell() == null && !IsAsked(building))
            .OrderByDescending(building => IsForShow(building.Record)).ThenBy(building => areStarsAsked ? building.StarLv : 0)
            .ThenByDescending(HasTwin).ThenBy(Earns).ToArray();
    }
}
