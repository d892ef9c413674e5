using Engine.Ui;
using Game.Economy;
using Game.Framework;
using Game.World;

namespace Game.UI;

/// <summary>Where masters are found, hired and looked after, and what they can do together.</summary>
public sealed class AbilityMasterViewController : ViewBase
{
    const int Get = 0, My = 1, Special = 2, Bonds = 3;          // the tabs

    [Bind("TagContainer")] readonly TagContainer container = null!;
    [Bind("TagContainer/2_A/lock")] readonly Node SpecialMasterLock = null!;
    [Bind] readonly Node grid = null!, gridType2 = null!, gridType3 = null!, gridType4 = null!, noGraduate = null!, nobody = null!, quiet = null!,
        bond = null!, skillInfo = null!, habits = null!, skillInfoItem = null!;
    [Bind("studentToMasterRoot/cell")] readonly Node graduate = null!;
    [Bind("normalMasterRoot/cell")] readonly Node traveller = null!;
    [Bind("defaultMasterRoot/cell")] readonly Node regular = null!;
    [Bind("gridType2/cell")] readonly Node hired = null!;
    [Bind("gridType3/cell")] readonly Node guest = null!;
    [Bind] readonly Box beds = null!;
    [Bind] readonly Node wayToBed = null!;
    [Bind] readonly Bar masterNumber = null!;
    [Bind] readonly DImage sign = null!;
    [Bind] readonly DText about = null!;
    [Bind] readonly DBtn ReFreshBtn = null!, closeSkills = null!;
    [Bind("ReFreshBtn/label")] readonly DText RefreshCost = null!;

    int newest;                                       // of all masters when the player began to look

    static AbilityMasterMgr Masters => AbilityMasterMgr.Instance;

    protected override void OnWake()
    {
        container.OnIndexChanging = tab =>
        {
            bool isShut = tab == Special && SpecialMasterLock.Active;
            if (isShut) UIMgr.Instance.ShowText("Master_Btn_Locked");
            return isShut;
        };
        container.OnIndexChanged = _ =>
        {
            newest = User.DefaultMasterUIDIndex;
            Refresh();
            Spring(Pages[container.SelectGroup]);
        };
        closeSkills.Add(() => skillInfo.Active = false);
        beds.Node.Get<DBtn>()!.Add(FindBed);
        ReFreshBtn.Add(() => UIMgr.Instance.IsDone(Masters.RefreshMasters()));
    }

    protected override void OnEnable()
    {
        Masters.WaitAMListChange += Refresh;
        Masters.MasterCountOrMaxCountChangeEvent += Refresh;
        Masters.SpecialMasterRefrshEvent += Refresh;
        Masters.RenameEvent += Refresh;
        User.News.CoinUpdate += OnCoins;
        EachSecond(Tick);
    }

    protected override void OnDisable()
    {
        Masters.WaitAMListChange -= Refresh;
        Masters.MasterCountOrMaxCountChangeEvent -= Refresh;
        Masters.SpecialMasterRefrshEvent -= Refresh;
        Masters.RenameEvent -= Refresh;
        User.News.CoinUpdate -= OnCoins;
    }

    public override void Init()
    {
        skillInfo.Active = false;
        newest = User.DefaultMasterUIDIndex;
        container.Init(Get);
        Masters.LoadAbilityMasterData();
    }

    Node[] Pages => [grid, gridType2, gridType3, gridType4];

    /// <summary>Opens the page at the masters of the school, or at what masters can do together.</summary>
    public static void OpenMine() => OpenAt(My);
    public static void OpenBonds() => OpenAt(Bonds);

    static void OpenAt(int tab) => (UIMgr.Instance.OpenUIPage(UIDefined.AbilityMasterView) as AbilityMasterViewController)?.container.Init(tab);

    void Refresh()
    {
        int tab = container.SelectGroup;
        for (int i = 0; i < Pages.Length; i++) Pages[i].Active = i == tab;
        SpecialMasterLock.Active = !AbilityMasterMgr.SpecialMasters.Any();
        ReFreshBtn.Node.Active = tab == Get && User.IsOpen(UnlockSystemEnum.MasterSys);
        switch (tab)
        {
            case Get: ShowCandidates(); break;
            case My:
                nobody.Active = Masters.AmList.Count == 0;
                hired.Fill([.. Masters.AmList.OrderByDescending(master => master.RoleInfo.Strength())],
                    (cell, master) => cell.Get<HiredMasterItem>()!.Init(master));
                break;
            case Special:
                guest.Fill([.. AbilityMasterMgr.SpecialMasters], (cell, record) => cell.Get<SpecialAbilityMasterViewItem>()!.Init(record));
                break;
            case Bonds: bond.Fill(DB.FettersInfoTable.All, (cell, row) => cell.Get<FettersItem>()!.Init(row)); break;
        }
        ShowAbout();
    }

