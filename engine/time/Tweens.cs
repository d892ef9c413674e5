using System.Numerics;
using Engine.Render;

namespace Engine;

/// <summary>
/// Starts the tweens and moves them once a frame, in the order of their start: where two write the same value, the later
/// one wins. The start value is read in the call, the first new value is written in the next pass.
/// </summary>
public sealed class Tweens
{
    static readonly Func<float, float, float, float> betweenFloats = (from, to, x) => float.Lerp(from, to, Math.Clamp(x, 0, 1));

    readonly List<Tween> running = [];

    public Tween Move(Node node, Vector3 to, float seconds) =>
        Value(node, () => node.Position, p => node.Position = p, to, seconds);

    /// <summary>Leaves the other two axes to whoever else moves the node.</summary>
    public Tween MoveY(Node node, float to, float seconds) =>
        Value(node, () => node.Position.Y, y => node.Position = node.Position with { Y = y }, to, seconds);

    public Tween MoveInWorld(Node node, Vector3 to, float seconds) =>
        Value(node, () => node.WorldPosition, p => node.WorldPosition = p, to, seconds);

    /// <summary>The angles are plain numbers: from 350 to 10 the node turns back through 180.</summary>
    public Tween Turn(Node node, Vector3 to, float seconds) =>
        Value(node, () => node.Angles, a => node.Angles = a, to, seconds);

    public Tween Scale(Node node, Vector3 to, float seconds) =>
        Value(node, () => node.Scale, s => node.Scale = s, to, seconds);

    public Tween Fade(Ui.Fade fade, float to, float seconds) =>
        Value(fade.Node, () => fade.Alpha, alpha => fade.Alpha = alpha, to, seconds);

    /// <summary>Any number that belongs to a node. Numbers never overshoot, whatever the curve.</summary>
    public Tween Value(Node node, Func<float> get, Action<float> set, float to, float seconds) =>
        Value(node, get, set, to, betweenFloats, seconds);

    public Tween Value(Node node, Func<Vector3> get, Action<Vector3> set, Vector3 to, float seconds) =>
        Value(node, get, set, to, Vector3.Lerp, seconds);

    public Tween Value(Node node, Func<Colour> get, Action<Colour> set, Colour to, float seconds) =>
        Value(node, get, set, to, Colour.Mix, seconds);

    /// <summary>Anything else, for whoever knows what lies between two of its kind.</summary>
    public Tween Value<T>(Node node, Func<T> get, Action<T> set, T to, Func<T, T, float, T> between, float seconds) =>
        Start(new ValueTween<T>(node, get, set, to, between, seconds));

    /// <summary>Plays one from its beginning once more, even if it is over.</summary>
    public Tween Again(Tween tween)
    {
        tween.Rewind();
        return tween.IsRunning ? tween : Start(tween);
    }

    /// <summary>Plays tweens that were just started one after the other. Loops and callbacks are those of the whole.</summary>
    public Tween Sequence(params Tween[] steps) =>
        Start(new Sequence(steps.Length > 0 ? steps : throw new ArgumentException("A sequence needs a step.", nameof(steps))));

    /// <summary>Stops every tween of a node, or of whoever else was made its owner.</summary>
    public void StopAll(object owner)
    {
        for (int i = 0; i < running.Count; i++)
            if (running[i].Owner == owner) running[i].Stop();
    }

    internal void Frame()
    {
        int left = 0;
        for (int i = 0; i < running.Count; i++)       // what is started during the pass moves in the same pass
        {
            var tween = running[i];
            tween.IsRunning = tween.Advance(App.Time.SmoothDelta);
            if (tween.IsRunning) running[left++] = tween;
        }
        running.RemoveRange(left, running.Count - left);
    }

    Tween Start(Tween tween)
    {
        running.Add(tween);
        tween.IsRunning = true;
        return tween;
    }
}
