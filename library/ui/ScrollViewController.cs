using Engine;
using Engine.Ui;

namespace Kembrel;

/// <summary>On a strip of two pages: wherever the player lets go, it comes to rest on the nearer one.</summary>
public sealed class ScrollViewController : Component
{
    const float Glide = 0.2f;                         // seconds

    protected override void OnWake()
    {
        var strip = Node.Get<Scroll>()!;
        Tween? way = null;
        strip.DragBegan += () => way?.Stop();
        strip.DragEnded += () =>
            way = App.Tweens.Value(Node, () => strip.Position, at => strip.Position = at, strip.Position < 0.5f ? 0 : 1, Glide);
    }
}
