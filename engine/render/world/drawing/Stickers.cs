using Raylib_cs;
using static Raylib_cs.Raylib;

namespace Engine.Render;

/// <summary>Icons of the interface that fly about in the world. Each has a cell in one small texture.</summary>
sealed unsafe class Stickers
{
    const int Side = 64, Across = 8;                  // pixels of an icon; icons in a row, and rows: effects use about twenty

    const float Dark = 0.5f;                          // what is darker than this part of full light is ink

    static readonly Colour wood = new(124, 76, 40);   // takes the place of ink: black lines would stand out from all else in the world

    readonly Dictionary<string, Form> forms = [];
    Texture2D texture;

    public Stickers()
    {
        var blank = GenImageColor(Side * Across, Side * Across, Color.Blank);
        texture = LoadTextureFromImage(blank);
        UnloadImage(blank);
        GenTextureMipmaps(ref texture);
        SetTextureFilter(texture, TextureFilter.Bilinear);
    }

    public Form Find(string icon)
    {
        if (forms.TryGetValue(icon, out var known)) return known;
        int cell = forms.Count;
        var picture = App.Interface.Pictures.Pixels(icon, Side);
        foreach (ref var pixel in picture.AsSpan()) pixel = Lighten(pixel);
        fixed (Colour* pixels = picture) UpdateTextureRec(texture, new(cell % Across * Side, cell / Across * Side, Side, Side), pixels);
        GenTextureMipmaps(ref texture);
        return forms[icon] = Form.Icon + cell;
    }

    static Colour Lighten(Colour pixel)
    {
        float ink = MathF.Max(0, 1 - Math.Max(pixel.R, Math.Max(pixel.G, pixel.B)) / (Dark * MathF.Max(pixel.A, 1))) * pixel.A / 255;
        return new((byte)(pixel.R + ink * wood.R), (byte)(pixel.G + ink * wood.G), (byte)(pixel.B + ink * wood.B), pixel.A);
    }

    public void Show(Shader program) => program.Set("icons", 5, texture.Id);
}
