using System.Numerics;
using Raylib_cs;

namespace Engine.Render;

/// <summary>
/// Puts the picture of the still world back in every frame. It is reduced to the window's size, with what lies on the ground, and from then on
/// only copied: for good while all rests, and for a few frames while the camera glides, moved by whole pixels. Then it is bent anew, piece by
/// piece (<see cref="Pieces"/>). While a season fades it is mixed pixel by pixel.
/// </summary>
sealed partial class Backdrop
{
    /// <summary>What the picture goes through on its way into the window: picture.fs has a word for each.</summary>
    [Flags]
    enum Needs
    {
        Nothing = 0,
        Moved = 1,                                    // the camera is elsewhere by now
        Wind = 2,
        Changes = 4,                                  // a season fades, or the sun has another colour
    }

    /// <summary>Pixels that the reduced picture has around the window, for a gliding camera.</summary>
    public const int Room = 2 * Tiles.Size;

    const float Jump = .5f;                           // pixels that a leaf may move at once, or all that a slow camera sees
    const int MostFrames = 4;                         // for which it may therefore rest

    /// <summary>A gust of length 1, and how many cells a second it moves a leaf at most.</summary>
    static readonly Vector3 gust = new(.13f, 0, .09f);
    const float GustSpeed = 2.75f, Strongest = 1.5f;
    const float Close = 30;                           // cells above the ground

    readonly StillWorld still;
    readonly Survey survey;
    readonly Sparks sparks;
    readonly Season light;
    readonly Shader[] pictures;                       // one for each mix of needs
    readonly Shader piece, windyPiece;                // for a moved camera, where whole pieces fit
    readonly Pieces pieces;
    readonly Tiles all = new(), windy = new(), stirring;
    Target? reduced;
    (int Version, Colour Sunlight) reducedFrom;       // of what it was made,
    Gaze reducedFor;                                  // and for which view
    int age;                                          // frames for which it has been moved
    bool isBent;                                      // it was made for a gliding camera
    Vector2 size, window;                             // in pixels, with the room around the window and without
    Vector2 blur;                                     // a quarter of a pixel, where the picture has too few of its own
    bool rests;                                       // the picture fits as it is
    int rested;                                       // frames for which the leaves have not moved
    int warm;                                         // how many of the shaders have been used

    (int Version, Colour Sunlight) Source => (still.Shown.Version, App.World.Sunlight);

    /// <summary>The whole picture, if the last frame was copied from it.</summary>
    public Target? Resting => rests ? reduced : null;

    /// <param name="light">Of the present frame.</param>
    /// <param name="stirring">Learns where the picture changes.</param>
    public Backdrop(string shaders, StillWorld still, Survey survey, Sparks sparks, Season light, Tiles stirring)
    {
        this.still = still;
        this.survey = survey;
        this.sparks = sparks;
        this.light = light;
        this.stirring = stirring;
        Needs[] all = [Needs.Moved, Needs.Wind, Needs.Changes];
        pictures = [.. Enumerable.Range(0, 1 << all.Length).Select(mix =>
            Load(string.Concat(all.Where(need => ((Needs)mix).HasFlag(need)).Select(need => $"#define {need.ToString().ToUpperInvariant()}\n"))))];
        piece = Load("#define PIECE\n");
        windyPiece = Load("#define PIECE\n#define WIND\n");
        pieces = new(survey);

        Shader Load(string defines) => new(shaders, "picture.vs", "picture.fs", defines);
    }

    Shader For(Needs needs) => pictures[(int)needs];

    /// <param name="fine">Pixels of the kept picture for one of the window.</param>
    public void Fit(Vector2 window, float fine)
    {
        this.window = window;
        size = window + new Vector2(2 * Room);
        blur = fine < 2 ? new Vector2(.25f) / size : default;
        all.Clear(size);
        reduced?.Dispose();
        reduced = new((int)size.X, (int)size.Y, depth: false);
        reducedFrom = default;
    }

    /// <summary>Puts the still world back. All that is drawn anew while it rests are leaves and what has come to lie on the ground.</summary>
    /// <param name="hasTime">Mesa's threads have, because the processor poses people meanwhile.</param>
    public void Renew(Target to, Camera eye, Matrix4x4 view, bool hasTime)
    {
        var now = new Gaze(eye.View, eye.Lens * size / window);
        camera.Follow(now.View);
        rests = still.Shown.View == now.View && still.Fade == 0;
        if (rests) Rest(to, eye, now);
        else Glide(to, eye, now, hasTime);
        to.BeginApart();
        WarmUp(now);
        sparks.DrawLying(eye, view, still);
    }

    /// <summary>Drivers compile a shader when it is first used. Better now, one a frame, than in the middle of a drag.</summary>
    void WarmUp(Gaze now)
    {
        if (warm == pictures.Length) return;
        Prepare(pictures[warm], now);
        all.DrawNothing();
        if (warm < 2)
        {
            Prepare(warm == 0 ? piece : windyPiece, now);
            pieces.DrawNothing();
        }
        warm++;
    }

