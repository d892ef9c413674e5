using System.Numerics;
using Engine;
using Game.Core;
using Game.World;

namespace Game.Courtyard;

/// <summary>The player's hand on the school: taps things, drags the building that it holds, or else the view.</summary>
sealed class Hand(CameraRig rig) : Component
{
    static readonly Layers touched = ~((Layers)"BuildRadius" | MapMgr.Obstacles);

    Node hud = null!;
    HouseSheet sheet = null!;
    ITouch? dragged;
    Vector3 grabbed;

    protected override void OnWake()
    {
        hud = App.Templates.Make("screens/hud", App.Interface.Canvases[1]);
        var house = App.Templates.Make("screens/house", App.Interface.Canvases[2]);
        sheet = house.Get<HouseSheet>()!;
        house.Active = false;
    }

    protected override void OnEnable()
    {
        App.Gestures.Tapped += Tap;
        App.Gestures.DragStarted += Grab;
        App.Gestures.Dragged += Pull;
        App.Gestures.DragEnded += Release;
    }

    protected override void OnDisable()
    {
        App.Gestures.Tapped -= Tap;
        App.Gestures.DragStarted -= Grab;
        App.Gestures.Dragged -= Pull;
        App.Gestures.DragEnded -= Release;
    }

    protected override void OnRemove()
    {
        hud.Remove();
        sheet.Node.Remove();
    }

    void Tap(Vector2 at)
    {
        if (Under(at) is not { } thing || thing.Node.GetAbove<ITouch>() is not { } target) return;
        var row = TableManager.Instance.DB.ReactionInfoTable.All.FirstOrDefault(row => row.Tag == thing.Node.Tag);
        if (row == null) return;
        target.GetTouchOrder(row);
        if (target is BuildingItem building && GameManager.Instance.BuildingSelected == null) sheet.Open(building);
    }

    void Grab(Drag drag)
    {
        rig.Grab(drag);
        if (Under(drag.Start)?.Node.GetAbove<ITouch>() is not { } target || !target.CanDragOrder()) return;
        (dragged, grabbed) = (target, GroundAt(drag.Start));
        target.StartDrag();
    }

    void Pull(Drag drag)
    {
        if (dragged == null) rig.Pull(drag);
        else dragged.GetDragOrder(default, grabbed - GroundAt(drag.Now));
    }

    void Release(Drag drag)
    {
        dragged?.EndDrag();
        dragged = null;
    }

    static Collider? Under(Vector2 at) => App.World.Eye is { } eye ? App.Space.Hit(eye.Through(at), touched) : null;
    static Vector3 GroundAt(Vector2 at) => App.World.Eye?.Through(at).AtHeight(0) ?? default;
}
