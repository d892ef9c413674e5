using System.Numerics;
using Raylib_cs;

namespace Engine.Render;

/// <summary>
/// Draws the world, in two layers: the kept picture of all that stands still; and what lives, with its shadows, drawn
/// larger than it appears and reduced, which smooths its edges.
/// Made for machines without a graphics card, where pixels are dear: each pass touches only the part that it changes.
/// </summary>
public sealed class WorldPicture : IDisposable
{
    const int Margin = 60;                            // pixels that the kept picture has around the window

    readonly StillWorld still;
    readonly Cover cover;
    readonly Crowd crowd;
    readonly Sparks sparks;
    readonly string content;
    readonly List<string> slots = [];
    readonly Season light;                            // of this frame: between two seasons while one fades into the other
    readonly Program thing, shadow, glass, sharp, clear;
    readonly Program[] pictures;                      // 1 for a moved camera + 2 for wind + 4 for a fading season or a coloured sun
    readonly Tiles windy = new(), all = new();
    Tiles living = new(), left = new();               // where the sheet holds something now, and what the frame before has left there
    readonly List<Placed> moving = [];
    readonly Matrix4x4[] copy = new Matrix4x4[1];

    Season[] seasons;
    Season season;
    Target? sheet;                                    // what lives, on clear glass
    Target? calm;                                     // the kept picture in the window's size, and of what it was made
    Target? small;                                    // everything, if it is to be enlarged
    const int Layers = 16;
    int layer;                                        // of the sheet's depth, which belongs to this frame
    (int Version, Colour Sunlight) calmOf;
    Vector2 size;                                     // of the window, in pixels
    float scale, fine;                                // pixels drawn for one of the window; and in the kept picture, for one of those
    int warm;                                         // how many of the pictures' shaders have been used

    /// <summary>Draw calls of the last frame.</summary>
    public static int Calls { get; set; }

    /// <summary>The parts of a frame. To learn what one costs, tools/bench leaves it out.</summary>
    [Flags]
    public enum Parts { None, Still = 1, Wind = 2, Shadows = 4, People = 8, Glass = 16, Sparks = 32, Things = 64 }

    public static Parts LeftOut { get; set; }

    internal static bool Draws(Parts part) => (LeftOut & part) == 0;

    public WorldPicture()
    {
        content = App.Surroundings.ContentFolder;
        string shaders = Path.Combine(content, "shaders");
        seasons = Season.Load(content, slots, App.World.Place);
        season = Array.Find(seasons, s => s.Name == App.World.Season) ?? seasons[0];
        light = season.Copy();
        still = new(content, shaders, season, slots);
        cover = new(shaders);
        crowd = new(content, shaders);
        sparks = new(content, shaders);
        thing = new(shaders, "world.vs", "world.fs", "#define LIVES\n#define MISTY\n");
        shadow = new(shaders, "shadow.vs", "shadow.fs");
        glass = new(shaders, "glass.vs", "glass.fs");
        sharp = new(shaders, "glass.vs", "glass.fs", "#define SAME_SIZE\n");
        clear = new(shaders, "glass.vs", "glass.fs", "#define CLEAR\n");
        pictures = [.. Enumerable.Range(0, 8).Select(i => new Program(shaders, "picture.vs", "picture.fs",
            ((i & 1) > 0 ? "#define MOVED\n" : "") + ((i & 2) > 0 ? "#define WIND\n" : "") + ((i & 4) > 0 ? "#define CHANGES\n" : "")))];
        App.World.ModelLeft = Leave;
    }

    /// <summary>The graphics card forgets everything with its window; the world may live on without.</summary>
    public void Dispose() => (App.World.ModelLeft, App.World.Cast) = (null, null);

