using System.Diagnostics;
using System.Net.Sockets;
using System.Numerics;
using Engine;
using Raylib_cs;

namespace Tests.Window;

/// <summary>One window at a time.</summary>
[CollectionDefinition("window", DisableParallelization = true)]
public sealed class OneWindow;

[Collection("window")]
public class WindowTests
{
    sealed class Witness : Component, IFocus
    {
        public readonly List<bool> Watched = [];

        public void Focus(bool here) => Watched.Add(here);
    }

    [Theory]
    [InlineData(540, 960)]
    [InlineData(720, 1280)]
    public void The_hand_reaches_the_game_through_the_real_window(int width, int height)
    {
        Drag dragged = default;
        var turned = new List<float>();
        using var player = new Player(_ =>
        {
            App.Gestures.DragEnded += drag => dragged = drag;
            App.Gestures.Pinched += turned.Add;
        }, width, height);

        player.Drag(new(100, 200), new(300, 400));
        player.Scroll(new(50, 50), 3);

        Assert.Equal(new Vector2(width, height), App.Screen.Size);
        Assert.Equal(new Drag(new(100, 200), new(300, 400)), dragged);
        Assert.Equal([20, 20, 20], turned);
    }

    sealed class FineScreen : Surroundings
    {
        public override Vector2 WindowPixels => base.WindowPixels * 2;
    }

    [Fact]
    public void On_a_fine_screen_the_picture_has_all_pixels_and_the_hand_is_where_it_seems()
    {
        Drag dragged = default;
        using var player = new Player(_ => App.Gestures.DragEnded += drag => dragged = drag, surroundings: new FineScreen());

        player.Drag(new(100, 200), new(300, 400));

        Assert.Equal(new Vector2(1080, 1920), App.Screen.Size);
        Assert.Equal(new Drag(new(200, 400), new(600, 800)), dragged);
    }

    /// <summary>Asked for, and what it becomes where a desktop of 1080 pixels width leaves that height free.</summary>
    [Theory]
    [InlineData(540, 960, 728, 387, 688)]
    [InlineData(540, 960, 1040, 540, 960)]
    [InlineData(0, 0, 728, 387, 688)]
    [InlineData(0, 0, 1040, 540, 960)]
    [InlineData(0, 0, 1880, 931, 1656)]
    public void A_window_lies_within_what_the_desktop_leaves_free(int width, int height, int free, int expectedWidth, int expectedHeight)
    {
        Player.LeaveFree(0, 30, 1080, free);
        try
        {
            using var player = new Player(_ => { }, width, height);
            player.Frames(10);
            Assert.Equal(new Vector2(expectedWidth, expectedHeight), App.Screen.Size);
            var corner = Raylib.GetWindowPosition();
            Assert.InRange(corner.Y, 30 + 40, 30 + free - expectedHeight);
            Assert.Equal((1080 - expectedWidth) / 2, corner.X, 1f);
        }
        finally { Player.LeaveFree(); }
    }

    [Fact]
    public void A_window_fills_the_screen_and_comes_back()
    {
        using var player = new Player(_ => { });
        App.Screen.IsFull = true;
        player.Frames(15);
        Assert.Equal(new Vector2(Raylib.GetMonitorWidth(0), Raylib.GetMonitorHeight(0)), App.Screen.Size);
        App.Screen.IsFull = false;
        player.Frames(15);
        Assert.Equal(new Vector2(540, 960), App.Screen.Size);
    }

    /// <summary>It would keep a window that is merely large clear of its bars.</summary>
    [Fact]
    public void A_window_manager_that_can_fill_the_screen_is_asked_to()
    {
        const int request = 33, substructure = 1 << 19, atoms = 4, longs = 32;
        nint manager = Player.Reach(), root = XInput.XDefaultRootWindow(manager);
        nint supported = XInput.XInternAtom(manager, "_NET_SUPPORTED", 0), full = XInput.XInternAtom(manager, "_NET_WM_STATE_FULLSCREEN", 0);
        using var player = new Player(_ => { });
        player.Move(new(100));
        XInput.XQueryPointer(manager, root, out _, out nint window, out _, out _, out _, out _, out _);
        XInput.XSelectInput(manager, root, substructure);
        XInput.XChangeProperty(manager, root, supported, atoms, longs, 0, [full], 1);
        XInput.XSync(manager, 0);
        try
        {
            foreach (bool isFull in new[] { true, false })
            {
                App.Screen.IsFull = isFull;
                player.Frames(3);
                XInput.XSync(manager, 0);
                var news = new nint[24];
                Assert.Equal(1, XInput.XCheckTypedEvent(manager, request, news));
                Assert.Equal((window, isFull ? 1 : 0, full), (news[4], news[7], news[8]));
            }
        }
        finally
        {
            XInput.XDeleteProperty(manager, root, supported);
            XInput.XCloseDisplay(manager);
        }
    }

    [Fact]
    public void A_sound_server_that_never_answers_keeps_nobody_from_playing()
    {
        XInput.XCloseDisplay(Player.Reach());
        var folder = Directory.CreateTempSubdirectory("lanterns");
        using var server = new Socket(AddressFamily.Unix, SocketType.Stream, ProtocolType.Unspecified);
        server.Bind(new UnixDomainSocketEndPoint(Path.Combine(folder.CreateSubdirectory("pulse").FullName, "native")));
        server.Listen();
        var clock = Stopwatch.StartNew();
        using var game = Process.Start(new ProcessStartInfo("dotnet", [typeof(Player).Assembly.Location, "window"])
        {
            Environment = { ["XDG_RUNTIME_DIR"] = folder.FullName }, RedirectStandardOutput = true, RedirectStandardError = true,
        })!;
        game.ErrorDataReceived += (_, _) => { };      // sound libraries complain at length
        game.BeginErrorReadLine();
        while (game.StandardOutput.ReadLine() is { } line && line != "It stands.") { }
        Assert.InRange(clock.Elapsed.TotalSeconds, 0, 20);            // the sound library itself gives up after thirty
        game.WaitForExit();
        folder.Delete(true);
    }

    [Fact]
    public void A_minimised_window_rests()
    {
        using var player = new Player(_ => new Node("witness").Add<Witness>());
        var witness = App.Scenes.FindNode("witness")!.Get<Witness>()!;
        player.Minimise(true);
        long frames = App.Time.Frames;
        player.Frames(5);
        Assert.Equal(frames, App.Time.Frames);
        player.Minimise(false);
        Assert.Equal([false, true], witness.Watched);
        Assert.True(App.Time.Frames > frames);
    }

    [Fact]
    public void A_computer_that_slept_counts_as_gone_and_back()
    {
        var calendar = new Calendar();
        using var player = new Player(_ => new Node("witness").Add<Witness>(), surroundings: calendar);
        player.FollowClock();
        calendar.Slept = TimeSpan.FromHours(1);       // which a stopwatch does not notice
        player.Frames(2);
        Assert.Equal([false, true], App.Scenes.FindNode("witness")!.Get<Witness>()!.Watched);
    }

    sealed class Calendar : Surroundings
    {
        public TimeSpan Slept;
        public override TimeSpan Uptime => base.Uptime + Slept;
    }
}
