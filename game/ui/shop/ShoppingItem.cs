using Engine.Ui;
using Game.Framework;

namespace Game.UI;

/// <summary>Something that one can have in the shop.</summary>
public sealed class ShoppingItem : Component
{
    [Bind] readonly DImage icon = null!;
    [Bind] readonly DText offerName = null!, price = null!;
    [Bind] readonly DText says = null!;
    [Bind] readonly Node gone = null!, corner = null!, tag = null!;
    [Bind] readonly DBtn buyBtn = null!;

    Action buy = null!;

    protected override void OnWake() => buyBtn.Add(() => buy());

    /// <param name="badge">Why one should have it now, on its corner.</param>
    /// <param name="end">Why it can no longer be had: it is sold, or the player's.</param>
    /// <param name="canPay">Nothing is green that the player cannot afford.</param>
    public void Init(string sprite, string name, string cost, string badge, string end, Action buy, bool canPay = true)
    {
        this.buy = buy;
        icon.Sprite = sprite;
        offerName.Words = name;
        price.Words = cost;
        says.Words = end;
        (gone.Active, tag.Active) = (end != "", end == "");
        icon.IsGrey = end != "";
        tag.Get<Image>()!.Sprite = canPay ? "button-green" : "button-grey";
        buyBtn.IsInteractable = end == "";
        corner.Active = badge != "" && end == "";
        corner.GetBelow<DText>()!.Words = badge;
    }
}
