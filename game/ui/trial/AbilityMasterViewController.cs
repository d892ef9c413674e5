using System.Numerics;
using Engine;
using Engine.Ui;
using Game.Core;
using Game.Data;
using Game.Economy;
using Game.Framework;

namespace Game.UI;

/// <summary>Where masters are found, hired and looked after. The layout is ready; the masters behind it are made up.</summary>
public sealed class AbilityMasterViewController : ViewBase
{
    [Bind("TagContainer")] readonly TagContainer tabs = null!;
    [Bind] readonly Node ask = null!, grid = null!, gridType2 = null!, gridType4 = null!, noGraduate = null!, nobody = null!, bond = null!, skillInfo = null!, skills = null!, skillInfoItem = null!;
    [Bind("studentToMasterRoot/cell")] readonly Node graduate = null!;
    [Bind("normalMasterRoot/cell")] readonly Node traveller = null!;
    [Bind("defaultMasterRoot/cell")] readonly Node regular = null!;
    [Bind("gridType2/cell")] readonly Node hired = null!;
    [Bind] readonly DText time = null!;
    [Bind] readonly DBtn ReFreshBtn = null!;
    [Bind("ReFreshBtn/label")] readonly DText RefreshCost = null!;

    [Bind("beds/value")] readonly DText beds = null!;

    long clock;

    static MemoryDatabase DB => TableManager.Instance.DB;
    static UserInfo User => UserInfo.Instance;
    static AbilityMasterMgr Masters => AbilityMasterMgr.Instance;
    static string Text(string key) => DB.LanguageTable.GetLangText(key);

    public static string Coins(BigInteger amount)
    {
        var (icon, text) = User.GetCoinIcon(amount);
        return $"[@{icon}]\u00a0{text}";
    }

    protected override void OnWake()
    {
        tabs.OnIndexChanging = tab =>
        {
            if (tab == 2) UIMgr.Instance.ShowText("Master_Btn_Locked");
            return tab == 2;
        };
        tabs.OnIndexChanged = ShowTab;
        ReFreshBtn.Add(GetMaster);
    }

    protected override void OnEnable()
    {
        Masters.Changed += ShowHired;
        User.CoinUpdate += OnCoins;
        clock = ClockMgr.Instance.RegisterClock(1, ShowTime, -1, ClockType.updata);
    }

    protected override void OnDisable()
    {
        Masters.Changed -= ShowHired;
        User.CoinUpdate -= OnCoins;
        ClockMgr.Instance.RemoveClock(clock, ClockType.updata);
    }

    public override void Init(object? data)
    {
        if (Masters.Waiting.Count == 0) Masters.DrawAll();
        tabs.Init(0);
        ShowTab(0);
        ShowTime();
        ShowBeds();
        skillInfo.Active = false;
    }

    void ShowTab(int tab)
    {
        ask.Active = tab != 3;
        grid.Active = ReFreshBtn.Node.Active = time.Node.Active = tab == 0;
        gridType2.Active = tab == 1;
        gridType4.Active = tab == 3;
        if (tab == 0) ShowCandidates();
        else if (tab == 1) ShowHired();
        else bond.Fill(DB.FettersInfoTable.All, ShowBond);
        Spring(tab switch { 0 => grid, 1 => gridType2, _ => gridType4 });
    }

    /// <summary>The cards of a list come up one after the other.</summary>
    static void Spring(Node list)
    {
        float seconds = 0.15f;
        list.ForAll(cell =>
        {
            if (!cell.IsLive || cell.Get<MasterCell>() == null && cell.Name != "bond" || seconds > 0.6f) return;
            var box = cell.Get<Box>()!;
            box.Zoom = 0.9f;
            App.Tweens.Value(cell, () => box.Zoom, zoom => box.Zoom = zoom, 1, seconds += 0.06f).Curve = Ease.OutPop;
        });
    }

    void ShowCandidates()
    {
        List<Candidate> Of(TeacherType kind) => Masters.Waiting.FindAll(m => m.Kind == kind);
        var graduates = Of(TeacherType.StudentToMaster);
        noGraduate.Active = graduates.Count == 0;
        graduate.Fill(graduates, ShowMaster);
        traveller.Fill(Of(TeacherType.NormalMaster), ShowMaster);
        regular.Fill(Of(TeacherType.DefaultMaster), ShowMaster);
        RefreshCost.Words = $"{Text("Master_Ask")} {Coins(Step.Price)}";
    }

