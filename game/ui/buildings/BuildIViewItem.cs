using System.Numerics;
using Engine;
using Engine.Render;
using Engine.Ui;
using Game.Core;
using Game.Data;
using Game.Framework;
using Game.World;

namespace Game.UI;

/// <summary>One building of the book: what it brings, and what it costs now.</summary>
public sealed class BuildIViewItem : Component
{
    static readonly Colour full = new(255, 150, 130);

    [Bind] readonly DText buildName = null!, buildNum = null!, btnDes = null!, price = null!, addMoney = null!, WorkTime = null!,
        MasterPhysical = null!, StuNum = null!, buildDes = null!, skillInfo = null!;
    [Bind] readonly DImage icon = null!, backGround = null!, MoneyIcon = null!, RoomIcon = null!;
    [Bind] readonly Node attriRoot = null!, NewIcon = null!, enough = null!, bond = null!;
    [Bind] readonly DBtn buildBtn = null!, InfoBtn = null!;

    BuildingsInfo row = null!;
    Refusal? noRoom;                                  // the land stays as it is while one reads

    protected override void OnWake()
    {
        InfoBtn.Add(() => UIMgr.Instance.OpenUIPage(UIDefined.BuildInfo, row));
        buildBtn.Add(BuildClickHandle);
    }

    void BuildClickHandle()
    {
        if (UIMgr.Instance.IsDone(GameManager.Instance.TakeNew(row))) UIMgr.Instance.CloseUIPage(UIDefined.BuildView);
    }

    public void Init(BuildingsInfo building)
    {
        (row, noRoom) = (building, building.MayFit());
        var first = DB.BuildUpgradeInfoTable.FindByBuildIDAndLevel(row.ID, 1)!;
        (buildName.Words, buildDes.Words, icon.Sprite) = (row.Name, row.GetDescription(), row.Icon);
        int standing = BuildingMgr.Instance.GetBuildingCount(row.BuildingType), most = row.GetMost();
        ShowCount(buildNum, standing, most);
        buildNum.Node.Parent!.Active = most > 0;

        (MoneyIcon.Sprite, string pay) = User.GetPriceIcon(first.Gains.GetValueOrDefault((int)AttributeEnum.Coin));
        bool isForMasters = row.BuildingType == BuildingType.Lounge;
        RoomIcon.Sprite = isForMasters ? "lounge" : "student";
        (addMoney.Words, StuNum.Words) = ("+" + pay, $"{(isForMasters ? first.MasterNum : first.Num)}");
        (WorkTime.Words, MasterPhysical.Words) = ($"+{Gain(AttributeEnum.WorkTime)}", Gain(AttributeEnum.MasterPhysical));
        ShowOnly(addMoney, AttributeEnum.Coin);
        ShowOnly(WorkTime, AttributeEnum.WorkTime);
        ShowOnly(MasterPhysical, AttributeEnum.MasterPhysical);
        skillInfo.Words = row.GetSkillDesc(1);
        attriRoot.Active = InfoBtn.Node.Active = skillInfo.Words == "";
        bond.ShowBonds(first);
        NewIcon.Active = User.SceneData.BuildUnlockId.TryGetValue(row.ID, out bool isNew) && isNew;
        RefreshBtnState();

        void ShowOnly(DText gain, AttributeEnum attribute) =>
            gain.Node.Parent!.Scale = first.Gains.ContainsKey((int)attribute) ? Vector3.One : Vector3.Zero;

        string Gain(AttributeEnum attribute) => $"{first.Gains.GetValueOrDefault((int)attribute)}";
    }

    /// <summary>How many stand, out of how many that may.</summary>
    internal static void ShowCount(DText label, int standing, int most) => (label.Words, label.Tint) =
        ($"{Texts.Get("Building_Detail_AvailbleNum")}{standing}/{most}", standing < most ? null : full);

    /// <summary>Money comes in while one reads.</summary>
    protected override void OnEnable() => User.CoinUpdate += OnCoins;
    protected override void OnDisable() => User.CoinUpdate -= OnCoins;

    void OnCoins(BigInteger now, BigInteger change, bool silent) => RefreshBtnState();

    void RefreshBtnState()
    {
        var refusal = row.MayBuild() ?? noRoom;
        bool isKnown = row.MayKnow() == null;
        bool isEnough = refusal?.Key == BuildingsInfoExtension.Enough;           // for ever: no reason to wait, and nothing to press
        (buildBtn.Node.Active, enough.Active) = (!isEnough, isEnough);
        (btnDes.Words, btnDes.Node.Active) = (refusal?.Words ?? "", refusal != null && !isEnough);
        price.Words = row.BuildCost().InWords();
        buildBtn.Node.Get<Image>()!.Sprite = (refusal ?? row.MayBuy()) == null ? "button-green" : "button-grey";
        (backGround.Sprite, icon.IsGrey, icon.Node.Parent!.Get<Image>()!.IsGrey) = (isKnown ? row.Background : "card-locked", !isKnown, !isKnown);
    }
}
