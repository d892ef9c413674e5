using System.Numerics;
using Raylib_cs;

namespace Engine.Render;

/// <summary>How far an effect has come at one node.</summary>
sealed class Emission(string effect, Emitter[] emitters)
{
    public readonly string Effect = effect;
    public readonly Emitter[] Emitters = emitters;
    public readonly float[] Owed = new float[emitters.Length];
    public int Turn = -1;
    public double Began;
}

/// <summary>Everything small that flies, and the season's weather: one array, one upload, one draw call.</summary>
sealed partial class Sparks
{
    record struct Spark(Particles Owner, int Turn, Emitter Emitter, Vector3 From, Vector3 Speed, double Born, float Life, float Chance);
    record struct Corner(Vector3 Place, byte U, byte V, byte Form, byte Glow, Colour Colour);

    const int Most = 4096;
    static readonly (uint, Vector3) nobody = (0, new(0, 0, -1e9f));

    readonly string folder;
    readonly Shader program, thrown;
    readonly Stickers stickers = new();
    readonly Tiles touched;
    readonly Dictionary<string, Emitter[]> effects = [];
    readonly Spark[] sparks = new Spark[Most];
    readonly Corner[] corners = new Corner[Most * 4];
    readonly Random random = new();                   // not the game's: chance in the picture must not change the game
    readonly Batch<Corner> batch = new(Most * 4, Batch.Rectangles(Most),
        new(0, 3, 0), new(1, 4, 12, Bytes: true), new(3, 4, 16, Bytes: true));
    int flying, filled, hopping;                      // of the corners, those of things that are thrown come first
    (uint Depth, Vector3 Place) people = nobody;      // how near everybody is who may stand before a spark, and where in that picture
    Vector3 right, up, eyes;                          // of the camera, and where it is

    /// <param name="touched">Learns what parts of the window are drawn to.</param>
    public Sparks(string content, string shaders, Tiles touched)
    {
        this.touched = touched;
        folder = Path.Combine(content, "effects");
        string layers = $"#define LAYERS {Sheet.Layers}\n";
        program = new(shaders, "particle.vs", "particle.fs", layers);
        thrown = new(shaders, "particle.vs", "particle.fs", layers + "#define THINGS\n");
    }

    /// <summary>Finds where everything is that flies.</summary>
    public void Gather(Camera eye, Matrix4x4 view, Season season)
    {
        Look(eye);
        filled = 0;
        Hop(eye);
        hopping = filled;
        Gleam();
        Fly(App.Time.Now);
        Fall(season, eye.Node.WorldPosition + eye.Node.Forward * (eye.Node.WorldPosition.Y / -eye.Node.Forward.Y), (float)(App.Time.Now % 3600));
        Touch(view);
    }

    /// <param name="sheet">With everybody on it.</param>
    public void Draw(Matrix4x4 view, StillWorld still, Sheet sheet)
    {
        people = (sheet.Depth, new(1 / App.Screen.Size.X, 1 / App.Screen.Size.Y, sheet.Layer));
        Send(thrown, corners.AsSpan(0, hopping), view, still);
        Send(program, corners.AsSpan(hopping, filled - hopping), view, still);
        people = nobody;
    }

    void Touch(Matrix4x4 view)
    {
        var sight = new Sight(view);
        for (int i = 0; i < filled; i += 4)
        {
            Vector3 from = corners[i].Place, to = corners[i + 2].Place;
            touched.Mark(sight.PartOf((from + to) / 2, Vector3.Distance(from, to) / 2));
        }
    }

    void Send(Shader program, ReadOnlySpan<Corner> corners, Matrix4x4 view, StillWorld still)
    {
        if (corners.Length == 0) return;
        program.Set("viewProj", view);
        still.TellDepth(program);
        stickers.Show(program);
        program.Set("sheet", people.Place);
        program.Set("people", 6, people.Depth);
        Rlgl.DisableBackfaceCulling();                    // petals have two sides
        batch.Draw(corners);
        Rlgl.EnableBackfaceCulling();
        WorldPicture.Calls++;
    }

