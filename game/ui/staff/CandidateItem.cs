using Engine.Ui;
using Game.Economy;
using Game.Framework;

namespace Game.UI;

/// <summary>A master who would come.</summary>
public sealed class CandidateItem : AbilityMasterViewItem
{
    [Bind] readonly Node talent = null!, hired = null!;
    [Bind] readonly DBtn pass = null!;
    [Bind] readonly Burst cheer = null!;

    protected override void OnWake()
    {
        base.OnWake();
        pass.Add(RemoveMaster);
    }

    /// <summary>Whoever completes a bond has better words than the usual ones. They take their place, so that no card below moves.</summary>
    public void Init(RoleLocalData candidate)
    {
        Show(candidate);
        talent.ShowStrengths(candidate);
        if (FetterMgr.Instance.CompletedBy(candidate.SkillList).FirstOrDefault() is { } whole)
            about.Words = $"[green]{Texts.Get("Master_Completes", whole.FettersName)}[/]";
        pass.Node.Active = candidate is { IsStudentToTeacher: true, State: UnitState.Free };
        RefreshBtnColor();
    }

    /// <summary>Green as long as the player can pay, and a bed is free.</summary>
    public void RefreshBtnColor()
    {
        bool isFree = Record.State == UnitState.Free;
        (orderBtn.Node.Active, hired.Active) = (isFree, !isFree);
        btnText.Words = $"{Texts.Get("Master_Tab_Hire")} {new Price(Masters.GetPrice(Record)).InWords()}";
        orderBtn.Paint(NeedsABed || Masters.MayHire(Record) == null, NeedsABed ? "button-blue" : "button-green");
    }

    /// <summary>Somebody would have to go.</summary>
    bool NeedsABed => Masters.IsMasterMax() && Masters.MayExchange(Record) == null;

    /// <summary>Whoever completes a bond hears what it brings.</summary>
    protected override void Act()
    {
        if (NeedsABed)
        {
            var candidate = Record;
            Screens.OpenUIPage(UIDefined.MasterExchangeView,
                new(candidate.Name, [.. candidate.SkillList], leaves => Masters.Exchange(Masters.Find(leaves)!, candidate)));
            return;
        }
        var before = FetterMgr.Instance.Complete.ToArray();
        if (!Screens.IsDone(Masters.HireMaster(Record))) return;
        cheer.Play();
        AudioMgr.Instance.Play("bell");
        Screens.ShowMsg(StaffCells.Welcome(before, Texts.Get("Popup_Info_HireMaster")));
    }

    /// <summary>A graduate who is not wanted goes home.</summary>
    void RemoveMaster()
    {
        var candidate = Record;
        Screens.ShowConfirmView(new(candidate.Name, $"{Texts.Get("Master_Btn_Pass")} {Texts.Get("Master_Btn_PassPrompt")}",
            () => Masters.RemoveFormWaitList(candidate)));
    }
}
