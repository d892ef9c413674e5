using System.Diagnostics;
using System.Numerics;
using Raylib_cs;

namespace Engine.Render;

/// <summary>
/// Everything that stands still, painted once and kept: how it looks from the camera, and how the sun sees it.
/// A change is mended in its own part of the picture. A new view, season or ground is painted bit by bit beside the
/// picture that is shown, so no frame waits for it.
/// </summary>
sealed partial class StillWorld
{
    /// <summary>How far the sun's light reaches, over the whole land.</summary>
    sealed record SunMap(Target Target) { public Matrix4x4 Space; }

    /// <summary>A picture that is being painted. When it is not wanted any more it is dropped whole.</summary>
    /// <param name="isAfar">It is that of the whole land.</param>
    sealed class Painting(bool isAfar = false)
    {
        public readonly bool IsAfar = isAfar;
        public Kept? Picture;                         // chosen when the shadows are done
        public Brush SunBrush, Brush;                 // how far the shadows are, and the picture itself
        public int Frames;                            // that it has taken so far
        public bool IsDone;                           // it only has to be shown
    }

    const int SunMapSize = 2048, SunMapRim = 3;       // pixels
    const float FadeTime = 1;                         // seconds
    const float Coarse = 1.2f;                        // pixels of the picture for one of the window, while the camera moves
    const float FromAfar = 190, AroundLand = 40;      // cells from which the whole land is seen, with so much around it
    const float Quiet = 1;                            // seconds without a change after which that is painted again
    const float Reach = .027f;                        // of the camera's height, by which it may be away from a picture's place
    const float MostAhead = 3;                        // times that, by which a picture may be painted ahead of the camera
    const float MostBack = 30;                        // cells that it may be painted farther back, where it sees more

    // Seconds that painting may take of a frame.
    const double TimeAtRest = .004;
    const double TimeGliding = .0035;                 // in every other frame, which has more to do
    const double TimeStopped = .007;                  // the camera has come to rest, but the picture is still a bent one
    const double TimeBehind = .01;                    // the picture does not fill the window
    const double TimeMending = .003;                  // meanwhile something large is drawn for itself

    // What stands there.
    readonly Shapes shapes;
    readonly Terrain terrain;
    readonly List<Shape> things = [];                 // in drawing order; then comes the ground, most of it is hidden
    readonly List<Shape> below = [];                  // and last the clouds under a mountain, which throw no shadows
    readonly List<Area> feet = [];
    double lastChange;                                // when any of it has come or gone

    // What is seen of it. New shadows are painted beside the old ones, like pictures.
    readonly List<Kept> pictures = [];
    SunMap sun = new(new(SunMapSize, SunMapSize, false)), nextSun = new(new(SunMapSize, SunMapSize, false));
    bool isSunMapReady;                               // it has the shadows of now
    int version;                                      // of the last picture that was shown or mended

    // What the next picture must be, and how far it is.
    Painting? painting;                               // none while the shown one will do
    Motion camera;
    Vector2 nextLens;
    Colour lastSunlight;                              // in the last frame: a resting camera waits until it no longer changes
    bool stale, fades;                                // all must be painted anew; and the old picture fades into it
    bool opens;                                       // somebody sees the world for the first time
    int framesToPaint = 4;                            // that the last picture took
    double afarBegun;                                 // when the picture of the whole land was

    public Kept Shown { get; private set; } = null!;

    /// <summary>The last season's picture, while it fades into the shown one.</summary>
    public Kept Before { get; private set; } = null!;

    /// <summary>The whole land, small and blurred: for where a hurrying camera is ahead of the shown picture.</summary>
    public Kept? Afar { get; private set; }

    /// <summary>Parts of the shown picture that were mended in this frame, from -1 to 1.</summary>
    public List<Vector4> Mended { get; } = [];

    /// <summary>How much of the picture before is still to be seen.</summary>
    public float Fade { get; private set; }

    /// <summary>Nothing is being painted, and nothing fades.</summary>
    public bool IsComplete => painting is null or { IsAfar: true } && mending == null && Fade == 0;

