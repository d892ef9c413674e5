using System.Numerics;
using Raylib_cs;

namespace Engine.Render;

/// <summary>
/// Puts the picture of the still world back in every frame. While the camera moves it is bent piece by piece (<see cref="Pieces"/>), and while a
/// season fades it is mixed pixel by pixel. While all rests, it is reduced to the window's size once, with what lies on the ground, and from then on only copied.
/// </summary>
sealed class Backdrop
{
    const float Jump = .5f;                           // pixels that a leaf may move at once
    const int MostFrames = 4;                         // for which it may therefore rest

    /// <summary>A gust of length 1, and how many cells a second it moves a leaf at most.</summary>
    static readonly Vector3 gust = new(.13f, 0, .09f);
    const float Haste = 2.75f, Strongest = 1.5f;
    const float Close = 30;                           // cells above the ground

    readonly StillWorld still;
    readonly Survey survey;
    readonly Sparks sparks;
    readonly Season light;
    readonly Shader[] pictures;                       // 1 for a moved camera + 2 for wind + 4 for a fading season or a sun of another colour
    readonly Shader piece, windyPiece;                // for a moved camera, where whole pieces fit
    readonly Pieces pieces;
    readonly Tiles all = new(), windy = new(), stirring;
    Target? calm;                                     // the picture in the window's size, and of what it was made
    (int Version, Colour Sunlight) calmOf;
    Vector2 size;                                     // of the window
    Vector2 blur;                                     // a quarter of a pixel, where the picture has too few of its own
    bool rests;                                       // the picture fits as it is
    int rested;                                       // frames for which the leaves have not moved
    int warm;                                         // how many of the shaders have been used

    /// <summary>This is the first frame.</summary>
    public bool IsNew => warm == 1;

    /// <summary>The whole picture, if the last frame was copied from it.</summary>
    public Target? Resting => rests ? calm : null;

    /// <param name="light">Of the present frame.</param>
    /// <param name="stirring">Learns where the picture changes.</param>
    public Backdrop(string shaders, StillWorld still, Survey survey, Sparks sparks, Season light, Tiles stirring)
    {
        (this.still, this.survey, this.sparks, this.light, this.stirring) = (still, survey, sparks, light, stirring);
        pictures = [.. Enumerable.Range(0, 8).Select(i => Load(
            ((i & 1) > 0 ? "#define MOVED\n" : "") + ((i & 2) > 0 ? "#define WIND\n" : "") + ((i & 4) > 0 ? "#define CHANGES\n" : "")))];
        piece = Load("#define PIECE\n");
        windyPiece = Load("#define PIECE\n#define WIND\n");
        pieces = new(survey);

        Shader Load(string defines) => new(shaders, "picture.vs", "picture.fs", defines);
    }

    /// <param name="fine">Pixels of the kept picture for one of the window.</param>
    public void Fit(Vector2 window, float fine)
    {
        size = window;
        blur = fine < 2 ? new Vector2(.25f) / size : default;
        all.Clear(size);
        calm?.Dispose();
        calm = new((int)size.X, (int)size.Y, depth: false);
        calmOf = default;
    }

    /// <summary>Puts the still world back. All that is drawn anew while it rests are leaves and what has come to lie on the ground.</summary>
    public void Renew(Target to, Camera eye, Matrix4x4 view, in Sight sight)
    {
        bool moved = still.Shown.View != eye.View;
        rests = !moved && still.Fade == 0;
        int needs = (moved ? 1 : 0) + (still.Fade > 0 || App.World.Sunlight != still.Shown.Sunlight ? 4 : 0);
        var (plain, wind) = (pictures[needs], pictures[needs + 2]);
        if (rests) UpdateCalm(to, eye, view, sight, plain, wind);
        else
        {
            calmOf = default;
            MarkLeaves(eye);
            pieces.Cut(still.Shown, eye, size, windy, needs == 1);
            to.Begin();
            Prepare(piece, eye);
            pieces.Draw(false);
            Prepare(plain, eye);
            pieces.Rest.Draw(true);
            PrepareWind(windyPiece, eye);
            pieces.Draw(true);
            PrepareWind(wind, eye);
            pieces.RestWithLeaves.Draw(true);
            Prepare(pictures[1], eye, still.Afar ?? still.Shown);
            pieces.Beyond.Draw(true);
        }
        to.BeginApart();
        WarmUp(eye);
        sparks.DrawLying(eye, view, still, rests);
    }

    /// <summary>Drivers compile a shader when it is first used. Better now, one a frame, than in the middle of a drag.</summary>
    void WarmUp(Camera eye)
    {
        if (warm == pictures.Length) return;
        Prepare(pictures[warm], eye);
        all.DrawNothing();
        if (warm++ > 1) return;
        Prepare(warm == 1 ? piece : windyPiece, eye);
        pieces.DrawNothing();
    }

