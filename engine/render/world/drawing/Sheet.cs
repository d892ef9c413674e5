using System.Numerics;
using Raylib_cs;

namespace Engine.Render;

/// <summary>
/// What lives, with its shadows, on clear glass: drawn larger than it appears and reduced, which smooths its edges. While the camera glides
/// everything in the window moves, and nobody sees how legs do: so a sheet serves for two frames, and goes with the ground in the second.
/// </summary>
sealed class Sheet
{
    const int Darkest = 0x8008;                       // GL_MAX: where soft shadows meet, the darker one is seen
    public const int Layers = 16;                     // of its depth
    const float Finest = 2;                           // of its pixels for one of the window, at most
    const float Close = 44;                           // cells above the ground from which one sees people's outlines
    const float Chest = .7f;                          // cells above the ground
    const float Through = .7f;                        // how clearly one sees through a roof what shines through

    readonly StillWorld still;
    readonly Crowd crowd;
    readonly Season light;
    readonly Shader thing, shadow, glass, clear;
    readonly Matrix4x4[] copy = new Matrix4x4[1];

    Tiles living = new(), left = new();               // where it holds something now, and what was there before
    Target? picture;
    float fineness;
    Vector2 size;                                     // of the window, in pixels
    Gaze last;                                        // what the camera saw when it was drawn
    long drawn;                                       // in which frame that was
    bool isWarm;                                      // drivers have compiled what it takes

    /// <summary>It is that of the frame before.</summary>
    public bool Rests { get; private set; }

    /// <summary>How near everybody is, in the layer that belongs to the sheet.</summary>
    public uint Depth => picture!.Depth;
    public int Layer { get; private set; }

    /// <param name="light">Of the present frame.</param>
    public Sheet(string content, string shaders, StillWorld still, Season light)
    {
        (this.still, this.light) = (still, light);
        crowd = new(content, shaders);
        thing = new(shaders, "world.vs", "world.fs", "#define LIVES\n#define QUICK\n#define MISTY\n");
        shadow = new(shaders, "shadow.vs", "shadow.fs");
        glass = new(shaders, "glass.vs", "glass.fs");
        clear = new(shaders, "glass.vs", "glass.fs", "#define CLEAR\n");
    }

    /// <summary>Begins a frame.</summary>
    /// <param name="isHeld">A building is in somebody's hand, which does not go with the ground.</param>
    public void Begin(Camera eye, bool isHeld)
    {
        Fit(eye);
        var now = new Gaze(eye.View, eye.Lens);
        Rests = drawn == App.Time.Frames - 1 && now != last && !isHeld && Goes(new(last, now));
        if (!Rests) (last, drawn) = (now, App.Time.Frames);
    }

    /// <summary>Near by, one would see steps in people's outlines.</summary>
    void Fit(Camera eye)
    {
        float wanted = Math.Min(App.World.RenderScale + (eye.Node.WorldPosition.Y < Close ? .5f : 0), Finest);
        if (fineness == wanted && size == App.Screen.Size) return;
        (fineness, size) = (wanted, App.Screen.Size);
        picture?.Dispose();
        picture = new((int)(size.X * fineness), (int)(size.Y * fineness));
        (Layer, drawn) = (0, -1);
        living.Clear(size);
        left.Clear(size);
    }

