using System.Numerics;

namespace Engine.Render;

/// <summary>What decides how somebody looks.</summary>
readonly record struct Outfit(string Body, Colour? Robe, string Holds, string Wears);

/// <summary>The parts of which everybody in the same outfit is made, and their colours. The body is the first.</summary>
sealed class Figure
{
    readonly (Skin[] Levels, Dyes Dyes)[] parts;
    readonly Colour[][][] colours;
    readonly (byte Bone, Vector3 Place)[] tips;

    public readonly Outfit Outfit;
    public readonly Vector3 Build;
    public readonly Skin[]? Held;
    public int Parts => parts.Length;

    /// <summary>How far hats and hair reach to all sides, in the resting pose.</summary>
    public ReadOnlySpan<(byte Bone, Vector3 Place)> Tips => tips;

    public Figure(Outfit outfit, Cast cast)
    {
        Outfit = outfit;
        var look = cast.Look(outfit.Body);
        var dyes = outfit.Robe is { } robe ? look.Dyes with { Robe = robe, Trim = robe, Cloth = robe } : look.Dyes;
        Build = look.Build;
        Held = outfit.Holds == "" ? null : cast.Part(outfit.Holds);
        List<(Skin[]?, Dyes)> all = [(cast.Part(look.Body), dyes)];
        foreach (var (part, dye) in look.Wears) all.Add((cast.Part(part), dyes with { Hair = dye ?? dyes.Hair }));
        if (outfit.Wears != "") all.Add((cast.Part(outfit.Wears), dyes));
        if (Held != null) all.Add((Held, dyes));
        parts = [.. all.Where(part => part.Item1 != null).Select(part => (part.Item1!, part.Item2))];
        tips = [.. Outermost()];
        colours = [.. parts.Select(part => part.Levels.Select(level => cast.Colours(level, part.Dyes)).ToArray())];
    }

    IEnumerable<(byte, Vector3)> Outermost()
    {
        var places = parts.Skip(1).Where(part => part.Levels != Held).SelectMany(part => part.Levels)
            .SelectMany(skin => skin.Places.Select((place, i) => (skin.Pairs[skin.Joints[i]].Bone, Place: place.AsVector3()))).ToArray();
        if (places.Length == 0) yield break;
        foreach (var way in (Vector3[])[Vector3.UnitX, -Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitZ])
            yield return places.MaxBy(tip => Vector3.Dot(tip.Place, way));
    }

    public Skin Skin(int part, int level) => parts[part].Levels[level];
    public Colour[] Colours(int part, int level) => colours[part][level];
}

/// <summary>
/// Draws any number of people with few calls. The processor poses them: a few hundred corners each, which takes it a fraction of the time
/// that a software renderer needs, and lets clips mix and bones be asked for freely.
/// </summary>
sealed class Crowd
{
    record struct Corner(Vector3 Place, uint Normal, Colour Colour);

    /// <summary>Collects bodies, hats, what is in the hands, and shadows, until there is enough for a call. Each has triangles of its own.</summary>
    sealed class Mixture
    {
        const int Most = 16_000;                      // corners, or forty people: while these are being coloured, the next ones are posed

        readonly Corner[] corners = new Corner[Most];
        readonly ushort[] order = new ushort[Most * 6];
        readonly Batch<Corner> batch = new(Most, new ushort[Most * 6], inputs);
        int filled, indices;

        /// <summary>Room for the corners of one more.</summary>
        public Span<Corner> Add(int count, ushort[] triangles)
        {
            if (filled + count > Most || indices + triangles.Length > order.Length) Draw();
            int first = filled;
            foreach (ushort corner in triangles) order[indices++] = (ushort)(first + corner);
            filled += count;
            return corners.AsSpan(first, count);
        }

        public void Draw()
        {
            if (filled == 0) return;
            batch.Draw(corners, filled, order, indices);
            Gl.Flush();
            WorldPicture.Calls++;
            filled = indices = 0;
        }
    }

    public const int Coarse = 2;                      // the level of detail that is enough for the shadow of what a hand holds

    const float Soft = 1.3f;                          // so much wider is a shadow, because its edges are soft
    static readonly Colour left = new(0, 0, 0), core = new(128, 0, 0), right = new(255, 0, 0);        // where in a shadow a corner is

    static readonly Input[] inputs = [new(0, 3, 0), new(2, 4, 12, Bytes: true), new(3, 4, 16, Bytes: true)];

    readonly Cast? cast;
    readonly Shader lit, shadow;
    readonly List<Person> bodies = new(128);          // whom one sees
    readonly List<Person> shades = new(128);          // whose shadow one sees
    readonly Dictionary<Outfit, Figure> figures = [];
    readonly Mixture mixture = new();
    readonly Matrix4x4[] bones = new Matrix4x4[64], joints = new Matrix4x4[512];
    int level;                                        // of detail: the higher, the coarser

