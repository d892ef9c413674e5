using Engine.Ui;
using Game.Economy;
using Game.Framework;
using Game.Traits;

namespace Game.UI;

/// <summary>Everything about one master, who may also be let go here. Those of other schools can only be looked at.</summary>
public sealed class MasterInfoView : ViewBase<RoleLocalData>
{
    [Bind("title")] readonly DText masterName = null!;
    [Bind] readonly DText about = null!, place = null!;
    [Bind] readonly Node portrait = null!, seek = null!, rest = null!, attriItem = null!, skillRoot = null!, skillItem = null!;
    [Bind] readonly Bar Energy = null!;
    [Bind] readonly DBtn RemoveMasterBtn = null!, renameBtn = null!, takeNameBtn = null!, seekBtn = null!;
    [Bind] readonly Node naming = null!;
    [Bind] readonly Field newName = null!;

    const float LongestName = 390;                    // units

    RoleLocalData record = null!;

    protected override void OnEnable() => EachSecond(ShowState);

    protected override void OnWake()
    {
        RemoveMasterBtn.Add(RemoveMaster);
        renameBtn.Add(BeginNaming);
        takeNameBtn.Add(OnRenameBtnClick);
        seekBtn.Add(ShowInYard);
        newName.Written += _ =>
        {
            if (App.Keys.WentDown(Key.Enter)) OnRenameBtnClick();
        };
    }

    public override void Init(RoleLocalData who)
    {
        record = who;
        var master = AbilityMasterMgr.Instance.Find(who);
        portrait.Show(who);
        (masterName.Words, about.Words) = (who.Name, DB.MasterInfoTable.FindByID((int)who.TableId)!.Desc);
        attriItem.Fill([.. Enumerable.Range(0, who.TalentCount())], (line, i) =>
        {
            var (id, value) = who.GetTalent(i);
            line.Write(DB.AttributeInfoTable.FindByID(id), $"+{value + (master?.WXSXBuff.ElementAtOrDefault(i) ?? BigInteger.Zero)}");
        });
        skillRoot.Active = User.IsOpen(UnlockSystemEnum.FetterState);
        skillItem.Fill(who.Habits(), StaffCells.Show);
        naming.Active = false;
        seek.Active = master != null;
        rest.Active = master != null;
        RemoveMasterBtn.IsInteractable = master != null;
        renameBtn.Node.Active = master != null;
        RemoveMasterBtn.Paint(master != null, "button-red");
        ShowState();
    }

    /// <summary>What changes while one looks.</summary>
    void ShowState()
    {
        var master = AbilityMasterMgr.Instance.Find(record);
        if (master != null) (Energy.Maximum, Energy.Value) = (master.MaxHP, master.HP);
        place.Words = master?.StateInWords() ?? DB.SceneInfoTable.FindByID(record.MasterScene)?.BigName ?? "";
        place.Node.Active = place.Words != "";
    }

    /// <summary>Escape takes back the new name first.</summary>
    public override void CloseView()
    {
        if (naming.Active && App.Keys.WentDown(Key.Escape)) naming.Active = false;
        else base.CloseView();
    }

    void BeginNaming()
    {
        naming.Active = !naming.Active;
        if (!naming.Active) return;
        newName.Words = record.Name;
        newName.Begin();
    }

    /// <summary>What would not fit on a master's card is too long.</summary>
    void OnRenameBtnClick()
    {
        if (AbilityMasterMgr.Instance.Find(record) is not { } master) return;
        if (newName.NaturalWidth > LongestName)
        {
            UIMgr.Instance.ShowText("Master_Name_Long");
            newName.Words = record.Name;
        }
        else if (UIMgr.Instance.IsDone(AbilityMasterMgr.Instance.Rename(master, newName.Words)))
        {
            masterName.Words = record.Name;
            naming.Active = false;
        }
    }

    /// <summary>Where they are, if that is here.</summary>
    void ShowInYard()
    {
        if (AbilityMasterMgr.Instance.Find(record) == null) return;
        CloseView();
        UIMgr.Instance.CloseUIPage(UIDefined.AbilityMasterView);
        UIMgr.Instance.OpenUIPage(UIDefined.MasterInfomation, record);
    }

    void RemoveMaster()
    {
        CloseView();
        UIMgr.Instance.OpenUIPage(UIDefined.MasterFireView, record);
    }
}
