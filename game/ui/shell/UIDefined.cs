namespace Game.UI;

/// <summary>The layers on which screens lie, from back to front.</summary>
public enum UIType { StaticUI, DynamicUI, Notice, Guide }

/// <summary>The names of the screens: each is a file in content/screens.</summary>
public static class UIDefined
{
    public const string
        // talking to the player
        MessageView = nameof(MessageView), ConfirmView = nameof(ConfirmView), AdConfirmView = nameof(AdConfirmView),
        RewardView = nameof(RewardView), ShowMoneyTypeView = nameof(ShowMoneyTypeView), GuideView = nameof(GuideView),

        // land and buildings
        BuildView = nameof(BuildView), BuildInfo = nameof(BuildInfo), BuildSkillInfo = nameof(BuildSkillInfo),
        BuildingLvUpView = nameof(BuildingLvUpView), BuildingLvUpConfirmView = nameof(BuildingLvUpConfirmView),
        SpecialBuildEffect = nameof(SpecialBuildEffect), SaleView = nameof(SaleView), GroundTipsView = nameof(GroundTipsView),
        FetterView = nameof(FetterView), FetterPreView = nameof(FetterPreView),

        // masters and students
        AbilityMasterView = nameof(AbilityMasterView), MasterInfoView = nameof(MasterInfoView), MasterFireView = nameof(MasterFireView),
        SpecialMasterCallConfirm = nameof(SpecialMasterCallConfirm), SpecialRoleAdView = nameof(SpecialRoleAdView),
        AnnounceView = nameof(AnnounceView), RoleInfoView = nameof(RoleInfoView),

        // the school and its headmaster
        UserInfoView = nameof(UserInfoView), CallLvUpView = nameof(CallLvUpView), ShowLvUpInfoView = nameof(ShowLvUpInfoView),
        SchoolStateView = nameof(SchoolStateView), ChooseLevelView = nameof(ChooseLevelView),
        ChooseLevelConfirmView = nameof(ChooseLevelConfirmView), OutLineView = nameof(OutLineView),

        // tasks, letters and rewards
        MainTaskView = nameof(MainTaskView), TaskView = nameof(TaskView), AchievementView = nameof(AchievementView),
        UserMessageView = nameof(UserMessageView), UserMessageConfirm = nameof(UserMessageConfirm),
        ManagementView = nameof(ManagementView), ManagementConfirm = nameof(ManagementConfirm),
        ActivityView = nameof(ActivityView), LoginReward = nameof(LoginReward), ShoppingConfirmView = nameof(ShoppingConfirmView),

        // the judges
        MidleConfirmView = nameof(MidleConfirmView),
        YearConfirmView1 = nameof(YearConfirmView1), YearConfirmView2 = nameof(YearConfirmView2),
        YearConfirmView3 = nameof(YearConfirmView3), YearConfirmView_Mark = nameof(YearConfirmView_Mark);
}
