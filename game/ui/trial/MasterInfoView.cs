using Engine;
using Engine.Ui;
using Game.Core;
using Game.Data;
using Game.Economy;
using Game.Framework;

namespace Game.UI;

/// <summary>All about one master, who may also be let go here.</summary>
public sealed class MasterInfoView : ViewBase
{
    static readonly int[] gains = [200004, 200006, 200007];

    [Bind("title")] readonly DText masterName = null!;
    [Bind] readonly DText about = null!, hp = null!;
    [Bind] readonly Image frame = null!, rarity = null!, RoleImage = null!;
    [Bind] readonly Node attriItem = null!, skillItem = null!;
    [Bind] readonly Bar Energy = null!;
    [Bind] readonly DBtn RemoveMasterBtn = null!;

    Candidate master = null!;

    static MemoryDatabase DB => TableManager.Instance.DB;

    protected override void OnWake() => RemoveMasterBtn.Add(RemoveMaster);

    public override void Init(object? data)
    {
        master = (Candidate)data!;
        var row = master.Row;
        (frame.Sprite, RoleImage.Sprite, rarity.Sprite) = (row.RareBack, row.Icon, row.RareICON);
        (masterName.Words, about.Words) = (master.Name, row.Desc);
        (Energy.Maximum, Energy.Value, hp.Words) = (row.Phy, master.Stamina, $"{master.Stamina} / {row.Phy}");
        attriItem.Fill(gains, (line, id) =>
        {
            var attribute = DB.AttributeInfoTable.FindByID(id)!;
            line.Find("sign")!.Get<Image>()!.Sprite = attribute.SecondIcon;
            line.Find("key")!.Get<DText>()!.Words = attribute.AttrName;
            line.Find("value")!.Get<DText>()!.Words = $"+{master.Gains[Array.IndexOf(gains, id)]}";
        });
        skillItem.Fill(master.Skills, (line, id) =>
        {
            var skill = DB.BaseSkillInfoTable.FindByID(id)!;
            line.FindDeep("icon")!.Get<Image>()!.Sprite = skill.Icon;
            line.FindDeep("key")!.Get<DText>()!.Words = skill.Name;
            line.FindDeep("value")!.Get<DText>()!.Words = skill.Desc;
        });
    }

    void RemoveMaster() => UIMgr.Instance.ShowConfirmView(master.Name, DB.LanguageTable.GetLangText("Master_FireAsk"), () =>
    {
        AbilityMasterMgr.Instance.Fire(master);
        CloseView();
        UIMgr.Instance.ShowText("Popup_Info_FiredMaster");
    });
}
