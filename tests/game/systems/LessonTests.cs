using System.Numerics;
using Engine.Ui;
using Game.Characters;
using Game.Core;
using Game.Data;
using Game.Framework;
using Game.Systems;
using Game.UI;
using Game.World;

namespace Tests.Game.Systems;

/// <summary>The lessons that come when something opens, on the real screens.</summary>
public sealed class LessonTests : IDisposable
{
    readonly Playthrough game = new(tables => tables.ReplaceAll(Playthrough.Lessons.Where(step => step.Group != 1)));

    public void Dispose() => game.Dispose();

    static GuideMgr Guide => GuideMgr.Instance;
    static IEnumerable<GuideInfo> Steps(int lesson) => DB.GuideInfoTable.All.Where(step => step.Group == lesson);
    static void Open(UnlockSystemEnum system) => Dispatcher.Instance.Dispatch(GameEventDefind.ActionGuideEvent, (GuideCause.Opened, (int)system));

    /// <summary>Taps whatever the lesson shows, and says which steps had something to tap.</summary>
    HashSet<int> Learn()
    {
        var shown = new HashSet<int>();
        for (int second = 0; Guide.IsGuiding() && second < 60; second++)
        {
            game.Pass(1);
            string at = Seen.Node("whiteMask").IsLive ? "whiteMask" : "guideBtn";
            if (!Guide.IsGuiding() || !Seen.Node(at).IsLive) continue;
            shown.Add(Guide.NowGuide!.GuideId);
            game.Tap(at);
        }
        Assert.False(Guide.IsGuiding());
        return shown;
    }

    [Theory]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    [InlineData(6)]
    [InlineData(7)]
    [InlineData(8)]
    [InlineData(9)]
    [InlineData(10)]
    [InlineData(12)]
    public void Whatever_a_lesson_speaks_of_is_there(int lesson)
    {
        int about = DB.UnlockInfoTable.All.First(row => row.GuideGroup == lesson).UnlockSystem;
        if (about == (int)GuideEventEnum.GradeSys) UIMgr.Instance.OpenUIPage(UIDefined.YearConfirmView2, DB.GradeInfoTable.All[0]);
        else if (about == (int)GuideEventEnum.ExpressionSys)
            Dispatcher.Instance.Dispatch(RoleNews.SignShown, (BuildingMgr.Instance.GetBuildingsByID(1001)[0], BuildingSign.NoMaster, 1f));
        if (Enum.IsDefined((GuideEventEnum)about)) Dispatcher.Instance.Dispatch(GameEventDefind.ActionGuideEvent, (GuideCause.Happened, about));
        else Open((UnlockSystemEnum)about);
        game.Pass(0.1);
        var shown = Learn();
        Assert.DoesNotContain(Steps(lesson), step => step.GuideMethod is GuideMethod.Button or GuideMethod.Building && !shown.Contains(step.ID));
    }

    [Fact]
    public void What_a_step_leaves_light_while_she_talks_is_dark_again_at_the_next()
    {
        using var school = new Playthrough(tables => tables.ReplaceAll<GuideInfo>(
        [
            new() { ID = 1, Group = 1, GroupFirst = true, GuideMethod = GuideMethod.Talk, MaskSize = [400, 300], NextID = 2 },
            new() { ID = 2, Group = 1, GuideMethod = GuideMethod.Talk },
        ]));
        school.Pass(1);
        var hole = Seen.Node("maskHole").Get<Box>()!;
        Assert.Equal((true, new Vector2(400, 300), Vector3.Zero), (hole.Node.IsLive, hole.Size, hole.Node.Position));
        school.Tap("whiteMask");
        school.Pass(1);
        Assert.Equal((2, false), (Guide.NowGuide!.GuideId, hole.Node.IsLive));
    }

    /// <summary>A hidden row of the same name lies before the bond, and a hidden cross before the answer.</summary>
    [Theory]
    [InlineData(nameof(UIDefined.FetterPreView), 16, 2)]
    [InlineData(nameof(UIDefined.BuildingLvUpView), 5, 2)]
    public void A_lesson_points_at_what_can_be_seen(string leadsTo, params int[] target)
    {
        using var school = new Playthrough(tables =>
            tables.ReplaceAll<GuideInfo>([new() { ID = 1, Group = 1, GroupFirst = true, GuideMethod = GuideMethod.Button, Parms = target }]));
        TestGame.Unlock(UnlockSystemEnum.FetterState);
        UIMgr.Instance.OpenUIPage(UIDefined.BuildingLvUpView, BuildingMgr.Instance.GetBuildingsByID(1001)[0].Data);
        if (target[0] == 5) UIMgr.Instance.ShowConfirmView(new("Dumplings", "Would you like one?"));
        school.Pass(1);
        school.Tap("guideBtn");
        school.Pass(1);
        Assert.Equal((false, leadsTo), (Guide.IsGuiding(), UIMgr.Topmost()!.Node.Name));
    }

