using System.Numerics;

namespace Engine.Render;

/// <summary>
/// Bends a kept picture to what the camera sees by now. Where all lies about equally high, a whole piece of the window is a piece of the
/// picture, and its corners say which: without a graphics card that costs a quarter of asking the depth of each pixel. Only what is left,
/// the edges of roofs above all, must be bent pixel by pixel.
/// </summary>
sealed class Pieces(Survey survey)
{
    const int Largest = 4, Most = 16383;              // tiles on each side; rectangles in a buffer with 16-bit indices
    const float Off = .5f;                            // pixels that something may lie beside its place
    const float Tall = 8;                             // higher things hardly reach into the piece before them
    const float Rim = .01f;                           // of the picture: beyond lies mist

    /// <summary>Where a corner lies in the window, from -1 to 1, and in the picture, from 0 to 1.</summary>
    readonly record struct Corner(Vector2 Place, Vector2 From);

    readonly Batch<Corner> batch = new(Most * 4, Batch.Rectangles(Most), new Input(0, 2, 0), new Input(1, 2, 8));
    Corner[] corners = [];                            // of pieces in which nothing sways, and from the end those with leaves
    int calm, swaying;
    bool isAhead;                                     // the window shows more than the picture
    Vector2 window;
    Bend bend;

    /// <summary>What must be bent pixel by pixel, without and with leaves.</summary>
    public Tiles Rest { get; } = new();
    public Tiles RestWithLeaves { get; } = new();

    /// <summary>What the picture does not reach.</summary>
    public Tiles Beyond { get; } = new();

    /// <param name="leaves">Where something sways.</param>
    /// <param name="fits">False if the picture changes in other ways, too: then nothing but the rest is left.</param>
    public void Cut(Kept picture, Gaze now, Vector2 size, Tiles leaves, bool fits)
    {
        (window, bend) = (size, new(now, picture.Gaze));
        Rest.Clear(size);
        RestWithLeaves.Clear(size);
        Beyond.Clear(size);
        int across = (int)size.X / Tiles.Size + 1, along = (int)size.Y / Tiles.Size + 1, all = Math.Min(across * along, Most) * 4;
        if (corners.Length < all) corners = new Corner[all];
        (calm, swaying) = (0, corners.Length);
        isAhead = IsBeyond(-Vector2.One, Vector2.One);
        for (int y = 0; y < along; y += Largest)
            for (int x = 0; x < across; x += Largest) Cut(x, y, Largest, leaves, fits);
    }

    void Cut(int x, int y, int side, Tiles leaves, bool fits)
    {
        int sway = leaves.Count(x, y, side);
        if (fits && (sway == 0 || sway == side * side) && Add(x, y, side, sway > 0)) return;
        if (side == 1) (isAhead && IsBeyond(Place(x, y), Place(x + 1, y + 1)) ? Beyond : sway > 0 ? RestWithLeaves : Rest).Mark(x, y);
        else
            for (int i = 0; i < 4; i++) Cut(x + (i & 1) * side / 2, y + (i >> 1) * side / 2, side / 2, leaves, fits);
    }

    /// <summary>False if one piece would not do.</summary>
    bool Add(int x, int y, int side, bool sways)
    {
        Vector2 low = Place(x, y), high = Place(x + side, y + side), middle = (low + high) / 2;
        if (low.X >= 1 || low.Y >= 1) return true;
        Vector2 a = From(low, 0), b = From(high, 0), lean = From(middle, Tall) - From(middle, 0);
        var (lowest, highest) = survey.Heights(Vector2.Min(a, b) + Vector2.Min(lean, default), Vector2.Max(a, b) + Vector2.Max(lean, default));
        float height = (lowest + highest) / 2;
        var from = From(low, height);
        Vector2 right = From(new(high.X, low.Y), height) - from, up = From(new(low.X, high.Y), height) - from, last = from + right + up;
        var off = Vector2.Max(Vector2.Abs(From(middle, highest) - From(middle, lowest)) / 2, Vector2.Abs(From(high, height) - last)) * window;
        if (MathF.Max(off.X, off.Y) > Off || !IsPainted(from) || !IsPainted(last) || !IsPainted(from + right) || !IsPainted(from + up)) return false;
        if (swaying - calm < 4) return false;
        int at = sways ? swaying -= 4 : (calm += 4) - 4;
        corners[at] = new(low, from);
        corners[at + 1] = new(new(low.X, high.Y), from + up);
        corners[at + 2] = new(high, last);
        corners[at + 3] = new(new(high.X, low.Y), from + right);
        return true;
    }

    /// <summary>Any corner: the lower edge of the window moves farther in the picture than the upper one.</summary>
    bool IsBeyond(Vector2 low, Vector2 high) => IsBeyond(low) || IsBeyond(high) || IsBeyond(new(low.X, high.Y)) || IsBeyond(new(high.X, low.Y));

    bool IsBeyond(Vector2 corner) => !IsPainted(From(corner, 0), 0) || !IsPainted(From(corner, Tall), 0);

    Vector2 Place(int x, int y) => Vector2.Min(new Vector2(x, y) * Tiles.Size / window * 2 - Vector2.One, Vector2.One);

    Vector2 From(Vector2 place, float height) => Even(bend.From(place, height));

    /// <summary>Rounded so that opposite sides of a piece can be exactly as long: Mesa takes only these for rectangles.</summary>
    static Vector2 Even(Vector2 place) => Vector2.Round(place * (1 << 20)) / (1 << 20);

    static bool IsPainted(Vector2 place, float rim = Rim) => MathF.Min(MathF.Min(place.X, place.Y), 1 - MathF.Max(place.X, place.Y)) > rim;

    public void Draw(bool sway) => Draw(sway ? corners.AsSpan(swaying) : corners.AsSpan(0, calm));

    void Draw(ReadOnlySpan<Corner> some)
    {
        if (some.Length == 0) return;
        batch.Draw(some);
        WorldPicture.Calls++;
    }

    /// <summary>A draw call without a pixel.</summary>
    public void DrawNothing() => batch.Draw(new Corner[4]);
}
