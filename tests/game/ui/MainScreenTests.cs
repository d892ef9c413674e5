using System.Numerics;
using Engine;
using Engine.Ui;
using Game.Core;
using Game.Data;
using Game.Economy;
using Game.Framework;
using Game.Systems;
using Game.UI;
using Game.World;

namespace Tests.Game;

/// <summary>The frame around the school, in the real first school.</summary>
public sealed class MainScreenTests : IDisposable
{
    readonly Playthrough game = new(RoundNumbers.Set);

    public void Dispose() => game.Dispose();

    [Fact]
    public void The_strip_counts_at_once_and_pays_at_a_tap()
    {
        var task = TaskMgr.Instance.MainTask.First();
        Assert.Contains("1/2", Seen.Words("mainTeskText"));
        game.Tap("taskBtn");
        game.Until(() => Seen.IsOpen("MainTaskView"), "the list of tasks opens");
        game.Tap("closeBtn");
        game.Pass(1);

        task.NowCount = task.MaxCount;
        GameEventMgr.Instance.CallGameEvent(GameEventEnum.BuildLvUp, 1);
        var coins = User.Coin;
        game.Tap("taskBtn");
        Assert.Equal((true, coins + 100), (task.IsGetReward, User.Coin));
        Assert.DoesNotContain("1/2", Seen.Words("mainTeskText"));
    }

    [Fact]
    public void The_strip_shows_what_one_can_work_on()
    {
        var tasks = TaskMgr.Instance.MainTask.ToArray();
        string Name(int i) => DB.MissionInfoTable.FindByID(tasks[i].Id)!.NameInWords();
        Assert.StartsWith(Name(0), Seen.Words("mainTeskText"));
        DB.BuildingsInfoTable.FindByID(1001)!.TitleUnlock = 9;        // the hall that it wants is far away
        User.Honor += 61;                             // something counts for a task
        game.Pass(1);
        Assert.StartsWith(Name(1), Seen.Words("mainTeskText"));
    }

    [Fact]
    public void The_strip_stays_with_the_last_hall_that_may_stand_while_it_is_built()
    {
        var tasks = TaskMgr.Instance.MainTask.ToArray();
        var hall = DB.BuildingsInfoTable.FindByID(1001)!;
        Assert.Null(GameManager.Instance.TakeNew(hall));
        Assert.Null(GameManager.Instance.PutDown());
        Assert.NotNull(hall.MayBuild());
        tasks[1].NowCount = tasks[1].MaxCount;
        Assert.Null(TaskMgr.Instance.FinishTask(tasks[1]));           // the strip looks again
        Assert.StartsWith(DB.MissionInfoTable.FindByID(tasks[0].Id)!.NameInWords(), Seen.Words("mainTeskText"));
    }

    [Fact]
    public void When_the_story_is_told_the_strip_leads_to_the_next_lantern()
    {
        while (TaskMgr.Instance.MainTask.FirstOrDefault() is { } step)
        {
            step.NowCount = step.MaxCount;
            Assert.Null(TaskMgr.Instance.FinishTask(step));
        }
        Assert.Contains("/", Seen.Words("mainTeskText"));
        game.Tap("taskBtn");
        game.Until(() => Seen.IsOpen("UserInfoView"), "the page with the goals opens");
    }

    [Fact]
    public void A_new_honour_level_is_told_and_the_banner_says_what_the_next_one_takes()
    {
        Assert.Equal(("0", "/60"), (Seen.Words("honorText"), Seen.Words("honorNext")));
        User.Honor += 61;
        game.Pass(1);
        Assert.True(Seen.Node("CanvasTop/CallLvUpView").IsLive);
        game.Pass(2);
        Assert.Equal(("1", "/200"), (Seen.Words("honorText"), Seen.Words("honorNext")));
    }

    /// <summary>Honour is spent at each level: "900" beside a bar that ends at 60 would be a riddle.</summary>
    [Fact]
    public void What_waits_for_honour_names_the_level_where_so_much_can_be_held()
    {
        var refusal = User.MayUse(UnlockSystemEnum.SchoolState)!;
        var (honour, level) = ((System.Numerics.BigInteger)refusal.Values[0], (int)refusal.Values[1]);
        User.SceneData.HonorLv = level - 1;
        Assert.True(User.NextHonorLevel!.NeedHonor <= honour);
        User.SceneData.HonorLv = level;
        Assert.True(User.NextHonorLevel!.NeedHonor > honour);
        Assert.Single(User.MayUse(UnlockSystemEnum.SchoolState)!.Values);
    }

    [Fact]
    public void A_night_that_brings_several_honour_levels_is_told_at_once_with_all_that_they_bring()
    {
        User.Honor += 60 + 200 + 500;
        game.Pass(1);
        Assert.Equal(("LV.4", "27", "+21"), (Seen.Words("Lv"), Seen.Words("roleNumber"), Seen.Words("roleAddNuumber")));
    }

