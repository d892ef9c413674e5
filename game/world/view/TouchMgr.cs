namespace Game.World;

/// <summary>
/// Brings taps and drags to the things in the world. What can be touched wears a tag of the reaction table, and answers through
/// <see cref="ITouch"/>. A drag that nothing wants pans the view, a pinch zooms it.
/// </summary>
public sealed class TouchMgr : Mgr<TouchMgr>
{
    const float PixelsToHeight = 0.25f;
    const float Threshold = 1;                        // cells that the ground must go along before the view moves

    static readonly Layers untouched = "BuildRadius" | MapMgr.Obstacles | Scenery.Screens;
    static readonly Layers pickups = "EffectPickUp";
    static readonly Layers touched = ~untouched, arranged = ~(untouched | pickups);                         // coins are not in the way then

    readonly Dictionary<string, ReactionInfo> tagDict = [];
    readonly Collider[] colliders = new Collider[20];
    ITouch? touchTarget;
    Vector3 grabbed;                                  // the ground under the finger when the drag began
    bool isPanning;
    double tapsFrom, dragsFrom;                       // when they count again after a pinch

    static CameraController Camera => CameraController.Instance;

    public override void Init()
    {
        foreach (var row in DB.ReactionInfoTable.All) tagDict[row.Tag] = row;
        var gestures = App.Gestures;
        gestures.Tapped += OnTap;
        gestures.DragStarted += OnDragStart;
        gestures.Dragged += OnDrag;
        gestures.DragEnded += _ => EndDragTarget();
        gestures.Pinched += OnPinch;
        gestures.PinchEnded += OnPinchEnd;
    }

    void OnTap(Vector2 at)
    {
        if (App.Time.Now < tapsFrom || Under(at) is not { } thing || !tagDict.TryGetValue(thing.Node.Tag, out var row)) return;
        GetTargetInterface(thing.Node)?.GetTouchOrder(row);
    }

    /// <summary>Taps everything of a tag that lies around a place.</summary>
    public void GetTouchTarget(Vector3 pos, string target, Layers layer)
    {
        if (!tagDict.TryGetValue(target, out var row)) return;
        int count = App.Space.FindInBall(pos, GlobalSetting.PickRadius, layer, colliders);
        for (int i = 0; i < count; i++)
            if (colliders[i].Node.Tag == target) GetTargetInterface(colliders[i].Node)?.GetTouchOrder(row);
    }

    /// <summary>A building or a plot is found from any part of it, a visitor from what carries them.</summary>
    static ITouch? GetTargetInterface(Node thing) => thing.GetAbove<ITouch>() ?? thing.GetBelow<ITouch>();

    void OnDragStart(Drag drag)
    {
        Camera.Hold();
        grabbed = GroundAt(drag.Start) ?? default;
        isPanning = false;
        if (Under(drag.Start) is not { } thing || !tagDict.ContainsKey(thing.Node.Tag)) return;
        if (GetTargetInterface(thing.Node) is not { } target || !target.CanDragOrder()) return;
        touchTarget = target;
        target.StartDrag();
    }

    void OnDrag(Drag drag)
    {
        if (App.Time.Now < dragsFrom || GroundAt(drag.Start) is not { } from || GroundAt(drag.Now) is not { } to) return;
        var pos = Camera.GetPos();
        if (touchTarget != null) touchTarget.GetDragOrder(pos, pos + grabbed - to);
        else if (isPanning |= Vector3.Distance(from, to) >= Threshold) Camera.MoveTo(pos + grabbed - to);
    }

    void EndDragTarget()
    {
        var target = touchTarget;
        touchTarget = null;
        target?.EndDrag();
    }

    /// <summary>Fingers that part are not meant to tap or drag anything, and for a moment after that neither.</summary>
    void OnPinch(float pixels)
    {
        if (App.Pointer.IsDown) tapsFrom = dragsFrom = double.PositiveInfinity;       // the wheel has no fingers to lift
        Camera.MoveOnPinch(pixels * PixelsToHeight, App.Pointer.Position);
    }

    void OnPinchEnd(Vector2 at)
    {
        int[] shielding = GlobalSetting.ShieldingTime;
        dragsFrom = App.Time.Now + shielding[0] / 1000.0;
        tapsFrom = App.Time.Now + shielding[1] / 1000.0;
    }

    /// <summary>
    /// What is in the hand comes first, whatever stands before it. Then coins: one sees them over the fences and between the posts of a
    /// house, where a tap would meet the house.
    /// </summary>
    static Collider? Under(Vector2 at)
    {
        if (App.World.Camera is not { } eye) return null;
        var (ray, hand) = (eye.Through(at), GameManager.Instance);
        return (hand.BuildingSelected != null ? App.Space.Hit(ray, InHand.Layer) : null) ??
            (hand.IsLayoutEditor ? App.Space.Hit(ray, arranged) : App.Space.Hit(ray, pickups) ?? App.Space.Hit(ray, touched));
    }

    /// <summary>Nothing above the horizon, where a finger can get outside the window.</summary>
    static Vector3? GroundAt(Vector2 at) => App.World.Camera?.Through(at).AtHeight(0);
}
