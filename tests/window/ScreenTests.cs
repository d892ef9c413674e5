using System.Numerics;
using Engine;
using Engine.Ui;
using Raylib_cs;

namespace Tests.Window;

[Collection("window")]
public class ScreenTests
{
    const uint BackSpace = 0xff08, Control = 0xffe3;

    [Theory]
    [InlineData(405, 720)]
    [InlineData(540, 960)]
    [InlineData(1000, 800)]
    public void A_tap_on_a_button_is_heard_and_a_dragged_list_moves(int width, int height)
    {
        int taps = 0;
        using var player = new Player(_ =>
        {
            var screen = App.Templates.Make("screens/pieces", App.Interface.Canvases[1]);
            var part = screen.GetBelow<Scroll>()!.Node.Children[0];
            for (int i = 0; i < 12; i++) part.Copy();
            screen.FindDeep<Button>("closeBtn").Add(() => taps++);
        }, width, height);
        var list = App.Scenes.Roots.Select(root => root.GetBelow<Scroll>()).First(found => found != null)!;

        player.Tap("closeBtn");
        Assert.Equal(1, taps);

        var middle = list.Box.Pixels.Centre;
        player.Drag(middle, middle - new Vector2(0, height / 5f));
        Assert.True(list.Offset > 0);
    }

    /// <summary>All pieces at once.</summary>
    [Fact]
    public void A_screen_takes_no_memory_from_frame_to_frame()
    {
        using var player = new Player(_ => App.Templates.Make("screens/pieces", App.Interface.Canvases[2]));
        player.Frames(60);
        Assert.Equal(0, Memory.TakenBy(() => player.Frames(100)));
    }

    [Fact]
    public void A_button_comes_towards_the_mouse_and_a_mask_stays()
    {
        using var player = new Player(_ =>
        {
            foreach (string name in new[] { "button", "mask" })
            {
                var node = new Node(name, App.Interface.Canvases[1]) { Position = new(0, name == "mask" ? 400 : 0, 0) };
                (node.Add<Box>().Width, node.Get<Box>()!.Height) = (200, 200);
                node.Add<Engine.Ui.Image>().Sprite = "white";
                node.Add<Button>().Sinks = name == "button";
            }
        });
        Assert.Equal(0, Rise("mask"));
        Assert.InRange(Rise("button"), 2, 3);

        int Rise(string name)
        {
            var place = Seen.Node(name).Get<Box>()!.Pixels;
            player.Move(place.Centre);
            var pixels = player.Pixels();
            int top = (int)place.Y;
            while (pixels[(top - 1) * 540 + (int)place.Centre.X].R == 255) top--;
            return (int)place.Y - top;
        }
    }

    [Fact]
    public void A_name_can_be_typed_and_pasted()
    {
        using var player = new Player(_ =>
        {
            var field = new Node("name", App.Interface.Canvases[2]).Add<Field>();
            field.Box.Size = new(600, 80);
        });
        player.Tap("name");
        player.Type("wennn");
        player.Press(BackSpace);
        Raylib.SetClipboardText("\U0001F3EE Li\n");
        player.Press(Control, 'v');
        player.Type("1");
        Assert.Equal("wenn\U0001F3EE Li1", App.Scenes.FindNode("CanvasDynamic/name")!.Get<Field>()!.Words);
    }
}
