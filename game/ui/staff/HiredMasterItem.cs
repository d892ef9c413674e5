using Engine.Ui;
using Game.Characters;
using Game.Framework;

namespace Game.UI;

/// <summary>A master of the school.</summary>
public sealed class HiredMasterItem : AbilityMasterViewItem
{
    [Bind] readonly Node talent = null!;
    [Bind] readonly DText place = null!;
    [Bind] readonly Bar stamina = null!;

    AbilityMaster master = null!;

    public void Init(AbilityMaster master)
    {
        this.master = master;
        Show(master.RoleInfo, master.GetMasterWages());
        talent.ShowStrengths(master.RoleInfo);
        btnText.Words = Texts.Get("Master_Btn_Detail");
        ShowState();
    }

    /// <summary>What changes while one looks.</summary>
    public void ShowState()
    {
        (stamina.Maximum, stamina.Value) = (master.MaxHP, master.HP);
        place.Words = master.StateInWords();
    }

    protected override void Act() => Screens.OpenUIPage(UIDefined.MasterInfoView, Record);
}
