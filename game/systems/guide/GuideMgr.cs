using Game.Characters;
using Game.Framework;
using Game.World;
using Google.Protobuf.Collections;

namespace Game.Systems;

/// <summary>
/// Auntie Plum's lessons, one at a time. The opening begins with a new game, and again from its first step if the player left in the middle.
/// The others come once, when something has opened. The guide's screen shows a step and says when it is done.
/// </summary>
public sealed class GuideMgr : SchoolMgr<GuideMgr>
{
    public const int Opening = 1;
    static readonly string InTheYard = $"{(int)StepEvent.ClearScreen}";       // how lessons begin that are not about an open screen
    const double Breath = 0.3;                        // seconds, in which a new honour level may come first

    int next;                                         // the lesson that comes next, by its group
    double free;                                      // when the player will have taken a breath
    bool guidePass;
    bool isOpeningDue;                                // it waits while the player reads of troubles with the progress

    /// <summary>The step that is shown, or was shown last.</summary>
    public GuideRecordData? NowGuide { get; private set; }

    /// <summary>The building that asked for a master last, if it still stands.</summary>
    public BuildingItem? TargetBuild
    {
        get => field is { Node.Exists: true } ? field : null;
        private set;
    }

    /// <summary>
    /// Lessons, by their groups, until they are over. They go on waiting while the game is closed: whoever leaves in the middle of one hears it
    /// from its beginning.
    /// </summary>
    static RepeatedField<int> Waiting => User.ShareData.WaitingLessons;

    /// <summary>For those who want no lessons at all.</summary>
    static bool IsOff => User.UserData.KeyForGuide != "";

    public override void Init()
    {
        Dispatcher.Instance.AddEventListener(GameEventDefind.ActionGuideEvent, OnActionGuide);
        Dispatcher.Instance.AddEventListener(GameEventDefind.OnGuidePass, pass => guidePass = pass);
        Dispatcher.Instance.AddEventListener(RoleNews.SignShown, sign =>
        {
            if (sign.Sign != BuildingSign.NoMaster) return;
            TargetBuild = sign.Building;
            Dispatcher.Instance.Dispatch(GameEventDefind.GuideByActionEvent, GuideEventEnum.ExpressionSys);
        });
        BuildingMgr.Instance.IsGuideWaiting = () =>
            IsGuiding() && DB.GuideInfoTable.FindByID(NowGuide!.GuideId) is { GuideMethod: GuideMethod.Wait };
        var lessons = User.ShareData.GuideMap;
        if (IsOff) lessons.Remove(Opening);
        if (IsOff) return;
        ForgetWhatIsOver();
        next = Waiting.FirstOrDefault(lesson => First(lesson) != null);
        if (First(Opening) is not { } step) return;
        bool knowsTheSchool = lessons.TryGetValue(Opening, out var known) ? known.IsFinish : User.FinishRoleNumber > 0;
        lessons[Opening] = Record(step);
        lessons[Opening].IsFinish = knowsTheSchool;
    }

    /// <summary>Lessons about another school, and those about a screen that was open. The latter come again with their screen.</summary>
    static void ForgetWhatIsOver()
    {
        foreach (var row in DB.UnlockInfoTable.All)
        {
            if (!Waiting.Contains(row.GuideGroup) || First(row.GuideGroup) is not { } first) continue;
            bool isAboutScreen = first.StartEvent != InTheYard;
            bool isElsewhere = row.Scene != -1 && row.Scene != SceneMgr.Instance.SceneId;
            if (isAboutScreen) User.ShareData.GuideEventSysMap.Remove(row.UnlockSystem);
            if (isAboutScreen || isElsewhere) Waiting.Remove(row.GuideGroup);
        }
    }

    public bool IsGuiding() => NowGuide is { IsFinish: false };

    /// <summary>
    /// Somebody explains something or is about to, the travelling players play, or there is a building in the player's hand. What would lie
    /// in front of that waits, or comes as a letter.
    /// </summary>
    public bool IsPlayerBusy => IsGuiding() || next != 0 || UIMgr.Instance.IsOpen(UIDefined.RewardVideoView) ||
        GameManager.Instance is not { BuildingSelected: null, IsLayoutEditor: false };

    public bool IsGroupFinish(int group) => !User.ShareData.GuideMap.TryGetValue(group, out var record) || record.IsFinish;

    /// <summary>The player is in the school.</summary>
    public void StartGuide()
    {
        isOpeningDue = !IsOff && !IsGroupFinish(Opening);
        BeginOpening();
    }

