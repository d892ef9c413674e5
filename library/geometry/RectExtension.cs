using System.Numerics;
using Engine.Render;

namespace Kembrel;

public static class RectExtension
{
    /// <summary>The corner of the least x and the greatest y.</summary>
    public static Vector2 GetPA(this Rect rect) => new(rect.X, rect.Y + rect.Height);

    /// <summary>The corner of the greatest x and the least y.</summary>
    public static Vector2 GetPB(this Rect rect) => new(rect.X + rect.Width, rect.Y);

    /// <summary>From where to where the rectangle reaches along a direction.</summary>
    public static Vector2 ProjectionTo(this Rect rect, Vector2 direction)
    {
        float corner = Vector2.Dot(new(rect.X, rect.Y), direction), across = rect.Width * direction.X, along = rect.Height * direction.Y;
        return new(corner + MathF.Min(0, across) + MathF.Min(0, along), corner + MathF.Max(0, across) + MathF.Max(0, along));
    }

    /// <summary>The nearest point inside, with so much kept free on every side.</summary>
    public static Vector2 GetProjectionOf(this Rect rect, Vector2 v, Vector2 windowsShrink = default)
    {
        var least = new Vector2(rect.X, rect.Y) + windowsShrink;
        var size = new Vector2(rect.Width, rect.Height) - 2 * windowsShrink;
        return least + new Vector2(Clamp(v.X - least.X, size.X), Clamp(v.Y - least.Y, size.Y));

        static float Clamp(float from, float size) => from > size ? size : from < 0 ? 0 : from;
    }
}
