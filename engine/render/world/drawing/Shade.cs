using System.Numerics;

namespace Engine.Render;

/// <summary>A body's shadow: bands on the ground that follow back and limbs, as wide as these. On the ground no finer shape can be seen.</summary>
sealed class Shade
{
    // The bone that moves a place, where that is in the resting pose, and how far the body reaches to both sides.
    static readonly (string Bone, float X, float Y, float Radius)[][] far =
    [
        [("hips", 0, -.1f, .14f), ("hips", 0, .1f, .2f), ("chest", 0, .8f, .2f), ("head", 0, 1, .32f), ("head", 0, 1.35f, .38f),
            ("head", 0, 1.65f, .27f), ("head", 0, 1.85f, .06f)],
    ];
    static readonly (string Bone, float X, float Y, float Radius)[][] near =
    [
        [("robe", 0, .36f, .26f), ("hips", 0, .6f, .17f), ("chest", 0, .8f, .2f), ("chest", 0, .95f, .17f), ("head", 0, 1, .2f),
            ("head", 0, 1.12f, .33f), ("head", 0, 1.3f, .38f), ("head", 0, 1.5f, .32f), ("head", 0, 1.66f, .16f)],
        [("armL", .16f, .9f, .07f), ("foreL", .24f, .7f, .08f), ("foreL", .3f, .52f, .09f), ("foreL", .3f, .4f, .05f)],
        [("armR", -.16f, .9f, .07f), ("foreR", -.24f, .7f, .08f), ("foreR", -.3f, .52f, .09f), ("foreR", -.3f, .4f, .05f)],
        [("legL", .095f, .5f, .1f), ("shinL", .095f, .28f, .1f), ("shinL", .095f, 0, .09f)],
        [("legR", -.095f, .5f, .1f), ("shinR", -.095f, .28f, .1f), ("shinR", -.095f, 0, .09f)],
    ];

    public readonly (int Bone, Vector3 Place, float Radius)[][] Bands;
    public readonly int Corners;                      // two for each place
    public readonly ushort[] Triangles;

    /// <param name="isNear">From afar one does not tell the limbs.</param>
    public Shade(string[] bones, bool isNear)
    {
        Bands = [.. (isNear ? near : far).Select(band =>
            band.Select(part => (Array.IndexOf(bones, part.Bone), new Vector3(part.X, part.Y, 0), part.Radius)).ToArray())];
        var triangles = new List<ushort>();
        foreach (var band in Bands)
        {
            for (int i = 0; i + 1 < band.Length; i++)
                foreach (int corner in (int[])[0, 1, 2, 2, 1, 3]) triangles.Add((ushort)(Corners + 2 * i + corner));
            Corners += 2 * band.Length;
        }
        Triangles = [.. triangles];
    }
}