    public void Draw()
    {
        Calls = 0;
        if (App.World.Eye is not { } eye) return;
        Rlgl.DrawRenderBatchActive();
        Rlgl.EnableDepthTest();
        Rlgl.DisableColorBlend();
        FitWindow();
        FollowSeason();
        FollowModels();
        if (App.World.IsRevealed) still.Forget();
        App.World.IsRevealed = false;
        still.Update(eye.View, eye.Lens * (size + new Vector2(2 * Margin)) / size);

        var view = eye.Drawn(eye.Lens);
        var sight = new Sight(view);
        cover.Update(still.Shown, eye.View);
        crowd.Gather(sight, cover, size.Y * scale / (2 * eye.Lens.Y * eye.Node.WorldPosition.Y * 1.414f));
        if (Draws(Parts.Glass)) DrawSheet(eye, view, sight);

        Aim();
        Rlgl.DisableDepthTest();
        if (Draws(Parts.Still)) DrawPicture(eye, view, sight);
        LaySheet(eye, view);
        Rlgl.ActiveTextureSlot(0);
        Rlgl.DisableTexture();
        Rlgl.DisableShader();
        Rlgl.EnableColorBlend();
    }

    /// <summary>At the window, or at what will be enlarged to it.</summary>
    void Aim()
    {
        if (small != null) small.Begin();
        else Back();
    }

    static void Back()
    {
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
    }

    // ---- what has changed ----

    void FitWindow()
    {
        var now = App.Screen.Size;
        float wantedScale = Math.Clamp(App.World.RenderScale, .5f, 1);
        if (now == size && wantedScale == scale) return;
        (size, scale) = (now, wantedScale);
        fine = size.X * size.Y * scale * scale > 1_000_000 ? 1.5f : 2;
        still.Fit((size + new Vector2(2 * Margin)) * scale, fine);
        sheet?.Dispose();
        sheet = new((int)(size.X * scale * 1.5f), (int)(size.Y * scale * 1.5f));
        layer = 0;
        living.Clear(size);
        left.Clear(size);
        all.Clear(size);
        calm?.Dispose();
        calm = new((int)(size.X * scale), (int)(size.Y * scale));
        calmOf = default;
        small?.Dispose();
        small = scale < 1 ? new((int)(size.X * scale), (int)(size.Y * scale)) : null;
    }

    /// <summary>Another season, or another place: the same things in other colours, and some in another shape.</summary>
    void FollowSeason()
    {
        string place = App.World.Place;
        if (seasons[0].Place != place) seasons = Season.Load(content, slots, place);
        if (season.Name != App.World.Season || season.Place != place)
        {
            if (Array.Find(seasons, s => s.Name == App.World.Season) is { } found)
            {
                season = found;
                still.Use(season);
                foreach (var model in App.World.Models)
                    if (model.Placed is { } placed && placed.Shape != still.Find(model.Name)) Leave(model);
            }
            else App.Log.WarnOnce($"There is no season '{App.World.Season}'.");
        }
        if (still.Shown.Season is { } shown) light.Mix(shown, still.Before.Season ?? shown, still.Fade);
    }

    void FollowModels()
    {
        var models = App.World.Models;
        for (int i = 0; i < models.Count; i++)
        {
            var model = models[i];
            if (model.Placed is not { } placed || placed.Name != model.Name)
            {
                if (model.Placed != null) Leave(model);
                if (still.Find(model.Name) is not { } shape) continue;
                model.Placed = placed = new(shape) { Name = model.Name, Rest = Placed.Settling };
                placed.Put(model.Node.World, model.Colour);
            }
            else if (placed.At != model.Node.World || placed.Colour != model.Colour)
            {
                still.Remove(placed);
                placed.Put(model.Node.World, model.Colour);
                placed.Rest = 0;
            }
            if (placed.CastsShadow != model.CastsShadow)
            {
                still.Remove(placed);
                placed.CastsShadow = model.CastsShadow;
            }
            bool seen = model.IsSeen, rests = ++placed.Rest > Placed.Settling && !model.Moves && model.Colour.A == 255;
            if (placed.IsStill != (seen && rests))
                if (placed.IsStill) still.Remove(placed);
                else still.Add(placed);
            bool moves = seen && !rests;
            if (moves == placed.Moves) continue;
            placed.Moves = moves;
            if (moves) moving.Add(placed);
            else moving.Remove(placed);
        }
    }

