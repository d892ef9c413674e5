using System.Numerics;
using Engine;
using Engine.Ui;
using Game.Characters;
using Game.Core;
using Game.Data;
using Game.Framework;
using Game.Systems;
using Game.Traits;
using Game.World;

namespace Tests.Game;

/// <summary>Auntie Plum's first lesson, on the real screens of the first school.</summary>
public sealed class GuideTests : IDisposable
{
    const double Reading = 4;                         // seconds for each thing that she says

    readonly Playthrough game = new(tables => tables.ReplaceAll(Playthrough.Lessons));

    public void Dispose() => game.Dispose();

    static bool IsGuiding => GuideMgr.Instance.IsGuiding();
    static int Step => GuideMgr.Instance.NowGuide!.GuideId;
    static List<BuildingItem> Halls => BuildingMgr.Instance.GetBuildingsByID(1001);

    /// <summary>Does what she says, if she says something.</summary>
    void Obey()
    {
        string at = Seen.Node("whiteMask").IsLive ? "whiteMask" : "guideBtn";
        if (Seen.Node(at).IsLive) game.Tap(at);
    }

    void Arrive(Action? before = null)
    {
        for (int i = 0; i < 100 && IsGuiding; i++)
        {
            game.Pass(Reading);
            before?.Invoke();
            if (IsGuiding) Obey();
        }
        Assert.False(IsGuiding);
        Assert.Equal(2, Halls.Count);
        Assert.Equal(3, RoleManager.Instance.Masters.Count);
        Assert.False(UIMgr.Instance.IsOpen(UIDefined.MainTaskView));
        Assert.True(User.Coin >= 300);                // enough to go on with
    }

    [Theory]
    [InlineData(101, 1)]                              // while the school is shown
    [InlineData(102, Reading)]                        // while she speaks
    [InlineData(104, Reading)]                        // while she points at something
    public void Whoever_opens_the_settings_has_them_in_front_and_then_she_goes_on(int step, double after)
    {
        while (Step < step)
        {
            game.Pass(Reading);
            Obey();
        }
        game.Pass(after);
        App.Keys.Press(Key.Escape);
        game.Pass(80);                                // longer than she waits for a tap
        Assert.Equal(nameof(UIDefined.SettingsView), UIMgr.Topmost()!.Node.Name);
        Assert.Equal(step, Step);
        Assert.False(Seen.Node("talkTrans").IsLive || Seen.Node("whiteMask").IsLive);
        Assert.Equal(App.Interface.Canvas.Size, Seen.Node("SettingsView").FindDeep("closeMask")!.Get<Box>()!.Size);
        Assert.Equal("The school is saved once Auntie Plum has shown you around.", Seen.Words("saved"));
        App.Keys.Press(Key.Escape);
        game.Pass(1);
        Assert.False(UIMgr.Instance.IsOpen(UIDefined.SettingsView));
        Assert.True(Seen.Node("talkTrans").IsLive);
        Arrive();
    }

    [Fact]
    public void She_moves_while_she_speaks()
    {
        while (!Seen.Node("roleSprite").IsLive) game.Pass(1);
        var drawings = new HashSet<string>();
        for (int i = 0; i < 20; i++)
        {
            drawings.Add(Seen.Node("roleSprite").Get<DImage>()!.Sprite);
            game.Pass(0.2);
        }
        Assert.True(drawings.Count > 1);
    }

    [Fact]
    public void Within_two_minutes_somebody_learns_in_the_first_hall_that_the_player_has_built()
    {
        double first = 0;
        Arrive(() =>
        {
            if (first > 0 || Halls.Count < 2) return;
            if (Halls[1].PointHandler.GetCount(BuildingPointType.roomStudent).Taken > 0) first = App.Time.Now;
        });
        Assert.InRange(first, 1, 120);
        game.Start();
        Assert.Equal((false, 2), (IsGuiding, Halls.Count));
    }

