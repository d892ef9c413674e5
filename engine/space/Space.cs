using System.Numerics;

namespace Engine;

/// <summary>
/// Who is where: answers what a ray hits and what lies within a ball. What is hidden, or has shrunk to scale 0,
/// is never found.
/// </summary>
public sealed class Space
{
    readonly List<Collider> colliders = [];

    /// <summary>The ground for walking: the grid enabled last.</summary>
    public PathGrid? Paths { get; internal set; }

    internal List<Collider> Colliders => colliders;

    /// <summary>The first thing that the ray enters.</summary>
    public Collider? Hit(Ray ray, Layers layers)
    {
        Collider? first = null;
        float nearest = float.PositiveInfinity;
        foreach (var collider in colliders)
        {
            if (!layers.Has(collider.Node.Layer) || collider.Extent.IsEmpty) continue;
            float at = collider.Extent.EnteredBy(ray);
            if (at < nearest) (first, nearest) = (collider, at);
        }
        return first;
    }

    /// <summary>Fills the buffer with what lies within the ball, the nearest first, and says how many there are.</summary>
    public int FindInBall(Vector3 centre, float radius, Layers layers, Span<Collider> found)
    {
        var ball = new Extent(centre, centre, radius);
        int count = 0;
        foreach (var collider in colliders)
        {
            if (!layers.Has(collider.Node.Layer) || collider.Extent.IsEmpty || !ball.Touches(collider.Extent)) continue;
            float distance = Distance(collider);
            int at = count;
            while (at > 0 && Distance(found[at - 1]) > distance) at--;
            if (at == found.Length) continue;
            if (count < found.Length) count++;
            found[at..(count - 1)].CopyTo(found[(at + 1)..]);
            found[at] = collider;
        }
        return count;

        float Distance(Collider collider) => Vector3.DistanceSquared(collider.Extent.Centre, centre);
    }

    internal void Add(Collider collider) => colliders.Add(collider);
    internal void Remove(Collider collider) => colliders.Remove(collider);
}