    public Crowd(string content, string shaders)
    {
        cast = Cast.Load(Path.Combine(content, "models", "people.glb"));
        lit = new(shaders, "person.vs", "person.fs");
        shadow = new(shaders, "person.vs", "shadow.fs", "#define SOFT\n");
        App.World.Cast = cast;
    }

    public Shader Lit => lit;
    public Shader Shadow => shadow;

    /// <summary>One can tell limbs and swords in the shadows.</summary>
    bool IsNear => level < Coarse;

    /// <summary>Legs and head, as balls of this size, and the shadows of both.</summary>
    const float Part = .62f;
    static readonly Vector3[] body = [new(0, .5f, 0), new(0, 1.35f, 0)], fallen = [Fallen(.6f), Fallen(1.4f)];

    static Vector3 Fallen(float height) => new Vector3(World.ToSun.X, 0, World.ToSun.Z) * (-height / World.ToSun.Y);

    /// <summary>Everybody in this pose, the shadows on the floor, and whole hats, wherever they fly.</summary>
    public void Mark(Tiles tiles, in Sight sight)
    {
        foreach (var person in bodies)
        {
            Mark(tiles, sight, person, false);
            if (person.Figure!.Held is { } held) Mark(tiles, sight, person, held[Coarse], false);
        }
        foreach (var person in shades)
        {
            Mark(tiles, sight, person, true);
            if (IsNear && person.Figure!.Held is { } held) Mark(tiles, sight, person, held[Coarse], true);
        }
    }

    void Mark(Tiles tiles, in Sight sight, Person person, bool falls)
    {
        var place = Place(person);
        float size = person.Node.World.M22, doubt = person.Fade > 0 ? .15f : 0;             // between two poses it may be anywhere near
        foreach (var (bone, rest, radius) in cast!.Limbs)
        {
            var at = Vector3.Transform(Vector3.Transform(rest, cast.Bone(person, bone)), place);
            tiles.Mark(sight.PartOf(falls ? Fallen(at, place.M42) : at, radius * size + doubt));
        }
        if (falls) return;
        Vector2 low = new(9), high = new(-9);
        foreach (var (bone, rest) in person.Figure!.Tips)
        {
            var part = sight.PartOf(Vector3.Transform(Vector3.Transform(rest, cast.Bone(person, bone)), place), .08f + doubt);
            low = Vector2.Min(low, new(part.X, part.Y));
            high = Vector2.Max(high, new(part.Z, part.W));
        }
        tiles.Mark(new(low, high.X, high.Y));
    }

    static Vector3 Fallen(Vector3 at, float floor) => at - World.ToSun * ((at.Y - floor) / World.ToSun.Y);

    static Matrix4x4 Place(Person person) =>
        Matrix4x4.CreateScale(person.Figure!.Build) * Matrix4x4.CreateRotationY(person.Turn) * person.Node.World;

    /// <summary>A spear reaches further than who holds it, and so does its shadow.</summary>
    void Mark(Tiles tiles, in Sight sight, Person person, Skin held, bool falls)
    {
        var place = Place(person);
        float size = person.Node.World.M22;
        foreach (var (bone, low, high, thick) in held.Rods)
        {
            var at = cast!.Bone(person, bone) * place;
            Vector3 from = Vector3.Transform(low, at), to = Vector3.Transform(high, at);
            float radius = (thick + .04f) * size, step = MathF.Max(radius, .25f);
            int steps = 1 + (int)(Vector3.Distance(from, to) / step);
            for (int i = 0; i <= steps; i++)
            {
                var here = Vector3.Lerp(from, to, (float)i / steps);
                tiles.Mark(sight.PartOf(falls ? Fallen(here, place.M42) : here, radius));
            }
        }
    }

    /// <summary>Finds who is in sight, and how finely to draw them.</summary>
    /// <param name="hidden">Where nobody sees the world at all.</param>
    public void Gather(Sight sight, Survey survey, Tiles? hidden, float pixelsPerCell)
    {
        bodies.Clear();
        shades.Clear();
        if (cast == null) return;
        level = pixelsPerCell switch { > 70 => 0, > 26 => 1, > 13 => Coarse, _ => Coarse + 1 };
        var people = App.World.People;
        for (int i = 0; i < people.Count; i++)
        {
            var person = people[i];
            var at = person.Node.World;
            if (person.Node.Layer == Model.Hidden || at.M22 == 0) continue;
            if (!sight.Sees(at.Translation + new Vector3(0, .8f * at.M22, 0), 1.6f * at.M22)) continue;
            Dress(person);
            if (Shows(body)) bodies.Add(person);
            if (Shows(fallen)) shades.Add(person);

            bool Shows(Vector3[] parts)
            {
                foreach (var part in parts)
                {
                    var (centre, radius) = (at.Translation + part * at.M22, Part * at.M22);
                    if (!survey.Hides(centre, radius) && hidden?.Covers(sight.PartOf(centre, radius)) != true) return true;
                }
                return false;
            }
        }
    }

