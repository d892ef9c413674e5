namespace Game.World;

/// <summary>What the player's finger can do to a thing in the world.</summary>
public interface ITouch
{
    /// <summary>A tap. The row is that of the tag which was hit.</summary>
    void GetTouchOrder(ReactionInfo info);

    /// <summary>A drag that begins here moves the thing and not the camera.</summary>
    bool CanDragOrder() => false;

    void StartDrag() { }

    /// <summary>Two places whose difference is how far the ground went along under the finger since the drag began.</summary>
    void GetDragOrder(Vector3 startPos, Vector3 endPos) { }

    void EndDrag() { }
}

public static class ReactionInfoExtension
{
    public static string[] Commands(this ReactionInfo row) =>
        row.ClickType == 1 ? row.Reaction.Split('|', StringSplitOptions.RemoveEmptyEntries) : [];
}