    void Rest(Target to, Camera eye, Gaze now)
    {
        var source = Source;
        bool hasView = now == reducedFor && !isBent, isSame = hasView && reducedFrom == source;
        bool mended = hasView && still.Mended.Count > 0 && reducedFrom == (source.Version - 1, source.Sunlight), anew = !mended && !isSame;
        reducedFrom = source;
        reducedFor = now;
        age = 0;
        isBent = false;
        var needs = App.World.Sunlight != still.Shown.Sunlight ? Needs.Changes : Needs.Nothing;
        if (anew || mended)
        {
            MarkLeaves(now);
            windy.Trim(Room / Tiles.Size);            // nobody sees leaves sway out there
        }
        if (mended) Uncover(now);
        reduced!.Begin();
        foreach (var part in sparks.Settle(new(now.Space), windy, anew))
        {
            reduced.Cut(part);
            stirring.Mark(part * new Vector4(size / window, size.X / window.X, size.Y / window.Y));
            Prepare(For(needs), now);
            windy.Draw(false);
            sparks.DrawSettled(part, eye, now.Space, still);
        }
        Rlgl.DisableScissorTest();
        stirring.Add(windy, Room / Tiles.Size);
        if (anew || mended) DrawLeaves(now, For(needs | Needs.Wind));
        Gl.Copy(reduced, to, new(0, 0, to.Width, to.Height), Room, Room);
        // A copy waits for all that is under way, so leaves are for the next frame. From afar they hardly move, and need not do so in every one.
        if (++rested < MostFrames && rested * App.Time.Delta * GustSpeed * (Gust(now) * window).Length() < Jump) return;
        reduced.Begin();
        DrawLeaves(now, For(needs | Needs.Wind));
    }

    void DrawLeaves(Gaze now, Shader wind)
    {
        rested = 0;
        if (!WorldPicture.Draws(WorldPicture.Parts.Wind)) return;
        PrepareWind(wind, now);
        windy.Draw(true);
    }

    /// <summary>What was mended, and as far around it as leaves may reach that have come or gone.</summary>
    void Uncover(Gaze now)
    {
        Vector2 wider = still.Shown.Lens / now.Lens, around = new Vector2(6 * Tiles.Size) / size;
        foreach (var part in still.Mended) sparks.Uncover(part * new Vector4(wider, wider.X, wider.Y) + new Vector4(-around, around.X, around.Y));
    }

    void MarkLeaves(Gaze now)
    {
        windy.Clear(size);
        if (WorldPicture.Draws(WorldPicture.Parts.Wind)) survey.MarkLeaves(windy, now, 3 * Gust(now));
    }

    /// <summary>How far a gust moves a leaf, across the picture. Near by a pixel is enough, or it would be torn off its tree.</summary>
    Vector2 Gust(Gaze now)
    {
        float height = now.Eye.Y;
        var far = Vector3.TransformNormal(gust, now.View).AsVector2() / (height * 1.414f * 2 * still.Shown.Lens);
        return far * float.Lerp(MathF.Min(1, 1 / (Strongest * (far * window).Length())), 1, Math.Clamp(height / Close - 1, 0, 1));
    }

    void PrepareWind(Shader wind, Gaze now)
    {
        Prepare(wind, now);
        wind.Set("wind", Gust(now));
        wind.Set("middle", new Vector2(now.Eye.X, now.Eye.Z));
        wind.Set("time", (float)(App.Time.Now % 3600));
        wind.Set("sways", 2, still.Shown.Target.Sway);
    }

    void Prepare(Shader program, Gaze now) => Prepare(program, now, still.Shown);

    void Prepare(Shader program, Gaze now, Kept picture)
    {
        // The camera never turns while it glides, so what differs is a shift along its own axes.
        program.Set("shift", Vector3.Transform(now.Eye, picture.View));
        program.Set("ground", new Levels(now.View).Up);
        program.Set("lens", now.Lens);
        program.Set("oldLens", picture.Lens);
        program.Set("sunTint", TintSince(picture));
        program.Set("fogColour", light.Fog);
        program.Set("blur", blur * (now.Lens / picture.Lens));
        program.Set("colours", 0, picture.Target.Colour);
        program.Set("depths", 1, picture.Target.Depth);
        program.Set("fade", still.Fade);
        program.Set("sunTintBefore", TintSince(still.Before));
        program.Set("shiftBefore", Vector3.Transform(now.Eye, still.Before.View));
        program.Set("lensBefore", still.Before.Lens);
        program.Set("coloursBefore", 4, still.Before.Target.Colour);
    }

    /// <summary>How the sun's colour has changed since a picture was painted.</summary>
    static Vector3 TintSince(Kept picture) => World.Tint(App.World.Sunlight) / World.Tint(picture.Sunlight);
}
