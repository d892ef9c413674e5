using Game.Framework;
using Game.World;

namespace Game.UI;

/// <summary>A building to buy where another page speaks of it.</summary>
public sealed class AuxiliaryBuildItem : BuildViewItemBase
{
    [Bind] readonly DText buildNameText = null!, numberText = null!, lockText = null!, price = null!, ground = null!;
    [Bind] readonly DImage icon = null!;
    [Bind] readonly Node gain = null!, bond = null!;

    public override void Init(BuildingsInfo building)
    {
        base.Init(building);
        buildNameText.Words = Row.Name;
        icon.Sprite = Row.Icon;
        ground.Words = Row.GroundInWords();
        ShowCount(numberText, Row.GetMost());
        ShowGains(gain);
        bond.ShowBonds(DB.BuildUpgradeInfoTable.FindByBuildIDAndLevel(Row.ID, 1)!);
    }

    protected override void RefreshBtnState() => ShowPrice(price, lockText, Row.MayBuild() ?? NoRoom);
}