    /// <summary>The same for all who look alike. A clip brings what it needs, if the hands are free.</summary>
    void Dress(Person person)
    {
        string holds = person.Holds != "" ? person.Holds : cast!.Clip(person.Clip).Thing;
        var outfit = new Outfit(person.Body, person.Robe, holds, person.Wears);
        if (person.Figure is { } known && known.Outfit == outfit) return;
        if (!figures.TryGetValue(outfit, out var figure)) figures[outfit] = figure = new(outfit, cast!);
        person.Figure = figure;
    }

    public void Draw(Matrix4x4 view, Mist mist)
    {
        lit.Set("viewProj", view);
        foreach (var person in bodies)
        {
            Pose(person, false);
            uint fog = (uint)(mist.At(person.Node.WorldPosition) * 255) << 24;
            for (int i = person.Figure!.Parts - 1; i >= 0; i--) Bend(person, i, fog);         // hats first: what they hide is then never coloured
        }
        mixture.Draw();
    }

    public void DrawShadows(Matrix4x4 view)
    {
        shadow.Set("viewProj", view);
        foreach (var person in shades)
        {
            Pose(person, true);
            Lay(person, IsNear ? cast!.NearShade : cast!.FarShade);
            if (IsNear && person.Figure!.Held is { } held) Lay(held[Coarse]);
        }
        mixture.Draw();
    }

    void Pose(Person person, bool flat)
    {
        var place = Place(person);
        if (flat) place *= Flat(place.M42);
        cast!.Pose(person, bones);
        for (int i = 0; i < cast.Bones; i++) bones[i] *= place;
    }

    void Join(Skin skin)
    {
        for (int i = 0; i < skin.Pairs.Length; i++)
        {
            var (bone, other, share) = skin.Pairs[i];
            joints[i] = share >= 1 ? bones[bone] : Matrix4x4.Lerp(bones[other], bones[bone], share);
        }
    }

    void Bend(Person person, int part, uint fog)
    {
        var skin = person.Figure!.Skin(part, level);
        var to = mixture.Add(skin.Places.Length, skin.Indices);
        Join(skin);
        var colours = person.Figure.Colours(part, level);
        float unit = 127 / (MathF.Max(person.Figure.Build.X, person.Figure.Build.Y) * person.Node.Scale.Y);     // normals grow with their owner
        var half = new Vector4(127.5f);
        for (int i = 0; i < skin.Places.Length; i++)
        {
            ref readonly var m = ref joints[skin.Joints[i]];
            var at = Vector4.Transform(skin.Places[i], m);
            var normal = Vector4.Transform(skin.Normals[i], m) * unit + half;
            to[i] = new(new(at.X, at.Y, at.Z), (uint)normal.X | (uint)normal.Y << 8 | (uint)normal.Z << 16 | fog, colours[i]);
        }
    }

    /// <summary>The shadow of what a hand holds.</summary>
    void Lay(Skin skin)
    {
        Join(skin);
        var to = mixture.Add(skin.Places.Length, skin.Indices);
        for (int i = 0; i < skin.Places.Length; i++)
        {
            var at = Vector4.Transform(skin.Places[i], joints[skin.Joints[i]]);
            (to[i].Place, to[i].Colour) = (new(at.X, at.Y, at.Z), core);
        }
    }

    /// <summary>Each band follows back or limb wherever they bend.</summary>
    void Lay(Person person, Shade shade)
    {
        float size = person.Node.World.M22 * person.Figure!.Build.X;
        var to = mixture.Add(shade.Corners, shade.Triangles);
        Span<Vector3> way = stackalloc Vector3[16];
        foreach (var band in shade.Bands)
        {
            for (int i = 0; i < band.Length; i++) way[i] = Vector3.Transform(band[i].Place, bones[band[i].Bone]);
            for (int i = 0; i < band.Length; i++)
            {
                var along = way[Math.Min(i + 1, band.Length - 1)] - way[Math.Max(i - 1, 0)];
                var side = new Vector3(along.Z, 0, -along.X) * (band[i].Radius * Soft * size / MathF.Max(along.Length(), .01f));
                (to[2 * i].Place, to[2 * i].Colour) = (way[i] + side, left);
                (to[2 * i + 1].Place, to[2 * i + 1].Colour) = (way[i] - side, right);
            }
            to = to[(2 * band.Length)..];
        }
    }

    /// <summary>Lays everything down on a floor, away from the sun.</summary>
    static Matrix4x4 Flat(float floor)
    {
        float x = World.ToSun.X / World.ToSun.Y, z = World.ToSun.Z / World.ToSun.Y;
        return new(1, 0, 0, 0, -x, 0, -z, 0, 0, 0, 1, 0, x * floor, floor + .05f, z * floor, 1);
    }
}
