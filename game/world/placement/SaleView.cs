using Engine;
using Engine.Ui;
using Game.Core;

namespace Game.World;

/// <summary>Says what the building in the hand is worth, and asks once more. Whoever does not sell gets it back as it was.</summary>
public sealed class SaleView : Component
{
    [Bind] readonly Button Ok_Btn = null!, closeBtn = null!, closeMask = null!;
    [Bind] readonly Image picture = null!;
    [Bind] readonly Text question = null!;
    [Bind("price/icon")] readonly Image coin = null!;
    [Bind("price/amount")] readonly Text Price = null!;
    [Bind("medal/amount")] readonly Text Medal = null!;
    [Bind("honor/amount")] readonly Text Honor = null!;

    public static void Open(BuildingItem building)
    {
        var view = Dialogs.Open("sale").Get<SaleView>()!;
        var (coin, medal, honour) = building.GetBuildSaleMoney();
        view.picture.Sprite = building.Record.Icon;
        view.question.Words = building.BuildingName;
        (view.coin.Sprite, string coins) = UserInfo.Instance.GetCoinIcon(coin);
        view.Price.Words = "+" + coins;
        view.Medal.Words = $"+{medal}";
        view.Honor.Words = $"{-honour}";
    }

    protected override void OnWake()
    {
        closeBtn.Add(Node.Remove);
        closeMask.Add(Node.Remove);
        Ok_Btn.Add(Sell);
    }

    void Sell()
    {
        Node.Remove();
        GameManager.Instance.BuildingDelete(true);
        AudioMgr.Instance.Play("money");
    }
}
