using Game.Framework;
using Game.Systems;

namespace Game.UI;

/// <summary>The way to a school where the player has never been: what has to be taken along.</summary>
public sealed class ChooseLevelConfirmView : ViewBase<SceneInfo>
{
    [Bind] readonly DText title = null!, levelDes = null!, moneyTxt = null!, medalTxt = null!;
    [Bind] readonly DImage Icon = null!;
    [Bind] readonly DBtn okBtn = null!, backBtn = null!, IknowBtn = null!;

    SceneInfo school = null!;

    protected override void OnWake()
    {
        okBtn.Add(EnterNewScene);
        backBtn.Add(CloseView);
        IknowBtn.Add(CloseView);
    }

    protected override void OnEnable() => User.News.CoinUpdate += OnCoins;
    protected override void OnDisable() => User.News.CoinUpdate -= OnCoins;

    /// <summary>What is missing may come in while one reads.</summary>
    void OnCoins(BigInteger now, BigInteger change, bool isOnTheWay) => Init(school);

    public override void Init(SceneInfo next)
    {
        school = next;
        var refusal = next.MayEnter();
        title.Words = Texts.Get("ChooseLevelConfirmView_Title", next.Name);
        levelDes.Words = refusal?.Words ?? Texts.Get("Building_2");
        Icon.Sprite = next.LevelWitching;
        (moneyTxt.Words, medalTxt.Words) = (new Price(next.FirstRunMoney).InWords(), new Price(0, next.FirstRunMedal).InWords());
        okBtn.Node.Active = refusal == null;
        backBtn.Node.Active = refusal == null;
        IknowBtn.Node.Active = refusal != null;
    }

    void EnterNewScene() => UIMgr.Instance.IsDone(Schools.Enter(school));
}