    [Fact]
    public void What_opens_before_the_opening_lesson_does_not_cut_it_short()
    {
        using var school = new Playthrough(tables =>
        {
            tables.ReplaceAll(Playthrough.Lessons);
            var atTheDoor = tables.Build().UnlockInfoTable.FindByUnlockSystem((int)GuideEventEnum.OnMasterUnLock)!;
            (atTheDoor.Honor, atTheDoor.GuideGroup) = (0, 3);
        });
        school.Pass(0.5);
        Assert.Equal(1, Guide.NowGuide!.GroupId);
    }

    [Fact]
    public void What_is_shut_stays_shut_until_enough_honour_is_held_at_once()
    {
        int need = (int)DB.UnlockInfoTable.FindByUnlockSystem((int)UnlockSystemEnum.StudentSys)!.Honor;
        User.HonorLv = 5;                             // the next level asks for more
        for (User.Honor = need - 1; User.ShareData.TotalHonor.ToBigInteger() < 2 * need; User.Honor += need / 2) User.Honor -= need / 2;
        Assert.NotNull(User.MayUse(UnlockSystemEnum.StudentSys));
        User.Honor = need;
        Assert.True(User.IsOpen(UnlockSystemEnum.StudentSys));
        User.Honor = 0;
        Assert.Null(User.MayUse(UnlockSystemEnum.StudentSys));
    }

    [Fact]
    public void What_is_new_in_the_game_opens_in_old_schools_too()
    {
        User.ShareData.UnLockSystemStateMap.Remove((int)UnlockSystemEnum.StudentSys);
        NoticeMgr.Instance.Init();
        User.Honor = DB.UnlockInfoTable.FindByUnlockSystem((int)UnlockSystemEnum.StudentSys)!.Honor;
        Assert.True(User.IsOpen(UnlockSystemEnum.StudentSys));
    }

    [Fact]
    public void Lessons_come_one_after_the_other_and_wait_for_something_beautiful_to_end()
    {
        Dispatcher.Instance.Dispatch(GameEventDefind.OnGuidePass, true);
        Open(UnlockSystemEnum.AutoState);
        game.Pass(0.1);
        Assert.False(Guide.IsGuiding() || User.IsOpen(UnlockSystemEnum.AutoState));

        Dispatcher.Instance.Dispatch(GameEventDefind.OnGuidePass, false);
        Open(UnlockSystemEnum.AutoState);
        Open(UnlockSystemEnum.SchoolState);
        game.Pass(0.1);
        Assert.Equal(5, Guide.NowGuide!.GroupId);
        Assert.Equal([.. Steps(5).Concat(Steps(6)).Select(step => step.ID)], Learn());
        Open(UnlockSystemEnum.AutoState);             // known by now
        game.Pass(0.1);
        Assert.False(Guide.IsGuiding());
    }

    [Fact]
    public void A_lesson_waits_behind_a_closed_window_too()
    {
        UIMgr.Instance.OpenUIPage(UIDefined.SchoolStateView);
        Open(UnlockSystemEnum.AutoState);
        game.Pass(1);
        Assert.False(Guide.IsGuiding());
        game.Start();
        game.Pass(1);
        Assert.Equal(5, Guide.NowGuide!.GroupId);
        Learn();
        game.Start();
        game.Pass(1);
        Assert.False(Guide.IsGuiding());
    }

    [Fact]
    public void Whoever_leaves_in_the_middle_of_a_lesson_hears_it_again_but_is_paid_once()
    {
        Open(UnlockSystemEnum.StudentSys);
        game.Until(() => Guide.NowGuide?.GuideId == 301, "she speaks of the call");
        Guide.EndGuide();
        int paid = User.ShareData.PaidSteps.Count;
        game.Start();
        game.Until(() => Guide.NowGuide?.GuideId == 301, "she speaks of it again");
        var coins = User.ShareData.TotalCoin;
        Guide.EndGuide();
        Assert.Equal((1, 1, coins), (paid, User.ShareData.PaidSteps.Count, User.ShareData.TotalCoin));
        Learn();
        game.Start();
        game.Pass(1);
        Assert.False(Guide.IsGuiding());
    }

    [Fact]
    public void Whoever_leaves_when_they_have_seen_the_first_silver_hears_later_where_it_is_explained()
    {
        (User.SceneData.CoinLv, User.SceneData.UntoldCoins) = (2, 1);
        ShowMoneyTypeView.Tell();
        game.Pass(1);
        UIMgr.Instance.GetOpenedView<ShowMoneyTypeView>(UIDefined.ShowMoneyTypeView)!.CloseView();
        game.Pass(2);
        Assert.Equal(10, Guide.NowGuide?.GroupId);
        game.Start();
        game.Pass(2);
        Assert.Contains(Steps(10).Last().ID, Learn());
    }