    void Leave(Model model)
    {
        if (model.Placed is not { } placed) return;
        still.Remove(placed);
        moving.Remove(placed);
        model.Placed = null;
    }

    // ---- the layers ----

    void DrawPicture(Eye eye, Matrix4x4 view, in Sight sight)
    {
        WarmUp(eye);
        bool moved = still.Shown.View != eye.View;
        int needs = (moved ? 1 : 0) + (still.Fade > 0 || App.World.Sunlight != Colour.White ? 4 : 0);
        windy.Clear(size);
        if (Draws(Parts.Wind)) still.MarkLeaves(windy, sight);
        bool rests = !moved && still.Fade == 0;
        if (rests) DrawCalm(eye, view, sight, pictures[needs]);
        else
        {
            Prepare(pictures[needs], eye);
            windy.Draw(false);
        }
        var wind = pictures[needs + 2];
        Prepare(wind, eye);
        // A gust of length 1, across the picture.
        var gust = Vector3.TransformNormal(new(.13f, 0, .09f), eye.View);
        wind.Set("wind", new Vector2(gust.X, gust.Y) / (eye.Node.WorldPosition.Y * 1.414f * 2 * still.Shown.Lens));
        wind.Set("middle", new Vector2(eye.Node.WorldPosition.X, eye.Node.WorldPosition.Z));
        wind.Set("time", (float)(App.Time.Now % 3600));
        wind.Set("sways", 2, still.Shown.Target.Sway);
        windy.Draw(true);
        sparks.DrawLying(eye, view, still, rests);
    }

    /// <summary>Drivers compile a shader when it is first used. Better now, one a frame, than in the middle of a drag.</summary>
    void WarmUp(Eye eye)
    {
        if (warm == pictures.Length) return;
        Prepare(pictures[warm++], eye);
        all.DrawNothing();
    }

    /// <summary>
    /// While the camera rests, the picture is reduced to the window's size once, and from then on only copied. What lies on the ground
    /// is painted into it.
    /// </summary>
    void DrawCalm(Eye eye, Matrix4x4 view, in Sight sight, Program program)
    {
        var now = (still.Shown.Version, App.World.Sunlight);
        var parts = sparks.Settle(sight, windy, now != calmOf);
        calmOf = now;
        if (parts.Count > 0) calm!.Begin();
        foreach (var part in parts)
        {
            calm!.Cut(part);
            Prepare(program, eye);
            all.Draw(false);
            sparks.DrawSettled(part, eye, view, still);
        }
        if (parts.Count > 0)
        {
            Rlgl.DisableScissorTest();
            Aim();
        }
        // While the window is dragged to another size, the picture is stretched.
        (size.X == Raylib.GetRenderWidth() && size.Y == Raylib.GetRenderHeight() ? sharp : glass).Set("sheet", 0, calm!.Colour);
        windy.Draw(false);
    }

    void Prepare(Program program, Eye eye)
    {
        Matrix4x4.Invert(eye.View, out var place);
        // The camera never turns while it glides, so what differs is a shift along its own axes.
        program.Set("shift", Vector3.Transform(place.Translation, still.Shown.View));
        program.Set("ground", new Vector4(eye.View.M21, eye.View.M22, eye.View.M23, place.M42));
        program.Set("lens", eye.Lens);
        program.Set("oldLens", still.Shown.Lens);
        program.Set("sunTint", Tint);
        program.Set("fogColour", light.Fog);
        program.Set("blur", fine < 2 ? new Vector2(.25f) / (size * scale) * (eye.Lens / still.Shown.Lens) : default);
        program.Set("colours", 0, still.Shown.Target.Colour);
        program.Set("depths", 1, still.Shown.Target.Depth);
        program.Set("fade", still.Fade);
        program.Set("shiftBefore", Vector3.Transform(place.Translation, still.Before.View));
        program.Set("lensBefore", still.Before.Lens);
        program.Set("coloursBefore", 4, still.Before.Target.Colour);
    }