    public Season Season { get; private set; }

    public Mist Mist { get; } = new();

    public StillWorld(string content, string shaders, Season season, IReadOnlyList<string> slots)
    {
        Season = season;
        shapes = new(content);
        terrain = new(slots);
        clear = new(shaders, "world.vs", "world.fs");
        misty = new(shaders, "world.vs", "world.fs", "#define MISTY\n");
        quick = new(shaders, "world.vs", "world.fs", "#define QUICK\n");
        quickMisty = new(shaders, "world.vs", "world.fs", "#define QUICK\n#define MISTY\n");
        mirror = new(shaders, "world.vs", "world.fs", "#define QUICK\n#define MIRROR\n");
        water = new(shaders, "world.vs", "world.fs", "#define QUICK\n#define MISTY\n#define WATER\n");
        depth = new(shaders, "depth.vs", "depth.fs");
        patch = new(shaders, "glass.vs", "patch.fs");
        whole.Clear(Vector2.One);
    }

    // ---- changes ----

    public Shape? Find(string name) => shapes.Find(name, Season);

    public void Use(Season season)
    {
        Season = season;
        stale = fades = true;
    }

    /// <summary>New pictures for a new size of the window, which is given with the margin around it.</summary>
    public void Fit(Vector2 size, float fine)
    {
        foreach (var kept in pictures) kept.Target.Dispose();
        pictures.Clear();
        // One is shown, one is painted, one fades out. Those for a moving camera can be coarser, and so can a fourth one, of the whole land.
        foreach (float scale in (ReadOnlySpan<float>)[fine, fine, fine, Coarse, Coarse, Coarse, Coarse])
            pictures.Add(new(new((int)(size.X * scale), (int)(size.Y * scale), sway: true), scale == fine));
        Shown = Before = pictures[0];
        Afar = null;
        painting = null;
        mending = null;
        Fade = 0;
    }

    /// <summary>What was shown is not worth fading from, nor mending.</summary>
    public void Forget()
    {
        Shown.Season = null;
        Before = Shown;
        Fade = 0;
        stale = true;
        mending = null;
        opens = true;
    }

    public void Add(Placed placed)
    {
        placed.IsStill = true;
        var those = placed.At.M42 + placed.Shape.High.Y < -1 ? below : things;
        if (!things.Contains(placed.Shape) && !below.Contains(placed.Shape)) those.Add(placed.Shape);
        placed.Shape.Still.Add(placed);
        NoteChange(placed);
    }

    public void Remove(Placed placed)
    {
        if (!placed.IsStill) return;
        placed.IsStill = false;
        placed.Shape.Still.Remove(placed);
        NoteChange(placed);
    }

    void FollowGround()
    {
        if (terrain.Update(App.World.Earth) is not { } laid) return;
        foreach (var area in laid) changes.Add(new(area.X, 0, area.Z), new(area.Right, .1f, area.Far), Matrix4x4.Identity);
        if (laid.Count > 0) return;
        Mist.Follow(App.World.Earth);
        stale = fades = true;
    }

    // ---- painting ----

    /// <summary>Shows what has been painted, mends it, and looks whether it still does. The first picture is painted here and now.</summary>
    /// <param name="lens">Of the picture: a little wider than the camera's own, to have something to slide in.</param>
    /// <param name="goal">Where the camera is flying, if it is.</param>
    public void Update(Matrix4x4 view, Vector2 lens, Vector3? goal)
    {
        Fade = MathF.Max(0, Fade - App.Time.Delta / FadeTime);
        Mended.Clear();
        if (painting is { IsDone: true } && !stale) Show(painting);
        if (mending is { IsDone: true }) PutIn(mending);
        if (mending == null) FollowGround();
        bool first = Shown.Season == null || HasTurned(view, Shown.View);

        if (stale || first)
        {
            ForgetMending();
            BuildGround();
            if (stale) isSunMapReady = false;
            painting = new();
            stale = false;
            lastChange = App.Time.Real;
        }
        else if (mending == null && painting is null or { IsAfar: true })
        {
            if (Outdated(view)) painting = new();
            else if (painting == null && view == camera.View && MissesAfar) painting = new(isAfar: true);
        }
        if (painting != null) painting.Frames++;
        FollowFlight(view, goal);
        camera.Follow(view);
        if (first || camera.Rests) camera.Stop();
        nextLens = lens;
        lastSunlight = App.World.Sunlight;
        if (!first) return;
        PaintAtOnce(painting!);
        if (opens) PaintAtOnce(new(isAfar: true));    // the camera may set out at once
        opens = false;
    }

