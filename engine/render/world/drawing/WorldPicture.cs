using System.Numerics;
using Raylib_cs;

namespace Engine.Render;

/// <summary>
/// Draws the world, in two layers: the kept picture of all that stands still, and the sheet with what lives.
/// Made for machines without a graphics card, where pixels are dear: each pass touches only the part that it changes.
/// </summary>
public sealed class WorldPicture : IDisposable
{
    const float Margin = .042f;                       // of the window's height, which the kept picture has around it

    readonly Frame frame;
    readonly StillWorld still;
    readonly Backdrop backdrop;
    readonly Survey survey;
    readonly Sheet sheet;                             // what lives
    readonly Sparks sparks;
    readonly string content;
    readonly List<string> slots = [];
    readonly Season light;                            // of this frame: between two seasons while one fades into the other
    readonly List<Placed> moving = [];

    Season[] seasons;
    Season season;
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
        sparks = new(content, shaders, Stirring);
        backdrop = new(shaders, still, survey, sparks, light, Stirring);
        sheet = new(content, shaders, still, light);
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
        still.Update(eye.View, eye.Lens * (size + margin) / size, eye.Goal);
        eye.Pace = still.Pace;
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
        var goal = frame.Picture;
        sheet.Begin(eye, isHeld: FindMoving());
        survey.Update(still.Shown, eye.View);
        Stirring.Clear(size);
        if (Draws(Parts.Still)) backdrop.Renew(goal, eye, view, !sheet.Rests);
        if (!sheet.Rests || still.IsInHurry) still.Paint();
        if (!sheet.Rests && Draws(Parts.Glass)) sheet.Draw(eye, survey, moving, hidden);
        if (Draws(Parts.Sparks)) sparks.Gather(eye, view, light);
        goal.BeginApart();
        if (Draws(Parts.Glass)) sheet.Lay(goal, eye, Stirring);
        if (Draws(Parts.Sparks)) sparks.Draw(view, still, sheet);
        Rlgl.SetBlendMode(BlendMode.Alpha);
        if (Draws(Parts.Still)) Resting = backdrop.Resting;
    }

    /// <summary>True if one of them is in somebody's hand, or leaps.</summary>
    bool FindMoving()
    {
        moving.Clear();
        bool isHeld = false;
        foreach (var model in App.World.Models)
        {
            if (model.Placed is not { IsSeen: true, IsPainted: false } placed) continue;
            moving.Add(placed);
            isHeld |= model.Moves;
        }
        return isHeld;
    }

    /// <summary>What is drawn from now on lies over what is there.</summary>
    internal static void Blend()
    {
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendFactors(Rlgl.ONE, Rlgl.ONE_MINUS_SRC_ALPHA, Rlgl.FUNC_ADD);
        Rlgl.SetBlendMode(BlendMode.Custom);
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
            (placed.IsSeen, placed.ShinesThrough) = (model.IsSeen, model.ShinesThrough);
            bool rests = ++placed.Rest > Placed.Settling && !model.Moves && !model.Roams && !model.ShinesThrough && model.Colour.A == 255;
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
}
