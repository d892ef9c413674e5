using Engine.Render;

namespace Game.World;

// A rope with paper seals where the school's ground ends and closed land begins.
public sealed partial class MapMgr
{
    const int Rope = 4;                               // cells from post to post
    const float Inside = 0.6f;                        // cells from the edge, on the closed side

    readonly List<Node> borders = [];

    /// <summary>Around what is closed now. None where nobody could walk anyhow: between closed plots, and beside obstacles.</summary>
    public void RefreshGroundEffect()
    {
        foreach (var rope in borders) rope.Remove();
        borders.Clear();
        foreach (var plot in Wild)
        {
            int[] box = plot.BoxArray;
            float middle = Rope / 2f, right = box[0] + box[2], far = box[1] + box[3];
            for (float x = box[0] + middle; x < right; x += Rope)
            {
                Stretch(new(x, 0, box[1]), -Vector3.UnitZ);
                Stretch(new(x, 0, far), Vector3.UnitZ);
            }
            for (float z = box[1] + middle; z < far; z += Rope)
            {
                Stretch(new(box[0], 0, z), -Vector3.UnitX);
                Stretch(new(right, 0, z), Vector3.UnitX);
            }
        }
    }

    void Stretch(Vector3 edge, Vector3 outwards)
    {
        var before = edge + outwards;
        var (x, y) = ((int)before.X, (int)before.Z);
        if (Map.GetPointIsLocking(x, y) > 0 || Maps.Exists(row => row.BoxType == BoxType.Obstacle && Covers(row, x, y))) return;
        var rope = new Node("Border", Ground.Open.Node) { Position = edge - Inside * outwards, Yaw = outwards.X == 0 ? 0 : 90 };
        rope.Add(new Model("barrier"));
        borders.Add(rope);
    }

    static bool Covers(MapInfo row, int x, int y) =>
        row.BoxArray is [var left, var near, var width, var depth, ..] && x >= left && x < left + width && y >= near && y < near + depth;
}