    /// <summary>
    /// Its shadows lie there as a tint: where the sun reaches, the alpha of the kept picture says how dark the shade would be, so no place
    /// darkens twice, however many limbs or roofs are in the way.
    /// </summary>
    /// <param name="hidden">Where nobody sees the world at all.</param>
    public void Draw(Camera eye, Survey survey, List<Placed> moving, Tiles? hidden)
    {
        var view = eye.Drawn(eye.Lens);
        var sight = new Sight(view);
        crowd.Gather(sight, survey, hidden, size.Y / (2 * -eye.Lens.Y * eye.Node.WorldPosition.Y * 1.414f));
        picture!.Begin();
        Wipe(sight, moving);
        view *= Matrix4x4.Identity with { M33 = 1f / Layers, M43 = (2f * Layer + 1) / Layers - 1 };

        Rlgl.DisableDepthMask();
        still.TellDepth(shadow);
        shadow.Set("viewProj", view);
        shadow.Set("toSun", World.ToSun);
        foreach (var placed in moving)
            if (placed.CastsShadow) Draw(placed);
        still.TellDepth(crowd.Shadow);
        if (WorldPicture.Draws(WorldPicture.Parts.Shadows))
        {
            Rlgl.EnableColorBlend();
            Rlgl.SetBlendFactors(Rlgl.ONE, Rlgl.ONE, Darkest);
            Rlgl.SetBlendMode(BlendMode.Custom);
            crowd.DrawShadows(view);
            Rlgl.DisableColorBlend();
        }
        Rlgl.EnableDepthMask();

        if (moving.Count > 0 || !isWarm)
        {
            still.TellLight(thing, light, App.World.Sunlight);
            still.TellDepth(thing);
            thing.Set("viewProj", view);
            if (!isWarm) still.DrawNothing();
            isWarm = true;
        }
        foreach (var placed in moving)
        {
            thing.Set("opacity", placed.Colour.A / 255f);
            thing.Set("through", placed.ShinesThrough ? Through : 0);
            Draw(placed);
        }
        still.TellLight(crowd.Lit, light, App.World.Sunlight);
        still.TellDepth(crowd.Lit);
        crowd.Lit.Set("toEye", -eye.Node.Forward);
        if (WorldPicture.Draws(WorldPicture.Parts.People)) crowd.Draw(view, still.Mist);
    }

    void Draw(Placed placed)
    {
        copy[0] = placed.Copy;
        foreach (var solid in placed.Shape.Solids) solid.Draw(copy);
    }

    /// <summary>
    /// Cleans it where something was drawn, or will be. Its depth need not be cleaned: each time has a layer of it for itself, nearer than that
    /// of the time before, until none is left.
    /// </summary>
    void Wipe(in Sight sight, List<Placed> moving)
    {
        if (Layer == 0)
        {
            Rlgl.ClearColor(0, 0, 0, 0);
            Rlgl.ClearScreenBuffers();
            Layer = Layers;
        }
        Layer--;
        (living, left) = (left, living);
        living.Clear(size);
        MarkLiving(sight, moving);
        left.Add(living);
        Rlgl.DisableDepthTest();
        clear.Use();
        left.Draw(true);
        Rlgl.EnableDepthTest();
    }

    void MarkLiving(in Sight sight, List<Placed> moving)
    {
        foreach (var placed in moving)
        {
            living.Mark(sight.PartOf(placed.Centre, placed.Radius));
            if (placed.CastsShadow) living.Mark(sight.PartOf(placed.Centre - World.ToSun * (placed.Radius / World.ToSun.Y), placed.Radius));
        }
        crowd.Mark(living, sight);
    }

    // ---- over the kept picture ----

    /// <param name="stirring">Learns where it holds something.</param>
    public void Lay(Target goal, Camera eye, Tiles stirring)
    {
        WorldPicture.Blend();
        glass.Set("sheet", 0, picture!.Colour);
        stirring.Add(living);
        if (!Rests) living.Draw(true);
        else LayElsewhere(goal, new(last, new(eye.View, eye.Lens)));
    }

    /// <summary>What is near moves farther than what is far away, so it goes in strips, and each by whole pixels, or faces would blur.</summary>
    void LayElsewhere(Target goal, Bend bend)
    {
        for (int from = 0, to; from < living.Rows; from = to)
        {
            var gone = RowGone(bend, from);
            for (to = from + 1; to < living.Rows && RowGone(bend, to) == gone;) to++;
            Rlgl.Viewport((int)gone.X, (int)gone.Y, goal.Width, goal.Height);
            living.Draw(true, from, to);
        }
        Rlgl.Viewport(0, 0, goal.Width, goal.Height);
    }

    /// <summary>By how many pixels the people in a row of tiles are elsewhere by now.</summary>
    Vector2 RowGone(in Bend bend, int row) => Vector2.Round(Gone(bend, new Vector2(0, (row + .5f) * Tiles.Size / size.Y * 2 - 1)));

    Vector2 Gone(in Bend bend, Vector2 place) => (bend.From(place, Chest) - (place + Vector2.One) / 2) * size;

    /// <summary>The camera glides over the ground; when it comes nearer, people grow.</summary>
    bool Goes(in Bend bend) => Vector2.Distance(Gone(bend, new(-1, 0)), Gone(bend, new(1, 0))) < 1;
}
