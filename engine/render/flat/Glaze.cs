using System.Numerics;
using Raylib_cs;

namespace Engine.Render;

/// <summary>
/// Lays the kept picture of the interface over the world. Most of it hides the world, where a plain copy does, or is clear, where nothing
/// has to be done; both cost next to nothing. So what has lain in its place for a while is looked at closely, tile by tile.
/// </summary>
sealed class Glaze
{
    const int Side = Overlay.Side, Across = Side / Tiles.Size;
    const byte Settled = 20, Known = Settled + 1;     // frames for which a square has lain there
    const int AtOnce = 64;                            // squares looked at in a frame

    enum Hides : byte { Some, Nothing, All }

    readonly Shader copy = new(Path.Combine(App.Surroundings.ContentFolder, "shaders"), "glass.vs", "glass.fs");
    readonly Tiles whole = new(), mixed = new();
    readonly uint[] pixels = new uint[Side * Side];
    Target kept = null!;
    int columns, left;                                // squares in a row, and how many may still be looked at in this frame
    byte[] lain = [];
    Hides[] hides = [];                               // by tiles, square after square

    public void Fit(Target kept, int columns, int rows)
    {
        (this.kept, this.columns) = (kept, columns);
        (lain, hides) = (new byte[columns * rows], new Hides[columns * rows * Across * Across]);
    }

    /// <summary>The square has been painted anew.</summary>
    public void Renew(int square)
    {
        lain[square] = 0;
        hides.AsSpan(square * Across * Across, Across * Across).Clear();
    }

    /// <summary>Begins a frame.</summary>
    public void Clear()
    {
        left = AtOnce;
        whole.Clear(new(kept.Width, kept.Height));
        mixed.Clear(new(kept.Width, kept.Height));
    }

    /// <param name="isSolid">Nothing of the world is to be seen there.</param>
    public void Add(int square, bool isSolid)
    {
        if (lain[square] < Settled) lain[square]++;
        else if (lain[square] == Settled && !isSolid && left-- > 0) Examine(square);
        for (int i = 0; i < Across * Across; i++)
        {
            var how = isSolid ? Hides.All : hides[square * Across * Across + i];
            if (how == Hides.Nothing) continue;
            (how == Hides.All ? whole : mixed).Mark(square % columns * Across + i % Across, square / columns * Across + i / Across);
        }
    }

    void Examine(int square)
    {
        lain[square] = Known;
        int x = square % columns * Side, y = square / columns * Side;
        int width = Math.Min(Side, kept.Width - x), height = Math.Min(Side, kept.Height - y);
        if (!Gl.Read(kept, new(x, y, width, height), pixels)) return;
        for (int i = 0; i < Across * Across; i++)
        {
            uint every = uint.MaxValue, any = 0;
            for (int row = i / Across * Tiles.Size; row < Math.Min(height, (i / Across + 1) * Tiles.Size); row++)
                for (int at = i % Across * Tiles.Size; at < Math.Min(width, (i % Across + 1) * Tiles.Size); at++)
                {
                    every &= pixels[row * width + at];
                    any |= pixels[row * width + at];
                }
            const int alpha = 24;
            hides[square * Across * Across + i] = every >> alpha == 255 ? Hides.All : any >> alpha == 0 ? Hides.Nothing : Hides.Some;
        }
    }

    /// <summary>After all is drawn: it waits for that.</summary>
    public void Copy(Target to) => whole.Copy(kept, to);

    /// <summary>Mesa's renderer without a graphics card is three times as fast here as with the sprites' shader, which tints.</summary>
    public void Mix()
    {
        WorldPicture.Blend();
        Rlgl.DisableDepthTest();
        copy.Set("sheet", 0, kept.Colour);
        mixed.Draw(true);
        Rlgl.DisableTexture();
        Rlgl.DisableShader();
        Rlgl.SetBlendMode(BlendMode.Alpha);
    }
}
