using Engine.Ui;
using Game.Framework;

namespace Game.UI;

/// <summary>What the school owns. A tap on the coins tells what each kind is worth, one on the others what they are good for.</summary>
sealed class Beam : Component
{
    [Bind] readonly DImage money1Icon = null!, money2Icon = null!;
    [Bind] readonly DText money1 = null!, money2 = null!, honorText = null!, honorNext = null!, honorLevel = null!, medalText = null!,
        diamond = null!;
    [Bind] readonly DBtn showCoinBtn = null!, honorBtn = null!, medalBtn = null!, diamondBtn = null!;
    [Bind] readonly Node coinTransRate = null!, honorIcon = null!;
    [Bind] readonly Leaflet coinInfoPanel = null!, honorTold = null!, medalTold = null!, diamondTold = null!;

    Purse coins = null!, honours = null!, medals = null!, diamonds = null!;

    protected override void OnWake()
    {
        coins = Purse.At(money1Icon.Node, Currency.Coin, now =>
        {
            (money1Icon.Sprite, money1.Words) = User.GetCoinIcon(now);
            (money2Icon.Sprite, money2.Words) = (money1Icon.Sprite, money1.Words);
        });
        honours = Purse.At(honorIcon, Currency.Honor, WriteHonour);
        medals = Purse.At(medalText.Node.Parent!.Find("sign")!, Currency.Medal, now => medalText.Words = $"{now}");
        diamonds = Purse.At(diamond.Node.Parent!.Find("sign")!, Currency.Diamond, now => diamond.Words = $"{now}");
        showCoinBtn.Add(() =>
        {
            if (User.KnownCoinLv > 1) coinInfoPanel.Turn();      // one kind needs no table
        });
        honorBtn.Add(honorTold.Turn);
        medalBtn.Add(medalTold.Turn);
        diamondBtn.Add(diamondTold.Turn);

        User.News.CoinUpdate += (now, change, _) =>
        {
            coins.Show(now);
            if (change < 0) AudioMgr.Instance.Play("money");          // what comes in has a sound of its own
        };
        User.News.OnMedalUpdate += medals.Show;
        User.News.OnHonorUpdate += _ => ShowHonour();
        User.News.CoinLevelUpdate += () =>
        {
            ShowCoinLevels();
            coins.Rewrite();
        };
        ShowHonour();
        ShowCoinLevels();
        coins.Show(User.Coin);
        medals.Show(User.Medal);
    }

    // Diamonds belong to no school, so their listeners stay.
    protected override void OnEnable()
    {
        User.DiamonUpdate += ShowDiamonds;
        ShowDiamonds();
    }

    protected override void OnDisable() => User.DiamonUpdate -= ShowDiamonds;

    void ShowDiamonds() => diamonds.Show(User.Diamond);

    /// <summary>The purse counts what the levels have cost, too: one for which honour is still on its way has not been reached yet.</summary>
    void ShowHonour()
    {
        var earned = User.Honor;
        for (int level = 1; level < User.HonorLv; level++) earned += NeedAfter(level);
        honours.Show(earned);
    }

    /// <summary>Honour is spent on the next level as soon as there is enough, so one sees how much that is.</summary>
    void WriteHonour(BigInteger earned)
    {
        int level = 1;
        for (; level < User.HonorLv && earned >= NeedAfter(level); level++) earned -= NeedAfter(level);
        var next = NeedAfter(level);
        honorText.Readable = honorNext.Readable = next < 1_000_000 ? 6 : 3;           // two numbers, written alike
        honorText.Words = $"{earned}";
        honorLevel.Words = $"{level}";
        honorNext.Words = next > 0 ? $"/{next}" : "";
    }

    static BigInteger NeedAfter(int level) => User.HonorLevelAfter(level)?.NeedHonor ?? 0;

    void ShowCoinLevels()
    {
        var table = DB.CoinInfoTable;
        coinTransRate.Fill([.. table.All.Where(row => row.ID > 1 && row.ID <= User.KnownCoinLv)], (cell, row) =>
        {
            var below = table.FindByID(row.ID - 1)!;
            cell.Find<Image>("icon").Sprite = row.Icon;
            cell.Find<Image>("lastIcon").Sprite = below.Icon;
            cell.Find<Text>("number").Words = $"{below.TransRate}";
        });
    }
}
