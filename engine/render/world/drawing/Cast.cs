using System.Globalization;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Text.Json;
using Engine.Resources;
using Raylib_cs;

namespace Engine.Render;

/// <summary>One clip: where its frames start among all poses, how many there are, and what the hands need for it.</summary>
readonly record struct Clip(int Start, int Frames, float Pace, string Thing)
{
    public const float FrameTime = .017f;             // raylib samples every clip anew, one frame each 17 ms

    public int At(float time)
    {
        int frame = (int)MathF.Floor(time / FrameTime) % Frames;
        return Start + (frame < 0 ? frame + Frames : frame);
    }
}

/// <summary>A body in one level of detail, ready to be posed by the processor.</summary>
sealed class Skin
{
    public Vector4[] Places = [], Normals = [];
    public Colour[] Colours = [];                     // alpha: which dye it takes
    public ushort[] Joints = [], Indices = [];
    public (byte Bone, byte Other, float Share)[] Pairs = [];        // vertices name a pair of bones, of which there are few
    public (byte Bone, Vector3 Low, Vector3 High, float Thick)[] Rods = [];      // where a thing is that hands hold, roughly
}

/// <summary>A body of a certain build, its dyes, and what it wears. A part has the colour of the hair unless it has its own.</summary>
sealed record Look(string Body, Vector3 Build, Dyes Dyes, (string Part, Colour? Dye)[] Wears);

/// <summary>The bodies and clips of people.glb, with the matrix of every bone in every frame.</summary>
sealed unsafe class Cast
{
    readonly Dictionary<string, Skin[]> bodies = [];          // and what they wear and hold; finest first
    readonly Dictionary<string, Look> looks = [];
    readonly Dictionary<(Skin, Dyes), Colour[]> dyed = [];
    readonly Dictionary<string, Clip> clips = [];
    readonly string[] bones;
    readonly Vector3[] pivots;
    readonly Matrix4x4[] poses;

    public readonly Shade NearShade, FarShade;

    /// <summary>How far a body reaches: where its parts are in the resting pose, and how thick.</summary>
    public readonly (byte Bone, Vector3 Place, float Radius)[] Limbs;

    public int Bones => bones.Length;

    /// <summary>Nobody, if the file cannot be read.</summary>
    public static Cast? Load(string file)
    {
        try { return new(file); }
        catch (Exception e)
        {
            App.Log.Error($"There are no people, because {Path.GetFileName(file)} cannot be read: {e.Message}");
            return null;
        }
    }

    Cast(string file)
    {
        WordFile.Read(Path.Combine(Path.GetDirectoryName(file)!, "looks.txt"), Add);
        var names = MeshNames(file);
        var model = Raylib.LoadModel(file);
        bones = new string[model.BoneCount];
        pivots = new Vector3[model.BoneCount];
        for (int b = 0; b < bones.Length; b++)
        {
            bones[b] = Text(model.Bones[b].Name);
            pivots[b] = model.BindPose[b].Translation;
        }
        for (int i = 0; i < model.MeshCount; i++)
        {
            string body = names[i][(names[i].LastIndexOf(' ') + 1)..];
            bodies[body] = [.. bodies.GetValueOrDefault(body, []), Read(model.Meshes[i])];
        }

        int count = 0, frames = 0;
        var recorded = Raylib.LoadModelAnimations(file, ref count);
        for (int i = 0; i < count; i++) frames += recorded[i].FrameCount;
        poses = new Matrix4x4[frames * Bones];
        frames = 0;
        for (int i = 0; i < count; i++)
        {
            for (int f = 0; f < recorded[i].FrameCount; f++)
                for (int b = 0; b < Bones; b++)
                {
                    // own matrices: those of UpdateModelAnimationBones misplace stretched bones
                    Matrix4x4.Invert(ToMatrix(model.BindPose[b]), out var fromRest);
                    poses[(frames + f) * Bones + b] = fromRest * ToMatrix(recorded[i].FramePoses[f][b]);
                }
            string[] name = Text(recorded[i].Name).Split(' ');        // "Eat bowl"
            clips[name[0]] = new(frames, recorded[i].FrameCount, PaceOf(frames, recorded[i].FrameCount), name.Length > 1 ? name[1] : "");
            frames += recorded[i].FrameCount;
        }
        Raylib.UnloadModelAnimations(recorded, count);
        (NearShade, FarShade) = (new(bones, true), new(bones, false));
        Limbs =
        [
            Limb("head", new(0, 1.3f, 0), .46f), Limb("hips", new(0, .42f, 0), .4f), Limb("shinL", new(.09f, .05f, .04f), .16f),
            Limb("shinR", new(-.09f, .05f, .04f), .16f), Limb("foreL", new(.3f, .46f, 0), .14f), Limb("foreR", new(-.3f, .46f, 0), .14f),
        ];

        (byte, Vector3, float) Limb(string bone, Vector3 place, float radius) => ((byte)Array.IndexOf(bones, bone), place, radius);
    }