    [Theory]
    [InlineData(2, true)]
    [InlineData(1, false)]                            // a place needs both numbers
    public void A_level_that_a_designer_marks_with_land_shows_it_first_and_without_a_name(int numbers, bool isShown)
    {
        DB.HonorInfoTable.FindByScenesAndHonorLevel(1001, 2)!.BlockUnlock = new int[numbers];
        User.Honor += 60;
        game.Pass(1);
        var cells = Seen.Node("CanvasTop/CallLvUpView").FindDeep("root")!.Children.Where(cell => cell.Active).ToArray();
        Assert.Equal(isShown, cells is [var first, ..] &&
            (first.Get<Image>()!.Sprite, first.Children[0].Get<Text>()!.Words) == ("GroundIcon", ""));
    }

    [Theory]
    [InlineData(1, false, false)]
    [InlineData(0, true, false), InlineData(0, false, true)]          // as older saves have noted it
    public void Whoever_closes_the_game_before_the_news_came_hears_them_at_the_next_start(int untold, bool inGame, bool inSchool)
    {
        User.SceneData.CoinLv = 2;
        (User.SceneData.UntoldCoins, User.ShareData.CoinLevelEvent, User.SceneData.CoinLevelEvent) = (untold, inGame, inSchool);
        User.Honor += 60 + 200;
        game.Start();
        game.Until(() => UIMgr.Instance.IsOpen(UIDefined.CallLvUpView), "the level is told");
        game.Pass(1);
        Assert.Equal(("LV.3", "27"), (Seen.Words("Lv"), Seen.Words("roleNumber")));
        game.Tap("enterBtn");
        game.Until(() => UIMgr.Instance.IsOpen(UIDefined.ShowMoneyTypeView), "the coin is told");
        game.Start();
        game.Until(() => Seen.IsOpen("ShowMoneyTypeView"), "it is told again: perhaps nobody has read it");
        game.Tap("btn");
        game.Start();
        game.Pass(2);
        Assert.Null(UIMgr.Topmost());
    }

    [Fact]
    public void A_new_coin_is_told_in_the_school_that_has_it()
    {
        User.ShareData.TitleId = DB.TitleInfoTable.Count;
        User.SceneData.CoinLv = 2;
        User.SceneData.UntoldCoins = 1;
        game.GoTo(1002);
        game.Pass(10);
        Assert.False(UIMgr.Instance.IsOpen(UIDefined.ShowMoneyTypeView));
        game.GoTo(1001);
        game.Until(() => UIMgr.Instance.IsOpen(UIDefined.ShowMoneyTypeView), "the coin is told");
    }

    [Fact]
    public void The_beam_counts_in_a_new_coin_as_soon_as_it_is_explained()
    {
        User.Coin = 12_345;
        game.Pass(3);
        User.SceneData.UntoldCoins = 1;
        User.UpdateCoinLevel(2);
        Assert.Equal("12345", Seen.Words("money1"));
        ShowMoneyTypeView.Tell();
        Assert.Equal("12345", Seen.Words("money1"));
        game.Pass(1);
        game.Tap("btn");
        game.Pass(1);
        Assert.Equal("123", Seen.Words("money1"));
    }

    [Fact]
    public void Two_coins_that_come_with_one_star_are_explained_one_after_the_other()
    {
        User.Coin = 12_345;
        game.Pass(3);
        DB.CoinInfoTable.FindByID(2)!.UnlockBuild = new() { [1001] = 2 };
        BuildingMgr.Instance.GetBuildingsByID(1001)[0].StarLv = 2;
        Assert.Equal((3, "12345"), (User.SceneData.CoinLv, Seen.Words("money1")));
        ShowMoneyTypeView.Tell();
        foreach (string coins in (string[])["123", "1.2"])
        {
            game.Pass(1);
            game.Tap("btn");
            game.Pass(1);
            Assert.Equal(coins, Seen.Words("money1"));
        }
        ShowMoneyTypeView.Tell();                     // somebody else has waited to do so
        Assert.False(UIMgr.Instance.IsOpen(UIDefined.ShowMoneyTypeView));
    }

    [Fact]
    public void Nothing_is_told_over_new_land_before_it_has_been_seen()
    {
        User.Coin = MapMgr.Instance.NextPlot!.UnlockPrice;
        Assert.Null(MapMgr.Instance.Buy(MapMgr.Instance.NextPlot));
        User.Honor += 61;
        game.Pass(3);
        Assert.False(UIMgr.Instance.IsOpen(UIDefined.CallLvUpView));
        game.Until(() => UIMgr.Instance.IsOpen(UIDefined.CallLvUpView), "the new level is told");
        Assert.False(MapMgr.Instance.IsClearing);
    }