    void PaintAtOnce(Painting picture)
    {
        Paint(picture, long.MaxValue);
        Show(picture);
    }

    /// <summary>The camera flies, or has left the picture behind.</summary>
    public bool IsInHurry => way != null || IsBehind;

    bool IsBehind
    {
        get
        {
            var away = camera.View.Translation - Shown.View.Translation;
            float far = 2 * ReachOf(camera.View);
            return MathF.Max(MathF.Abs(away.X), MathF.Abs(away.Y)) > far || away.Z < -far;
        }
    }

    /// <summary>Goes on with the next picture, a few milliseconds long.</summary>
    public void Paint()
    {
        long end = Stopwatch.GetTimestamp() + (long)(TimeToPaint * Stopwatch.Frequency);
        if (mending == null && changes.Any) stale = !BeginMending();
        if (mending != null) Mend(mending, end);
        else if (painting != null) Paint(painting, end);
    }

    double TimeToPaint =>
        IsInHurry ? TimeBehind                        // also for mending: the next picture waits for that
        : mending != null || changes.Any ? TimeMending
        : !camera.Rests ? TimeGliding
        : Shown.View != camera.View ? TimeStopped
        : TimeAtRest;

    void Paint(Painting next, long end)
    {
        if (!isSunMapReady) PaintSunMap(ref next.SunBrush, end);
        if (isSunMapReady) PaintPicture(next, end);
    }

    void Show(Painting done)
    {
        painting = null;
        var picture = done.Picture!;
        picture.Target.Soften(done.IsAfar);
        if (done.IsAfar)
        {
            Afar = picture;
            return;
        }
        framesToPaint = done.Frames + 1;
        picture.Version = ++version;
        if (fades && Shown.Season != null) (Before, Fade) = (Shown, 1);
        fades = false;
        Shown = picture;
    }

    /// <summary>A moving camera gets a new picture in time for where it will be; a resting one gets the finest of its very place.</summary>
    /// <param name="view">Of this frame: what is known of the camera is still that of the last one.</param>
    bool Outdated(Matrix4x4 view)
    {
        if (view == camera.View) return Shown.View != view || !Shown.Fine || Shown.Sunlight != lastSunlight && lastSunlight == App.World.Sunlight;
        var away = view.Translation - Shown.View.Translation + camera.Pace * framesToPaint;
        return away.Length() > ReachOf(view) && Vector3.Dot(away, camera.Pace) > 0;
    }

    static float ReachOf(Matrix4x4 view) => Reach * new Levels(view).Up.W;

    /// <summary>It waits until nothing changes any more: while the player builds it would be out of date at once.</summary>
    bool MissesAfar => Afar == null || lastChange >= afarBegun && App.Time.Real > lastChange + Quiet;

    static bool HasTurned(Matrix4x4 a, Matrix4x4 b) =>
        MathF.Abs(a.M11 - b.M11) + MathF.Abs(a.M13 - b.M13) + MathF.Abs(a.M22 - b.M22) + MathF.Abs(a.M31 - b.M31) > 1e-4f;

    void BuildGround()
    {
        foreach (var foot in trodden) terrain.Forget(foot);
        trodden.Clear();
        feet.Clear();
        foreach (var thing in things)
            foreach (var placed in thing.Still) feet.Add(placed.Foot);
        terrain.Build(feet);
    }

