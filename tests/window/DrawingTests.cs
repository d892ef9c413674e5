using System.Numerics;
using Engine;
using Engine.Render;
using Engine.Ui;

namespace Tests.Window;

[Collection("window")]
public sealed class DrawingTests
{
    sealed class Flag : Drawing
    {
        /// <summary>Four squares side by side, each with its corners in another order; the last is crossed, and open above.</summary>
        static readonly string[] orders = ["0 1 2 3", "3 2 1 0", "1 2 3 0", "0 1 3 2"];

        protected override void Fill(List<Vertex> vertices)
        {
            Vector2[] corners = [new(0, 0), new(0, 100), new(100, 100), new(100, 0)];
            for (int i = 0; i < orders.Length; i++)
                foreach (string corner in orders[i].Split(' '))
                    vertices.Add(new(corners[int.Parse(corner)] + new Vector2(100 * i - 200, -50), default, new(255, 0, 0)));
        }
    }

    [Fact]
    public void Pieces_are_seen_whichever_way_their_corners_run()
    {
        using var player = new Player(_ => new Node("flag", App.Interface.Canvases[1]).Add<Flag>().Box.Size = new(400, 100));
        player.Frames(2);
        var pixels = player.Pixels();
        // At this size a pixel is two units.
        foreach (var (x, y, isRed) in new[] { (-75, 0, true), (-25, 0, true), (25, 0, true), (75, 20, true), (75, -20, false) })
            Assert.Equal(isRed, pixels[(480 + y) * 540 + 270 + x].R > 200);
    }
}
