using Engine.Ui;
using Game.Economy;
using Game.Framework;
using Game.Systems;

namespace Game.UI;

/// <summary>A school: what the player finds there, or what opens it.</summary>
public sealed class ChooseLevelItem : Component
{
    const int Pieces = 8;

    [Bind] readonly DBtn chooseBtn = null!, getBtn = null!, exclamation = null!;
    [Bind] readonly Node chooseFlag = null!, here = null!, taskRoot = null!, priceRoot = null!, levelRoot = null!, medalRoot = null!;
    [Bind] readonly DImage icon = null!, iconBg = null!, card = null!;
    [Bind] readonly DText levelName = null!, levelDes = null!, taskDes = null!, MedalSpeed = null!, MedalValue = null!,
        waiting = null!, pace = null!;
    [Bind] readonly Bar taskBar = null!;

    SceneInfo info = null!;

    static UIMgr Screens => UIMgr.Instance;

    protected override void OnWake()
    {
        chooseBtn.Add(OnBtnClick);
        getBtn.Add(GetBtnClick);
        exclamation.Add(CustomsPassShow);
    }

    public void Init(SceneInfo school)
    {
        info = school;
        bool isHere = school.ID == User.ShareData.Scene, isOwned = school.IsOwned(), isShut = school.MaySee() != null;
        (levelName.Words, levelDes.Words) = (school.BigName, school.Desc);
        icon.Sprite = school.ICON;
        iconBg.Sprite = school.ICONBackground;
        card.Sprite = isShut ? "card-locked" : "card";
        icon.IsGrey = iconBg.IsGrey = isShut;
        chooseFlag.Active = here.Active = isHere;
        chooseFlag.Get<Image>()!.Sprite = "Circle" + school.ICONBackground[^1];
        priceRoot.Active = isOwned;
        levelRoot.Active = !isOwned && !isShut;
        taskRoot.Active = isShut;
        if (isOwned) ShowWhatWaits(User.UserData.SceneMap[school.ID]);
        if (isShut) ShowTask(DB.MissionInfoTable.FindByID(school.LevelUnlock)!);

        medalRoot.Active = waiting.Node.Active = isOwned && !isHere;
        chooseBtn.Node.Active = !isHere;
        chooseBtn.Paint(!isShut);
        chooseBtn.Node.GetBelow<DText>()!.Words = Texts.Get(isShut ? "Collection_Locked" : "Schools_Go");
    }

    void ShowWhatWaits(SceneData school)
    {
        var medals = Schools.MedalsWaiting(school);
        bool isHere = school == User.SceneData;
        double speed = school.EarnedInMinute(Currency.Medal);
        speed = isHere ? Math.Max(speed, (double)Takings.Instance.PerMinute(Currency.Medal)) : speed * GlobalSetting.OfflineIncome / Share;
        pace.Words = Texts.Get(isHere ? "Schools_Medals" : "Schools_Aside");
        (MedalSpeed.Words, MedalValue.Words) = ($"{speed:0.##}", Currency.Medal.InWords(medals, "+"));
        waiting.Words = WaitingInWords(school);
        getBtn.Paint(!medals.IsZero, "button-blue");
    }

    /// <summary>The letters and tasks of a school, if there are any.</summary>
    public static string WaitingInWords(SceneData school)
    {
        return $"{Some("message", Schools.LettersWaiting(school))}   {Some("task", Schools.TasksWaiting(school))}".Trim();

        static string Some(string sign, int number) => number > 0 ? $"[@{sign}]\u00a0{number}" : "";
    }

    /// <summary>What opens it, and how far that is.</summary>
    void ShowTask(MissionInfo task)
    {
        var done = TaskMgr.Instance.GetTask(task.ID)?.NowCount.ToBigInteger() ?? 0;
        taskDes.Words = task.ContentInWords();
        (taskBar.Maximum, taskBar.Value) = ((float)task.Params, (float)done);
        taskBar.Node.GetBelow<DText>()!.Words = $"{done}/{task.Params}";
    }

    void CustomsPassShow() => Screens.OpenUIPage(UIDefined.RoleInfoView, info);

    void OnBtnClick()
    {
        if (info.IsOwned()) Screens.IsDone(Schools.Enter(info));
        else if (Screens.IsDone(info.MaySee())) Screens.OpenUIPage(UIDefined.ChooseLevelConfirmView, info);
    }

    void GetBtnClick()
    {
        var medals = Schools.MedalsWaiting(User.UserData.SceneMap[info.ID]);
        if (!Screens.IsDone(Schools.CollectMedals(User.UserData.SceneMap[info.ID]))) return;
        Screens.ShowText("Popup_ReceiveMedalSuccess", medals);
        Gathering.Instance.Pay(getBtn.Node, Currency.Medal, medals, (int)BigInteger.Min(medals, Pieces));
        Init(info);
    }
}