    void BeginOpening()
    {
        if (!isOpeningDue || UIMgr.Instance.IsOpen(UIDefined.ConfirmView)) return;
        isOpeningDue = false;
        Show(User.ShareData.GuideMap[Opening]);
    }

    /// <summary>The step is done.</summary>
    public void EndGuide()
    {
        if (NowGuide is not { IsFinish: false } record) return;
        RvReporter.Guide(record.GuideId);
        if (DB.GuideInfoTable.FindByID(DB.GuideInfoTable.FindByID(record.GuideId)?.NextID ?? 0) is { } following)
        {
            record.GuideId = following.ID;
            Show(record);
            return;
        }
        Finish(record);
        UIMgr.Instance.CloseUIPage(UIDefined.GuideView);
        if (record.GroupId == Opening) Dispatcher.Instance.Dispatch(GameEventDefind.AcitonUnLockEvent); // it held back what is due
        RefreshGuide();
    }

    void OnActionGuide((GuideCause Kind, int Event) news)
    {
        if (guidePass) return;                        // whoever told it will tell it again
        bool isSystem = news.Kind == GuideCause.Opened;
        var open = isSystem ? User.ShareData.UnLockSystemStateMap : User.ShareData.GuideEventSysMap;
        if (!open.GetValueOrDefault(news.Event))
        {
            open[news.Event] = true;
            if (isSystem) Dispatcher.Instance.Dispatch(GameEventDefind.OnSystemOpen, (UnlockSystemEnum)news.Event);
            if (DB.UnlockInfoTable.FindByUnlockSystem(news.Event) is { } row && First(row.GuideGroup) != null &&
                !Waiting.Contains(row.GuideGroup)) Waiting.Add(row.GuideGroup);
        }
        RefreshGuide();
    }

    /// <summary>One of the lessons that wait comes next. The others would come too late, and are dropped.</summary>
    void RefreshGuide()
    {
        if (IsOff || IsGuiding() || next != 0 || Waiting.Count == 0) return;
        next = Waiting.Min();
        Waiting.Clear();
        Waiting.Add(next);
    }

    /// <summary>
    /// A lesson begins with empty hands, and between two frames: news come in the middle of things, perhaps while a building is being paid.
    /// Most wait until the player is done with what they look at or build, has seen it stand, and knows of a new honour level. One about an
    /// open screen waits only for a new honour level, which is celebrated in front of everything.
    /// </summary>
    public override void Update()
    {
        BeginOpening();
        if (next == 0 || guidePass || IsGuiding() || !User.IsInSchool) return;
        var (first, hand) = (First(next)!, GameManager.Instance);
        bool isBusy = UIMgr.Topmost() != null || hand.BuildingSelected != null || hand.IsLayoutEditor ||
            User.SceneData.ToldHonorLv < User.HonorLv || BuildingMgr.Instance.All.Any(building => building.State == BuildingState.create);
        if (isBusy) free = App.Time.Now + Breath;
        if (first.StartEvent == InTheYard ? App.Time.Now < free : UIMgr.Instance.IsOpen(UIDefined.CallLvUpView)) return;
        hand.PutBack();
        if (hand.IsLayoutEditor) hand.GoRunModel();
        next = 0;
        bool isHallGone = first is { GuideMethod: GuideMethod.Camera, Parms: [_, (int)CameraGoal.NoMaster, ..] } && TargetBuild == null;
        if (isHallGone) User.ShareData.GuideEventSysMap.Remove((int)GuideEventEnum.ExpressionSys);     // the next one that calls is explained
        if (isHallGone || UIMgr.Instance.HasShown(first.Place))
        {
            Waiting.Remove(first.Group);
            RefreshGuide();
        }
        else Show(Record(first));
    }

    /// <summary>Without its screen nobody could ever end it.</summary>
    void Show(GuideRecordData record)
    {
        NowGuide = record;
        User.IsRehearsal = record.GroupId == Opening;
        if (UIMgr.Instance.OpenUIPage(UIDefined.GuideView, record) == null) Finish(record);
    }

    static void Finish(GuideRecordData record)
    {
        Waiting.Remove(record.GroupId);
        record.IsFinish = true;
        User.IsRehearsal = false;
    }

    static GuideInfo? First(int group) => DB.GuideInfoTable.FindByGroupAndGroupFirst(group, true);
    static GuideRecordData Record(GuideInfo step) => new() { GuideId = step.ID, GroupId = step.Group, Proprity = step.Proprity };
}
