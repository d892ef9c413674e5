using System.Numerics;
using Engine;
using Engine.Ui;

namespace Tests.Window;

[Collection("window")]
public class ScreenTests
{
    [Theory]
    [InlineData(405, 720)]
    [InlineData(540, 960)]
    [InlineData(1000, 800)]
    public void A_tap_on_a_button_is_heard_and_a_dragged_list_moves(int width, int height)
    {
        int taps = 0;
        using var player = new Player(_ =>
        {
            var screen = App.Templates.Make("screens/catalogue", App.Interface.Canvases[1]);
            var card = screen.FindDeep("card")!;
            for (int i = 0; i < 12; i++) card.Copy().Active = true;
            screen.FindDeep("closeBtn")!.Get<Button>()!.Add(() => taps++);
        }, width, height);
        var list = App.Scenes.Roots.Select(root => root.GetBelow<Scroll>()).First(found => found != null)!;

        player.Tap("closeBtn");
        Assert.Equal(1, taps);

        var middle = Seen.Place("list");
        player.Drag(middle, middle - new Vector2(0, height / 5f));
        Assert.True(list.Offset > 0);
    }
}
