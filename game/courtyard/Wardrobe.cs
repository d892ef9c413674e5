using Engine.Render;

namespace Game.Courtyard;

/// <summary>Bodies and colours for people who do not all look alike.</summary>
static class Wardrobe
{
    static readonly string[] pupils = ["topknot", "buns", "tail"];
    static readonly Colour[] skins = [Hex("#ffdcc0"), Hex("#f8cba4"), Hex("#e9b189"), Hex("#c98d64")];
    static readonly Colour[] hairs = [Hex("#4a3a3d"), Hex("#5b4440"), Hex("#7a5440"), Hex("#3d3a48")];

    public static readonly (Colour Robe, Colour Trim, Colour Cloth)[] Uniforms =
    [
        (Hex("#fff8ec"), Hex("#d8402f"), Hex("#6a7fa8")),
        (Hex("#bfe0f2"), Hex("#2f62a8"), Hex("#54607c")),
        (Hex("#a9d8b0"), Hex("#3d8a6a"), Hex("#f0e6cf")),
        (Hex("#f3a93c"), Hex("#7a4fa0"), Hex("#7c6a62")),
    ];

    public static Person Pupil(Random random, int uniform)
    {
        var (robe, trim, cloth) = Uniforms[uniform % Uniforms.Length];
        return new(pupils[random.Next(pupils.Length)])
        {
            Dyes = new(robe, trim, Pick(hairs), Pick(skins), cloth), Time = random.NextSingle() * 5, Lag = random.NextSingle() * 0.15f,
        };

        Colour Pick(Colour[] from) => from[random.Next(from.Length)];
    }

    public static Person Master(bool old) => old
        ? new("beard") { Dyes = new(Hex("#2f5f9e"), Hex("#f2c14e"), Hex("#ffffff"), skins[1], Hex("#f5efe0")) }
        : new("pin") { Dyes = new(Hex("#b8324a"), Hex("#f2c14e"), hairs[0], skins[1], Hex("#7c2340")) };

    static Colour Hex(string text) => Colour.Parse(text);
}
