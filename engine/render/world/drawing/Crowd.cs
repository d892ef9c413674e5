using System.Numerics;
using Raylib_cs;

namespace Engine.Render;

/// <summary>What the crowd remembers of a person: the body's colours, dyed once, for each level of detail.</summary>
sealed class Figure(Dyes dyes, string body, Skin[] levels)
{
    public readonly Dyes Dyes = dyes;
    public readonly string Body = body;
    public readonly Skin[] Levels = levels;
    readonly Colour[]?[] dyed = new Colour[levels.Length][];

    public Colour[] Colours(int level)
    {
        if (dyed[level] is { } known) return known;
        var colours = (Colour[])Levels[level].Colours.Clone();
        for (int i = 0; i < colours.Length; i++)
        {
            var c = colours[i];
            var dye = (c.A / 32) switch
            {
                0 => Colour.White, 1 => Dyes.Robe, 2 => Dyes.Trim, 3 => Dyes.Hair, 4 => Dyes.Skin, _ => Dyes.Cloth,
            };
            colours[i] = new((byte)(c.R * dye.R / 255), (byte)(c.G * dye.G / 255), (byte)(c.B * dye.B / 255));
        }
        return dyed[level] = colours;
    }
}

/// <summary>
/// Draws any number of people with one call for each body. The processor poses them: a few hundred corners each, which
/// takes it a fraction of the time that a software renderer needs, and lets clips mix and bones be asked for freely.
/// </summary>
sealed class Crowd
{
    record struct Corner(Vector3 Place, uint Normal, Colour Colour);

    /// <summary>All who share a body and a level of detail.</summary>
    sealed class Herd
    {
        public readonly Skin Skin;
        public readonly int Level, Room;
        public readonly List<Person> People = new(128);
        readonly Batch<Corner> batch;

        public Herd(Skin skin, int level)
        {
            (Skin, Level, Room) = (skin, level, Math.Min(128, ushort.MaxValue / skin.Places.Length));
            var order = new ushort[Room * skin.Indices.Length];
            for (int i = 0; i < order.Length; i++)
                order[i] = (ushort)(skin.Indices[i % skin.Indices.Length] + i / skin.Indices.Length * skin.Places.Length);
            batch = new(Room * skin.Places.Length, order,
                new(0, 3, 0), new(2, 4, 12, Bytes: true), new(3, 4, 16, Bytes: true));
        }

        public void Draw(Corner[] posed, int people)
        {
            if (people == 0) return;
            batch.Draw(posed, people * Skin.Places.Length, people * Skin.Indices.Length);
            WorldPicture.Calls++;
        }
    }

    const int Shadows = 3;                            // the level of detail for them; those before get coarser

    readonly Cast? cast;
    readonly Program lit, shadow;
    readonly List<Herd> herds = [];
    readonly Corner[] corners = new Corner[ushort.MaxValue];
    readonly Matrix4x4[] bones = new Matrix4x4[64], joints = new Matrix4x4[512];

    public Crowd(string content, string shaders)
    {
        cast = Cast.Load(Path.Combine(content, "models", "people.glb"));
        lit = new(shaders, "person.vs", "person.fs");
        shadow = new(shaders, "person.vs", "shadow.fs");
        App.World.Cast = cast;
    }

    /// <summary>Legs, head, and the shadows of both.</summary>
    static readonly Vector3[] parts = [new(0, .5f, 0), new(0, 1.35f, 0), Fallen(.6f), Fallen(1.4f)];

    static Vector3 Fallen(float height) => new Vector3(World.ToSun.X, 0, World.ToSun.Z) * (-height / World.ToSun.Y);

    public Program Lit => lit;
    public Program Shadow => shadow;

    public void Mark(Tiles tiles, in Sight sight)
    {
        foreach (var herd in herds)
            if (herd.Level < Shadows)
                foreach (var person in herd.People)
                {
                    var at = person.Node.World;
                    float size = at.M22;
                    foreach (var part in parts) tiles.Mark(sight.PartOf(at.Translation + part * size, .62f * size));
                }
    }

