using System.Numerics;
using Engine;
using Engine.Render;
using Game.Core;

namespace Game.World;

// Where the building stands on the grid, and how it gets there: on a good place, under the finger, turned.
public sealed partial class BuildingItem
{
    /// <summary>Cells by which buildings move. They are multiples of it wide and deep, so a turned one stays on the grid.</summary>
    const int Step = 4;

    const float Glide = 0.14f, Turn = 0.2f;           // seconds
    const float Lift = 0.2f;                          // cells between the ground and the plate of a building in the hand
    const float Edge = 0.2f, Head = 0.25f;            // of the window, where the camera goes along: its rim, and what the head hides

    static readonly Vector2 nowhere = new(-1);

    Tween? glide;
    Vector2 dragCell;                                 // where the building was when the finger took it

    /// <summary>It may stand where it is.</summary>
    public bool Landable { get; private set; } = true;

    /// <summary>Where it stood when it was picked up, to undo a move.</summary>
    public Vector2 OldCell { get; private set; } = nowhere;

    /// <summary>Quarter turns, from 0 to 3.</summary>
    public int OldRotation { get; private set; }

    public BuildingOccupyData OccupyData { get; private set; } = null!;
    public List<BuildingStackableDate> StackableList { get; private set; } = [];

    void InitFootprint()
    {
        OccupyData = new(Record);
        StackableList = BuildingStackableDate.Of(Record);
    }

    public Vector2 GetRotatedSize() => SizeAt(BuildingRotate);

    Vector2 SizeAt(int rotate) => rotate % 2 == 1 ? BuildingSize : new(BuildingSize.Y, BuildingSize.X);

    /// <summary>
    /// Takes the ground under it, or gives it back. Only ground that is taken gets into the save: whoever leaves the game with a
    /// building in the hand finds it where it stood.
    /// </summary>
    public void SetOccupy(bool removeData)
    {
        if (!removeData) (Data.Pos, Data.Rotate) = (new() { X = BuildingPos.X, Y = BuildingPos.Y }, BuildingRotate);
        OccupyData.SetOccupy(BuildingRotate, BuildingPos, removeData);
        foreach (var strip in StackableList) strip.SetOccupy(BuildingRotate, BuildingPos, removeData);
    }

    /// <summary>The plate below and the button above show the answer.</summary>
    public void CheckLandable()
    {
        Landable = MapMgr.Instance.CheckLandable(BuildingRotate, BuildingPos, OccupyData, StackableList);
        UiInfo?.ChangeBtnState(Landable);
        if (!Landed) ShowPlate();
    }

    void RememberPlace() => (OldCell, OldRotation) = (BuildingPos, BuildingRotate - 1);

    // ---- over the cells ----

    /// <summary>Puts it on a cell. A new building looks for a good one itself, and returns the rotation that fits best there.</summary>
    public int InitCellPos(Vector2 newPos)
    {
        int rotate = 0;
        if (State == BuildingState.create) (newPos, rotate) = FindPlace();
        PutOn(newPos);
        Stand();
        return rotate;
    }

    public void SetCell(Vector2 newPos)
    {
        if (newPos == BuildingPos) return;
        PutOn(newPos);
        MoveThere(Glide);
        CheckLandable();
    }

    void PutOn(Vector2 cell)
    {
        BuildingPos = cell;
        Center = cell + GetRotatedSize() / 2;
    }

    /// <summary>Puts everything exactly where it belongs.</summary>
    public void UpjustYByState() => Stand();

    void Stand()
    {
        glide?.Stop();
        Node.WorldPosition = Place;
    }

    Vector3 Place => new(Center.X, MapMgr.Instance.GetAreaHeight(BuildingPos, GetRotatedSize()) + (Landed ? 0 : Lift), Center.Y);

    void MoveThere(float seconds)
    {
        glide?.Stop();
        glide = App.Tweens.MoveInWorld(Node, Place, seconds);
        glide.Curve = Ease.OutQuad;
    }

    // ---- turning ----

