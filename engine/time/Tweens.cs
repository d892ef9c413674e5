using System.Numerics;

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
        Start(new ValueTween<Vector3>(node, () => node.Position, p => node.Position = p, to, Vector3.Lerp, seconds));

    /// <summary>Leaves the other two axes to whoever else moves the node.</summary>
    public Tween MoveY(Node node, float to, float seconds) =>
        Value(node, () => node.Position.Y, y => node.Position = node.Position with { Y = y }, to, seconds);

    public Tween MoveInWorld(Node node, Vector3 to, float seconds) =>
        Start(new ValueTween<Vector3>(node, () => node.WorldPosition, p => node.WorldPosition = p, to, Vector3.Lerp, seconds));

    /// <summary>The angles are plain numbers: from 350 to 10 the node turns back through 180.</summary>
    public Tween Turn(Node node, Vector3 to, float seconds) =>
        Start(new ValueTween<Vector3>(node, () => node.Angles, a => node.Angles = a, to, Vector3.Lerp, seconds));

    public Tween Scale(Node node, Vector3 to, float seconds) =>
        Start(new ValueTween<Vector3>(node, () => node.Scale, s => node.Scale = s, to, Vector3.Lerp, seconds));

    /// <summary>Any number that belongs to a node, such as an alpha. Numbers never overshoot, whatever the curve.</summary>
    public Tween Value(Node node, Func<float> get, Action<float> set, float to, float seconds) =>
        Start(new ValueTween<float>(node, get, set, to, betweenFloats, seconds));

    /// <summary>Any colour or other vector that belongs to a node.</summary>
    public Tween Value(Node node, Func<Vector4> get, Action<Vector4> set, Vector4 to, float seconds) =>
        Start(new ValueTween<Vector4>(node, get, set, to, Vector4.Lerp, seconds));

    /// <summary>Plays tweens that were just started one after the other. Loops and callbacks are those of the whole.</summary>
    public Tween Sequence(params Tween[] steps) => Start(new Sequence(steps));

    /// <summary>Stops every tween of a node, or of whoever else was made its owner.</summary>
    public void StopAll(object owner)
    {
        for (int i = 0; i < running.Count; i++)
            if (running[i].Owner == owner) running[i].Stop();
    }

    /// <summary>Each tween is listed once, however often it is started again.</summary>
    internal void Enter(Tween tween)
    {
        if (tween.IsEntered) return;
        tween.IsEntered = true;
        running.Add(tween);
    }

    internal void Frame()
    {
        int left = 0;
        for (int i = 0; i < running.Count; i++)       // what is started during the pass moves in the same pass
        {
            var tween = running[i];
            if (tween.Advance(App.Time.SmoothDelta)) running[left++] = tween;
            else tween.IsEntered = false;
        }
        running.RemoveRange(left, running.Count - left);
    }

    Tween Start(Tween tween)
    {
        Enter(tween);
        return tween;
    }
}