    /// <summary>Finds who is in sight, and how finely to draw them.</summary>
    public void Gather(in Sight sight, float pixelsPerCell)
    {
        foreach (var herd in herds) herd.People.Clear();
        if (cast == null) return;
        var people = App.World.People;
        for (int i = 0; i < people.Count; i++)
        {
            var person = people[i];
            var at = person.Node.World;
            if (person.Node.Layer == Model.Hidden || at.M22 == 0) continue;
            if (!sight.Sees(at.Translation + new Vector3(0, .8f * at.M22, 0), 1.6f * at.M22)) continue;
            if (person.Figure is not { } figure || figure.Body != person.Body || figure.Dyes != person.Dyes)
                person.Figure = figure = new(person.Dyes, person.Body, cast.Body(person.Body));
            int level = pixelsPerCell > 70 ? 0 : pixelsPerCell > 26 ? 1 : 2;
            Join(figure.Levels[level], level).People.Add(person);
            Join(level < 2 ? figure.Levels[Shadows] : cast.FarShadow, Shadows).People.Add(person);
        }
    }

    Herd Join(Skin skin, int level)
    {
        foreach (var herd in herds)
            if (herd.Skin == skin) return herd;
        var made = new Herd(skin, level);
        herds.Add(made);
        return made;
    }

    public void Draw(Matrix4x4 view, Mist mist)
    {
        lit.Set("viewProj", view);
        foreach (var herd in herds)
            if (herd.Level < Shadows) Draw(herd, false, mist);
    }

    public void DrawShadows(Matrix4x4 view)
    {
        shadow.Set("viewProj", view);
        foreach (var herd in herds)
            if (herd.Level == Shadows) Draw(herd, true, null);
    }

    void Draw(Herd herd, bool flat, Mist? mist)
    {
        int count = 0;
        foreach (var person in herd.People)
        {
            Pose(person, herd, corners.AsSpan(count * herd.Skin.Places.Length), flat, mist?.At(person.Node.WorldPosition) ?? 0);
            if (++count < herd.Room) continue;
            herd.Draw(corners, count);
            count = 0;
        }
        herd.Draw(corners, count);
    }

    void Pose(Person person, Herd herd, Span<Corner> to, bool flat, float misty)
    {
        var skin = herd.Skin;
        var place = person.Node.World;
        if (flat) place *= Flat(place.M42);
        cast!.Pose(person, bones);
        for (int i = 0; i < cast.Bones; i++) bones[i] *= place;
        for (int i = 0; i < skin.Pairs.Length; i++)
        {
            var (bone, other, share) = skin.Pairs[i];
            joints[i] = share >= 1 ? bones[bone] : Matrix4x4.Lerp(bones[other], bones[bone], share);
        }
        var colours = flat ? [] : person.Figure!.Colours(herd.Level);
        var half = new Vector4(127.5f);
        uint fog = (uint)(misty * 255) << 24;
        for (int i = 0; i < skin.Places.Length; i++)
        {
            ref readonly var m = ref joints[skin.Joints[i]];
            var at = Vector4.Transform(skin.Places[i], m);
            if (flat)
            {
                to[i].Place = new(at.X, at.Y, at.Z);
                continue;
            }
            var normal = Vector4.Transform(skin.Normals[i], m) * 127 + half;
            to[i] = new(new(at.X, at.Y, at.Z), (uint)normal.X | (uint)normal.Y << 8 | (uint)normal.Z << 16 | fog, colours[i]);
        }
    }

    /// <summary>Lays everything down on a floor, away from the sun.</summary>
    static Matrix4x4 Flat(float floor)
    {
        float x = World.ToSun.X / World.ToSun.Y, z = World.ToSun.Z / World.ToSun.Y;
        return new(1, 0, 0, 0, -x, 0, -z, 0, 0, 0, 1, 0, x * floor, floor + .05f, z * floor, 1);
    }
}
