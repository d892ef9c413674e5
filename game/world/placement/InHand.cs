namespace Game.World;

/// <summary>
/// A building in the player's hand: it hangs under the finger over the nearest step of ground, turns, and knows where it came from. Its place
/// in the save stays the old one until it lands, so whoever leaves the game now loses nothing.
/// </summary>
public sealed class InHand(BuildingItem building) : Component, ITouch, IFrame
{
    const float Glide = 0.14f, Turning = 0.2f;        // seconds
    const float Lift = 0.2f;                          // cells between the ground and the plate
    const float Tall = 5;                             // cells of air over the ground that take the finger
    const float Settling = 18, Near = 0.01f;          // how fast it comes to rest over its ground, as a rate per second; cells

    /// <summary>Whatever lies on it is in the hand, and the finger finds it before everything else.</summary>
    public static readonly Layers Layer = "InHand";

    readonly Footing footing = building.Footing;
    Node grip = null!;
    Plate plate = null!;
    Layers before;
    Tween? glide;
    Vector2 grabbed;                                  // where its middle was when the finger took it
    Vector2 touched;                                  // where in the window that was
    Vector2? pulled;                                  // where the finger wants it now

    /// <summary>Where it stood when it was picked up.</summary>
    public (Vector2 Cell, int Rotate) Home { get; } = (building.Footing.Cell, building.Footing.Rotate);

    /// <summary>The buttons over it.</summary>
    public UIInfo Panel { get; private set; } = null!;

    /// <summary>In cells, as it is turned now.</summary>
    public Vector2 Size => footing.Size;

    /// <summary>It may stand where it is.</summary>
    public bool Landable { get; private set; }

    protected override void OnWake()
    {
        before = building.GoMesh.Layer;
        building.GoMesh.Layer = Layer;
        grip = new("Grip", Node) { Layer = Layer, Tag = building.GoMesh.Tag };
        grip.Add(new Collider { Centre = new(0, Tall / 2, 0), Size = new(building.Record.TileX, Tall, building.Record.TileZ) });
        plate = new Node("BuildingGrid", Node).Add(new Plate(building));
        building.Node.WorldPosition = Place;
        building.Face();
        Panel = UIInfo.Open(building);
        CheckLandable();
    }

    protected override void OnRemove()
    {
        glide?.Stop();
        grip.Remove();
        plate.Node.Remove();
        Panel.CloseUIInfo();
        building.GoMesh.Layer = before;
        building.GoMesh.Position = building.GoMesh.Position with { X = 0, Z = 0 };
    }

    // ---- under the finger ----

    public void GetTouchOrder(ReactionInfo info) { }
    public bool CanDragOrder() => true;

    public void StartDrag()
    {
        pulled = grabbed = footing.Centre;
        touched = App.Pointer.Position;
    }

    public void EndDrag() => pulled = null;

    /// <summary>The ground goes the other way: it is pulled along under the finger.</summary>
    public void GetDragOrder(Vector3 startPos, Vector3 endPos)
    {
        if (building.InHand == this) Pull(grabbed + new Vector2(startPos.X - endPos.X, startPos.Z - endPos.Z));      // else Escape let it go
    }

    void Pull(Vector2 middle)
    {
        var (map, before) = (MapMgr.Instance, footing.Cell);
        pulled = middle = Vector2.Clamp(middle, Vector2.Zero, map.GetMapSize());
        var corner = middle - Size / 2;
        map.MoveUnitToWorldPos(new(corner.X, 0, corner.Y), this);
        if (footing.Cell != before) AudioMgr.Instance.Play("build-step");
    }

    /// <summary>The house itself stays exactly under the finger, and the view goes along at the window's edge.</summary>
    public void Frame()
    {
        var mesh = building.GoMesh;
        if (pulled != null)
        {
            if (InView.Follow(App.Pointer.Position, touched) is var along && along != default) Pull(pulled.Value + along);
            Hang();
            return;
        }
        var off = mesh.Position with { Y = 0 };
        if (off == default) return;
        off = off.Length() < Near ? default : off * MathF.Exp(-Settling * App.Time.Delta);
        mesh.Position = off with { Y = mesh.Position.Y };
    }

    void Hang()
    {
        if (pulled is { } middle) building.GoMesh.WorldPosition = new(middle.X, building.GoMesh.WorldPosition.Y, middle.Y);
    }

    // ---- over the cells ----

    public void SetCell(Vector2 cell)
    {
        if (cell == footing.Cell) return;
        footing.Cell = cell;
        MoveThere(Glide);
        CheckLandable();
    }

    /// <summary>Where it may stand is clear at once, while it still turns.</summary>
    public void Rotate()
    {
        footing.Rotate++;
        MoveThere(Turning);
        App.Tweens.StopAll(Node);
        App.Tweens.Turn(Node, Node.Angles with { Y = YawAfter(Node.Yaw) }, Turning).Then(building.Face).Curve = Ease.OutQuad;
        CheckLandable();
        AudioMgr.Instance.Play("build-turn");
    }

    public void GoHome() => (footing.Cell, footing.Rotate) = Home;

    /// <summary>The plate below and the button above show the answer. Walls before a door are the player's own affair.</summary>
    public void CheckLandable()
    {
        Landable = footing.IsFree;
        Panel.ChangeBtnState(Landable, Warning());
        plate.Show(Landable);
    }

    /// <summary>What speaks against the place, or should be known before; nothing if all is well.</summary>
    string? Warning()
    {
        if (!Landable) return !footing.HasRoom ? BuildingsInfoExtension.NoRoom : footing.IsOnPaving ? "Build_Paving" : "Build_Taken";
        if (!Ways.StayOpen(footing)) return Ways.LeadTo(footing) ? "Build_NoWay" : "Build_WalledIn";
        return building.Record.StaysWhereItIs() ? "Build_Stays" : null;
    }

    Vector3 Place => footing.Place + Lift * Vector3.UnitY;

    void MoveThere(float seconds)
    {
        glide?.Stop();
        var node = building.Node;
        glide = App.Tweens.Value(node, () => node.WorldPosition, place =>
        {
            node.WorldPosition = place;
            Hang();
        }, Place, seconds);
        glide.Curve = Ease.OutQuad;
    }

    /// <summary>The next yaw at which it looks as its rotation says, going on in the same direction.</summary>
    float YawAfter(float yaw)
    {
        float wanted = footing.Yaw;
        while (wanted <= yaw) wanted += 360;
        return wanted;
    }
}
