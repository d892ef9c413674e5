using Engine.Ui;
using Game.Framework;
using Game.Systems;

namespace Game.UI;

/// <summary>
/// The feast at the return: how long the player was away, who came, and what was put aside. It is the player's already, whatever happens to
/// this screen; collecting only shows it fly to the beam.
/// </summary>
public sealed class OutLineViewController : ViewBase<Absence>
{
    const int Pieces = 12;

    [Bind] readonly DImage picture = null!, MoneyIcon = null!;
    [Bind] readonly Node digit = null!, honorIcon = null!, madelIcon = null!;
    [Bind] readonly DText words = null!, timeText = null!, moneyText = null!, honorText = null!, madelText = null!;
    [Bind] readonly Burst chest = null!;
    [Bind] readonly DBtn ParticleEffectBtn = null!, collectBtn = null!;

    (Currency Type, BigInteger Amount, Node From)[] waiting = [];

    protected override void OnWake()
    {
        ParticleEffectBtn.Add(MoneyEffectPlay);
        collectBtn.Add(CloseView);
    }

    public override void Init(Absence absence)
    {
        Collect();                                    // the player was away again before looking at the first
        var school = SceneMgr.Instance.Row;
        (picture.Sprite, words.Words) = ("welcome-" + school.MapRes, absence.Time.TotalMinutes > GlobalSetting.OfflineMaxTime
            ? Texts.Get("Away_Long", GlobalSetting.OfflineMaxTime / 60) : Texts.Varied($"Away_{school.ID}"));
        digit.Fill([.. $"{absence.Students}"], (image, number) => image.Get<Image>()!.Sprite = "digit-" + number);
        timeText.Words = Texts.Clock(absence.Time);
        (MoneyIcon.Sprite, string coins) = User.GetCoinIcon(absence.Coin);
        chest.Of = MoneyIcon.Sprite;
        moneyText.Words = "+" + coins;
        honorText.Words = $"+{absence.Honor}";
        madelText.Words = $"+{absence.Medal}";
        waiting =
        [
            (Currency.Coin, absence.Coin, MoneyIcon.Node),
            (Currency.Honor, absence.Honor, honorIcon),
            (Currency.Medal, absence.Medal, madelIcon),
        ];
        foreach (var (type, amount, _) in waiting) Gathering.Instance.Hold(type, amount);
        RvReporter.GetOutLineReward(User.ShareData.OutlineRewardCount);
    }

    public override void CloseView()
    {
        Collect();
        base.CloseView();
    }

    void Collect()
    {
        foreach (var (type, amount, from) in waiting)
        {
            Gathering.Instance.Hold(type, -amount);
            Gathering.Instance.Pay(from, type, amount, (int)BigInteger.Min(amount, Pieces));
        }
        waiting = [];
    }

    /// <summary>Only for fun: it pays nothing.</summary>
    void MoneyEffectPlay()
    {
        chest.Play();
        AudioMgr.Instance.Play("money");
    }
}