    [Fact]
    public void New_Year_in_the_middle_of_a_lesson_gives_the_school_its_place()
    {
        TestGame.Unlock(UnlockSystemEnum.TitleSys);
        Open(UnlockSystemEnum.SchoolState);
        while (User.GetGameTime().AddDays(1).DayOfYear != 1) User.ShareData.GameTime++;
        game.Pass(GlobalSetting.OnlineGameTime + 1);
        Assert.Equal((1, true), (User.ShareData.GradeData.Count, Guide.IsGuiding()));
        Learn();
        UIMgr.Instance.CloseUIPage(UIDefined.SchoolStateView);
        game.Pass(1);
        Assert.True(UIMgr.Instance.IsOpen(UIDefined.YearConfirmView2));
    }

    [Fact]
    public void What_a_night_has_opened_is_explained_after_its_feast()
    {
        game.Pass(10);
        game.StayAway(TimeSpan.FromHours(8));
        game.Pass(3);
        Assert.Equal((true, false), (Seen.IsOpen("OutLineView"), Guide.IsGuiding()));
        game.Tap("collectBtn");
        game.Until(() => UIMgr.Instance.IsOpen(UIDefined.CallLvUpView), "the new honour level is celebrated");
        game.Pass(1);
        Assert.False(Guide.IsGuiding());
        game.Tap("enterBtn");
        game.Pass(1);
        Assert.True(Guide.IsGuiding());
    }

    [Fact]
    public void A_hall_without_a_master_is_explained_when_there_is_honour_enough_to_care()
    {
        var hall = BuildingMgr.Instance.GetBuildingsByID(1001)[0];
        TestGame.UnlockAll();
        foreach (var honour in new[] { 0, DB.UnlockInfoTable.All.First(row => row.GuideGroup == 12).Honor })
        {
            game.Pass(1);
            Assert.False(Guide.IsGuiding());
            (User.HonorLv, User.Honor) = (6, honour);
            Dispatcher.Instance.Dispatch(RoleNews.SignShown, (hall, BuildingSign.NoMaster, 1f));
        }
        UIMgr.Instance.CloseUIPage(UIDefined.CallLvUpView);
        game.Until(() => Guide.NowGuide?.GroupId == 12, "Auntie Plum has seen the sign");
        Assert.Equal(hall, Guide.TargetBuild);
    }

    [Fact]
    public void Whoever_was_there_alone_needs_no_lesson()
    {
        UIMgr.Instance.OpenUIPage(UIDefined.UserMessageView);
        Open(UnlockSystemEnum.UserMsg);
        game.Pass(1);
        UIMgr.Instance.CloseUIPage(UIDefined.UserMessageView);
        game.Pass(3);
        Assert.False(Guide.IsGuiding());
    }

    /// <summary>A play pays only at its end, and the first lesson has shown the school in numbers: somebody wants to read them.</summary>
    [Fact]
    public void A_lesson_waits_until_the_player_looks_up()
    {
        int plays = User.AdCount;
        Assert.Null(AdMgr.Instance.PlayRewardVideo(RewardAdType.None));
        game.Pass(1);
        Open(UnlockSystemEnum.SchoolState);
        Open(UnlockSystemEnum.TitleSys);
        game.Until(Guide.IsGuiding, "the play ends");
        Assert.Equal(plays + 1, User.AdCount);
        Learn();
        game.Pass(3);
        Assert.True(UIMgr.Instance.IsOpen(UIDefined.SchoolStateView));
        UIMgr.Instance.CloseUIPage(UIDefined.SchoolStateView);
        game.Pass(1);
        Assert.Equal(7, Guide.NowGuide!.GroupId);
    }

    [Fact]
    public void The_judges_are_not_explained_behind_a_new_level()
    {
        UIMgr.Instance.OpenUIPage(UIDefined.CallLvUpView, 1);
        UIMgr.Instance.OpenUIPage(UIDefined.YearConfirmView2, DB.GradeInfoTable.All[0]);
        Dispatcher.Instance.Dispatch(GameEventDefind.ActionGuideEvent, (GuideCause.Happened, (int)GuideEventEnum.GradeSys));
        game.Pass(3);
        Assert.False(Guide.IsGuiding());
        game.Tap("enterBtn");
        UIMgr.Instance.OpenUIPage(UIDefined.ManagementConfirm, 1);
        game.Pass(5);
        Assert.False(Seen.Node("guideBtn").IsLive);   // she steps aside for the man with the books
        UIMgr.Instance.CloseUIPage(UIDefined.ManagementConfirm);
        Assert.Equal([.. Steps(9).Select(step => step.ID)], Learn());
    }

