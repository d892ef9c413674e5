using System.Numerics;
using Engine;
using Engine.Render;
using Engine.Ui;

namespace Kembrel;

/// <summary>Fades that begin in the call. They are even until told otherwise.</summary>
public static class TweenExtension
{
    public static Tween DoFade(this Fade group, float value, float duration) => App.Tweens.Fade(group, value, duration);

    /// <summary>The sun hangs on no node, so its tween belongs to one that always stays.</summary>
    public static Tween DoFade(this World light, Colour value, float duration) =>
        App.Tweens.Value(CSP.LazyInst.Node, () => light.Sunlight, colour => light.Sunlight = colour, value, duration);

    /// <summary>Lets this copy of a model appear, whatever colour it had.</summary>
    public static Tween DoFade(this Model model, Colour value, float duration) =>
        App.Tweens.Value(model.Node, () => value with { A = 0 }, colour => model.Colour = colour, value, duration);
}

/// <summary>Moves, turns and sizes that begin in the call. Of two that write the same, the later one wins.</summary>
public static class TweenExtensionTransform
{
    public static Tween TweenLocalEulerAngle(this Node trans, Vector3 value, float duration) => App.Tweens.Turn(trans, value, duration);

    /// <summary>As seen from the world. The angles are plain numbers from 0 to 360: from 350 to 10 it turns back through 180.</summary>
    public static Tween TweenEulerAngle(this Node trans, Vector3 value, float duration) =>
        App.Tweens.Value(trans, trans.WorldAngles, trans.TurnTo, value, duration);

    /// <summary>The same at once.</summary>
    public static void TurnTo(this Node trans, Vector3 angles) =>
        trans.Angles = Angles(Quaternion.Inverse(Rotation(trans.Parent)) * Rotation(angles));

    /// <summary>By so much, in the world.</summary>
    public static Tween TweenMove(this Node trans, Vector3 value, float duration) =>
        App.Tweens.MoveInWorld(trans, trans.WorldPosition + value, duration);

    /// <summary>By so much, and leaves the other two axes to whoever else moves it.</summary>
    public static Tween TweenMoveY(this Node trans, float value, float duration) =>
        App.Tweens.Value(trans, () => trans.WorldPosition.Y, y => trans.WorldPosition = trans.WorldPosition with { Y = y },
            trans.WorldPosition.Y + value, duration);

    public static Tween TweenMoveOffset(this Node trans, Vector3 value, float duration) => trans.TweenMove(value, duration);

    public static Tween TweenMoveOffsetLocal(this Node trans, Vector3 offset, float duration) =>
        trans.TweenMoveLocal(trans.Position + offset, duration);

    public static Tween TweenMoveLocal(this Node trans, Vector3 to, float duration) => trans.TweenMoveLocal(trans.Position, to, duration);

    public static Tween TweenMoveLocal(this Node trans, Vector3 from, Vector3 to, float duration) =>
        App.Tweens.Value(trans, () => from, position => trans.Position = position, to, duration);

    public static Tween TweenScale(this Node trans, Vector3 value, float duration) => trans.TweenScale(trans.Scale, value, duration);

    public static Tween TweenScale(this Node trans, Vector3 from, Vector3 to, float duration) =>
        App.Tweens.Value(trans, () => from, scale => trans.Scale = scale, to, duration);

    /// <summary>How it lies in the world, for whoever shall lie alike.</summary>
    public static Vector3 WorldAngles(this Node trans) => Angles(Rotation(trans));

    const float Degree = MathF.PI / 180;

    static Quaternion Rotation(Vector3 angles) =>
        Quaternion.CreateFromYawPitchRoll(angles.Y * Degree, angles.X * Degree, angles.Z * Degree);

    static Quaternion Rotation(Node? node) => node == null ? Quaternion.Identity : Rotation(node.Parent) * Rotation(node.Angles);

    static Vector3 Angles(Quaternion rotation)
    {
        var m = Matrix4x4.CreateFromQuaternion(rotation);
        float pitch = MathF.Asin(Math.Clamp(-m.M32, -1, 1));
        // What looks straight up or down turns alike by yaw and by roll, so all of it is yaw.
        if (MathF.Abs(m.M32) > 0.999999f) return new(Positive(pitch), Positive(MathF.Atan2(-m.M13, m.M11)), 0);
        return new(Positive(pitch), Positive(MathF.Atan2(m.M31, m.M33)), Positive(MathF.Atan2(m.M12, m.M22)));

        // A hair below 0 is 0, and not 360, from where it would turn all the way back.
        static float Positive(float angle) => angle < -1e-4f ? angle / Degree + 360 : MathF.Max(angle, 0) / Degree;
    }
}
