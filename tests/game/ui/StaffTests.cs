using Engine;
using Engine.Ui;
using Game.Characters;
using Game.Core;
using Game.Data;
using Game.Economy;
using Game.Framework;
using Game.Traits;
using Game.UI;
using Game.World;

namespace Tests.Game;

public sealed class StaffTests : IDisposable
{
    readonly Playthrough game = new();

    public void Dispose() => game.Dispose();

    static AbilityMasterMgr Masters => AbilityMasterMgr.Instance;

    void TapAndLook(string button)
    {
        game.Tap(button);
        game.Pass(1);
    }

    [Fact]
    public void A_player_hires_a_master_looks_at_them_and_lets_them_go()
    {
        TapAndLook("masterBtn");
        var candidate = Masters.WaitAMList.Single();
        var change = User.Coin - Masters.GetPrice(candidate);
        TapAndLook("orderBtn");
        Assert.Equal((3, candidate, change), (Masters.AmList.Count, Masters.AmList[^1].RoleInfo, User.Coin));
        Assert.Equal("3/3", Seen.Words("masterNumber/count"));
        TapAndLook("orderBtn");                       // the next one at the gate finds no bed
        Assert.Equal(3, Masters.AmList.Count);
        UIMgr.Instance.CloseUIPage(UIDefined.MasterExchangeView);
        game.Pass(1);

        TapAndLook("1_A");
        var first = Masters.AmList.MaxBy(one => one.RoleInfo.Strength())!;
        TapAndLook("orderBtn");
        Assert.True(Seen.IsOpen("MasterInfoView"));
        TapAndLook("RemoveMasterBtn");
        TapAndLook("giveUpBtn");
        Assert.Contains(first, Masters.AmList);
        TapAndLook("orderBtn");
        TapAndLook("RemoveMasterBtn");
        TapAndLook("okBtn");
        Assert.DoesNotContain(first, Masters.AmList);
        Assert.Equal("2/3", Seen.Words("masterNumber/count"));
    }

    [Fact]
    public void Whoever_finds_every_bed_taken_is_led_to_the_next_one()
    {
        TestGame.Unlock(UnlockSystemEnum.BuildLvUpSys);
        TapAndLook("masterBtn");
        TapAndLook("orderBtn");
        TapAndLook("beds");
        Assert.False(Seen.IsOpen("AbilityMasterView"));
        Assert.True(Seen.IsOpen("BuildingLvUpView"));
        Assert.Equal("Masters' House", UIMgr.Topmost()!.Node.FindDeep<Text>("title").Words);
    }

    [Fact]
    public void Whoever_has_asked_around_sees_how_long_it_stays_dear()
    {
        TestGame.Unlock(UnlockSystemEnum.MasterSys);
        User.Coin = 1000;
        TapAndLook("masterBtn");
        TapAndLook("ReFreshBtn");
        Assert.Contains("15:59:", UIMgr.Topmost()!.Node.FindDeep<Text>("about").Words);
    }

    [Fact]
    public void Whoever_completes_a_bond_is_welcomed_with_what_it_brings()
    {
        const int strict = 411, softHearted = 412;
        TestGame.Unlock(UnlockSystemEnum.FetterState);
        TapAndLook("masterBtn");
        Assert.Contains(Masters.AmList, master => master.RoleInfo.SkillList.Contains(strict));
        var skills = Masters.WaitAMList.Single().SkillList;
        skills.Clear();
        skills.Add(softHearted);
        game.Tap("orderBtn");
        game.Pass(0.5);
        Assert.StartsWith("Good Master, Bad Master! Enrolment fees", Seen.Words("messageText"));
    }

