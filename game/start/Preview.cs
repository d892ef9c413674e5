using Engine.Ui;
using Game.Framework;
using Game.Systems;
using Game.World;

namespace Game.Start;

/// <summary>Brings an open school to where one of us wants to look at it, or to measure it.</summary>
public static class Preview
{
    const float LongFrame = 8 * GameTime.Step;        // the longest that the game takes in one piece

    /// <summary>Lets some minutes pass without lessons, so that the school is about its day. Screens that came up meanwhile are closed.</summary>
    public static void Live(App app, double minutes)
    {
        User.UserData.KeyForGuide = "off";
        while (GuideMgr.Instance.IsGuiding()) GuideMgr.Instance.EndGuide();
        app.Pass(60 * minutes, LongFrame);
        while (UIMgr.Topmost() is { } view)
        {
            view.CloseView();
            app.Pass(1, LongFrame);                   // another one may have waited behind it
        }
    }

    public static void Turn(SeasonType season)
    {
        User.ShareData.GameTime = 92 * (int)season;   // the first day of the game is one of spring
        Dispatcher.Instance.Dispatch(GameEventDefind.OnSeasonChange, User.GetGameTime().Month);
    }

    /// <param name="height">Of the eye above the ground.</param>
    public static void Look(float height) =>
        CameraController.Instance.MoveOnPinch(App.World.Camera!.Node.WorldPosition.Y - height, App.Screen.Size / 2);

    /// <summary>Presses the topmost button of that name.</summary>
    public static void Press(string button) => (App.Interface.Canvases.Reverse().Select(canvas => Topmost(canvas, button))
        .FirstOrDefault(node => node != null) ?? throw new ArgumentException($"There is no '{button}' to press.")).Get<Button>()!.Invoke();

    static Node? Topmost(Node node, string name) => !node.IsLive ? null : node.Name == name ? node
        : node.Children.Select(child => Topmost(child, name)).FirstOrDefault(found => found != null);
}
