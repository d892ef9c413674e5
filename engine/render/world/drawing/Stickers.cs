using Raylib_cs;
using static Raylib_cs.Raylib;

namespace Engine.Render;

/// <summary>Icons of the interface that fly about in the world. Each has a cell in one small texture.</summary>
sealed unsafe class Stickers
{
    const int Side = 64, Across = 8;                  // pixels of an icon; icons in a row, and rows: effects use about twenty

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
        fixed (Colour* pixels = App.Interface.Pictures.Pixels(icon, Side))
            UpdateTextureRec(texture, new(cell % Across * Side, cell / Across * Side, Side, Side), pixels);
        GenTextureMipmaps(ref texture);
        return forms[icon] = Form.Icon + cell;
    }

    public void Show(Shader program) => program.Set("icons", 5, texture.Id);
}
