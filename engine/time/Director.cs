using Engine.Render;

namespace Engine;

/// <summary>
/// Plays a <see cref="Engine.Timeline"/> with those who are bound to its tracks. Places and directions are those below the node
/// on which each of them hangs; heights are left alone.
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

    /// <summary>Begins again at the end, instead of stopping there.</summary>
    public bool Loops { get; set; }
    public float Speed { get; set; } = 1;
    public bool IsPlaying { get; private set; }

    /// <summary>It has come to its end, or was stopped.</summary>
    public event Action? Stopped;

    /// <summary>A track to which nobody is bound goes by unseen.</summary>
    public void Bind(int track, Node? node) => bound[track] = node;
    public Node? Bound(int track) => bound[track];

    /// <summary>From the beginning. The first keys are played in this call.</summary>
    public void Play()
    {
        if (!IsLive || Timeline == null) return;
        IsPlaying = true;
        Begin(0);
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
        if (over && Loops && end > 0) Begin(time % end);
        Show();
        if (over && !Loops) Stop();
    }

    void Begin(double at)
    {
        time = at;
        Array.Clear(reached);
    }

    void Show()
    {
        for (int i = 0; i < bound.Length; i++)
            if (bound[i] is { Exists: true } node) Show(node, Timeline!.Tracks[i].Keys, ref reached[i]);
    }

    void Show(Node node, List<Timeline.Key> keys, ref int next)
    {
        for (; next < keys.Count && keys[next].Time <= time; next++)
            if (keys[next].Clip is { } clip) node.GetBelow<Person>()?.Play(clip, true);
        if (next == 0) return;
        var key = keys[next - 1];
        float? yaw = key.Yaw;
        if (key.Place is { } place)
        {
            if (next < keys.Count && keys[next].Place is { } goal && goal != place)
            {
                var way = goal - place;
                place += way * (float)((time - key.Time) / (keys[next].Time - key.Time));
                yaw ??= MathF.Atan2(way.X, way.Y) * 180 / MathF.PI;
            }
            node.Position = new(place.X, node.Position.Y, place.Y);
        }
        if (yaw is { } angle) node.Yaw = angle;
    }
}
