using SkiaSharp;

namespace Painter;

/// <summary>
/// How things are coloured in a place that has colours of its own: content/maps/NAME/palette.txt tells what the models' colours become
/// there, and a drawing uses the same ones, or some that are near.
/// </summary>
sealed class Dye
{
    const string Maps = "content/maps", Usual = "content/models/palette.txt";
    const int Near = 64;                              // how far a highlight may be from its colour, over red, green and blue

    const string Fence = "tile_wall";                 // near to the roofs of halls, but not one of them
    static readonly string[] house = ["tile", "ridge", "plaster", "lacquer", "timber", "floor", "stone", "gold"];

    readonly List<(SKColor From, SKColor To)> colours = [];

    public required string Place { get; init; }

    /// <summary>One for each place that has a palette.</summary>
    public static IEnumerable<Dye> All => Directory.GetDirectories(Maps).Order(StringComparer.Ordinal)
        .Where(folder => File.Exists(Path.Combine(folder, "palette.txt"))).Select(Read);

    public SKColor On(SKColor colour)
    {
        var (from, to) = colours.MinBy(pair => Distance(pair.From, colour));
        if (Distance(from, colour) > Near) return colour;
        return new(
            Shift(colour.Red, from.Red, to.Red), Shift(colour.Green, from.Green, to.Green), Shift(colour.Blue, from.Blue, to.Blue), colour.Alpha);

        static byte Shift(byte own, byte from, byte to) => (byte)Math.Clamp(to + own - from, 0, 255);
    }

    static Dye Read(string folder)
    {
        var dye = new Dye { Place = Path.GetFileName(folder) };
        var own = Springs(Path.Combine(folder, "palette.txt"));
        foreach (var (slot, colour) in Springs(Usual))
            if (slot != Fence && house.Any(slot.StartsWith)) dye.colours.Add((colour, own.GetValueOrDefault(slot, colour)));
        return dye;
    }

    /// <summary>What each slot of a palette looks like in spring.</summary>
    static Dictionary<string, SKColor> Springs(string file) => File.ReadLines(file)
        .Select(line => line.Split(' ', StringSplitOptions.RemoveEmptyEntries)).Where(words => words.Length > 1 && words[0][0] != '#')
        .ToDictionary(words => words[0], words => SKColor.Parse(words[1]));

    static int Distance(SKColor a, SKColor b) => Math.Abs(a.Red - b.Red) + Math.Abs(a.Green - b.Green) + Math.Abs(a.Blue - b.Blue);
}
