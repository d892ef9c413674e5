using Engine.Ui;

namespace Game.World;

/// <summary>What somebody has just earned: an icon and a number that rise from the place.</summary>
public sealed class UIShowProfit : Component
{
    const float Rise = 5, Seconds = 1;                // cells

    [Bind] readonly Image icon = null!;
    [Bind] readonly Text number = null!;

    public static void Show(Node place, Vector3 above, BigInteger coins) => Show(place, above, User.GetCoinIcon(coins));

    public static void Show(Node place, Vector3 above, (string Icon, string Words) profit)
    {
        var label = App.Templates.Make("screens/profit", App.Interface.World).Get<UIShowProfit>()!;
        (label.icon.Sprite, label.number.Words) = profit;
        label.Fly(place, above);
    }

    void Fly(Node place, Vector3 above)
    {
        var pin = Node.Get<Pin>()!;
        pin.Target = place;
        pin.Above = above;
        Node.Scale = new(0.4f);
        App.Tweens.Sequence(App.Tweens.Scale(Node, new(1), 0.2f), App.Tweens.Scale(Node, new(0.8f), 0.1f));
        App.Tweens.Value(Node, () => pin.Above, now => pin.Above = now, above + new Vector3(0, Rise, 0), Seconds).Then(Node.Remove);
    }
}