    void Look(Camera eye)
    {
        var turn = eye.Node.World;
        eyes = eye.Node.WorldPosition;
        right = -Vector3.Normalize(new(turn.M11, turn.M12, turn.M13));
        up = Vector3.Normalize(new(turn.M21, turn.M22, turn.M23));
    }

    /// <summary>Sends out what is due in this frame.</summary>
    public void Emit()
    {
        foreach (var particles in App.World.Particles) Emit(particles, App.Time.Now);
    }

    void Emit(Particles particles, double now)
    {
        if (particles.Emission is not { } emission || emission.Effect != particles.Effect)
            particles.Emission = emission = new(particles.Effect, Find(particles.Effect));
        if (particles.Node.Layer == Model.Hidden) return;
        bool begins = emission.Turn != particles.Turn;
        if (begins)
        {
            (emission.Turn, emission.Began) = (particles.Turn, now);
            for (int i = 0; i < emission.Emitters.Length; i++) emission.Owed[i] = emission.Emitters[i].Burst;
        }
        for (int i = 0; i < emission.Emitters.Length; i++)
        {
            var emitter = emission.Emitters[i];
            if (now - emission.Began < emitter.Wait) continue;
            emission.Owed[i] += emitter.Rate * App.Time.Delta;
            for (; emission.Owed[i] >= 1; emission.Owed[i]--) Send(particles, emitter, now);
        }
    }

    void Send(Particles owner, Emitter emitter, double now)
    {
        if (emitter.Thrown > 0) Throw(owner, emitter, now);
        if (flying == Most || emitter.Thrown > 0) return;
        float Chance() => random.NextSingle() * 2 - 1;
        var place = owner.Node.World;
        var from = Vector3.Transform(emitter.From + emitter.Around * new Vector3(Chance(), Chance(), Chance()), place);
        if (emitter.Follows) from -= owner.Node.WorldPosition;
        float away = emitter.Spread * MathF.PI / 180 * MathF.Sqrt(random.NextSingle()), around = MathF.Tau * random.NextSingle();
        var way = new Vector3(MathF.Sin(away) * MathF.Cos(around), MathF.Cos(away), MathF.Sin(away) * MathF.Sin(around));
        sparks[flying++] = new(owner, owner.Turn, emitter, from, way * float.Lerp(emitter.Speed.X, emitter.Speed.Y, random.NextSingle()), now,
            float.Lerp(emitter.Life.X, emitter.Life.Y, random.NextSingle()), random.NextSingle());
    }

    void Fly(double now)
    {
        for (int i = 0; i < flying; i++)
        {
            ref var spark = ref sparks[i];
            float time = (float)(now - spark.Born), age = time / spark.Life;
            if (age >= 1 || spark.Turn < spark.Owner.OldestTurn)
            {
                sparks[i--] = sparks[--flying];
                sparks[flying] = default;
                continue;
            }
            var emitter = spark.Emitter;
            float size = emitter.SizeAt(age), floor = emitter.Icon == "" ? .05f : size * .4f, gone = time;
            if (emitter.Slows > 0) gone = (1 - MathF.Exp(-emitter.Slows * time)) / emitter.Slows;
            else if (emitter.Gravity > 0) gone = MathF.Min(time, TimeToFall(spark.From.Y - floor, spark.Speed.Y, emitter.Gravity));
            var at = spark.From + spark.Speed * gone + emitter.Wind * time - new Vector3(0, emitter.Gravity * time * time / 2, 0);
            if (emitter.Gravity > 0 && at.Y < floor) at.Y = floor;              // there it lies
            if (emitter.Follows) at += spark.Owner.Node.WorldPosition;
            if (emitter.Form is Form.Puff or Form.Cloud && emitter.Faces == Facing.Camera)
                at += Vector3.Normalize(eyes - at) * (size / 2);      // or the ground would cut it off
            bool upright = emitter.Form is Form.Cloud or >= Form.Icon && emitter.Faces == Facing.Camera;
            float turn = (spark.Chance - .5f) * (upright ? .4f : 12) + emitter.Spin * time * (spark.Chance < .5f ? -1 : 1);
            Put(at, size, emitter.Tall, turn, emitter.Faces, emitter.Form, emitter.Glow, emitter.ColourAt(age));
        }
    }

