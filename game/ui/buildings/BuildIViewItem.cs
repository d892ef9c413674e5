using Engine.Ui;
using Game.Framework;
using Game.World;

namespace Game.UI;

/// <summary>One building of the book: what it brings, how much ground it takes, and what it costs now.</summary>
public sealed class BuildIViewItem : BuildViewItemBase
{
    [Bind] readonly DText buildName = null!, buildNum = null!, btnDes = null!, price = null!, buildDes = null!, skillInfo = null!, ground = null!;
    [Bind] readonly DImage icon = null!, backGround = null!;
    [Bind] readonly Node attriRoot = null!, gain = null!, NewIcon = null!, enough = null!, bond = null!, talent = null!;
    [Bind] readonly DBtn InfoBtn = null!;

    protected override void OnWake()
    {
        base.OnWake();
        InfoBtn.Add(() => UIMgr.Instance.OpenUIPage(UIDefined.BuildInfo, Row));
    }

    public override void Init(BuildingsInfo building)
    {
        base.Init(building);
        buildName.Words = Row.Name;
        buildDes.Words = Row.GetDescription();
        icon.Sprite = Row.Icon;
        skillInfo.Words = Row.GetSkillDesc(1);
        int most = Row.GetMost();
        ShowCount(buildNum, most);
        buildNum.Node.Parent!.Active = most > 0;
        attriRoot.Active = InfoBtn.Node.Active = Row.TypeFlag == TypeFlag.Classroom;
        skillInfo.Node.Parent!.Active = !attriRoot.Active;
        ShowSkills(talent, 1);
        if (attriRoot.Active) ShowGains(gain);
        bond.ShowBonds(DB.BuildUpgradeInfoTable.FindByBuildIDAndLevel(Row.ID, 1)!);
        NewIcon.Active = User.SceneData.BuildUnlockId.TryGetValue(Row.ID, out bool isNew) && isNew;
    }

    protected override void RefreshBtnState()
    {
        var refusal = Row.MayBuild();
        bool isKnown = Row.MayKnow() == null;
        bool isEnough = refusal?.Key == BuildingsInfoExtension.Enough;           // for ever: no reason to wait, and nothing to press
        (buildBtn.Node.Active, enough.Active) = (!isEnough, isEnough);
        ground.Words = Ground;
        ShowPrice(price, btnDes, isEnough ? null : refusal);
        backGround.Sprite = isKnown ? Row.Background : "card-locked";
        icon.IsGrey = !isKnown;
        icon.Node.Parent!.Get<Image>()!.IsGrey = !isKnown;
    }
}
