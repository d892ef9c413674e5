using System.Numerics;
using Raylib_cs;

namespace Engine.Render;

/// <summary>A model as the graphics card has it, and the room it takes.</summary>
sealed class Shape
{
    public readonly List<Solid> Solids = [];
    public readonly List<Placed> Still = [];          // the copies that belong to the kept picture

    /// <summary>Half the size where it touches the ground, and the ball and the box around all of it.</summary>
    public Vector2 Foot;
    public Vector3 Centre, Low, High;
    public float Radius;
}

/// <summary>One copy of a shape in the world.</summary>
sealed class Placed(Shape shape)
{
    public const int Settling = 8;                    // frames without a change after which it belongs to the picture again

    public readonly Shape Shape = shape;
    public Matrix4x4 At;
    public Colour Colour;
    public string Name = "";
    public bool CastsShadow, IsSeen, ShinesThrough;
    public bool IsStill, IsPainted;                   // part of the still world; and of the picture of it, which follows some frames later
    public int Rest;

    /// <summary>What the shader gets: the matrix has a column to spare for the colour.</summary>
    public Matrix4x4 Copy;

    public Vector3 Centre;
    public float Radius;

    public void Put(Matrix4x4 at, Colour colour)
    {
        (At, Colour) = (at, colour);
        Copy = at with { M14 = Light(colour.R), M24 = Light(colour.G), M34 = Light(colour.B), M44 = colour.A / 255f };
        Centre = Vector3.Transform(Shape.Centre, at);
        Radius = Shape.Radius * MathF.Max(new Vector3(at.M11, at.M12, at.M13).Length(), new Vector3(at.M21, at.M22, at.M23).Length());
        static float Light(byte part) => part / 255f * (part / 255f);
    }

    /// <summary>Where it stands on the ground; nowhere for things on a floor or in the air.</summary>
    public Area Foot
    {
        get
        {
            if (MathF.Abs(At.M42) > .05f) return default;
            var half = Shape.Foot;
            var x = MathF.Abs(At.M11) * half.X + MathF.Abs(At.M31) * half.Y;
            var z = MathF.Abs(At.M13) * half.X + MathF.Abs(At.M33) * half.Y;
            return new(At.M41 - x, At.M43 - z, 2 * x, 2 * z);
        }
    }
}

/// <summary>The shapes by name, read from their files when they are first seen.</summary>
sealed class Shapes(string content)
{
    readonly Dictionary<string, Shape?> all = [];

    /// <summary>A place may have its own model. In winter a model gives way to its twin "name-bare", if it has one.</summary>
    public Shape? Find(string name, Season season)
    {
        foreach (string form in (string[])(season.Bare ? [name + "-bare", name] : [name]))
            if ((Load(Path.Combine("maps", season.Place, form)) ?? Load(Path.Combine("models", form))) is { } shape) return shape;
        App.Log.WarnOnce($"There is no model '{name}'.");
        return null;
    }

    Shape? Load(string name)
    {
        if (all.TryGetValue(name, out var known)) return known;
        string file = Path.Combine(content, name + ".glb");
        return all[name] = File.Exists(file) ? Read(file, name) : null;
    }

    static unsafe Shape? Read(string file, string name)
    {
        var model = Raylib.LoadModel(file);
        if (model.MeshCount == 0)
        {
            App.Log.WarnOnce($"The model '{name}' cannot be read.");
            return null;
        }
        var shape = new Shape();
        Vector3 low = new(float.MaxValue), high = new(float.MinValue);
        for (int i = 0; i < model.MeshCount; i++)
            foreach (var p in model.Meshes[i].VerticesAs<Vector3>())
            {
                (low, high) = (Vector3.Min(low, p), Vector3.Max(high, p));
                if (p.Y < .3f) shape.Foot = Vector2.Max(shape.Foot, new(MathF.Abs(p.X), MathF.Abs(p.Z)));
            }
        (shape.Low, shape.High) = (low, high);
        if (low.Y < -1) shape.Foot = default;         // it hangs from the edge of the land
        shape.Centre = (low + high) / 2;
        shape.Radius = Vector3.Distance(low, high) / 2;
        for (int i = 0; i < model.MeshCount; i++) shape.Solids.Add(new(model.Meshes[i]));
        return shape;
    }
}