    void PaintSunMap(ref Brush brush, long end)
    {
        nextSun.Target.Begin();
        if (brush == default)
        {
            var land = Mist.Land;
            var middle = land.Centre * .8f;           // more of it on the camera's side
            float half = MathF.Max(land.Width, land.Depth) * .825f;
            nextSun.Space = Matrix4x4.CreateLookAt(middle + World.ToSun * 90, middle, Vector3.UnitY) *
                new Matrix4x4 { M11 = 1 / half, M22 = -1 / half, M33 = -2 / 199f, M43 = -201 / 199f, M44 = 1 };
            Rlgl.ClearScreenBuffers();
        }
        depth.Set("viewProj", nextSun.Space);
        Rlgl.EnableScissorTest();                     // its edge stays free: whatever lies farther out asks there, and the sun shines on it
        Rlgl.Scissor(SunMapRim, SunMapRim, SunMapSize - 2 * SunMapRim, SunMapSize - 2 * SunMapRim);
        bool done = Paint(new(nextSun.Space), ref brush, end, true);
        Rlgl.DisableScissorTest();
        if (!done) return;
        (sun, nextSun) = (nextSun, sun);
        isSunMapReady = true;
    }

    void PaintPicture(Painting next, long end)
    {
        bool begins = next.Picture == null;
        var picture = next.Picture ??= Free(!next.IsAfar && (camera.Rests || fades));
        if (begins)
        {
            picture.View = camera.View;
            picture.Lens = nextLens;
            picture.Season = Season;
            picture.Sunlight = App.World.Sunlight;
            if (next.IsAfar) TakeInLand(picture);
            else if (!picture.Fine && way != null) PutAhead(picture);
            else if (!picture.Fine) picture.View.Translation += Lead();
        }
        picture.Target.Begin();
        if (begins) Clear(Season);
        Aim(picture);
        next.IsDone = Paint(new(picture.Space), ref next.Brush, end, false);
    }

    /// <summary>
    /// How much farther on a moving camera will be when its next picture is shown, and how far that lies ahead even then: so it is good on both
    /// sides of its place. A rising camera gets it from as high as it will be when the one after that is shown.
    /// </summary>
    Vector3 Lead()
    {
        var (over, rising) = Split(camera.Pace);
        float speed = over.Length(), reach = ReachOf(camera.View);
        if (speed > 0) over *= MathF.Min(speed * framesToPaint + reach, MostAhead * reach) / speed;
        return over + Math.Clamp(rising * framesToPaint * 1.5f, -MostBack, 0) * Vector3.UnitZ;
    }

    /// <summary>What of a movement leads over the land, and how much goes away from what the camera sees, if it is less than 0.</summary>
    (Vector3 Over, float Rising) Split(Vector3 shift)
    {
        var up = new Levels(camera.View).Up;
        float rising = Vector3.Dot(shift, up.AsVector3()) / up.Z;
        return (shift - rising * Vector3.UnitZ, rising);
    }

    /// <summary>From high above, but in the same direction, so that it shows the same sides of everything.</summary>
    void TakeInLand(Kept picture)
    {
        var land = Mist.Land.Grown(AroundLand);
        picture.View.Translation = -Vector3.TransformNormal(land.Centre, camera.View) - FromAfar * Vector3.UnitZ;
        var lens = Vector2.Zero;
        foreach (var (x, z) in ((float, float)[])[(land.X, land.Z), (land.Right, land.Z), (land.X, land.Far), (land.Right, land.Far)])
        {
            var corner = Vector3.Transform(new(x, 0, z), picture.View);
            lens = Vector2.Max(lens, Vector2.Abs(corner.AsVector2() / corner.Z));
        }
        picture.Lens = lens * new Vector2(1, -1);
        afarBegun = App.Time.Real;
    }

    /// <summary>A picture that nobody sees, to paint in.</summary>
    Kept Free(bool fine)
    {
        foreach (var kept in pictures)
            if (kept.Fine == fine && kept != Shown && kept != Afar && (kept != Before || Fade == 0)) return kept;
        return Shown;
    }
}
