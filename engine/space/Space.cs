using System.Numerics;

namespace Engine;

/// <summary>
/// Who is where: answers what a ray hits and what lies within a ball or a box. What is hidden, or has shrunk to scale 0,
/// is never found.
/// </summary>
public sealed class Space
{
    readonly List<Collider> colliders = [];
    readonly List<Trigger> triggers = [];
    readonly List<Body> bodies = [];
    readonly List<(Trigger Trigger, Collider Body, bool Enters)> changes = [];
    int pass;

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
    public int FindInBall(Vector3 centre, float radius, Layers layers, Span<Collider> found) =>
        Find(new(centre, centre, radius), layers, found);

    /// <summary>Like <see cref="FindInBall"/>, in a box along the axes.</summary>
    public int FindInBox(Vector3 centre, Vector3 size, Layers layers, Span<Collider> found) =>
        Find(Extent.Box(centre, size), layers, found);

    int Find(Extent where, Layers layers, Span<Collider> found)
    {
        int count = 0;
        foreach (var collider in colliders)
        {
            if (!layers.Has(collider.Node.Layer) || collider.Extent.IsEmpty || !where.Touches(collider.Extent)) continue;
            float distance = Distance(collider);
            int at = count;
            while (at > 0 && Distance(found[at - 1]) > distance) at--;
            if (at == found.Length) continue;
            if (count < found.Length) count++;
            found[at..(count - 1)].CopyTo(found[(at + 1)..]);
            found[at] = collider;
        }
        return count;

        float Distance(Collider collider) => Vector3.DistanceSquared(collider.Extent.Centre, where.Centre);
    }

    internal void Add(Collider collider) => colliders.Add(collider);
    internal void Remove(Collider collider) => colliders.Remove(collider);
    internal void Add(Trigger trigger) => triggers.Add(trigger);
    internal void Remove(Trigger trigger) => triggers.Remove(trigger);

    /// <summary>Looks first and tells then, because listeners may change anything.</summary>
    internal void FixedStep()
    {
        var noticed = new Layers(0);
        foreach (var trigger in triggers) noticed |= trigger.Layers;
        bodies.Clear();
        foreach (var collider in colliders)
            if (noticed.Has(collider.Node.Layer)) bodies.Add(new(collider.Extent, collider.Node.Layer, collider));

        foreach (var trigger in triggers) trigger.FindChanges(bodies, ++pass, changes);
        for (int i = 0; i < changes.Count; i++)
        {
            var (trigger, body, enters) = changes[i];
            if (enters) trigger.Enter(body);
            else trigger.Leave(body);
        }
        changes.Clear();
    }
}
