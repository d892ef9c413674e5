using Engine.Ui;
using Game.Framework;

namespace Game.World;

/// <summary>The sign on the next plot: what it costs, or what the school lacks. It is right at every moment.</summary>
public sealed class MapUI : Component, IFrame
{
    const float Edge = 60, Fading = 0.2f;             // units at the window's edges where a plot is out of sight; seconds

    [Bind] readonly DBtn click = null!;
    [Bind] readonly Image board = null!;
    [Bind] readonly Text text = null!, price = null!;

    MapInfo row = null!;

    public static MapUI Put(MapInfo row, Node ground)
    {
        var (x, z) = (row.BlockUnlock[0], row.BlockUnlock[1]);
        var node = App.Templates.Make("screens/MapUI", App.Interface.World);
        var place = new Node("MapUI", ground) { Position = new(x, MapMgr.Instance.Map.GetPointHeight(x, z), z) };
        node.Get<Pin>()!.Target = place;
        var sign = node.Get<MapUI>()!;
        sign.row = row;
        sign.Refresh();
        return sign;
    }

    protected override void OnWake() => click.Add(BtnClick);

    protected override void OnEnable()
    {
        User.News.CoinUpdate += OnCoin;
        User.News.CoinLevelUpdate += Refresh;
        User.News.OnHonorUpdate += OnHonour;
        User.News.OnTitleUpdate += Refresh;
    }

    protected override void OnDisable()
    {
        User.News.CoinUpdate -= OnCoin;
        User.News.CoinLevelUpdate -= Refresh;
        User.News.OnHonorUpdate -= OnHonour;
        User.News.OnTitleUpdate -= Refresh;
    }

    /// <summary>
    /// It keeps clear of the frame around the school, fades when its plot has left the window, and makes room for the buttons over a building
    /// in the hand.
    /// </summary>
    public void Frame()
    {
        var (pin, fade, ui) = (Node.Get<Pin>()!, Node.Get<Fade>()!, App.Interface);
        pin.Within = ui.Free;
        fade.Alpha = Math.Clamp(fade.Alpha + (IsInSight(pin.Target) ? 1 : -1) * App.Time.Delta / Fading, 0, 1);
        click.Node.Active = GameManager.Instance.BuildingSelected == null && fade.Alpha > 0;
    }

    static bool IsInSight(Node? plot)
    {
        if (plot == null || App.World.Camera?.ToScreen(plot.WorldPosition) is not { } at) return false;
        var inside = App.Interface.Canvas.Size / 2 - Vector2.Abs(App.Interface.FromPixels(at).AsVector2());
        return inside is { X: > Edge, Y: > Edge };
    }

    void OnCoin(BigInteger coins, BigInteger change, bool isOnTheWay) => Refresh();
    void OnHonour(BigInteger honour) => Refresh();

    void Refresh()
    {
        string lack = Lack();
        bool isForSale = lack == "" && User.Coin >= row.UnlockPrice;
        board.Sprite = isForSale ? "groundEnable" : "groundUnEable";
        text.Words = lack + Texts.Get("Map_Unlock");
        price.Words = PriceOf(row);
    }

    /// <summary>A coin and the number of those coins.</summary>
    public static string PriceOf(MapInfo row)
    {
        var (icon, coins) = User.GetPriceIcon(row.UnlockPrice, row.MoneyLevel);
        return $"[@{icon}]\u00a0{coins}";
    }

    /// <summary>What the school needs besides coins, on a line of its own.</summary>
    string Lack()
    {
        if (User.TitleId < row.TitleUnlock)
            return Texts.Get("Map_Unlock_Title", DB.TitleInfoTable.FindByID(row.TitleUnlock)?.Name) + "\n";
        return User.Honor < row.HonorUnlock ? Texts.Get("Map_Unlock_Honor", row.HonorUnlock) + "\n" : "";
    }

    void BtnClick()
    {
        if (GameManager.Instance.BuildingSelected == null) UIMgr.Instance.OpenUIPage(UIDefined.GroundTipsView, row);
    }
}