    [Fact]
    public void She_lets_the_player_read_first_what_happened_to_the_old_school()
    {
        game.Stop();
        foreach (string file in Directory.GetFiles(game.Almanac.SaveFolder, "user*.json")) File.WriteAllText(file, "{");
        game.Start();
        game.Pass(10);
        Assert.Equal((false, true), (IsGuiding, UIMgr.Instance.IsOpen(UIDefined.ConfirmView)));
        UIMgr.Instance.CloseUIPage(UIDefined.ConfirmView);
        game.Pass(1);
        Assert.True(IsGuiding);
    }

    [Fact]
    public void Whoever_strays_at_every_step_still_arrives()
    {
        var strayed = new HashSet<int>();
        Arrive(() =>
        {
            if (!strayed.Add(Step)) return;
            foreach (var wrong in new Vector2[] { new(60, 60), new(540, 1000), new(1000, 1700) })
                game.Drag(wrong, wrong + new Vector2(0, 200), 2);
            App.Keys.Press(Key.Escape);
            game.Pass(0.1);
            GameManager.Instance.PutBack();           // whatever else may close what she points at
            foreach (var page in new AnyPage[] { UIDefined.BuildView, UIDefined.AbilityMasterView, UIDefined.MainTaskView, UIDefined.SettingsView })
                UIMgr.Instance.CloseUIPage(page);
        });
    }

    [Fact]
    public void The_student_whom_she_brings_learns_on_until_the_farewell()
    {
        using var school = new Playthrough(tables => tables.ReplaceAll<GuideInfo>(
        [
            new() { ID = 1, NextID = 2, Group = 1, GroupFirst = true, GuideMethod = GuideMethod.Camera, Parms = [1, 6, 1001] },
            new() { ID = 2, Group = 1, GuideMethod = GuideMethod.Talk, StartEvent = "11,1" },
        ]));
        school.Until(() => Step == 2, "she has shown the hall");
        var student = RoleManager.Instance.AllRole.Values.OfType<StudentRole>().Last();
        GuideMgr.Instance.EndGuide();
        for (int minute = 0; minute < 40 && !student.RoleInfo.IsGraduation; minute++) school.Pass(60, 1 / 8f);
        Assert.True(student.RoleInfo.IsGraduation);
    }

    [Fact]
    public void The_school_is_seen_before_anybody_speaks()
    {
        var (camera, beam) = (CameraController.Instance, Seen.Node("topRect"));
        var (begin, film) = (camera.GetPos(), Step);
        game.Until(() => Vector3.Distance(begin, camera.GetPos()) > 4, "the camera sets off");
        Assert.Equal((film, Vector3.Zero), (Step, beam.Scale));
        game.Until(() => Step > film, "it comes to its end");
        Assert.Equal(Vector3.One, beam.Scale);
        Assert.InRange(Vector3.Distance(camera.GetPos(), new(19, 0, 13)), 0, 1);
    }

    [Fact]
    public void Nothing_opens_and_nobody_writes_while_she_waits_for_the_player()
    {
        const int books = 99999;                      // they are closed in time, whoever sleeps
        game.Pass(20 * 60);
        Assert.True(IsGuiding);
        Assert.All(User.SceneData.MessageInfos, letter => Assert.Equal(books, letter.Id));
        Assert.DoesNotContain(true, User.ShareData.UnLockSystemStateMap.Values);
    }

    [Fact]
    public void Whoever_leaves_in_the_middle_begins_anew()
    {
        while (Halls.Count < 2)
        {
            game.Pass(1);
            Obey();
        }
        game.Start();
        Assert.Equal((1, SceneMgr.Instance.Row.InitMoney), (Halls.Count, User.Coin));
        Arrive();
    }

    [Theory]
    [InlineData(103)]
    [InlineData(105)]                                 // while the hall is in the hand
    public void Whoever_cannot_pay_is_not_kept(int from)
    {
        for (int i = 0; i < 100 && IsGuiding; i++)
        {
            game.Pass(Reading);
            if (Step >= from) User.Coin = 0;
            if (IsGuiding) Obey();
        }
        Assert.Equal((false, 1), (IsGuiding, Halls.Count));
        Assert.Null(GameManager.Instance.BuildingSelected);
    }
}
