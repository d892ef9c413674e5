namespace Game.Framework;

/// <summary>The screens, and what each is about.</summary>
public static class UIDefined
{
    /// <summary>The frame around the school, which is always there.</summary>
    public static readonly Page MainUI = new(nameof(MainUI), UIType.StaticUI);

    // ---- talking to the player ----

    public static readonly Page<string> MessageView = new(nameof(MessageView), UIType.Notice);
    public static readonly Page<Question> ConfirmView = new(nameof(ConfirmView));

    /// <summary>What a play brings, and what shows it.</summary>
    public static readonly Page<(string Offer, Action Clip)> AdConfirmView = new(nameof(AdConfirmView));
    public static readonly Page<IReadOnlyList<Reward>> RewardView = new(nameof(RewardView), UIType.Notice);

    /// <summary>What whoever sees its end is given.</summary>
    public static readonly Page<Action> RewardVideoView = new(nameof(RewardVideoView), UIType.Notice);

    /// <summary>A guest in the yard.</summary>
    public static readonly Page<CommercialActivityInfo> SpecialRoleAdView = new(nameof(SpecialRoleAdView));

    /// <summary>A coin level that was just reached.</summary>
    public static readonly Page<int> ShowMoneyTypeView = new(nameof(ShowMoneyTypeView));

    /// <summary>How loud, how large, and the way out. It can be quiet even while somebody explains something, so it lies in front.</summary>
    public static readonly Page SettingsView = new(nameof(SettingsView), UIType.Guide);

    // ---- the school and its story ----

    public static readonly Page MainTaskView = new(nameof(MainTaskView));
    public static readonly Page ChooseLevelView = new(nameof(ChooseLevelView));
    public static readonly Page<SceneInfo> ChooseLevelConfirmView = new(nameof(ChooseLevelConfirmView));

    /// <summary>The school to which the player has come.</summary>
    public static readonly Page<SceneInfo> ArrivalView = new(nameof(ArrivalView));

    /// <summary>The honour level that the player knew, before the new one.</summary>
    public static readonly Page<int> CallLvUpView = new(nameof(CallLvUpView), UIType.Notice);

    /// <summary>What each of them brings.</summary>
    public static readonly Page ShowLvUpInfoView = new(nameof(ShowLvUpInfoView));

    // ---- land and buildings ----

    /// <summary>The tab with which it opens.</summary>
    public static readonly Page<int> BuildView = new(nameof(BuildView));
    public static readonly Page<BuildingsInfo> BuildInfo = new(nameof(BuildInfo));
    public static readonly Page<BuildingData> BuildingLvUpView = new(nameof(BuildingLvUpView));

    /// <summary>The row of a building that has a new star, and its level before.</summary>
    public static readonly Page<(int Building, int Level)> BuildingLvUpConfirmView = new(nameof(BuildingLvUpConfirmView));

    /// <summary>The row of a special building that has a new star.</summary>
    public static readonly Page<int> SpecialBuildEffect = new(nameof(SpecialBuildEffect));

    /// <summary>A special building that the player owns, before its next star.</summary>
    public static readonly Page<BuildingsInfo> BuildStarUpView = new(nameof(BuildStarUpView));

    /// <summary>The school's first star.</summary>
    public static readonly Page BuildStarLvUp = new(nameof(BuildStarLvUp), UIType.Notice);
    public static readonly Page<BuildingData> SaleView = new(nameof(SaleView));
    public static readonly Page<MapInfo> GroundTipsView = new(nameof(GroundTipsView));

    // ---- how the school does ----

    public static readonly Page<Absence> OutLineView = new(nameof(OutLineView));
    public static readonly Page TaskView = new(nameof(TaskView));
    public static readonly Page AchievementView = new(nameof(AchievementView));
    public static readonly Page UserInfoView = new(nameof(UserInfoView));
    public static readonly Page LanternView = new(nameof(LanternView));
    public static readonly Page SchoolStateView = new(nameof(SchoolStateView));

    /// <summary>The number of a report.</summary>
    public static readonly Page<int> ManagementConfirm = new(nameof(ManagementConfirm));
    public static readonly Page<int> ManagementView = new(nameof(ManagementView));

    // ---- the yearly ranking ----

    /// <summary>The judges' scores, then the place that comes of them.</summary>
    public static readonly Page<GradeInfo> YearConfirmView2 = new(nameof(YearConfirmView2));
    public static readonly Page<GradeInfo> YearConfirmView1 = new(nameof(YearConfirmView1));
    public static readonly Page<HalfYear> MidleConfirmView = new(nameof(MidleConfirmView));

    /// <summary>The school among the others, and beside the place that it may reach next.</summary>
    public static readonly Page YearConfirmView3 = new(nameof(YearConfirmView3));
    public static readonly Page<GradeInfo> YearConfirmView_Mark = new(nameof(YearConfirmView_Mark));

    // ---- masters and students ----

    public static readonly Page AbilityMasterView = new(nameof(AbilityMasterView));

    /// <summary>The master whom it shows, or asks about.</summary>
    public static readonly Page<RoleLocalData> MasterInfoView = new(nameof(MasterInfoView)), MasterFireView = new(nameof(MasterFireView));

    /// <summary>Who would like a bed where all are taken.</summary>
    public static readonly Page<Newcomer> MasterExchangeView = new(nameof(MasterExchangeView));

    /// <summary>A master or a student, where they are.</summary>
    public static readonly Page<RoleLocalData> MasterInfomation = new(nameof(MasterInfomation));
    public static readonly Page<FettersInfo> FetterView = new(nameof(FetterView));

    /// <summary>A skill that may belong to a bond.</summary>
    public static readonly Page<BaseSkillInfo> FetterPreView = new(nameof(FetterPreView), UIType.Notice);
    public static readonly Page AnnounceView = new(nameof(AnnounceView));

    /// <summary>A kind of student.</summary>
    public static readonly Page<StudentInfo> AnnounceMsgView = new(nameof(AnnounceMsgView));

    /// <summary>The student whom it is about.</summary>
    public static readonly Page<RoleLocalData> RoleInformation = new(nameof(RoleInformation));

    /// <summary>The school whose students it shows.</summary>
    public static readonly Page<SceneInfo> RoleInfoView = new(nameof(RoleInfoView));

    // ---- letters and gifts ----

    public static readonly Page UserMessageView = new(nameof(UserMessageView));
    public static readonly Page<MessageInfo> UserMessageConfirm = new(nameof(UserMessageConfirm));
    public static readonly Page<HallMessgae> MessageConfirmView = new(nameof(MessageConfirmView));
    public static readonly Page<TomorrowInfo> LoginReward = new(nameof(LoginReward));
    public static readonly Page ActivityView = new(nameof(ActivityView));
    public static readonly Page<CommercialFunctionInfo> TimeBuffAdView = new(nameof(TimeBuffAdView));
    public static readonly Page ShoppingView = new(nameof(ShoppingView));

    // ---- learning ----

    /// <summary>The step that it shows.</summary>
    public static readonly Page<GuideRecordData> GuideView = new(nameof(GuideView), UIType.Guide);
}
