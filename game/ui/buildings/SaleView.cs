using Engine.Ui;
using Game.Framework;
using Game.Systems;
using Game.World;

namespace Game.UI;

/// <summary>Says what a building is worth and what goes with it, and asks once more.</summary>
public sealed class SaleView : ViewBase<BuildingData>
{
    [Bind] readonly DBtn Ok_Btn = null!;
    [Bind] readonly Image picture = null!;
    [Bind] readonly Text question = null!;
    [Bind] readonly Node keeps = null!;
    [Bind("price/icon")] readonly Image coin = null!;
    [Bind("price/amount")] readonly Text Price = null!;
    [Bind("medal/amount")] readonly Text Medal = null!;
    [Bind("honor/amount")] readonly Text Honor = null!;
    [Bind("stars/amount")] readonly Text Stars = null!;
    [Bind] readonly DText loss = null!, way = null!;

    BuildingItem building = null!;

    protected override void OnWake() => Ok_Btn.Add(Sell);

    public override void Init(BuildingData about)
    {
        building = BuildingMgr.Instance.FindBuildByUid(about.Id)!;
        var (money, medal, honour) = building.GetBuildSaleMoney();
        honour = BigInteger.Min(honour, User.Honor);  // what was spent on a level stays there
        (picture.Sprite, question.Words) = (building.Record.Icon, building.FullName);
        (coin.Sprite, string coins) = User.GetCoinIcon(money);
        Price.Words = $"+{coins}";
        Medal.Words = $"+{medal}";
        Honor.Words = $"[red]{-honour}[/]";
        bool isSpecial = building.Record.TypeFlag == TypeFlag.Special;
        (keeps.Active, Price.Node.Parent!.Active) = (isSpecial, !isSpecial);
        Ok_Btn.Node.GetBelow<DText>()!.Words = Texts.Get(isSpecial ? "Event_Confirm" : "Sale_Btn");
        Stars.Words = $"[red]{-building.StarLv}[/]";
        Stars.Node.Parent!.Active = !isSpecial && building.StarLv > 0;
        loss.ShowLoss(building.Level!.Skills);
        way.Words = Schools.ShutWithout(building.StarLv) is { } school ? Texts.Get("Sale_Way", school.BigName) : "";
        way.Node.Active = way.Words != "";
        (Medal.Node.Parent!.Active, Honor.Node.Parent!.Active) = (medal > 0, honour > 0);
    }

    /// <summary>Dust where it stood, and the coins that rise from it.</summary>
    void Sell()
    {
        var (ground, place, coins) = (Ground.Open.Node, building.Node.WorldPosition, building.GetBuildSaleMoney().Coin);
        if (UIMgr.Instance.IsDone(GameManager.Instance.Sell(building)))
        {
            AudioMgr.Instance.Play("build-sell");
            EffectMgr.Instance.ShowEffectById(building.Record.BuildEffect, ground, place);
            if (coins > 0) UIShowProfit.Show(ground, place + 2 * Vector3.UnitY, coins);
        }
        UIMgr.Instance.ShowYard();                    // the page of the building goes with it
    }

    /// <summary>Whoever does not sell gets it back as it was.</summary>
    public override void CloseView()
    {
        base.CloseView();
        GameManager.Instance.PutBack();
    }
}
