using System.Numerics;

namespace Kembrel;

// Notes for an editor that shows components: how to offer what they mark. The library itself does nothing with them.

/// <summary>A button that calls the method.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class BtnAttribute(string? name, bool onlyWhenPlaying) : Attribute
{
    public BtnAttribute(bool onlyWhenPlaying = false) : this(null, onlyWhenPlaying) { }

    public string? Name { get; } = name;
    public bool OnlyWhenPlaying { get; } = onlyWhenPlaying;
}

/// <summary>A component to choose.</summary>
public sealed class CompAttribute : Attribute;

/// <summary>An ease to choose, by its curve, and if wanted by something that moves along it.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class EaseDetailAttribute(bool showMotion = false) : Attribute
{
    public bool showMotion { get; } = showMotion;
}

/// <summary>Two numbers, each with its own range.</summary>
public sealed class Vector2RangeAttribute(float xMin, float yMin, float xMax, float yMax) : Attribute
{
    public Vector2RangeAttribute() : this(1, 1) { }
    public Vector2RangeAttribute(float xMax, float yMax) : this(0, 0, xMax, yMax) { }

    public float XMin { get; } = xMin;
    public float XMax { get; } = xMax;
    public float YMin { get; } = yMin;
    public float YMax { get; } = yMax;

    /// <summary>How far along its range a value lies: 0 at the beginning, 1 at the end, and beyond them outside.</summary>
    public float RateX(float x) => Rate(x, XMin, XMax);
    public float RateY(float y) => Rate(y, YMin, YMax);

    static float Rate(float value, float min, float max) => float.IsInfinity(max) ? 0 : max == min ? 1 : (value - min) / (max - min);
}

/// <summary>A point to set on a plate.</summary>
public sealed class Vector2PlateAttribute(float xMin, float yMin, float xMax, float yMax) : Attribute
{
    public Vector2PlateAttribute() : this(0, 0, 0, 0) { }

    public readonly Vector2 minValue = new(xMin, yMin), maxValue = new(xMax, yMax);
}

/// <summary>An id out of a segment.</summary>
public sealed class IdsAttribute(uint segStart, uint segEnd) : Attribute
{
    public uint SegStart { get; } = segStart;
    public uint SegEnd { get; } = segEnd;
}

/// <summary>The id of a resource, from the beginning of its segment on.</summary>
public sealed class CrIdAttribute(uint segStart) : Attribute
{
    public uint SegStart { get; } = segStart;
}
