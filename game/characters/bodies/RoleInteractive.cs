using Game.World;

namespace Game.Characters;

/// <summary>The bubble over somebody who can be cheered up.</summary>
sealed class RoleInteractive : Component, ITouch
{
    public BaseRole? Role { get; set; }

    protected override void OnWake()
    {
        Node.Layer = "Effect";
        Node.Tag = DB.ReactionInfoTable.FindByType(TouchTarget.interactive)!.Tag;
        Node.Add(new Collider { Centre = new(0, 1, 0), Size = new(1.8f), IsRound = true });
    }

    /// <summary>It pays once, however fast one taps.</summary>
    public void GetTouchOrder(ReactionInfo info)
    {
        if (Role?.BeCheered() == true) EffectMgr.Instance.ShowEffectById(Role.ThanksEffect, Node.Parent!, Node.Position);
        (Role?.Body as RoleBody)?.PutOut(Node);
        Role = null;
    }
}
