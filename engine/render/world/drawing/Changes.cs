using System.Numerics;

namespace Engine.Render;

/// <summary>Boxes in which the still world has changed, and the parts of its pictures that show them.</summary>
sealed class Changes
{
    const int Few = 6;                                // more changes at once are taken as one,
    const float Large = 1.6f;                         // unless that would be so much of the picture, of 4
    const float Little = .1f;                         // that may be painted in vain, if it saves a part: each has its own price

    readonly List<(Vector3 Low, Vector3 High, Matrix4x4 At)> boxes = [];
    readonly List<(Vector4 InSun, Vector4 InPicture)> parts = [];

    public bool Any => boxes.Count > 0;

    public void Add(Vector3 low, Vector3 high, Matrix4x4 at) => boxes.Add((low, high, at));

    public void Clear() => boxes.Clear();

    /// <summary>
    /// What must be painted anew, as the sun sees it and as the camera does; nothing if that is too much to be worth it. The list is used again
    /// by the next call.
    /// </summary>
    public List<(Vector4 InSun, Vector4 InPicture)>? Parts(Matrix4x4 sun, Matrix4x4 picture)
    {
        parts.Clear();
        foreach (var (low, high, at) in boxes) Join((Part(sun, low, high, at, false), Part(picture, low, high, at, true)));
        if (parts.Count <= Few) return parts;
        var all = parts[0];
        foreach (var part in parts) all = Around(all, part);
        if (Size(all.InPicture) > Large) return null;
        parts.Clear();
        parts.Add(all);
        return parts;
    }

    /// <summary>A house and its foot, a tree and its pot cover nearly the same part, which need not be painted twice.</summary>
    void Join((Vector4 InSun, Vector4 InPicture) part)
    {
        for (int i = parts.Count - 1; i >= 0; i--)
        {
            var both = Around(parts[i], part);
            if (Size(both.InPicture) > Size(parts[i].InPicture) + Size(part.InPicture) + Little) continue;
            part = both;
            parts.RemoveAt(i);
        }
        parts.Add(part);
    }

    /// <summary>Of what can be seen.</summary>
    static float Size(Vector4 part)
    {
        part = Vector4.Clamp(part, -Vector4.One, Vector4.One);
        return (part.Z - part.X) * (part.W - part.Y);
    }

    static (Vector4 InSun, Vector4 InPicture) Around((Vector4 InSun, Vector4 InPicture) a, (Vector4 InSun, Vector4 InPicture) b) =>
        (Around(a.InSun, b.InSun), Around(a.InPicture, b.InPicture));

    public static Vector4 Around(Vector4 a, Vector4 b) => new(Vector2.Min(a.AsVector2(), b.AsVector2()), MathF.Max(a.Z, b.Z), MathF.Max(a.W, b.W));

    /// <summary>The part of a picture that a box covers, if asked with its shadow and the shade at its foot.</summary>
    static Vector4 Part(Matrix4x4 space, Vector3 low, Vector3 high, Matrix4x4 place, bool shadow)
    {
        Vector2 least = new(float.MaxValue), most = new(float.MinValue);
        for (int i = 0; i < 8; i++)
        {
            var corner = new Vector3((i & 1) > 0 ? high.X : low.X, (i & 2) > 0 ? high.Y : low.Y, (i & 4) > 0 ? high.Z : low.Z);
            corner = Vector3.Transform(corner, place);
            Take(corner);
            if (!shadow) continue;
            var ground = corner - World.ToSun * (corner.Y / World.ToSun.Y);
            float soft = corner.Y < .5f ? Terrain.Shade : .3f;
            Take(ground - new Vector3(soft, 0, soft));
            Take(ground + new Vector3(soft, 0, soft));
        }
        return Vector4.Clamp(new(least, most.X, most.Y), -Vector4.One, Vector4.One);

        void Take(Vector3 corner)
        {
            var p = Vector4.Transform(new Vector4(corner, 1), space);
            var at = new Vector2(p.X, p.Y) / p.W;
            (least, most) = (Vector2.Min(least, at), Vector2.Max(most, at));
        }
    }
}
