using Engine.Ui;
using Game.Characters;
using Game.Economy;
using Game.Framework;
using Game.Systems;
using Game.Traits;
using Game.World;

namespace Game.Start;

/// <summary>
/// For play-testing: whatever is written here, the player has. What is left empty stays as it is. A tapped building comes into the
/// hand.
/// </summary>
public sealed class GMView : Component
{
    const int Cards = 10;                             // drawn at a time
    const int Decided = 4;                            // lines of each

    [Bind] readonly Field money = null!, honor = null!, medal = null!, adCount = null!, BuildFragment = null!;
    [Bind] readonly Field students = null!, masters = null!, stars = null!;
    [Bind] readonly Choice BuildId = null!;
    [Bind] readonly Node building = null!;
    [Bind] readonly Text state = null!, minds = null!;
    [Bind] readonly Button closeBtn = null!, closeMask = null!, diamondsBtn = null!, medalsBtn = null!, guestBtn = null!, helperBtn = null!,
        newsBtn = null!, rivalBtn = null!, staysBtn = null!, groundBtn = null!, enterBtn = null!;

    /// <summary>Those that are built from fragments.</summary>
    static BuildingsInfo[] Buildings =>
        [.. DB.BuildingsInfoTable.All.Where(row => row.FunctionType == FunctionType.Special)];

    protected override void OnWake()
    {
        var school = BuildingMgr.Instance;
        state.Words = $"{school.GetTotalBuildingNum()} buildings with {school.GetTotalBuildingLevel()} levels, {User.RoleNumber} students: " +
            (school.GetFuncBuildingLineUp(FunctionType.Teaching) ? "the queues could take them all" : "too many for the queues");
        minds.Words = Decisions();
        foreach (var row in DB.BuildingsInfoTable.All) AddBuilding(row);
        BuildId.Options = [.. Buildings.Select(row => $"{row.ID}")];
        closeBtn.Add(Node.Remove);
        closeMask.Add(Node.Remove);
        diamondsBtn.Add(() => Show(DrawCardMgr.Instance.Diamond_DrawCards(Cards)));
        medalsBtn.Add(() => Show(DrawCardMgr.Instance.Medal_DrawCards(Cards)));
        guestBtn.Add(InviteGuests);
        helperBtn.Add(CallHelper);
        newsBtn.Add(TellNews);
        rivalBtn.Add(TellOfChallenge);
        staysBtn.Add(TestGetMaster);
        groundBtn.Add(ShowGround);
        enterBtn.Add(Apply);
    }

    /// <summary>
    /// What the person and the building in the middle of the view have decided lately. Their minds take notes from the first look on.
    /// </summary>
    static string Decisions()
    {
        bool isOn = MindLog.Instance.IsOn;
        MindLog.Instance.IsOn = true;
        if (!isOn) return "From now on everybody notes what they decide. Look again later.";
        return Notes(RoleManager.Instance.AllRole.Values) + "\n" + Notes(BuildingMgr.Instance.All);

        static string Notes<T>(IEnumerable<T> all) where T : IAITarget, IPolicyItem =>
            InTheMiddle(all) is { } one ? $"{one}\n{string.Join('\n', MindLog.Instance.Of(one).TakeLast(Decided))}" : "";
    }

    static T? InTheMiddle<T>(IEnumerable<T> all) where T : IAITarget =>
        App.World.Camera?.Through(App.Screen.Size / 2).AtHeight(0) is { } middle
            ? all.MinBy(one => Vector3.DistanceSquared(one.GetStayPos(), middle)) : default;

    void AddBuilding(BuildingsInfo row)
    {
        var button = building.Copy();
        button.Find<Image>("picture").Sprite = row.Icon;
        button.Get<Button>()!.Add(() =>
        {
            Node.Remove();
            GameManager.Instance.Take(row);
        });
        button.Active = true;
    }

    void Apply()
    {
        if (BigInteger.TryParse(money.Words, out var coins)) User.Coin = coins;
        if (BigInteger.TryParse(honor.Words, out var honour)) User.Honor = honour;
        if (BigInteger.TryParse(medal.Words, out var medals)) User.Medal = medals;
        if (int.TryParse(BuildFragment.Words, out int fragments))
            User.SaveFragmentNumber(GetBuildFragmentID(Buildings[BuildId.Value].ID), fragments);
        if (int.TryParse(adCount.Words, out int videos)) User.AdCount = videos;
        if (int.TryParse(students.Words, out int number) && number > 0)
            RoleManager.Instance.CreateRoleImmediate(Mixed(number), 0);
        if (int.TryParse(masters.Words, out int hired)) Hire(hired);
        if (int.TryParse(stars.Words, out int lit))
            InTheMiddle(BuildingMgr.Instance.All.Where(house => house.Landed))?.SetSpecialBuildStarLevel(lit);
        Node.Remove();
    }

    /// <summary>Of each kind as many as would come by themselves.</summary>
    static Dictionary<int, int> Mixed(int students) =>
        Enumerable.Range(0, students).CountBy(_ => RandomMgr.Instance.Draw(SceneMgr.Instance.Row.StudentInformation)).ToDictionary();

    /// <summary>As many as find a bed, and at no price.</summary>
    static void Hire(int number)
    {
        var masters = AbilityMasterMgr.Instance;
        for (masters.LoadAbilityMasterData(); number > 0 && masters.MayCome() == null && masters.GetMasterForFree() is { } next; number--)
        {
            User.Coin += masters.GetPrice(next);
            masters.HireMaster(next);
        }
    }

    /// <summary>The first who has passed the exam would rather stay and teach.</summary>
    void TestGetMaster()
    {
        var student = RoleManager.Instance.AllRole.Values.OfType<StudentRole>().FirstOrDefault(student => student.RoleInfo.PassExam);
        bool stays = student != null && AbilityMasterMgr.Instance.GetMaster(student);
        UIMgr.Instance.ShowMsg(stays ? $"{student} waits among the masters for hire." : "Nobody can stay now.");
    }

    void ShowGround()
    {
        MapRange.Toggle();
        Node.Remove();
    }

    static void Show(List<int> drawn) => UIMgr.Instance.ShowMsg(string.Join(", ", drawn));

    /// <summary>One of each kind, who waits to be tapped.</summary>
    void InviteGuests()
    {
        foreach (var guest in Enum.GetValues<SpecialRoleType>()) SpecialRoleMgr.Instance.CreateSpecialRole(guest);
        Node.Remove();
    }

    /// <summary>The one whose turn is shorter, so that both can be tried.</summary>
    void CallHelper()
    {
        var helpers = TimeBuffMgr.Instance;
        if (!helpers.HasBegun) helpers.Init();
        UIMgr.Instance.OpenUIPage(UIDefined.TimeBuffAdView, DB.CommercialFunctionInfoTable.All.MinBy(helper => helpers.GetTime(helper.ID))!);
        Node.Remove();
    }

    void TellNews()
    {
        MessageMgr.Instance.GetHallMessge();
        UIMgr.Instance.ShowMsg(MessageMgr.Instance.HallMsgQueue[^1].Msg);
    }

    void TellOfChallenge()
    {
        MessageMgr.Instance.GetLeiTaiMessage();
        UIMgr.Instance.ShowMsg(MessageMgr.Instance.MsgQueue.Last().MsgStr);
    }

    static int GetBuildFragmentID(int building) =>
        DB.BuildUpgradeInfoTable.FindByBuildIDAndLevel(building, 1)?.UpgradeCost.Keys.LastOrDefault() ?? 0;
}
