using Game.Characters;
using Game.Core;
using Game.Data;
using Game.Economy;
using Game.Framework;
using Game.World;

namespace Tests.Game;

/// <summary>Every screen there is, about something that may really be there. The tests open them, and tools/bench.</summary>
static class EveryScreen
{
    const int Classroom = 1001, MastersHouse = 1101, TeaHouse = 2001, Mother = 7105;

    static UIMgr Screens => UIMgr.Instance;

    public static readonly (AnyPage Page, Action Open)[] All =
    [
        Of(UIDefined.MessageView, () => "Dumplings!"),
        Of(UIDefined.ConfirmView, () => new("Dumplings", "Would you like one?")),
        Of(UIDefined.AdConfirmView, () => ("You pay 3, they add 5.", () => { })),
        Of(UIDefined.RewardView, () => [new(Currency.Medal, 40), new(RewardKind.Master, 303, 1)]),
        Of(UIDefined.RewardVideoView, () => () => { }),
        Of(UIDefined.SpecialRoleAdView, () => DB.CommercialActivityInfoTable.All[0]),
        Of(UIDefined.ShowMoneyTypeView, () => 2),
        Of(UIDefined.SettingsView),
        Of(UIDefined.MainTaskView),
        Of(UIDefined.ChooseLevelView),
        Of(UIDefined.ChooseLevelConfirmView, () => DB.SceneInfoTable.All[1]),
        Of(UIDefined.CallLvUpView, () => 1),
        Of(UIDefined.ShowLvUpInfoView),
        Of(UIDefined.BuildView, () => 0),
        Of(UIDefined.BuildInfo, () => DB.BuildingsInfoTable.FindByID(Classroom)!),
        Of(UIDefined.BuildingLvUpView, () => BuildingMgr.Instance.GetBuildingsByID(MastersHouse)[0].Data),
        Of(UIDefined.BuildingLvUpConfirmView, () => (Classroom, 1)),
        Of(UIDefined.SpecialBuildEffect, () => Ours(TeaHouse).ID),
        Of(UIDefined.BuildStarUpView, () => Ours(TeaHouse)),
        Of(UIDefined.BuildStarLvUp),
        Of(UIDefined.SaleView, () => BuildingMgr.Instance.All[0].Data),
        Of(UIDefined.GroundTipsView, () => DB.MapInfoTable.All[^1]),
        Of(UIDefined.OutLineView, () => new(1000, 10, 5, 7, TimeSpan.FromHours(3))),
        Of(UIDefined.TaskView),
        Of(UIDefined.AchievementView),
        Of(UIDefined.UserInfoView),
        Of(UIDefined.LanternView),
        Of(UIDefined.SchoolStateView),
        Of(UIDefined.ManagementConfirm, () => 1),
        Of(UIDefined.ManagementView, () => 1),
        Of(UIDefined.YearConfirmView2, () => DB.GradeInfoTable.All[0]),
        Of(UIDefined.YearConfirmView1, () => DB.GradeInfoTable.All[0]),
        Of(UIDefined.MidleConfirmView, () => new(new(300, 200, 100), "Village", 3)),
        Of(UIDefined.YearConfirmView3),
        Of(UIDefined.YearConfirmView_Mark, () => DB.GradeInfoTable.All[0]),
        Of(UIDefined.AbilityMasterView),
        Of(UIDefined.MasterInfoView, () => AbilityMasterMgr.Instance.AmList[0].RoleInfo),
        Of(UIDefined.MasterInfomation, () => AbilityMasterMgr.Instance.AmList[0].RoleInfo),
        Of(UIDefined.MasterExchangeView, () => new(AbilityMasterMgr.Instance.WaitAMList[0].Name, [], _ => null)),
        Of(UIDefined.MasterFireView, () => AbilityMasterMgr.Instance.AmList[0].RoleInfo),
        Of(UIDefined.FetterPreView, () => DB.BaseSkillInfoTable.FindByID(DB.FettersInfoTable.All[0].FettersBuild)!),
        Of(UIDefined.FetterView, () => DB.FettersInfoTable.All[0]),
        Of(UIDefined.AnnounceView),
        Of(UIDefined.AnnounceMsgView, () => DB.StudentInfoTable.All[0]),
        Of(UIDefined.ArrivalView, () => DB.SceneInfoTable.All[0]),
        Of(UIDefined.RoleInformation, () => SomebodyWithoutSkills),
        Of(UIDefined.RoleInfoView, () => DB.SceneInfoTable.All[0]),
        Of(UIDefined.UserMessageView),
        Of(UIDefined.UserMessageConfirm, () => new() { Id = Mother, InstanceID = 1 }),
        Of(UIDefined.MessageConfirmView, () => new() { Type = 6, Msg = "Dumplings!" }),
        Of(UIDefined.LoginReward, () => DB.TomorrowInfoTable.All[0]),
        Of(UIDefined.ActivityView),
        Of(UIDefined.TimeBuffAdView, () => DB.CommercialFunctionInfoTable.All[0]),
        Of(UIDefined.ShoppingView),
        Of(UIDefined.GuideView, () => new() { GuideId = 1 }),
    ];

    /// <summary>Students bring different skills along, and each of them takes a row.</summary>
    static RoleLocalData SomebodyWithoutSkills
    {
        get
        {
            var student = RoleManager.Instance.AllRole.Values.OfType<StudentRole>().First().RoleInfo.Clone();
            student.SkillList.Clear();
            return student;
        }
    }

    /// <summary>A special house has stars only when it is the player's.</summary>
    static BuildingsInfo Ours(int house)
    {
        User.ShareData.SpecialBuildInfo.TryAdd(house, new() { Lv = 1 });
        return DB.BuildingsInfoTable.FindByID(house)!;
    }

    static (AnyPage, Action) Of(Page page) => (page, () => Screens.OpenUIPage(page));
    static (AnyPage, Action) Of<T>(Page<T> page, Func<T> about) => (page, () => Screens.OpenUIPage(page, about()));
}