    void UpdateCalm(Target to, Camera eye, Matrix4x4 view, in Sight sight, Shader plain, Shader wind)
    {
        var now = (still.Shown.Version, App.World.Sunlight);
        bool mended = still.Mended.Count > 0 && calmOf == (now.Version - 1, now.Sunlight), anew = now != calmOf && !mended;
        calmOf = now;
        if (anew || mended) MarkLeaves(eye);
        if (mended) Uncover(eye);
        calm!.Begin();
        foreach (var part in sparks.Settle(sight, windy, anew))
        {
            calm.Cut(part);
            stirring.Mark(part);
            Prepare(plain, eye);
            windy.Draw(false);
            sparks.DrawSettled(part, eye, view, still);
        }
        Rlgl.DisableScissorTest();
        stirring.Add(windy);
        if (anew || mended) DrawLeaves(eye, wind);
        Gl.Copy(calm, to, new(0, 0, to.Width, to.Height));
        // A copy waits for all that is under way, so leaves are for the next frame. From afar they hardly move, and need not do so in every one.
        if (++rested < MostFrames && rested * App.Time.Delta * Haste * (Gust(eye) * size).Length() < Jump) return;
        calm.Begin();
        DrawLeaves(eye, wind);
    }

    void DrawLeaves(Camera eye, Shader wind)
    {
        rested = 0;
        if (!WorldPicture.Draws(WorldPicture.Parts.Wind)) return;
        PrepareWind(wind, eye);
        windy.Draw(true);
    }

    /// <summary>What was mended, and as far around it as leaves may reach that have come or gone.</summary>
    void Uncover(Camera eye)
    {
        Vector2 wider = still.Shown.Lens / eye.Lens, around = new Vector2(6 * Tiles.Size) / size;
        foreach (var part in still.Mended) sparks.Uncover(part * new Vector4(wider, wider.X, wider.Y) + new Vector4(-around, around.X, around.Y));
    }

    void MarkLeaves(Camera eye)
    {
        windy.Clear(size);
        if (WorldPicture.Draws(WorldPicture.Parts.Wind)) survey.MarkLeaves(windy, eye, 3 * Gust(eye));
    }

    /// <summary>How far a gust moves a leaf, across the picture. Near by a pixel is enough, or it would be torn off its tree.</summary>
    Vector2 Gust(Camera eye)
    {
        float height = eye.Node.WorldPosition.Y;
        var far = Vector3.TransformNormal(gust, eye.View).AsVector2() / (height * 1.414f * 2 * still.Shown.Lens);
        return far * float.Lerp(MathF.Min(1, 1 / (Strongest * (far * size).Length())), 1, Math.Clamp(height / Close - 1, 0, 1));
    }

    void PrepareWind(Shader wind, Camera eye)
    {
        Prepare(wind, eye);
        wind.Set("wind", Gust(eye));
        wind.Set("middle", new Vector2(eye.Node.WorldPosition.X, eye.Node.WorldPosition.Z));
        wind.Set("time", (float)(App.Time.Now % 3600));
        wind.Set("sways", 2, still.Shown.Target.Sway);
    }

    void Prepare(Shader program, Camera eye) => Prepare(program, eye, still.Shown);

    void Prepare(Shader program, Camera eye, Kept picture)
    {
        Matrix4x4.Invert(eye.View, out var place);
        // The camera never turns while it glides, so what differs is a shift along its own axes.
        program.Set("shift", Vector3.Transform(place.Translation, picture.View));
        program.Set("ground", new Levels(eye.View).Up);
        program.Set("lens", eye.Lens);
        program.Set("oldLens", picture.Lens);
        program.Set("sunTint", TintSince(picture));
        program.Set("fogColour", light.Fog);
        program.Set("blur", blur * (eye.Lens / picture.Lens));
        program.Set("colours", 0, picture.Target.Colour);
        program.Set("depths", 1, picture.Target.Depth);
        program.Set("fade", still.Fade);
        program.Set("sunTintBefore", TintSince(still.Before));
        program.Set("shiftBefore", Vector3.Transform(place.Translation, still.Before.View));
        program.Set("lensBefore", still.Before.Lens);
        program.Set("coloursBefore", 4, still.Before.Target.Colour);
    }

    /// <summary>How the sun's colour has changed since a picture was painted.</summary>
    static Vector3 TintSince(Kept picture) => World.Tint(App.World.Sunlight) / World.Tint(picture.Sunlight);
}