    /// <summary>
    /// What lives, on clear glass. Its shadows lie there as a tint: where the sun reaches, the alpha of the kept picture
    /// says how dark the shade would be, so no place darkens twice, however many limbs or roofs are in the way.
    /// </summary>
    void DrawSheet(Eye eye, Matrix4x4 view, in Sight sight)
    {
        sheet!.Begin();
        Wipe(sight);
        view *= Matrix4x4.Identity with { M33 = 1f / Layers, M43 = (2f * layer + 1) / Layers - 1 };

        Rlgl.DisableDepthMask();
        still.Hide(shadow);
        shadow.Set("viewProj", view);
        shadow.Set("toSun", World.ToSun);
        foreach (var placed in moving)
            if (placed.CastsShadow) Draw(placed);
        still.Hide(crowd.Shadow);
        if (Draws(Parts.Shadows)) crowd.DrawShadows(view);
        Rlgl.EnableDepthMask();

        if (moving.Count > 0 || warm == 0)
        {
            still.Light(thing, light);
            still.Hide(thing);
            thing.Set("sunLight", light.Sun * Tint);
            thing.Set("viewProj", view);
            if (warm == 0) still.DrawNothing();
        }
        foreach (var placed in moving)
        {
            thing.Set("opacity", placed.Colour.A / 255f);
            Draw(placed);
        }
        still.Light(crowd.Lit, light);
        still.Hide(crowd.Lit);
        crowd.Lit.Set("sunLight", light.Sun * Tint);
        crowd.Lit.Set("toEye", -eye.Node.Forward);
        if (Draws(Parts.People)) crowd.Draw(view, still.Mist);
    }

    /// <summary>
    /// Cleans the sheet where the last frame drew, or this one will. Its depth need not be cleaned: each frame has a layer of it for
    /// itself, nearer than that of the frame before, until none is left.
    /// </summary>
    void Wipe(in Sight sight)
    {
        if (layer == 0)
        {
            Rlgl.ClearColor(0, 0, 0, 0);
            Rlgl.ClearScreenBuffers();
            layer = Layers;
        }
        layer--;
        (living, left) = (left, living);
        living.Clear(size);
        MarkLiving(sight);
        left.Add(living);
        Rlgl.DisableDepthTest();
        clear.Use();
        left.Draw(true);
        Rlgl.EnableDepthTest();
    }

    void MarkLiving(in Sight sight)
    {
        foreach (var placed in moving)
        {
            living.Mark(sight.PartOf(placed.Centre, placed.Radius));
            if (placed.CastsShadow) living.Mark(sight.PartOf(placed.Centre - World.ToSun * (placed.Radius / World.ToSun.Y), placed.Radius));
        }
        crowd.Mark(living, sight);
    }

    void LaySheet(Eye eye, Matrix4x4 view)
    {
        Blend();
        glass.Set("sheet", 0, sheet!.Colour);
        if (Draws(Parts.Glass)) living.Draw(true);
        if (Draws(Parts.Sparks)) sparks.Draw(eye, view, still, light);
        Rlgl.SetBlendMode(BlendMode.Alpha);
        if (small == null) return;
        Back();
        Rlgl.DisableColorBlend();
        glass.Set("sheet", 0, small.Colour);
        all.Draw(false);
    }

    /// <summary>What is drawn from now on lies over what is there.</summary>
    internal static void Blend()
    {
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendFactors(Rlgl.ONE, Rlgl.ONE_MINUS_SRC_ALPHA, Rlgl.FUNC_ADD);
        Rlgl.SetBlendMode(BlendMode.Custom);
    }

    void Draw(Placed placed)
    {
        copy[0] = placed.Copy;
        foreach (var solid in placed.Shape.Solids) solid.Draw(copy);
    }

    static Vector3 Tint
    {
        get
        {
            var c = App.World.Sunlight;
            return new Vector3(c.R * c.R, c.G * c.G, c.B * c.B) / 65025;
        }
    }
}
