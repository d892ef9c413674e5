/*
 * Supplies a fade when the base class wakes without a motion.
 */
namespace Kembrel;

/// <summary>A ground that fades in.</summary>
public sealed class DPanelGround : DPanel<MotionTweenAlphaFrom>
{
    /// <summary>
    /// A fade already on the node keeps its own values.
    /// </summary>
    public override MotionTweenAlphaFrom CreateDefaultMotionComponents() => motion = Node.Get<MotionTweenAlphaFrom>()
        ?? Node.Add(new MotionTweenAlphaFrom { startAlphaRate = 0.4f, durationShow = 0.3f });
}