    void ShowHired()
    {
        ShowBeds();
        nobody.Active = Masters.Hired.Count == 0;
        hired.Fill(Masters.Hired, ShowMaster);
    }

    void ShowBeds() => beds.Words = $"{Masters.Hired.Count} / {Masters.MaxCount}";

    static Flushed Step => DB.FlushedTable.FindByID(Math.Clamp(User.SceneData.RefreshTime, 1, DB.FlushedTable.Count))!;

    static void ShowMaster(Node cell, Candidate master) => cell.Get<MasterCell>()!.Show(master);

    static void ShowBond(Node cell, FettersInfo bond)
    {
        cell.FindDeep("icon")!.Get<Image>()!.Sprite = bond.Icon;
        cell.FindDeep("name")!.Get<DText>()!.Words = bond.FettersName;
        cell.Find("about")!.Get<DText>()!.Words = bond.Desc;
        int have = bond.GroupID.Count(id => Masters.Hired.Exists(m => m.Skills.Contains(id)));
        cell.FindDeep("count")!.Get<DText>()!.Words = $"{have} / {bond.GroupID.Length}";
        cell.FindDeep("member")!.Fill(bond.GroupID, (slot, id) =>
        {
            var skill = DB.BaseSkillInfoTable.FindByID(id)!;
            bool here = Masters.Hired.Exists(m => m.Skills.Contains(id));
            var icon = slot.Find("slot/icon")!.Get<Image>()!;
            (icon.Sprite, icon.IsGrey) = (skill.Icon, !here);
            slot.Find("slot")!.Get<Image>()!.Sprite = here ? "slot-legend" : "slot-common";
            slot.Find("name")!.Get<DText>()!.Words = skill.Name;
        });
    }

    void ShowTime()
    {
        var left = TimeSpan.FromDays(1) - App.Surroundings.LocalNow.TimeOfDay;
        time.Words = string.Format(Text("Master_Time"), $"{left:hh\\:mm\\:ss}");
    }

    void OnCoins(BigInteger now, BigInteger change, bool silent) => grid.ForAll(n => n.Get<MasterCell>()?.ShowPrice());

    void GetMaster()
    {
        if (User.Coin < Step.Price)
        {
            UIMgr.Instance.ShowText("Popup_Warning_UnableRecruit");
            return;
        }
        User.Coin -= Step.Price;
        User.SceneData.RefreshTime = Math.Min(Step.ID + 1, DB.FlushedTable.Count);
        Masters.DrawAll();
        ShowCandidates();
    }

    internal bool Order(Candidate master)
    {
        if (User.Coin < master.Row.Price || Masters.Hired.Count >= Masters.MaxCount)
        {
            UIMgr.Instance.ShowText(User.Coin < master.Row.Price ? "Popup_Warning_UnableRecruit" : "Popup_Info_MasterLimitRequirement");
            return false;
        }
        Masters.Hire(master);
        ShowBeds();
        User.Coin -= master.Row.Price;
        UIMgr.Instance.ShowText("Popup_Info_HireMaster");
        return true;
    }

    /// <summary>A graduate who is not wanted goes home.</summary>
    internal void Pass(Candidate master) => UIMgr.Instance.ShowConfirmView(Text("Master_Btn_Pass"), Text("Master_Btn_PassPrompt"), () =>
    {
        Masters.Waiting.Remove(master);
        ShowCandidates();
    });

    internal void ShowSkills(Candidate master)
    {
        skillInfoItem.Fill(master.Skills, (row, id) =>
        {
            var skill = DB.BaseSkillInfoTable.FindByID(id)!;
            row.Find("slot")!.Get<Image>()!.Sprite = skill.FettersID > 0 ? "slot-legend" : "slot-common";
            row.FindDeep("icon")!.Get<Image>()!.Sprite = skill.Icon;
            (row.FindDeep("key")!.Get<DText>()!.Words, row.FindDeep("value")!.Get<DText>()!.Words) = (skill.Name, skill.Desc);
        });
        skillInfo.Active = true;
        var box = skills.Get<Box>()!;
        box.Zoom = 0.6f;
        App.Tweens.Value(skills, () => box.Zoom, zoom => box.Zoom = zoom, 1, 0.25f).Curve = Ease.OutPop;
    }

    void CloseSkillInfo() => skillInfo.Active = false;
}
