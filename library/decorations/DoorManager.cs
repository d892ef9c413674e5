using Engine;

namespace Kembrel;

/// <summary>A door of two leaves, or of one.</summary>
public sealed class DoorManager : Component
{
    const float Angle = 90, Time = 0.5f;

    [Bind] public Node? Right, Left;

    public bool isOpen { get; private set; }

    public void OpenDoor() => Turn(true);
    public void CloseDoor() => Turn(false);

    void Turn(bool open)
    {
        isOpen = open;
        Turn(Right, open ? Angle : 0);
        Turn(Left, open ? -Angle : 0);
    }

    static void Turn(Node? leaf, float yaw)
    {
        if (leaf == null) return;
        App.Tweens.StopAll(leaf);                     // it may still be on its way to the other side
        leaf.TweenLocalEulerAngle(new(0, yaw, 0), Time).SetEase(Ease.OutQuad);
    }
}