    [Fact]
    public void Whoever_lets_a_master_go_hears_which_bond_ends()
    {
        const int softHearted = 412;
        TestGame.Unlock(UnlockSystemEnum.FetterState);
        TapAndLook("masterBtn");
        var skills = Masters.WaitAMList.Single().SkillList;
        skills.Clear();
        skills.Add(softHearted);
        TapAndLook("orderBtn");
        var (gentle, other) = (Masters.AmList[^1].RoleInfo, Masters.WaitAMList.First(one => one.State == UnitState.Free));
        other.SkillList.Clear();
        Assert.Equal("Ends \"Good Master, Bad Master\"", LossOf(gentle, other));
        other.SkillList.Add(softHearted);
        Assert.Equal("", LossOf(gentle, other));
        var question = UIMgr.Instance.OpenUIPage(UIDefined.MasterFireView, gentle)!;
        Assert.Equal("Ends \"Good Master, Bad Master\"", question.Node.FindDeep<DText>("loss").Words);
    }

    [Fact]
    public void Whoever_comes_for_a_bond_does_not_take_the_bed_of_its_other_half_unwarned()
    {
        const int strict = 411, softHearted = 412;
        TestGame.Unlock(UnlockSystemEnum.FetterState);
        TapAndLook("masterBtn");
        var newcomer = Masters.WaitAMList.Single();
        newcomer.SkillList.Clear();
        newcomer.SkillList.Add(softHearted);
        foreach (var master in Masters.AmList)
            Assert.Equal(master.RoleInfo.SkillList.Contains(strict) ? "The other half of \"Good Master, Bad Master\"" : "",
                LossOf(master.RoleInfo, newcomer));
    }

    /// <summary>What the player reads below a master whose bed somebody else could have.</summary>
    static string LossOf(RoleLocalData leaves, RoleLocalData comes)
    {
        UIMgr.Instance.OpenUIPage(UIDefined.MasterExchangeView, new("", comes.SkillList, _ => null));
        return Seen.Node("MasterExchangeView").FindDeep("master")!.Parent!.Children
            .Single(row => row.IsLive && row.FindDeep<DText>("name").Words == leaves.Name).FindDeep<DText>("loss").Words;
    }

    [Fact]
    public void Where_every_bed_is_taken_a_newcomer_takes_the_place_of_whoever_the_player_chooses()
    {
        User.Coin = 10_000;
        TapAndLook("masterBtn");
        TapAndLook("orderBtn");
        Assert.True(Masters.IsMasterMax());
        var (newcomer, coins) = (Masters.WaitAMList.First(one => one.State == UnitState.Free), User.Coin);
        var price = Masters.GetPrice(newcomer);
        foreach (var cell in Seen.Node("defaultMasterRoot").Children.Where(cell => cell.IsLive && cell.Name == "cell"))
            if (cell.FindDeep<DText>("masterName").Words == newcomer.Name) cell.FindDeep("orderBtn")!.Get<DBtn>()!.Invoke();
        game.Pass(1);
        var row = Seen.Node("MasterExchangeView").FindDeep("master")!.Parent!.Children.First(row => row.IsLive);
        string leaves = row.FindDeep<DText>("name").Words;
        row.Get<DBtn>()!.Invoke();
        Assert.Contains(Masters.AmList, master => master.RoleInfo.Name == leaves);              // the player is asked once more
        game.Pass(1);
        TapAndLook("okBtn");
        Assert.Equal((3, newcomer), (Masters.AmList.Count, Masters.AmList[^1].RoleInfo));
        Assert.Equal(coins - price, User.Coin);
        Assert.DoesNotContain(Masters.AmList, master => master.RoleInfo.Name == leaves);
    }

    [Fact]
    public void No_card_moves_under_the_finger_when_a_graduate_asks_to_stay()
    {
        TestGame.Unlock(UnlockSystemEnum.StudentToMasterSys);
        TapAndLook("masterBtn");
        var atTheGate = Seen.Node("masterName");
        var place = atTheGate.WorldPosition;
        Assert.True(Masters.GetMaster(RoleManager.Instance.CreateRole(1)!));
        game.Pass(0.1);
        Assert.Equal(place, atTheGate.WorldPosition);
        TapAndLook("orderBtn");
        Assert.True(Seen.Node("noGraduate").IsLive);
        TapAndLook("1_A");
        TapAndLook("0_A");
        Assert.Equal(Masters.WaitAMList.Single(one => one.IsStudentToTeacher).Name, Seen.Words("masterName"));
    }

