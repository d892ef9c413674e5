using System.Numerics;

namespace Engine;

/// <summary>A way over the <see cref="PathGrid"/>. Its owner keeps it and asks again and again with the same one.</summary>
public sealed class Route
{
    readonly List<Vector3> points = [];

    internal Vector3 From, To;
    internal PathGrid? Grid;
    internal int OnGrid;                              // so many of the points lie on free ground

    /// <summary>The corners of the way, from where it starts to exactly where it shall end; none if there is no way.</summary>
    public IReadOnlyList<Vector3> Points => points;

    public bool IsPending { get; internal set; }

    /// <summary>The last answer was a way, and nothing has been built on it since.</summary>
    public bool IsOpen => Grid != null && OnGrid > 0 && Grid.IsStillFree(this);

    /// <summary>The point that its walker makes for.</summary>
    internal int Next;

    internal void Clear()
    {
        points.Clear();
        Next = OnGrid = 0;
    }

    internal List<Vector3> Way => points;

    /// <summary>Where there is no grid one walks straight.</summary>
    internal void Set(Vector3 to)
    {
        Clear();
        points.Add(to);
    }
}
