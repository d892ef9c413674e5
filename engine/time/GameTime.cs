namespace Engine;

/// <summary>The game's own clock. It rests while the player is away.</summary>
public sealed class GameTime
{
    /// <summary>Exact in binary, so that clocks of whole seconds take exactly 64 steps.</summary>
    public const float Step = 1 / 64f;

    /// <summary>Seconds since the last frame, scaled.</summary>
    public float Delta { get; private set; }

    /// <summary>Like <see cref="Delta"/>, with sudden changes evened out: for what must move without a jolt.</summary>
    public float SmoothDelta { get; private set; }

    /// <summary>Scaled seconds that the game has run.</summary>
    public double Now { get; private set; }

    /// <summary>Unscaled seconds that the game has run.</summary>
    public double Real { get; private set; }

    public long Frames { get; private set; }

    /// <summary>
    /// Every third frame. What is dear to draw and slow enough, such as the world behind a dialog and the light around a gift, moves only
    /// then, all together, so that the two frames between have little to draw.
    /// </summary>
    public bool IsBeat => Frames % 3 == 0;

    public float Scale { get; set; } = 1;

    internal void Advance(float seconds)
    {
        Delta = seconds * Scale;
        SmoothDelta = Frames == 0 ? Delta : SmoothDelta + (Delta - SmoothDelta) * 0.2f;
        Now += Delta;
        Real += seconds;
        Frames++;
    }
}