    /// <summary>They walk on meanwhile.</summary>
    [Fact]
    public void The_camera_finds_a_master_and_a_student_and_stays_with_them()
    {
        RoleManager.Instance.CreateRole(1);
        foreach (string way in (string[])["masterBtn 1_A orderBtn seekBtn", "announceBtn 1_A studentItem seekBtn"])
        {
            TestGame.UnlockAll();
            foreach (string button in way.Split(' ')) TapAndLook(button);
            for (int i = 0; i < 3; i++)
            {
                game.Pass(2);
                string name = Seen.Node("MasterInfomation").FindDeep<DText>("title").Words;
                var seen = App.World.Camera!.ToScreen(RoleManager.Instance.AllRole.Values.Single(role => role.RoleInfo.Name == name).Position);
                Assert.InRange(seen!.Value.X, 340, 740);
                Assert.InRange(seen.Value.Y, 500, 1000);
            }
            Assert.Equal(0, Memory.TakenBy(UIMgr.Instance.GetOpenedView<MasterInfomation>(UIDefined.MasterInfomation)!.Frame));
            App.Keys.Press(Key.Escape);
            game.Pass(1);
            Assert.False(UIMgr.Instance.IsOpen(UIDefined.MasterInfomation));
        }
    }

    /// <summary>Whoever teaches elsewhere is missed there; whoever was let go just comes.</summary>
    [Fact]
    public void A_special_master_is_called_from_another_school_and_can_be_looked_at_before()
    {
        const int moonRabbit = 303;
        Masters.FireMaster(Masters.AmList[0]);
        Assert.Null(Masters.GiveMaster(moonRabbit));
        var guest = Masters.AmList[^1].RoleInfo;
        game.GoTo(1002);
        game.Pass(6);                                 // until the greeting is over
        TapAndLook("masterBtn");
        TapAndLook("2_A");
        Assert.True(Seen.Node("NewIcon").IsLive);
        TapAndLook("DetalBtn");
        Assert.False(Seen.Node("RemoveMasterBtn").Get<DBtn>()!.IsInteractable);
        UIMgr.Instance.CloseUIPage(UIDefined.MasterInfoView);
        game.Pass(1);
        Assert.False(Seen.Node("NewIcon").IsLive);

        Assert.Null(Masters.HireMaster(Masters.WaitAMList[0]));
        TapAndLook("orderBtn");
        TapAndLook("okBtn");
        Assert.True(Seen.IsOpen("MasterExchangeView"));                // there is no bed left
        UIMgr.Instance.CloseUIPage(UIDefined.MasterExchangeView);
        game.Pass(1);
        Masters.FireMaster(Masters.AmList[0]);
        TapAndLook("orderBtn");
        TapAndLook("okBtn");
        Assert.Equal((guest, 1002), (Masters.AmList[^1].RoleInfo, guest.MasterScene));
        Assert.False(Seen.Node("orderBtn").IsLive);

        Masters.FireMaster(Masters.AmList[^1]);
        TapAndLook("orderBtn");
        Assert.Equal((guest, false), (Masters.AmList[^1].RoleInfo, UIMgr.Instance.IsOpen(UIDefined.ConfirmView)));
    }