    [Fact]
    public void Nothing_is_told_behind_the_settings()
    {
        UIMgr.Instance.OpenUIPage(UIDefined.SettingsView);
        User.Honor += 61;
        game.Pass(3);
        Assert.False(UIMgr.Instance.IsOpen(UIDefined.CallLvUpView));
        UIMgr.Instance.CloseUIPage(UIDefined.SettingsView);
        game.Until(() => UIMgr.Instance.IsOpen(UIDefined.CallLvUpView), "the new level is told");
    }

    [Fact]
    public void Nothing_is_told_over_a_new_hall_before_it_stands()
    {
        User.Coin = 1_000_000;
        Assert.Null(GameManager.Instance.TakeNew(DB.BuildingsInfoTable.FindByID(1001)!));
        Assert.Null(GameManager.Instance.PutDown());
        User.Honor += 61;
        game.Pass(2.5);
        Assert.False(BuildingMgr.Instance.IsBuilding);
        Assert.False(UIMgr.Instance.IsOpen(UIDefined.CallLvUpView));
        game.Until(() => UIMgr.Instance.IsOpen(UIDefined.CallLvUpView), "the new level is told");
    }

    [Fact]
    public void The_gift_for_tomorrow_comes_with_some_honour_and_stays_when_it_is_spent()
    {
        var gift = Seen.Node("nextLoginBtn");
        Assert.False(gift.IsLive);
        User.HonorLv = 6;                             // here the next level takes more
        User.Honor = 180;
        Assert.True(gift.IsLive);
        User.Honor = 0;
        game.Start();
        Assert.True(Seen.Node("nextLoginBtn").IsLive);
    }

    [Fact]
    public void A_late_button_that_waits_for_coins_comes_with_the_coin_that_was_missing()
    {
        var row = DB.UnlockInfoTable.FindByID((int)NormalUnlockEnum.Activity)!;
        (row.Honor, row.Special) = (0, [5_000, 0]);
        User.Coin = 4_999;
        Assert.False(Seen.Node("activityBtn").IsLive);
        User.Coin++;
        Assert.True(Seen.Node("activityBtn").IsLive);
        User.Coin = 0;
        Assert.True(Seen.Node("activityBtn").IsLive);
    }

    [Fact]
    public void The_day_and_the_time_until_the_next_gift_have_their_short_forms()
    {
        User.LoginRewardTicks = App.Surroundings.UtcNow.Ticks;
        ActivityMgr.Instance.RefreshCountDown();
        game.Almanac.Skipped += new TimeSpan(18, 54, 57);
        game.Pass(1.5);
        Assert.Equal("Year 1, 3/1", Seen.Words("timeTxt"));
        Assert.Equal("In 6 h", Seen.Words("countDownTxt"));
    }

    /// <summary>How long after the first click the second one comes, and whether it opens the house behind the window.</summary>
    [Theory]
    [InlineData(0.13, false), InlineData(0.27, false), InlineData(0.4, true)]
    public void A_double_click_on_a_window_stays_with_it(double between, bool opens)
    {
        UIMgr.Instance.ShowConfirmView(new("Dumplings", "Would you like one?"));
        game.Pass(1);
        var at = Seen.Place("okBtn");
        Bring(Hall, at);
        game.Tap(at);
        game.Pass(between - 1 / 32.0);
        game.Tap(at);
        game.Pass(1);
        Assert.Equal(opens ? "BuildingLvUpView" : null, UIMgr.Topmost()?.Node.Name);
    }

    [Theory]
    [InlineData("BtnOK"), InlineData("BtnCancel")]
    public void A_double_click_on_a_button_over_the_hand_stays_with_it(string button)
    {
        User.Coin = 1_000_000;
        GameManager.Instance.TakeNew(DB.BuildingsInfoTable.FindByBuildingType(BuildingType.ClassRoom_Quan)!);
        game.Pass(1);
        var at = Seen.Place(button);
        game.Tap(at);
        Assert.Null(GameManager.Instance.BuildingSelected);
        Bring(Hall, at);
        game.Pass(0.1);
        game.Tap(at);
        game.Pass(1);
        Assert.False(UIMgr.Instance.IsOpen(UIDefined.BuildingLvUpView));
    }

    [Fact]
    public void The_frame_stays_away_when_a_house_is_tapped_behind_somebody_who_is_just_left()
    {
        UIMgr.Instance.OpenUIPage(UIDefined.MasterInfomation, AbilityMasterMgr.Instance.AmList[0].RoleInfo);
        game.Pass(1);
        UIMgr.Instance.CloseUIPage(UIDefined.MasterInfomation);
        game.Pass(0.4);
        CameraController.Instance.OpenBuildLvUpView(Hall);
        game.Pass(1);
        Assert.False(Seen.Node("bottomRect").IsLive);
        UIMgr.Instance.CloseUIPage(UIDefined.BuildingLvUpView);
        game.Pass(1);
        Assert.True(Seen.Node("bottomRect").IsLive);
    }

