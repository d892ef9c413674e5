using Game.Economy;
using Game.Framework;

namespace Game.UI;

/// <summary>A master whom the player can call from another school.</summary>
public sealed class SpecialAbilityMasterViewItem : AbilityMasterViewItem
{
    [Bind] readonly Node NewIcon = null!;
    [Bind] readonly DText place = null!;
    [Bind] readonly DBtn DetalBtn = null!;

    protected override void OnWake()
    {
        base.OnWake();
        DetalBtn.Add(ShowMasterDetal);
    }

    public void Init(RoleLocalData guest)
    {
        Show(guest);
        place.Words = DB.SceneInfoTable.FindByID(guest.MasterScene)?.BigName ?? "";
        orderBtn.Node.Active = !AbilityMasterMgr.InCurrScene(guest);
        DetalBtn.Node.Active = true;
        NewIcon.Active = !guest.HideNew;
        orderBtn.Paint(Masters.MayCome() == null || Masters.LacksOnlyABed, Masters.LacksOnlyABed ? "button-blue" : "button-green");
        btnText.Words = Texts.Get("Lottery_4");
    }

    /// <summary>Whoever teaches elsewhere will be missed there.</summary>
    protected override void Act()
    {
        var guest = Record;
        if (DB.SceneInfoTable.FindByID(guest.MasterScene) is not { } school) Come();
        else Screens.ShowConfirmView(new(guest.Name, Texts.Get("Master_CallAsk", school.BigName), Come));

        void Come() => Beds.Take(guest.Name, [.. guest.SkillList], () => Masters.HireSpecialMaster(guest), () => Screens.ShowText("Lottery_1"));
    }

    void ShowMasterDetal()
    {
        Screens.OpenUIPage(UIDefined.MasterInfoView, Record);
        Record.HideNew = true;
        NewIcon.Active = false;
    }
}