    [Fact]
    public void She_speaks_of_the_judges_when_they_are_there_and_without_a_break()
    {
        var heard = new List<bool>();
        UIMgr.Instance.OpenUIPage(UIDefined.YearConfirmView2, DB.GradeInfoTable.All[0]);
        Dispatcher.Instance.Dispatch(GameEventDefind.ActionGuideEvent, (GuideCause.Happened, (int)GuideEventEnum.GradeSys));
        for (int frame = 0; frame < 5 * 32; frame++)
        {
            game.Pass(1 / 32f);
            bool speaks = Guide.IsGuiding() && Seen.Node("talkTrans").IsLive;
            if (speaks) Assert.True(Seen.Node("OK_Btn").IsLive);
            if (heard.LastOrDefault() != speaks) heard.Add(speaks);
        }
        Assert.Equal([true], heard);
    }

    [Fact]
    public void The_judges_wait_for_a_lesson_that_waits_and_then_are_explained_themselves()
    {
        TestGame.Unlock(UnlockSystemEnum.TitleSys);
        UIMgr.Instance.OpenUIPage(UIDefined.UserInfoView);
        Open(UnlockSystemEnum.AutoState);
        while (User.GetGameTime().AddDays(1).DayOfYear != 1) User.ShareData.GameTime++;
        game.Pass(GlobalSetting.OnlineGameTime + 1);
        UIMgr.Instance.CloseUIPage(UIDefined.UserInfoView);
        game.Pass(1);
        Assert.Equal([.. Steps(5).Select(step => step.ID)], Learn());
        game.Pass(1);
        Assert.Equal((true, 9), (UIMgr.Instance.IsOpen(UIDefined.YearConfirmView2), Guide.NowGuide!.GroupId));
    }

    [Fact]
    public void A_hall_that_was_sold_calls_for_nobody_and_the_next_one_is_explained()
    {
        TestGame.UnlockAll();
        (User.HonorLv, User.Honor) = (6, 300);
        game.Pass(1);
        var buildings = BuildingMgr.Instance;
        var (sold, hall) = (buildings.GetBuildingsByID(1001)[0], buildings.GetBuildingsByID(1101)[0]);
        Dispatcher.Instance.Dispatch(RoleNews.SignShown, (sold, BuildingSign.NoMaster, 1f));
        sold.DeleteBuilding();
        UIMgr.Instance.CloseUIPage(UIDefined.CallLvUpView);
        game.Pass(2);
        Assert.False(Guide.IsGuiding());
        Dispatcher.Instance.Dispatch(RoleNews.SignShown, (hall, BuildingSign.NoMaster, 1f));
        game.Pass(2);
        Assert.Equal((12, hall), (Guide.NowGuide?.GroupId, Guide.TargetBuild));
    }

    [Fact]
    public void Whoever_leaves_the_first_lesson_in_the_middle_begins_anew()
    {
        using var first = new Playthrough(tables => tables.ReplaceAll(Playthrough.Lessons));
        var (coins, step) = (User.Coin, Guide.NowGuide!.GuideId);
        first.Pass(3);
        Guide.EndGuide();
        User.Coin = 7;
        first.StayAway(TimeSpan.FromHours(10));
        Assert.Equal((coins, step), (User.Coin, Guide.NowGuide!.GuideId));

        while (Guide.IsGuiding()) Guide.EndGuide();
        User.Coin = 7;
        first.Start();
        Assert.Equal((7, false), ((int)User.Coin, Guide.IsGuiding()));
    }

    [Fact]
    public void Nobody_is_sent_back_who_left_for_the_second_school_before_she_spoke_of_it()
    {
        UIMgr.Instance.OpenUIPage(UIDefined.ChooseLevelView);
        Dispatcher.Instance.Dispatch(GameEventDefind.ActionGuideEvent, (GuideCause.Happened, (int)GuideEventEnum.OnMapChange));
        game.GoTo(1002);
        game.Pass(8);
        Assert.False(Guide.IsGuiding());
    }

    [Fact]
    public void Whoever_leaves_while_she_speaks_of_the_judges_hears_it_when_they_come_again()
    {
        for (int visit = 0; visit < 2; visit++)
        {
            UIMgr.Instance.OpenUIPage(UIDefined.YearConfirmView2, DB.GradeInfoTable.All[0]);
            Dispatcher.Instance.Dispatch(GameEventDefind.GuideByActionEvent, GuideEventEnum.GradeSys);
            game.Pass(1);
            Assert.Equal(9, Guide.NowGuide!.GroupId);
            if (visit > 0) continue;
            game.Start();
            game.Pass(1);
            Assert.False(Guide.IsGuiding());
        }
        Assert.Equal([.. Steps(9).Select(step => step.ID)], Learn());
    }
}
