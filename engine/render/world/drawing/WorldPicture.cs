using System.Numerics;
using Raylib_cs;

namespace Engine.Render;

/// <summary>
/// Draws the world. What stands still is kept as a picture with its depth and put back every frame; only what lives is
/// drawn anew. While the camera moves the picture is bent to fit, and the next one is painted bit by bit.
/// </summary>
public sealed class WorldPicture : IDisposable
{
    /// <summary>The still world as it looked from one place.</summary>
    sealed class Kept
    {
        public Target? Target;
        public Matrix4x4 View;                        // of the camera
        public Vector2 Lens;
        public bool Ready;
    }

    const int Share = 14000;                          // how much is painted in one frame, counted in triangles
    const int Margin = 40;                            // pixels around the window, to have something to slide in
    const int SunMapSize = 2048;

    readonly Program world, depth, shadow, picture, bent;
    readonly Shapes shapes;
    readonly Terrain terrain;
    readonly Season[] seasons;
    readonly List<Shape> things = [];                 // in drawing order; the ground comes last, most of it is hidden
    readonly List<Placed> moving = [];
    readonly List<Area> feet = [];
    readonly Crowd crowd;
    readonly Net window = new(8, 14);
    readonly Matrix4x4[] copies = new Matrix4x4[4096];

    readonly Vector4[] closed = new Vector4[16];      // plots under mist
    int closedCount;
    Season season;
    readonly Target sun = new(SunMapSize, SunMapSize, false);
    Kept shown = new(), next = new(), before = new();
    Matrix4x4 sunSpace;
    Vector2 size, wanted;                             // of the window, in pixels
    int calm;                                         // frames for which the window has kept its size
    int job = -1;                                     // the next shape to be painted; -1 when nothing is to do
    bool stale = true;

    public static int Calls;                          // of the graphics card, in this frame

    public WorldPicture()
    {
        string content = App.Surroundings.ContentFolder, shaders = Path.Combine(content, "shaders");
        var slots = new List<string>();
        seasons = Season.Load(Path.Combine(content, "models", "palette.txt"), slots);
        season = seasons[0];
        shapes = new(Path.Combine(content, "models"));
        terrain = new(slots);
        world = new(shaders, "world.vs", "world.fs");
        depth = new(shaders, "depth.vs", "depth.fs");
        shadow = new(shaders, "shadow.vs", "shadow.fs");
        picture = new(shaders, "picture.vs", "picture.fs");
        bent = new(shaders, "picture.vs", "picture.fs", "#define MOVED\n");
        crowd = new(content, shaders);
        App.World.ModelLeft = Leave;
    }

    public void Draw()
    {
        Calls = 0;
        if (App.World.Eye is not { } eye) return;
        Rlgl.DrawRenderBatchActive();
        Rlgl.EnableDepthTest();
        Rlgl.DisableColorBlend();
        FitWindow();
        FollowSeason();
        FollowGround();
        FollowModels();
        Paint(eye);

        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        var view = eye.Drawn(eye.Lens);
        Show(eye);
        crowd.Gather(new(view), size.Y / (2 * eye.Lens.Y * eye.Node.WorldPosition.Y * 1.414f));
        DrawShadows(view);
        Light(world, season);
        world.Set("viewProj", view);
        world.Set("opacity", -1f);
        foreach (var thing in moving) DrawOne(thing);
        Light(crowd.Lit, season);
        crowd.Lit.Set("toEye", -eye.Node.Forward);
        crowd.Draw(view);

        Rlgl.ActiveTextureSlot(0);
        Rlgl.DisableTexture();
        Rlgl.DisableShader();
        Rlgl.EnableColorBlend();
        Rlgl.DisableDepthTest();
    }

    /// <summary>The graphics card forgets everything with its window; the world may live on without.</summary>
    public void Dispose() => (App.World.ModelLeft, App.World.Cast) = (null, null);

    // ---- what has changed ----

