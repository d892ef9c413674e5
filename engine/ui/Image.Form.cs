using System.Numerics;
using Engine.Render;

namespace Engine.Ui;

public enum Mirror { None, Horizontal, Vertical, Both }

// A picture can be bent into another form, and its colour may run into a second one.
public partial class Image
{
    public Mirror Mirror { get; set; }

    /// <summary>Quarters of a circle, clockwise. However it is turned, it fills its box.</summary>
    public int Turns { get; set; }

    /// <summary>By how many units the upper edge leans to the right, and the right one upwards. Those opposite lean the other way.</summary>
    public Vector2 Skew { get; set; }

    /// <summary>Up is positive. Towards there the picture takes on the colour of <see cref="Far"/>.</summary>
    public Vector2 Towards { get; set; }
    public Colour Far { get; set; } = Colour.White;
    public Func<float, float> Along { get; set; } = part => part;

    bool IsFormed => Mirror != Mirror.None || Turns % 4 != 0 || Skew != default || Towards != default;

    /// <summary>What happens to each place, as seen from the middle of the box, with y running down.</summary>
    public Matrix3x2 Form(Vector2 size)
    {
        float across = Mirror is Mirror.Horizontal or Mirror.Both ? -1 : 1, down = Mirror is Mirror.Vertical or Mirror.Both ? -1 : 1;
        float stretch = size.X / size.Y;
        Matrix3x2 turn = (Turns % 4) switch
        {
            1 => new(0, 1 / stretch, -stretch, 0, 0, 0),
            2 => new(-1, 0, 0, -1, 0, 0),
            3 => new(0, -1 / stretch, stretch, 0, 0, 0),
            _ => Matrix3x2.Identity,
        };
        return Matrix3x2.CreateScale(across, down) * turn * new Matrix3x2(1, -2 * Skew.Y / size.X, -2 * Skew.X / size.Y, 1, 0, 0);
    }

    Dye? DyeFor(Vector2 size)
    {
        if (Towards == default) return null;
        var way = Vector2.Normalize(Towards with { Y = -Towards.Y });
        return new(way / Vector2.Dot(Vector2.Abs(way), size), Far, Along);
    }
}
