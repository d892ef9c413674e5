using Raylib_cs;

namespace Engine.Render;

/// <summary>
/// Lays the kept picture of the interface over the world. Most of it hides the world, where a plain copy does, or is clear, where nothing
/// has to be done; both cost next to nothing. So what has lain in its place for a while is looked at closely, tile by tile.
/// The rest has to be mixed, which is dear without a graphics card. Where nothing stirs behind it, that is done once and copied, too.
/// </summary>
sealed class Glaze(WorldPicture world)
{
    const int Side = Overlay.Side, Across = Side / Tiles.Size;
    const byte Settled = 20, Known = Settled + 1;     // frames for which a square has lain there
    const int AtOnce = 64;                            // squares looked at in a frame
    const int Pause = 8;                              // frames between two times that something is mixed to be kept

    enum Hides : byte { Some, Nothing, All }

    readonly Shader copy = new(Path.Combine(App.Surroundings.ContentFolder, "shaders"), "glass.vs", "glass.fs");
    readonly Tiles mixed = new();                     // with the world, in this frame
    readonly Tiles calm = new(), fresh = new();       // mixed before, with the resting world; to be mixed so
    readonly uint[] pixels = new uint[Side * Side];
    Target kept = null!;
    Target? ready;                                    // mixed with the resting world, where that has been done
    int columns, left;                                // squares in a row, and how many may still be looked at in this frame
    int frames;                                       // since something was mixed to be kept
    byte[] lain = [];
    Hides[] hides = [];                               // by tiles, square after square
    bool[] isReady = [];

    /// <summary>Where nothing of the world is to be seen.</summary>
    public Tiles Whole { get; } = new();

    public void Fit(Target kept, int columns, int rows)
    {
        (this.kept, this.columns) = (kept, columns);
        (lain, hides) = (new byte[columns * rows], new Hides[columns * rows * Across * Across]);
        isReady = new bool[hides.Length];
        ready?.Dispose();
        ready = new(kept.Width, kept.Height, depth: false);
    }

    /// <summary>The square has been painted anew.</summary>
    public void Renew(int square)
    {
        lain[square] = 0;
        hides.AsSpan(square * Across * Across, Across * Across).Clear();
        isReady.AsSpan(square * Across * Across, Across * Across).Clear();
    }

    /// <summary>The world goes on where nothing is laid over it. What was mixed with it there is out of date when the same thing comes back.</summary>
    public void Forget(int square) => isReady.AsSpan(square * Across * Across, Across * Across).Clear();

    /// <summary>Begins a frame.</summary>
    public void Begin()
    {
        left = AtOnce;
        frames = frames < Pause ? frames + 1 : 0;
        foreach (var tiles in (ReadOnlySpan<Tiles>)[Whole, mixed, calm, fresh]) tiles.Clear(new(kept.Width, kept.Height));
    }

    /// <param name="isSolid">Nothing of the world is to be seen there.</param>
    public void Add(int square, bool isSolid)
    {
        if (lain[square] < Settled) lain[square]++;
        else if (lain[square] == Settled && !isSolid && left-- > 0) Examine(square);
        for (int i = 0; i < Across * Across; i++)
            if (isSolid || hides[square * Across * Across + i] == Hides.All) Whole.Mark(X(square, i), Y(square, i));
    }

    int X(int square, int tile) => square % columns * Across + tile % Across;
    int Y(int square, int tile) => square / columns * Across + tile / Across;

    /// <summary>Once the world is drawn: what of the rest has to be mixed with it.</summary>
    public void Sort(int square)
    {
        for (int i = 0; i < Across * Across; i++)
        {
            int tile = square * Across * Across + i, x = X(square, i), y = Y(square, i);
            if (hides[tile] != Hides.Some) continue;
            if (world.Resting == null || world.Stirring.Has(x, y)) isReady[tile] = false;
            else if (frames == 0 && !isReady[tile])
            {
                fresh.Mark(x, y);
                isReady[tile] = true;
            }
            (isReady[tile] ? calm : mixed).Mark(x, y);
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

    /// <summary>What will be the same in the next frames.</summary>
    public void Prepare()
    {
        if (frames > 0 || world.Resting is not { } resting) return;
        fresh.Copy(resting, ready!, Backdrop.Room);
        ready!.BeginApart();
        Mix(fresh);
    }

    /// <summary>After all is drawn: it waits for that.</summary>
    public void Copy(Target to)
    {
        Whole.Copy(kept, to);
        calm.Copy(ready!, to);
    }

    public void Mix() => Mix(mixed);

    /// <summary>Mesa's renderer without a graphics card is three times as fast here as with the sprites' shader, which tints.</summary>
    void Mix(Tiles tiles)
    {
        WorldPicture.Blend();
        Rlgl.DisableDepthTest();
        copy.Set("sheet", 0, kept.Colour);
        tiles.Draw(true);
        Rlgl.DisableTexture();
        Rlgl.DisableShader();
        Rlgl.SetBlendMode(BlendMode.Alpha);
    }
}
