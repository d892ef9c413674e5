using Game.World;

namespace Game.Characters;

/// <summary>The bubble over somebody who can be cheered up.</summary>
sealed class RoleInteractive : Component, ITouch, IFrame
{
    const float Outwards = 1.5f;                      // for each cell from the middle

    public BaseRole? Role { get; set; }

    protected override void OnWake()
    {
        Node.Layer = "Effect";
        Node.Tag = DB.ReactionInfoTable.FindByType(TouchTarget.interactive)!.Tag;
        Node.Add(new Collider { Centre = new(0, 1, 0), Size = new(1.8f), IsRound = true });
    }

    /// <summary>Two who share a bench or a board sit close: their bubbles lean outwards, so that each can be seen and tapped.</summary>
    public void Frame()
    {
        if (Role?.House is not { } house) return;
        var along = Vector3.TransformNormal(Vector3.UnitX, house.GoMesh.World);
        var head = Node.Parent!.WorldPosition with { Y = Node.WorldPosition.Y };
        Node.WorldPosition = head + Outwards * Vector3.Dot(head - house.GoMesh.WorldPosition, along) * along;
    }

    /// <summary>It pays once, however fast one taps.</summary>
    public void GetTouchOrder(ReactionInfo info)
    {
        if (info.Commands() is not [_, ..] commands) return;
        int? sent = Array.Find(commands, command => command.StartsWith("2_")) is { } order ? int.Parse(order[2..]) : null;
        if (commands.Contains("4_1") && Role?.BeCheered(sent ?? StudentMind.Hub) == true)
            EffectMgr.Instance.ShowEffectById(Role.ThanksEffect, Node.Parent!, Node.Position);
        else if (sent is { } state) Role?.ChangeAI(state);
        (Role?.Body as RoleBody)?.PutOut(Node);
        Role = null;
    }
}