    public Clip Clip(string name)
    {
        if (clips.TryGetValue(name, out var clip)) return clip;
        App.Log.WarnOnce($"Nobody knows the clip '{name}'.");
        return clips["Idle"];
    }

    public float LengthOf(string clip) => clips.TryGetValue(clip, out var known) ? known.Frames * Render.Clip.FrameTime : 0;

    public float PaceOf(string clip) => clips.TryGetValue(clip, out var known) ? known.Pace : 0;

    /// <summary>A body or a part of what it wears, in all levels of detail.</summary>
    public Skin[]? Part(string name)
    {
        if (bodies.TryGetValue(name, out var part)) return part;
        App.Log.WarnOnce($"Nobody can wear or hold '{name}'.");
        return null;
    }

    public Look Look(string name)
    {
        if (looks.TryGetValue(name, out var look)) return look;
        App.Log.WarnOnce($"There is no body '{name}'.");
        return looks.Values.First();
    }

    void Add(string[] words)
    {
        var build = words[2].Split('x').Select(size => float.Parse(size, CultureInfo.InvariantCulture)).ToArray();
        var dyes = words[3..8].Select(Dye).ToArray();
        looks[words[0]] = new(words[1], new(build[0], build[1], build[0]), new(dyes[0], dyes[1], dyes[2], dyes[3], dyes[4]),
            [.. words[8..].Select(word => word.Split(':')).Select(part => (part[0], part.Length > 1 ? Dye(part[1]) : (Colour?)null))]);

        static Colour Dye(string hex) => Colour.Parse("#" + hex);
    }

    /// <summary>The colours of a skin, dyed once for all who share them.</summary>
    public Colour[] Colours(Skin skin, Dyes dyes)
    {
        if (dyed.TryGetValue((skin, dyes), out var known)) return known;
        var colours = (Colour[])skin.Colours.Clone();
        for (int i = 0; i < colours.Length; i++)
        {
            var c = colours[i];
            var dye = (c.A / 32) switch
            {
                0 => Colour.White, 1 => dyes.Robe, 2 => dyes.Trim, 3 => dyes.Hair, 4 => dyes.Skin, _ => dyes.Cloth,
            };
            colours[i] = new((byte)(c.R * dye.R / 255), (byte)(c.G * dye.G / 255), (byte)(c.B * dye.B / 255));
        }
        return dyed[(skin, dyes)] = colours;
    }

    /// <summary>The matrix of each bone now, from the resting body to the person's own space; two clips mix while one fades.</summary>
    public void Pose(Person person, Span<Matrix4x4> to)
    {
        Frame(person.Clip, person.Time - person.Lag).CopyTo(to);
        if (person.Fade == 0) return;
        var before = Frame(person.ClipBefore, person.TimeBefore);
        for (int i = 0; i < before.Length; i++) to[i] = Matrix4x4.Lerp(to[i], before[i], person.Fade);
    }