    static float TimeToFall(float height, float speed, float gravity) =>
        (speed + MathF.Sqrt(MathF.Max(0, speed * speed + 2 * gravity * height))) / gravity;

    /// <summary>Petals, seeds, leaves or snow around a place. Their paths follow from their number: nothing is remembered.</summary>
    void Fall(Season season, Vector3 around, float time)
    {
        const float wide = 60, high = 14;
        uint seed = 3;
        for (int i = 0; i < season.Flakes; i++)
        {
            float speed = season.FallSpeed * (.7f + .6f * Next(ref seed)), turn = time * speed + i;
            var at = new Vector3(Drift(.9f, around.X, ref seed), high - (Next(ref seed) * high + time * speed) % high,
                Drift(.4f, around.Z, ref seed));
            at += new Vector3(MathF.Sin(turn), 0, MathF.Cos(turn * .8f)) * .5f;
            Put(at, season.FlakeSize * .1f * (.7f + .6f * Next(ref seed)), 1, turn, season.Tumble > 0 ? Facing.Tumbling : Facing.Camera,
                season.Weather, 0, season.Falling);
        }

        float Drift(float wind, float middle, ref uint seed)
        {
            float turns = (Next(ref seed) * wide + time * wind - middle) / wide;
            return middle - wide / 2 + (turns - MathF.Floor(turns)) * wide;
        }

        static float Next(ref uint seed) => ((seed = seed * 1664525 + 1013904223) >> 8) / 16777216f;
    }

    void Put(Vector3 at, float size, float tall, float turn, Facing faces, Form form, float glow, Colour colour)
    {
        if (filled == corners.Length || colour.A == 0) return;
        var (sin, cos) = MathF.SinCos(turn);
        Vector3 x, y;
        if (faces == Facing.Ground) (x, y) = (new(cos, 0, sin), new(-sin, 0, cos));
        else if (faces == Facing.Camera) (x, y) = (right * cos + up * sin, up * cos - right * sin);
        else if (faces == Facing.Turning) (x, y) = (right * MathF.Max(.25f, MathF.Abs(cos)), up);      // a coin has an edge
        else
        {
            var (sin2, cos2) = MathF.SinCos(turn * .9f);
            (x, y) = (new(cos, 0, sin), new(-sin * sin2, cos2, cos * sin2));
        }
        if (tall != 1) (x, y) = (right, Vector3.UnitY * tall);                // a ray stands upright
        Put(at, x * (size / 2), y * (size / 2), form, glow, colour);
    }

    void Put(Vector3 at, Vector3 x, Vector3 y, Form form, float glow, Colour colour)
    {
        if (filled == corners.Length) return;
        byte kind = (byte)form, shine = (byte)(glow * 255);
        corners[filled++] = new(at - x - y, 0, 0, kind, shine, colour);
        corners[filled++] = new(at + x - y, 255, 0, kind, shine, colour);
        corners[filled++] = new(at + x + y, 255, 255, kind, shine, colour);
        corners[filled++] = new(at - x + y, 0, 255, kind, shine, colour);
    }

    Emitter[] Find(string name)
    {
        if (effects.TryGetValue(name, out var known)) return known;
        string file = Path.Combine(folder, name + ".txt");
        try
        {
            var emitters = Emitter.Load(file);
            foreach (var emitter in emitters)
                if (emitter.Icon != "") emitter.Form = stickers.Find(emitter.Icon);
            return effects[name] = emitters;
        }
        catch (FileNotFoundException) { App.Log.WarnOnce($"There is no effect '{name}'."); }
        catch (Exception e) { App.Log.WarnOnce($"The effect '{name}' cannot be read: {e.Message}"); }
        return effects[name] = [];
    }
}