    void ShowCandidates()
    {
        Fill(graduate, TeacherType.StudentToMaster, UnlockSystemEnum.StudentToMasterSys);
        Fill(traveller, TeacherType.NormalMaster, UnlockSystemEnum.MasterSys);
        Fill(regular, TeacherType.DefaultMaster, null);
        var graduates = Masters.WaitAMList.Where(record => record.TchType == TeacherType.StudentToMaster).ToArray();
        if (graduates.Length == 0)
            noGraduate.Get<DText>()!.Words = Texts.Get(AbilityMasterMgr.HaveEnoughStayed ? "Master_Hire_Enough" : "Master_Hire_NoMaster");
        noGraduate.Active = !graduates.Any(IsShown);
        quiet.Active = !User.IsOpen(UnlockSystemEnum.MasterSys);
        ShowPrice();

        void Fill(Node cell, TeacherType type, UnlockSystemEnum? system)
        {
            var records = Masters.WaitAMList.Where(record => record.TchType == type && IsShown(record)).ToArray();
            cell.Parent!.Active = records.Length > 0 || system is { } known && User.IsOpen(known);
            cell.Fill(records, (copy, record) => copy.Get<CandidateItem>()!.Init(record));
        }
    }

    /// <summary>A graduate who asks to stay while the player looks waits for the next look: the cards below would leap under the finger.</summary>
    bool IsShown(RoleLocalData candidate) => candidate.TchType != TeacherType.StudentToMaster || candidate.Id <= newest;

    void ShowPrice()
    {
        RefreshCost.Words = $"{Texts.Get("Master_Ask")} {new Price(Masters.RefreshPrice).InWords()}";
        string colour = Masters.IsMasterMax() ? "button-blue" : "button-green";              // whoever comes finds no bed: one may ask, but need not
        ReFreshBtn.Paint(Masters.MayRefresh() == null, colour);
    }

    void OnCoins(BigInteger now, BigInteger change, bool isOnTheWay)
    {
        if (container.SelectGroup != Get) return;
        ShowPrice();
        ForCells<CandidateItem>(grid, cell => cell.RefreshBtnColor());
    }

    void Tick()
    {
        ShowAbout();
        if (container.SelectGroup == Get) ShowPrice();                // falls at midnight
        if (container.SelectGroup == My) ForCells<HiredMasterItem>(gridType2, cell => cell.ShowState());
    }

    static void ForCells<T>(Node list, Action<T> act) where T : AbilityMasterViewItem => list.ForAll(node =>
    {
        if (node.IsLive && node.Get<T>() is { } cell) act(cell);
    });

    /// <summary>How many beds are taken, or how many bonds hold.</summary>
    void ShowAbout()
    {
        var bonds = DB.FettersInfoTable.All;
        bool isOfBonds = container.SelectGroup == Bonds, isFull = Masters.IsMasterMax();
        (sign.Sprite, masterNumber.Fill) = isOfBonds ? ("bond", "gold") : ("lounge", isFull ? "red" : "green");
        (masterNumber.Maximum, masterNumber.Value) = isOfBonds ? (bonds.Count, FetterMgr.Instance.Complete.Count())
            : (Masters.GetMaxCount(), Masters.AmList.Count);
        beds.IsTouchable = wayToBed.Active = container.SelectGroup == Get && isFull;
        about.Words = container.SelectGroup switch
        {
            Bonds => $"{Texts.Get("Master_Bonds")} [red]{User.MayUse(UnlockSystemEnum.FetterState)?.Words}[/]",
            Get when isFull => $"[red]{Texts.Get("Popup_Info_MasterLimitRequirement")}[/]",
            Get when ReFreshBtn.Node.Active && User.SceneData.RefreshTime > 1 =>
                Texts.Get("Master_Time", Texts.Clock(Today.Ends - App.Surroundings.LocalNow)),
            _ => Texts.Get("Master_Beds"),
        };
    }

    /// <summary>Leads to the Masters' House in which the next bed is cheapest, or to the card of another house.</summary>
    void FindBed()
    {
        var houses = BuildingMgr.Instance.All.Where(building => building.Record.BuildingType == BuildingType.Lounge).ToArray();
        UIMgr.Instance.ShowYard();
        if (houses.Where(house => house.MayLvUp() == null).MinBy(house => house.LvUpCost()!.Value.Coin) is { } house)
            CameraController.Instance.OpenBuildLvUpView(house);
        else if (DB.BuildingsInfoTable.All.FirstOrDefault(row => row.BuildingType == BuildingType.Lounge) is { } row) BuildViewController.OpenAt(row);
    }

    /// <summary>The cards of a list come up one after the other.</summary>
    static void Spring(Node list)
    {
        float seconds = 0.15f;
        list.ForAll(cell =>
        {
            if (!cell.IsLive || cell.Get<AbilityMasterViewItem>() == null && cell.Get<FettersItem>() == null || seconds > 0.6f) return;
            cell.SpringUp(0.9f, seconds += 0.06f);
        });
    }

    /// <summary>Says what somebody's habits are good for.</summary>
    public void SetMasterSkill(RoleLocalData master)
    {
        skillInfoItem.Fill(master.Habits(), StaffCells.Show);
        skillInfo.Active = true;
        habits.SpringUp(0.6f, 0.25f);
    }
}