    /// <summary>Where a bone is in the clip, without the one that fades.</summary>
    public ref readonly Matrix4x4 Bone(Person person, int bone) => ref Frame(person.Clip, person.Time - person.Lag)[bone];

    ReadOnlySpan<Matrix4x4> Frame(string clip, float time) => poses.AsSpan(Clip(clip).At(time) * Bones, Bones);

    /// <summary>As fast as the lower foot is drawn back: who moves at that pace does not slide. 0 for clips on the spot.</summary>
    float PaceOf(int start, int count)
    {
        int left = Array.IndexOf(bones, "shinL"), right = Array.IndexOf(bones, "shinR");
        float gone = 0;
        for (int f = start; f + 1 < start + count; f++)
        {
            int standing = Foot(f, left).Y < Foot(f, right).Y ? left : right;
            gone += Foot(f, standing).Z - Foot(f + 1, standing).Z;
        }
        float pace = gone / ((count - 1) * Render.Clip.FrameTime);
        return pace > .6f ? pace : 0;

        Vector3 Foot(int frame, int bone) => Vector3.Transform(pivots[bone] with { Y = 0 }, poses[frame * Bones + bone]);
    }

    static Skin Read(Mesh mesh)
    {
        var skin = new Skin
        {
            Places = [.. mesh.VerticesAs<Vector3>().ToArray().Select(p => new Vector4(p, 1))],
            Normals = [.. mesh.NormalsAs<Vector3>().ToArray().Select(n => new Vector4(n, 0))],
            Colours = MemoryMarshal.Cast<Color, Colour>(mesh.ColorsAs<Color>()).ToArray(),
            Indices = mesh.IndicesAs<ushort>().ToArray(),
            Joints = new ushort[mesh.VertexCount],
        };
        var pairs = new List<(byte, byte, float)>();
        for (int i = 0; i < mesh.VertexCount; i++)
        {
            var pair = (mesh.BoneIds[i * 4], mesh.BoneIds[i * 4 + 1], MathF.Round(mesh.BoneWeights[i * 4], 2));
            int known = pairs.IndexOf(pair);
            if (known < 0)
            {
                known = pairs.Count;
                pairs.Add(pair);
            }
            skin.Joints[i] = (ushort)known;
        }
        skin.Pairs = [.. pairs];
        skin.Rods = [.. Enumerable.Range(0, mesh.VertexCount).GroupBy(i => mesh.BoneIds[i * 4]).Select(held =>
        {
            var places = held.Select(i => skin.Places[i].AsVector3()).OrderBy(place => place.Y).ToArray();
            return (held.Key, places[0], places[^1], places.Max(place => Distance(place, places[0], places[^1])));
        })];
        return skin;
    }

    static float Distance(Vector3 place, Vector3 low, Vector3 high)
    {
        var along = Vector3.Normalize(high - low);
        return (place - low - along * Vector3.Dot(place - low, along)).Length();
    }

    /// <summary>raylib forgets them. They are "10 school topknot": its number, the level of detail, the body.</summary>
    static string[] MeshNames(string file)
    {
        byte[] bytes = File.ReadAllBytes(file);
        using var json = JsonDocument.Parse(bytes.AsMemory(20, BitConverter.ToInt32(bytes, 12)));
        var meshes = json.RootElement.GetProperty("meshes");
        return [.. json.RootElement.GetProperty("nodes").EnumerateArray().Where(n => n.TryGetProperty("mesh", out _))
            .Select(n => meshes[n.GetProperty("mesh").GetInt32()].GetProperty("name").GetString()!)];
    }

    static string Text(sbyte* name) => new(name);

    static Matrix4x4 ToMatrix(Transform t) =>
        Matrix4x4.CreateScale(t.Scale) * Matrix4x4.CreateFromQuaternion(t.Rotation) * Matrix4x4.CreateTranslation(t.Translation);
}
