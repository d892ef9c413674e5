using Engine.Ui;
using Game.Characters;
using Game.Economy;
using Game.Framework;

namespace Game.UI;

/// <summary>A master in a list: one who would come, one who is here, or a guest whom the player can call.</summary>
public sealed class AbilityMasterViewItem : Component
{
    [Bind] readonly Node portrait = null!, skillGrid = null!, habit = null!, NewIcon = null!, hired = null!;
    [Bind] readonly Node? talent = null;
    [Bind] readonly DText masterName = null!, about = null!, wage = null!;
    [Bind] readonly DText? place = null;
    [Bind] readonly DBtn orderBtn = null!, pass = null!, DetalBtn = null!;
    [Bind("orderBtn/label")] readonly DText btnText = null!;
    [Bind] readonly Bar? stamina = null;
    [Bind] readonly Burst cheer = null!;

    RoleLocalData record = null!;
    AbilityMaster? master;                            // if it is one who is here
    Action act = null!;

    static AbilityMasterMgr Masters => AbilityMasterMgr.Instance;
    static UIMgr Screens => UIMgr.Instance;

    protected override void OnWake()
    {
        orderBtn.Add(() => act());
        pass.Add(RemoveMaster);
        DetalBtn.Add(ShowMasterDetal);
    }

    void Show(RoleLocalData who, BigInteger pay)
    {
        record = who;
        var row = DB.MasterInfoTable.FindByID((int)who.TableId)!;
        portrait.Show(who);
        (masterName.Words, about.Words) = (who.Name, row.Desc);
        wage.Words = pay > 0 ? $"{Texts.Get("Master_Hire_Salary")} {Currency.Coin.InWords(pay)}" : Texts.Get("Master_Hire_NoSalary");
        skillGrid.Active = User.IsOpen(UnlockSystemEnum.FetterState);
        habit.Fill(who.Habits(), (slot, skill) => slot.Get<FetterIcon>()!.Init(skill, ShowSkills));
    }

    // ---- one who would come ----

    /// <summary>Whoever completes a bond has better words than the usual ones. They take their place, so that no card below moves.</summary>
    public void ShowCandidate(RoleLocalData candidate)
    {
        Show(candidate, AbilityMaster.WagesOf(DB.MasterInfoTable.FindByID((int)candidate.TableId)!));
        talent!.ShowStrengths(candidate);
        if (FetterMgr.Instance.CompletedBy(candidate.SkillList).FirstOrDefault() is { } whole)
            about.Words = $"[green]{Texts.Get("Master_Completes", whole.FettersName)}[/]";
        pass.Node.Active = candidate is { IsStudentToTeacher: true, State: UnitState.Free };
        act = Hire;
        RefreshBtnColor();
    }

    /// <summary>Green as long as the player can pay, and a bed is free.</summary>
    public void RefreshBtnColor()
    {
        bool isFree = record.State == UnitState.Free;
        (orderBtn.Node.Active, hired.Active) = (isFree, !isFree);
        btnText.Words = $"{Texts.Get("Master_Tab_Hire")} {new Price(Masters.GetPrice(record)).InWords()}";
        bool needsABed = Masters.IsMasterMax() && Masters.MayExchange(record) == null;               // somebody would have to go
        orderBtn.Paint(needsABed || Masters.MayHire(record) == null, needsABed ? "button-blue" : "button-green");
    }

    /// <summary>Whoever completes a bond hears what it brings.</summary>
    void Hire()
    {
        if (Masters.IsMasterMax() && Masters.MayExchange(record) == null)
        {
            var candidate = record;
            Screens.OpenUIPage(UIDefined.MasterExchangeView,
                new(candidate.Name, [.. candidate.SkillList], leaves => Masters.Exchange(Masters.Find(leaves)!, candidate)));
            return;
        }
        var before = FetterMgr.Instance.Complete.ToArray();
        if (!Screens.IsDone(Masters.HireMaster(record))) return;
        cheer.Play();
        AudioMgr.Instance.Play("bell");
        Screens.ShowMsg(StaffCells.Welcome(before, Texts.Get("Popup_Info_HireMaster")));
    }

    /// <summary>A graduate who is not wanted goes home.</summary>
    void RemoveMaster()
    {
        var candidate = record;
        Screens.ShowConfirmView(new(candidate.Name, $"{Texts.Get("Master_Btn_Pass")} {Texts.Get("Master_Btn_PassPrompt")}",
            () => Masters.RemoveFormWaitList(candidate)));
    }

    // ---- one who is here ----

    public void ShowMaster(AbilityMaster master)
    {
        this.master = master;
        talent!.ShowStrengths(master.RoleInfo);
        Show(master.RoleInfo, master.GetMasterWages());
        btnText.Words = Texts.Get("Master_Btn_Detail");
        act = () => Screens.OpenUIPage(UIDefined.MasterInfoView, master.RoleInfo);
        ShowState();
    }

    /// <summary>What changes while one looks.</summary>
    public void ShowState()
    {
        if (master == null) return;
        (stamina!.Maximum, stamina.Value) = (master.MaxHP, master.HP);
        place!.Words = master.StateInWords();
    }

    // ---- one who can be called ----

    public void ShowGuest(RoleLocalData guest)
    {
        Show(guest, AbilityMaster.WagesOf(DB.MasterInfoTable.FindByID((int)guest.TableId)!));
        place!.Words = DB.SceneInfoTable.FindByID(guest.MasterScene)?.BigName ?? "";
        orderBtn.Node.Active = !AbilityMasterMgr.InCurrScene(guest);
        DetalBtn.Node.Active = true;
        NewIcon.Active = !guest.HideNew;
        orderBtn.Paint(Masters.MayCome() == null || Masters.LacksOnlyABed, Masters.LacksOnlyABed ? "button-blue" : "button-green");
        btnText.Words = Texts.Get("Lottery_4");
        act = Call;
    }

    /// <summary>Whoever teaches elsewhere will be missed there.</summary>
    void Call()
    {
        var guest = record;
        if (DB.SceneInfoTable.FindByID(guest.MasterScene) is not { } school) Come();
        else Screens.ShowConfirmView(new(guest.Name, Texts.Get("Master_CallAsk", school.BigName), Come));

        void Come() => Beds.Take(guest.Name, [.. guest.SkillList], () => Masters.HireSpecialMaster(guest), () => Screens.ShowText("Lottery_1"));
    }

    void ShowMasterDetal()
    {
        Screens.OpenUIPage(UIDefined.MasterInfoView, record);
        record.HideNew = true;
        NewIcon.Active = false;
    }

    void ShowSkills() => Node.GetAbove<AbilityMasterViewController>()!.SetMasterSkill(record);
}