    void FitWindow()
    {
        var now = new Vector2(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        calm = now == wanted ? calm + 1 : 0;
        wanted = now;
        if (now == size || (size != default && calm < 8)) return;
        size = now;
        foreach (var kept in (Kept[])[shown, next, before])
        {
            kept.Target?.Dispose();
            float fine = size.X * size.Y > 1_000_000 ? 1.5f : 2;
            kept.Target = new((int)((size.X + 2 * Margin) * fine), (int)((size.Y + 2 * Margin) * fine), sway: true);
            kept.Ready = false;
        }
        job = -1;
    }

    void FollowSeason()
    {
        if (season.Name != App.World.Season)
        {
            var found = Array.Find(seasons, s => s.Name == App.World.Season);
            if (found == null)
            {
                App.Log.WarnOnce($"There is no season '{App.World.Season}'.");
                return;
            }
            season = found;
            foreach (var model in App.World.Models)
                if (model.Placed != null) Leave(model);
            stale = true;
        }
    }

    void FollowGround()
    {
        if (!terrain.Update(App.World.Ground)) return;
        closedCount = 0;
        if (App.World.Ground is { } ground)
            foreach (var plot in ground.Closed)
                if (closedCount < closed.Length) closed[closedCount++] = plot.Middle;
        stale = true;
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
                if (shapes.Find(model.Name, season.Bare) is not { } shape) continue;
                model.Placed = placed = new(shape) { Name = model.Name, Rest = Placed.Settling };
                placed.Put(model.Node.World, model.Colour);
            }
            else if (placed.At != model.Node.World || placed.Colour != model.Colour)
            {
                Unsettle(placed);
                placed.Put(model.Node.World, model.Colour);
                placed.Rest = 0;
            }
            bool seen = model.IsSeen, still = seen && !model.Moves && model.Colour.A == 255 && ++placed.Rest > Placed.Settling;
            placed.CastsShadow = model.CastsShadow;
            if (still && !placed.IsStill) Settle(placed);
            else if (!still && placed.IsStill) Unsettle(placed);
            if (!still && seen != moving.Contains(placed))
                if (seen) moving.Add(placed);
                else moving.Remove(placed);
        }
    }

    void Settle(Placed placed)
    {
        moving.Remove(placed);
        placed.IsStill = true;
        if (!things.Contains(placed.Shape)) things.Add(placed.Shape);
        placed.Shape.Still.Add(placed);
        Mend(placed);
    }

    void Unsettle(Placed placed)
    {
        if (!placed.IsStill) return;
        placed.IsStill = false;
        placed.Shape.Still.Remove(placed);
        Mend(placed);
    }

    void Leave(Model model)
    {
        if (model.Placed is not { } placed) return;
        Unsettle(placed);
        moving.Remove(placed);
        model.Placed = null;
    }

    void Mend(Placed placed)
    {
        terrain.Forget(placed.Foot);
        stale = true;
    }

    // ---- the kept picture ----

    void Paint(Eye eye)
    {
        var lens = eye.Lens * (size + new Vector2(2 * Margin)) / size;
        var view = eye.View;
        if (stale)
        {
            stale = false;
            feet.Clear();
            foreach (var shape in things)
                foreach (var placed in shape.Still) feet.Add(placed.Foot);
            terrain.Build(feet);
            PaintSun();
            job = -1;
            shown.Ready = false;
        }
        if (job < 0 && (!shown.Ready || shown.View != view))
        {
            job = 0;
            (next.View, next.Lens) = (view, lens);
        }
        if (job < 0) return;
        next.Target!.Begin();
        if (job == 0)
        {
            Rlgl.ClearColor(0, 0, 0, 255);
            Rlgl.ClearScreenBuffers();
        }
        Light(world, season);
        var sight = new Sight(next.View * Eye.Projection(next.Lens));
        world.Set("viewProj", sight.View);
        world.Set("opacity", -1f);
        int left = shown.Ready ? Share : int.MaxValue, all = things.Count + terrain.Shapes.Count;
        while (job < all && left > 0)
        {
            var shape = job < things.Count ? things[job] : terrain.Shapes[job - things.Count];
            left -= Draw(shape, sight);
            job++;
        }
        if (job < all) return;
        job = -1;
        next.Ready = true;
        (shown, next) = (next, shown);
    }

    /// <summary>The distance from the sun to everything that stands still, over the whole land.</summary>
    void PaintSun()
    {
        var land = App.World.Ground?.Land ?? new(0, 0, 64, 64);
        var middle = land.Centre * .8f;               // more of it on the camera's side
        float half = MathF.Max(land.Width, land.Depth) * .825f;
        sunSpace = Matrix4x4.CreateLookAt(middle + World.ToSun * 90, middle, Vector3.UnitY) *
            new Matrix4x4 { M11 = 1 / half, M22 = 1 / half, M33 = -2 / 199f, M43 = -201 / 199f, M44 = 1 };
        sun.Begin();
        Rlgl.ClearScreenBuffers();
        depth.Set("viewProj", sunSpace);
        var sight = new Sight(sunSpace);
        foreach (var shape in things) Draw(shape, sight, true);
    }

    /// <summary>Draws the still copies of a shape that are in sight, and says how much work that was.</summary>
    int Draw(Shape shape, in Sight sight, bool shadows = false)
    {
        int count = 0, work = 0;
        foreach (var placed in shape.Still)
            if (count < copies.Length && (!shadows || placed.CastsShadow) && sight.Sees(placed.Centre, placed.Radius)) copies[count++] = placed.Copy;
        if (count == 0) return 0;
        foreach (var solid in shape.Solids)
        {
            solid.Draw(copies.AsSpan(0, count));
            work += count * solid.Triangles;
        }
        return work + count * (int)(40 * shape.Radius * shape.Radius);        // large things have more pixels
    }

    void DrawOne(Placed placed)
    {
        copies[0] = placed.Copy;
        foreach (var solid in placed.Shape.Solids) solid.Draw(copies.AsSpan(0, 1));
    }

    void Show(Eye eye)
    {
        bool still = shown.View == eye.View;
        var program = still ? picture : bent;
        Matrix4x4.Invert(eye.View, out var place);
        // The camera never turns while it glides, so what differs is a shift along its own axes.
        program.Set("shift", Vector3.Transform(place.Translation, shown.View));
        program.Set("lens", eye.Lens);
        program.Set("oldLens", shown.Lens);
        program.Set("sunTint", Tint(App.World.Sunlight));
        program.Set("time", (float)(App.Time.Now % 1000));
        program.Set("wind", Vector2.Zero);
        program.Set("colours", 0, shown.Target!.Colour);
        program.Set("depths", 1, shown.Target.Depth);
        program.Set("sways", 2, shown.Target.Sway);
        window.Draw();
    }

    /// <summary>
    /// Where the sun reaches, the alpha of a pixel says how dark its shade would be. Multiplying by it and then
    /// setting it to 1 darkens every pixel once, however many limbs overlap.
    /// </summary>
    void DrawShadows(Matrix4x4 view)
    {
        Rlgl.EnableColorBlend();
        Rlgl.DisableDepthMask();
        Rlgl.SetBlendFactorsSeparate(Rlgl.ONE_MINUS_DST_ALPHA, Rlgl.DST_ALPHA, Rlgl.ONE, Rlgl.ZERO, Rlgl.FUNC_ADD, Rlgl.FUNC_ADD);
        Rlgl.SetBlendMode(BlendMode.CustomSeparate);
        shadow.Set("viewProj", view);
        shadow.Set("toSun", World.ToSun);
        foreach (var thing in moving) DrawOne(thing);
        crowd.DrawShadows(view);
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.EnableDepthMask();
        Rlgl.DisableColorBlend();
    }

    static Vector3 Tint(Colour c) => new(c.R * c.R / 65025f, c.G * c.G / 65025f, c.B * c.B / 65025f);

    void Light(Program program, Season season)
    {
        var land = App.World.Ground?.Land ?? new(0, 0, 64, 64);
        program.Set("palette", season.Colours);
        program.Set("snowy", season.Snowy);
        program.Set("snow", season.Snow);
        program.Set("toSun", World.ToSun);
        program.Set("sunLight", season.Sun);
        program.Set("skyLight", season.Sky);
        program.Set("groundLight", season.Ground);
        program.Set("fogColour", season.Fog);
        program.Set("land", land.Middle);
        program.Set("closed", closed.AsSpan(0, 16));
        program.Set("closedCount", closedCount);
        program.Set("sunSpace", sunSpace);
        program.Set("sunMap", 3, sun.Depth);
    }
}
