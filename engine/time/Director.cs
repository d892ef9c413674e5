using System.Numerics;
using Engine.Render;

namespace Engine;

/// <summary>
/// Plays a <see cref="Engine.Timeline"/> with those who are bound to its tracks. Places and directions are those below the node
/// on which each of them hangs, or on the stage, if there is one; heights are left alone.
/// </summary>
public sealed class Director : Component, IFrame
{
    Node?[] bound = [];
    int[] reached = [];                               // so many keys of each track
    double time;

    /// <summary>Another one stops what plays, and binds nobody yet.</summary>
    public Timeline? Timeline
    {
        get;
        set
        {
            Stop();
            field = value;
            (bound, reached) = (new Node?[value?.Tracks.Count ?? 0], new int[value?.Tracks.Count ?? 0]);
        }
    }

    /// <summary>Where it plays, when those who play live elsewhere.</summary>
    public Node? Stage { get; set; }

    /// <summary>Begins again at the end, instead of stopping there.</summary>
    public bool Loops { get; set; }
    public float Speed { get; set; } = 1;
    public bool IsPlaying { get; private set; }

    /// <summary>A key has words for somebody to say.</summary>
    public event Action<(Node Who, string Words)>? Said;

    /// <summary>It has come to its end, or was stopped.</summary>
    public event Action? Stopped;

    /// <summary>A track to which nobody is bound is left out.</summary>
    public void Bind(int track, Node? node) => bound[track] = node;
    /// <summary>From the beginning, or from a later second on. The first keys are played in this call.</summary>
    public void Play(double from = 0)
    {
        if (!IsLive || Timeline == null) return;
        IsPlaying = true;
        GoTo(from);
        Show();
    }

    public void Stop()
    {
        if (!IsPlaying) return;
        IsPlaying = false;
        Stopped.Tell();
    }

    protected override void OnDisable() => Stop();

    public void Frame()
    {
        if (!IsPlaying) return;
        time += App.Time.Delta * Speed;
        float end = Timeline!.Duration;
        bool over = time >= end;
        if (over && Loops && end > 0) GoTo(time % end);
        Show();
        if (over && !Loops) Stop();
    }

    static float Heading(Node? node) => node == null ? 0 : MathF.Atan2(node.Forward.X, node.Forward.Z) * 180 / MathF.PI;

    void GoTo(double second)
    {
        time = second;
        Array.Clear(reached);
    }

    void Show()
    {
        for (int i = 0; i < bound.Length; i++)
            if (bound[i] is { Exists: true } node) Follow(node, Timeline!.Tracks[i].Keys, ref reached[i]);
    }

    /// <param name="isOver">The next key has begun, too: only what lasts still counts.</param>
    void Act(Node node, in Timeline.Key key, bool isOver)
    {
        if (node.GetBelow<Person>() is { } person)
        {
            person.Speed = Speed;
            if (key.Clip != null) person.Play(key.Clip, true);
            if (key.Holds != null) person.Holds = key.Holds;
            if (key.Wears != null) person.Wears = key.Wears;
        }
        if (isOver) return;
        if (key.Shows != null) Spark(node, key.Shows);
        if (key.Says != null) Said.Tell((node, key.Says));
    }

    /// <summary>An effect that the node already has is played again.</summary>
    static void Spark(Node node, string effect)
    {
        foreach (var component in node.Components)
            if (component is Particles known && known.Effect == effect)
            {
                known.Play();
                return;
            }
        node.Add(new Particles(effect));
    }

    void Follow(Node node, List<Timeline.Key> keys, ref int next)
    {
        for (; next < keys.Count && keys[next].Time <= time; next++)
            Act(node, keys[next], isOver: next + 1 < keys.Count && keys[next + 1].Time <= time);
        if (keys.Count == 0) return;
        var key = keys[Math.Max(0, next - 1)];        // who begins later waits where that will be
        float? yaw = key.Yaw;
        if (key.Place is { } place)
        {
            if (next > 0 && next < keys.Count && keys[next].Place is { } goal && goal != place)
            {
                var way = goal - place;
                place += way * (float)((time - key.Time) / (keys[next].Time - key.Time));
                yaw ??= MathF.Atan2(way.X, way.Y) * 180 / MathF.PI;
            }
            if (Stage == null) node.Position = new(place.X, node.Position.Y, place.Y);
            else node.WorldPosition = Vector3.Transform(new(place.X, 0, place.Y), Stage.World) with { Y = node.WorldPosition.Y };
        }
        if (yaw is { } angle) node.Yaw = Stage == null ? angle : angle + Heading(Stage) - Heading(node.Parent);
    }
}