    /// <summary>What the player writes over the old name, what the master is called then, and whether the line stays open.</summary>
    [Theory]
    [InlineData("Master Bun", "Master Bun", false)]
    [InlineData(" Uncle Ink ", "Uncle Ink", false)]
    [InlineData("", null, true)]
    [InlineData("  ", null, true)]
    [InlineData(null, null, true)]                    // the old one
    [InlineData("MWMWMWMWMWMWMWMWMWMWMWMW", null, true)]
    public void A_master_answers_to_a_new_name(string? written, string? name, bool isOpen)
    {
        TapAndLook("masterBtn");
        TapAndLook("1_A");
        var master = Masters.AmList.MaxBy(one => one.RoleInfo.Strength())!;
        string old = master.RoleInfo.Name;
        TapAndLook("orderBtn");
        TapAndLook("renameBtn");
        App.Keys.Press(Key.Escape);
        game.Pass(0.5);
        Assert.Equal((true, false), (UIMgr.Instance.IsOpen(UIDefined.MasterInfoView), Seen.Node("naming").Active));
        TapAndLook("renameBtn");
        App.Keys.Report(_ => false, new string('\b', old.Length) + (written ?? old));
        game.Pass(0.1);
        TapAndLook("takeNameBtn");

        name ??= old;
        Assert.Equal((name, isOpen), (master.RoleInfo.Name, Seen.Node("naming").Active));
        Assert.Equal((name, name), (Seen.Node("MasterInfoView").FindDeep<DText>("title").Words, Seen.Words("masterName")));
    }

    /// <summary>A page that shows nothing of a record, or complains about one, fails.</summary>
    [Fact]
    public void Everybody_has_a_page()
    {
        var screens = UIMgr.Instance;
        TestGame.Unlock(UnlockSystemEnum.FetterState);
        foreach (var role in RoleManager.Instance.AllRole.Values.ToArray())
            See(() => Dispatcher.Instance.Dispatch(RoleNews.Tapped, role), role.RoleInfo.Name);
        foreach (var bond in DB.FettersInfoTable.All) See(() => screens.OpenUIPage(UIDefined.FetterView, bond), bond.FettersName);
        foreach (var school in DB.SceneInfoTable.All) See(() => screens.OpenUIPage(UIDefined.RoleInfoView, school), school.BigName);

        void See(Action open, string title)
        {
            open();
            game.Pass(0.6);
            var shown = App.Interface.Canvases[2].Children.Last(node => node.IsLive);
            Assert.Equal(title, shown.FindDeep<DText>("title").Words);
            shown.Get<ViewBase>()!.CloseView();
            game.Pass(0.6);
        }
    }

    [Fact]
    public void A_player_calls_for_students_and_is_asked_first_if_nobody_could_teach_them()
    {
        TapAndLook("announceBtn");
        Assert.False(Seen.IsOpen("AnnounceView"));    // it opens with the first fame

        var call = Recruitment.Instance;
        TestGame.Unlock(UnlockSystemEnum.StudentSys);
        TapAndLook("announceBtn");
        Assert.Equal("Meacher_Recruit_18", call.Warning);
        var (coins, price) = (User.Coin, call.Next!.Price);
        User.Coin = 0;
        TapAndLook("lvUpBtn");
        Assert.False(UIMgr.Instance.IsOpen(UIDefined.ConfirmView));       // there is nothing to ask
        User.Coin = coins;
        TapAndLook("lvUpBtn");
        Assert.Equal(1, User.SceneData.UserAnnounceLv);
        TapAndLook("okBtn");
        Assert.Equal((2, coins - price, "2"), (User.SceneData.UserAnnounceLv, User.Coin, Seen.Words("AnnounceLevel")));

        User.SceneData.UserAnnounceLv = 0;            // hardly anybody comes, and one lesson is enough for them
        foreach (var master in Masters.AmList)
            for (int i = 0; i < master.RoleInfo.TalentCount(); i++) master.RoleInfo.SetTalent(i, 100);
        Assert.Null(call.Warning);
        (User.RoleNumber, int here) = (BuildingMgr.Instance.StudentLimit, User.RoleNumber);
        Assert.Equal("Call_Full", call.Warning);      // but nobody else would be let in
        User.RoleNumber = here;

        var student = RoleManager.Instance.AllRole.Values.OfType<StudentRole>().First(student => student.RoleInfo.InSchool);
        (student.RoleInfo.PassExam, User.RoleNumber) = (true, User.RoleNumber - 1);           // still in the yard, but done here
        game.Tap("1_A");
        Assert.Equal(User.RoleNumber, Seen.Node("root").Get<LongList>()!.Count);
    }
}
