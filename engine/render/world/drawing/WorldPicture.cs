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
    const float Margin = .042f;                       // of the window's height, which the kept picture has around it
    const int Darkest = 0x8008;                       // GL_MAX: where soft shadows meet, the darker one is seen
    public const int Layers = 16;                     // of the sheet's depth
    const float Finest = 2;                           // pixels of the sheet for one of the window, at most
    const float Close = 44;                           // cells above the ground from which one sees people's outlines

    readonly Frame frame;
    readonly StillWorld still;
    readonly Backdrop backdrop;
    readonly Survey survey;
    readonly Crowd crowd;
    readonly Sparks sparks;
    readonly string content;
    readonly List<string> slots = [];
    readonly Season light;                            // of this frame: between two seasons while one fades into the other
    readonly Shader thing, shadow, glass, clear;
    Tiles living = new(), left = new();               // where the sheet holds something now, and what the frame before has left there
    readonly List<Placed> moving = [];
    readonly Matrix4x4[] copy = new Matrix4x4[1];

    Season[] seasons;
    Season season;
    Target? sheet;                                    // what lives, on clear glass
    float fineness;                                   // of the sheet
    int layer;                                        // the one that belongs to this frame
    Vector2 size, margin;                             // of the window, in pixels, and by how much the kept picture is larger
    bool wasSeen;                                     // drivers have compiled what it takes

    /// <summary>Draw calls of the last frame.</summary>
    public static int Calls { get; set; }

    /// <summary>The parts of a frame. To learn what one costs, tools/bench leaves it out.</summary>
    [Flags]
    public enum Parts { None, Still = 1, Wind = 2, Shadows = 4, People = 8, Glass = 16, Sparks = 32, Things = 64, World = 128, Screens = 256 }

    public static Parts LeftOut { get; set; }

    internal static bool Draws(Parts part) => (LeftOut & part) == 0;

    /// <summary>The world as it rests, if the last frame shows it.</summary>
    internal Target? Resting { get; private set; }

    /// <summary>Where that frame shows something else, or what rests there has just become another: people, leaves, all that flies.</summary>
    internal Tiles Stirring { get; } = new();

    internal WorldPicture(Frame frame)
    {
        this.frame = frame;
        content = App.Surroundings.ContentFolder;
        string shaders = Path.Combine(content, "shaders");
        seasons = Season.Load(content, slots, App.World.Place);
        season = Array.Find(seasons, s => s.Name == App.World.Season) ?? seasons[0];
        light = season.Copy();
        still = new(content, shaders, season, slots);
        survey = new(shaders);
        crowd = new(content, shaders);
        sparks = new(content, shaders, Stirring);
        thing = new(shaders, "world.vs", "world.fs", "#define LIVES\n#define QUICK\n#define MISTY\n");
        shadow = new(shaders, "shadow.vs", "shadow.fs");
        glass = new(shaders, "glass.vs", "glass.fs");
        clear = new(shaders, "glass.vs", "glass.fs", "#define CLEAR\n");
        backdrop = new(shaders, still, survey, sparks, light, Stirring);
        App.World.ModelLeft = Leave;
    }

    /// <summary>The graphics card forgets everything with its window; the world may live on without.</summary>
    public void Dispose() => (App.World.ModelLeft, App.World.Cast) = (null, null);

    /// <summary>In every frame, whether or not the world is drawn: what is thrown goes its way while nobody sees it.</summary>
    public void GoOn()
    {
        Calls = 0;
        sparks.Emit();
    }

    /// <summary>False while a new view or season is still on its way.</summary>
    /// <param name="hidden">The parts of the window in which something else will cover it.</param>
    internal bool Draw(Tiles? hidden = null)
    {
        Resting = null;
        if (App.World.Camera is not { } eye || !Draws(Parts.World))
        {
            frame.Picture.BeginApart();
            Rlgl.ClearColor(0, 0, 0, 255);
            Rlgl.ClearScreenBuffers();
            return true;
        }
        Rlgl.DrawRenderBatchActive();
        Rlgl.EnableDepthTest();
        Rlgl.DisableColorBlend();
        FitWindow();
        FollowSeason();
        FollowModels();
        if (App.World.IsRevealed) still.Forget();
        wasSeen |= App.World.IsRevealed;
        App.World.IsRevealed = false;
        still.Update(eye.View, eye.Lens * (size + margin) / size);
        moving.Clear();
        foreach (var model in App.World.Models)
            if (model.Placed is { IsSeen: true, IsPainted: false } placed) moving.Add(placed);
        if (App.World.IsComing && wasSeen)            // a screen hides it all
        {
            still.Paint();
            frame.Begin();
        }
        else DrawLayers(eye, hidden);
        Rlgl.DisableDepthTest();
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.ActiveTextureSlot(0);
        Rlgl.DisableTexture();
        Rlgl.DisableShader();
        Rlgl.EnableColorBlend();
        return still.IsComplete;
    }

    /// <summary>
    /// Without a graphics card all pixels are drawn on other threads, while this one goes on. So what gives them most to do comes first, and
    /// nothing is asked of a picture (not even to draw with it) before everything else is under way.
    /// </summary>
    void DrawLayers(Camera eye, Tiles? hidden)
    {
        var view = eye.Drawn(eye.Lens);
        var sight = new Sight(view);
        var goal = frame.Picture;
        survey.Update(still.Shown, eye.View);
        Stirring.Clear(size);
        if (Draws(Parts.Still)) backdrop.Renew(goal, eye, view);
        still.Paint();
        crowd.Gather(sight, survey, hidden, size.Y / (2 * -eye.Lens.Y * eye.Node.WorldPosition.Y * 1.414f));
        FitSheet(eye);
        if (Draws(Parts.Glass)) DrawSheet(eye, view, sight);
        LaySheet(goal, eye, view);
        if (Draws(Parts.Still)) Resting = backdrop.Resting;
    }

    // ---- what has changed ----

    void FitWindow()
    {
        if (App.Screen.Size == size) return;
        size = App.Screen.Size;
        float fine = size.X * size.Y > 1_000_000 ? 1.5f : 2;
        margin = new Vector2(2 * MathF.Ceiling(Margin * size.Y));
        still.Fit(size + margin, fine);
        backdrop.Fit(size, fine);
        fineness = 0;
    }

    /// <summary>Near by, one would see steps in people's outlines.</summary>
    void FitSheet(Camera eye)
    {
        float wanted = Math.Min(App.World.RenderScale + (eye.Node.WorldPosition.Y < Close ? .5f : 0), Finest);
        if (fineness == wanted) return;
        fineness = wanted;
        sheet?.Dispose();
        sheet = new((int)(size.X * fineness), (int)(size.Y * fineness));
        layer = 0;
        living.Clear(size);
        left.Clear(size);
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
            placed.IsSeen = model.IsSeen;
            bool rests = ++placed.Rest > Placed.Settling && !model.Moves && model.Colour.A == 255;
            if (placed.IsStill != (placed.IsSeen && rests))
                if (placed.IsStill) still.Remove(placed);
                else still.Add(placed);
        }
    }

    void Leave(Model model)
    {
        if (model.Placed is not { } placed) return;
        still.Remove(placed);
        model.Placed = null;
    }

    // ---- the layers ----

    /// <summary>
    /// What lives, on clear glass. Its shadows lie there as a tint: where the sun reaches, the alpha of the kept picture
    /// says how dark the shade would be, so no place darkens twice, however many limbs or roofs are in the way.
    /// </summary>
    void DrawSheet(Camera eye, Matrix4x4 view, in Sight sight)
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
        if (Draws(Parts.Shadows))
        {
            Rlgl.EnableColorBlend();
            Rlgl.SetBlendFactors(Rlgl.ONE, Rlgl.ONE, Darkest);
            Rlgl.SetBlendMode(BlendMode.Custom);
            crowd.DrawShadows(view);
            Rlgl.DisableColorBlend();
        }
        Rlgl.EnableDepthMask();

        if (moving.Count > 0 || backdrop.IsNew)
        {
            still.Light(thing, light, App.World.Sunlight);
            still.Hide(thing);
            thing.Set("viewProj", view);
            if (backdrop.IsNew) still.DrawNothing();
        }
        foreach (var placed in moving)
        {
            thing.Set("opacity", placed.Colour.A / 255f);
            Draw(placed);
        }
        still.Light(crowd.Lit, light, App.World.Sunlight);
        still.Hide(crowd.Lit);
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
        Stirring.Add(living);
        sheet!.BeginApart();
        clear.Use();
        left.Draw(true);
        sheet.Begin();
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

    void LaySheet(Target goal, Camera eye, Matrix4x4 view)
    {
        goal.Begin();
        Blend();
        glass.Set("sheet", 0, sheet!.Colour);
        if (Draws(Parts.Glass)) living.Draw(true);
        goal.BeginApart();
        if (Draws(Parts.Sparks)) sparks.Draw(eye, view, still, light, sheet, layer);
        Rlgl.SetBlendMode(BlendMode.Alpha);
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
}
