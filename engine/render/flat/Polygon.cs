using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Engine.Render;

/// <summary>A corner as the graphics card takes it: its place in the window, in the atlas (0 to 1), and its colour.</summary>
record struct Corner(float X, float Y, float U, float V, Colour Colour);

/// <summary>Part of a picture that is no upright rectangle: turned, or cut like a cake. Always convex.</summary>
struct Polygon
{
    const int Most = 12;                              // four corners, and one more for each of up to eight cuts

    [InlineArray(Most)]
    struct Ring
    {
        Corner first;
    }

    Ring ring;
    int count;

    public Polygon(Rect from, Rect to, Colour top, Colour foot)
    {
        float u0 = from.X / Atlas.Width, v0 = from.Y / Atlas.Height, u1 = from.Right / Atlas.Width, v1 = from.Bottom / Atlas.Height;
        ring[0] = new(to.X, to.Y, u0, v0, top);
        ring[1] = new(to.X, to.Bottom, u0, v1, foot);
        ring[2] = new(to.Right, to.Bottom, u1, v1, foot);
        ring[3] = new(to.Right, to.Y, u1, v0, top);
        count = 4;
    }

    public Polygon(ReadOnlySpan<Corner> corners)
    {
        corners.CopyTo(ring);
        count = corners.Length;
    }

    [UnscopedRef]
    public ReadOnlySpan<Corner> Corners => ((ReadOnlySpan<Corner>)ring)[..count];

    public void Turn(Matrix3x2 turn)
    {
        for (int i = 0; i < count; i++)
        {
            var at = Vector2.Transform(new(ring[i].X, ring[i].Y), turn);
            ring[i] = ring[i] with { X = at.X, Y = at.Y };
        }
        if (turn.GetDeterminant() < 0) ((Span<Corner>)ring)[..count].Reverse();      // the graphics card leaves out what it sees from behind
    }

    public void Tinge(Dye dye)
    {
        for (int i = 0; i < count; i++) ring[i] = ring[i] with { Colour = dye.Of(new(ring[i].X, ring[i].Y), ring[i].Colour) };
    }

    public void Cut(Rect inside)
    {
        Cut(Vector2.UnitX, inside.X);
        Cut(-Vector2.UnitX, -inside.Right);
        Cut(Vector2.UnitY, inside.Y);
        Cut(-Vector2.UnitY, -inside.Bottom);
    }

    /// <summary>Keeps what lies on one side of a line: all points whose distance along the direction is at least so much.</summary>
    public void Cut(Vector2 direction, float least)
    {
        var old = ring;
        int corners = count;
        count = 0;
        for (int i = 0; i < corners; i++)
        {
            Corner a = old[i], b = old[(i + 1) % corners];
            float da = Vector2.Dot(new(a.X, a.Y), direction) - least, db = Vector2.Dot(new(b.X, b.Y), direction) - least;
            if (da >= 0) ring[count++] = a;
            if (da >= 0 == db >= 0) continue;
            float t = da / (da - db);
            ring[count++] = new(a.X + (b.X - a.X) * t, a.Y + (b.Y - a.Y) * t, a.U + (b.U - a.U) * t, a.V + (b.V - a.V) * t,
                Colour.Mix(a.Colour, b.Colour, t));
        }
    }
}
