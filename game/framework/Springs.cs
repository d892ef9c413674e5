using Engine.Ui;

namespace Game.Framework;

public static class Springs
{
    /// <summary>Comes up from a smaller size. Its neighbours keep their places.</summary>
    public static void SpringUp(this Node node, float from, float seconds, Func<float, float>? curve = null)
    {
        var box = node.Get<Box>()!;
        box.Zoom = from;
        App.Tweens.Value(node, () => box.Zoom, zoom => box.Zoom = zoom, 1, seconds).Curve = curve ?? Ease.OutPop;
    }
}