    static BuildingItem Hall => BuildingMgr.Instance.GetBuildingsByID(1001)[0];

    /// <summary>Moves the land until a building lies under a pixel.</summary>
    static void Bring(BuildingItem building, Vector2 at) => CameraController.Instance.Node.Position +=
        building.Node.WorldPosition - App.World.Camera!.Through(at).AtHeight(building.Node.WorldPosition.Y)!.Value;

    [Fact]
    public void Escape_closes_one_screen_after_the_other_and_then_empties_the_hand()
    {
        UIMgr.Instance.OpenUIPage(UIDefined.ChooseLevelView);
        UIMgr.Instance.OpenUIPage(UIDefined.MainTaskView);
        UIMgr.Instance.ShowMsg("Only a word");
        game.Pass(0.5);
        Press();
        Assert.Equal((true, false), (UIMgr.Instance.IsOpen(UIDefined.ChooseLevelView), UIMgr.Instance.IsOpen(UIDefined.MainTaskView)));
        Press();
        Assert.False(UIMgr.Instance.IsOpen(UIDefined.ChooseLevelView));
        Press();
        Assert.Equal((true, true), (UIMgr.Instance.IsOpen(UIDefined.MainUI), UIMgr.Instance.IsOpen(UIDefined.SettingsView)));
        Press();

        UIMgr.Instance.OpenUIPage(UIDefined.RoleInfoView, SceneMgr.Instance.Row);
        game.Pass(0.5);
        Seen.Node("roleItem").Parent!.Children[1].Get<DBtn>()!.Invoke();
        Assert.True(Seen.Node("RoleInfoRoot").IsLive);
        Press();
        Assert.Equal((false, true), (Seen.Node("RoleInfoRoot").IsLive, UIMgr.Instance.IsOpen(UIDefined.RoleInfoView)));
        Press();
        Assert.False(UIMgr.Instance.IsOpen(UIDefined.RoleInfoView));

        var hand = GameManager.Instance;
        game.Tap("layOutBtn");
        Assert.Null(hand.Move(BuildingMgr.Instance.GetBuildingsByID(1001)[0]));
        Press();
        Assert.Equal((null, true), (hand.BuildingSelected, hand.IsLayoutEditor));
        Press();
        Assert.False(hand.IsLayoutEditor);

        void Press()
        {
            App.Keys.Press(Key.Escape);
            game.Pass(0.1);
        }
    }

    [Theory]
    [InlineData("honorBtn", "honorTold")]
    [InlineData("medalBtn", "medalTold")]
    [InlineData("diamondBtn", "diamondTold")]
    public void Each_purse_tells_what_it_is_good_for(string purse, string words)
    {
        game.Tap("season");
        game.Pass(1);
        game.Tap(purse);
        Assert.Equal((true, false), (Seen.Node(words).IsLive, Seen.Node("calendar").IsLive));
        App.Keys.Press(Key.Escape);
        game.Pass(1);
        Assert.Equal((false, false), (Seen.Node(words).IsLive, UIMgr.Instance.IsOpen(UIDefined.SettingsView)));

        UIMgr.Instance.OpenUIPage(UIDefined.ShoppingView);
        game.Pass(1);
        game.Tap(purse);
        App.Keys.Press(Key.Escape);
        game.Pass(1);
        Assert.Equal((false, false), (Seen.Node(words).IsLive, UIMgr.Instance.IsOpen(UIDefined.ShoppingView)));

        game.Tap(purse);
        Assert.True(Seen.Node(words).IsLive);
        game.Tap("mainTeskText");
        Assert.False(Seen.Node(words).IsLive);
    }

    [Fact]
    public void The_seal_opens_the_calendar_until_the_next_touch_and_changes_nothing()
    {
        var (season, day) = (SceneMgr.Instance.CurrSeasonType, User.ShareData.GameTime);
        game.Tap("season");
        Assert.True(Seen.Node("calendar").IsLive);
        Assert.StartsWith("Summer", Seen.Words("nextSeason"));
        Assert.Equal((season, day), (SceneMgr.Instance.CurrSeasonType, User.ShareData.GameTime));

        game.Pass(1);
        game.Tap("season");
        Assert.False(Seen.Node("calendar").IsLive);
        game.Pass(1);
        game.Tap("season");
        Assert.True(Seen.Node("calendar").IsLive);
        game.Tap("masterBtn");
        Assert.False(Seen.Node("calendar").IsLive);
    }
}