    /// <summary>Where it may stand is clear at once, while it still turns.</summary>
    public void Rotate()
    {
        SetRotate(BuildingRotate + 1);
        MoveThere(Turn);
        App.Tweens.StopAll(GoCenter);
        App.Tweens.Turn(GoCenter, GoCenter.Angles with { Y = YawAfter(GoCenter.Yaw) }, Turn).Then(AfterBuildRotate).Curve = Ease.OutQuad;
        CheckLandable();
    }

    /// <summary>The next yaw at which it looks as its rotation says, going on in the same direction.</summary>
    float YawAfter(float yaw)
    {
        float wanted = 90 * (BuildingRotate - 1);
        while (wanted <= yaw) wanted += 360;
        return wanted;
    }

    public void SetRotate(int newDir)
    {
        BuildingRotate = (newDir - 1) % 4 + 1;
        PutOn(BuildingPos);
    }

    // ---- under the finger ----

    public bool CanDragOrder() => !Landed;
    public void StartDrag() => dragCell = BuildingPos;

    /// <summary>The ground goes the other way: it is pulled along under the finger.</summary>
    public void GetDragOrder(Vector3 startPos, Vector3 endPos)
    {
        var steps = new Vector2(MathF.Floor((endPos.X - startPos.X) / Step), MathF.Floor((endPos.Z - startPos.Z) / Step));
        var cell = Vector2.Clamp(dragCell - Step * steps, Vector2.Zero, MapMgr.Instance.GetMapSize() - new Vector2(Step));
        if (cell == BuildingPos) return;
        SetCell(cell);
        AudioMgr.Instance.Play("build-step");
        KeepInView();
    }

    /// <summary>At the edge of the window the camera goes along, a step at a time.</summary>
    void KeepInView()
    {
        if (App.World.Eye is not { } eye) return;
        var (right, ahead) = Beyond(eye, Center);
        if (right == 0 && ahead == 0) return;
        var (forward, left) = (eye.Node.Parent!.Forward, Vector3.TransformNormal(Vector3.UnitX, eye.Node.World));
        CameraController.Instance.MoveOffset(Step * (ahead * forward - right * left), Turn);
    }

    /// <summary>On which side a place is too far out to be seen well: 1 to the right or ahead, -1 to the left or back, else 0.</summary>
    static (int Right, int Ahead) Beyond(Eye eye, Vector2 cell)
    {
        if (eye.ToScreen(new(cell.X, 0, cell.Y)) is not { } at) return (0, -1);
        var place = at / App.Screen.Size;
        return (place.X > 1 - Edge ? 1 : place.X < Edge ? -1 : 0, place.Y < Head ? 1 : place.Y > 1 - Edge ? -1 : 0);
    }

    /// <summary>
    /// The best place for a new building: where it may stand, in view if that can be, without a turn, and near the middle. When
    /// there is none in view, the camera goes along.
    /// </summary>
    (Vector2 Cell, int Rotate) FindPlace()
    {
        if (App.World.Eye is not { } eye) return (BuildingPos, 0);
        var middle = eye.Through(App.Screen.Size / 2).AtHeight(0) ?? default;
        var map = MapMgr.Instance.GetMapSize();
        var best = (Cell: BuildingPos, Rotate: 0, Centre: Center);
        var least = (Refused: true, Away: true, Turned: true, Distance: float.MaxValue);
        for (int x = Step; x < map.X; x += Step)
            for (int y = Step; y < map.Y; y += Step)
                for (int rotate = 1; rotate <= 4; rotate++)
                {
                    var cell = new Vector2(x, y);
                    var centre = cell + SizeAt(rotate) / 2;
                    bool isFree = MapMgr.Instance.CheckLandable(rotate, cell, OccupyData, StackableList);
                    var cost = (!isFree, Beyond(eye, centre) != default, rotate != BuildingRotate, Vector2.Distance(centre, new(middle.X, middle.Z)));
                    if (cost.CompareTo(least) < 0) (best, least) = ((cell, rotate, centre), cost);
                }
        if (least.Away) CameraController.Instance.MoveOffset(new Vector3(best.Centre.X, 0, best.Centre.Y) - middle, 0.5f);
        return (best.Cell, best.Rotate);
    }
}
