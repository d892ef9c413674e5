using System.Numerics;
using Engine;

namespace Kembrel;

/// <summary>Jitters as long as it is shown, and lies where it was when it is hidden.</summary>
public sealed class ShakeBehaviourScript : Component
{
    Vector3 posOrg;
    Tween? tweener;

    /// <summary>Seconds from one side to the other.</summary>
    public float duration { get; set; } = 0.2f;

    /// <summary>How far to each side.</summary>
    public float span { get; set; } = 0.25f;

    /// <summary>How often each time; 0 is for ever.</summary>
    public int loop { get; set; } = 3;

    protected override void OnEnable()
    {
        posOrg = Node.Position;
        tweener = Shake();
    }

    protected override void OnDisable() => Stop();

    public Tween Shake() => TweenMoveXZ(Node, new(span, 0, span), duration).SetLoop(loop);

    public void Stop()
    {
        if (tweener == null) return;
        tweener.Stop();
        tweener = null;
        Node.Position = posOrg;
    }

    /// <summary>Across its place, from one side to the other.</summary>
    public Tween TweenMoveXZ(Node trans, Vector3 value, float duration) => trans.TweenMoveLocal(posOrg - value, posOrg + value, duration);
}
