using Engine.Render;
using Engine.Ui;

namespace Game.UI;

/// <summary>Evening falls around the node, so that everybody looks there.</summary>
public sealed class Dusk : Drawing
{
    const int Sides = 24;

    static readonly Colour night = new(20, 20, 62);

    /// <summary>From the middle outwards: how many units away it is how dark, up to 255.</summary>
    static readonly (float Radius, byte Dark)[] rings = [(0, 30), (140, 44), (320, 120), (540, 176), (900, 200), (6000, 204)];

    protected override void Fill(List<Vertex> vertices)
    {
        for (int ring = 1; ring < rings.Length; ring++)
            for (int side = 0; side < Sides; side++)
            {
                Add(ring - 1, side);
                Add(ring, side);
                Add(ring, side + 1);
                Add(ring - 1, side + 1);
            }

        void Add(int ring, int side)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * side / Sides);
            vertices.Add(new(rings[ring].Radius * new Vector2(cos, sin), default, night with { A = rings[ring].Dark }));
        }
    }
}
