using Engine.Render;
using Game.Framework;

namespace Game.World;

/// <summary>
/// Looks down on the school at 45 degrees. The rig lies on the ground in the middle of the view, and the eye hangs behind it as far
/// as it is high, so zooming never turns the view. One rig stays for all schools.
/// </summary>
public sealed class CameraController : Component, IFrame
{
    const float Lowest = 25, Highest = 110, Start = 60;
    const float Widest = 95;                          // a wide window sees more to both sides, so it may not rise as high
    const float Rim = 0.33f;                          // how far from the edge of the land it stays, for each cell above the lowest
    const float FocusHeight = 56, FocusTime = 0.5f;
    const float Side = 45;                            // degrees: from the corner, so that one sees two sides of each house
    const float EavesHeight = 32;
    const float Pursuit = 5, Near = 0.05f;            // the part of the way to somebody as a rate per second; cells that do not matter
    const float ZoomSpeed = 14;                       // the part of the way made in a short while, as a rate per second
    const string SeasonEffect = "seasonEffectName";

    /// <summary>Farther up, and one would see where the country ends.</summary>
    static float Top => Math.Clamp(Widest / App.Screen.Aspect, Lowest, Highest);

    static readonly Vector2 aboveSheet = new(0.5f, 0.4f);             // where in the window a building in focus appears
    static readonly Vector3 seasonEffectPos = new(5, 5, 100);         // seen from the eye: near the ground

    Camera eye = null!;
    float height = Start, wanted = Start;
    float? heightBefore;                              // the player's own, while the view belongs to something else
    Vector2 held;                                     // the place in the window that keeps its ground while zooming
    bool canMove = true;
    (Tween Flight, Vector3 End)? over;                // the last one over the land,
    (Tween Flight, float End)? up;                    // and the last one up or down

    public static CameraController Instance => App.Scenes.FindNode("Camera Rig")!.Get<CameraController>()!;

    protected override void OnWake()
    {
        App.Scenes.Keep(Node);
        eye = new Node("Main Camera", Node) { Angles = new(45, 0, 0) }.Add<Camera>();
        SetHeight(Start);
        SceneMgr.Instance.SeasonChanged += SetSeasonEffect;
    }

    /// <summary>Goes to where the open school wants to be seen from.</summary>
    public void AfterLoading()
    {
        Node.Position = Home;
        SetSeasonEffect();
    }

    /// <summary>Where the open school wants to be seen from, as near as the land allows.</summary>
    Vector3 Home => Within(SceneMgr.Instance.Row.CameraPos is [var x, var z, ..] ? new(x, 0, z) : Node.Position, MathF.Min(Start, Top));

    /// <summary>What the season blows past the camera.</summary>
    public void SetSeasonEffect()
    {
        eye.Node.Find(SeasonEffect)?.Remove();
        int id = 154 + (int)SceneMgr.Instance.CurrSeasonType;
        if (EffectMgr.Instance.ShowEffectById(id, eye.Node, seasonEffectPos) is { } effect) effect.Name = SeasonEffect;
    }

    /// <summary>Comes down on the school from the sky, in so many seconds. Whoever is in a hurry is there in a moment.</summary>
    public void ComeDown(float seconds)
    {
        StartMove();
        if (seconds > 0) SetHeight(wanted = Highest);
        GiveBack(MathF.Min(Start, Top), MathF.Max(seconds, FocusTime));
    }

    // ---- the player's hand ----

    public Vector3 GetPos() => Node.Position;

    /// <summary>The player takes hold of the ground: wherever the view was flying, it stays.</summary>
    public void Hold()
    {
        if (canMove) App.Tweens.StopAll(Node);
    }

    /// <summary>As far as the school goes, and unless the view belongs to a building.</summary>
    public void MoveTo(Vector3 pos)
    {
        if (canMove) Node.Position = Within(pos, height);
    }

    /// <summary>Flies to a place, as near as the land allows.</summary>
    public void FlyTo(Vector3 place, float seconds) => Fly(Within(place, height), seconds);

    /// <summary>Flies to any place. On a slow machine it takes longer.</summary>
    public Tween Fly(Vector3 place, float seconds)
    {
        var flight = Pace(App.Tweens.Move(Node, place, seconds));
        over = (flight, place);
        return flight;
    }

    /// <summary>Is there at once: for a way that nobody sees, because a screen lies over it.</summary>
    public void JumpBy(Vector3 offset)
    {
        Node.Position = Within(Node.Position + offset, height);
        App.World.Reveal();
    }

    /// <summary>Nearer by so much. The ground stays where it is under the pointer.</summary>
    public void MoveOnPinch(float offset, Vector2 pointer)
    {
        if (!canMove) return;
        wanted = Math.Clamp(wanted - offset, Lowest, Top);
        held = pointer;
    }

    public void Frame()
    {
        eye.Goal = Goal();
        if (canMove && wanted > Top) (wanted, held) = (Top, App.Screen.Size / 2);
        if (MathF.Abs(wanted - height) < 0.01f) return;
        var before = GroundAt(held);
        SetHeight(float.Lerp(height, wanted, 1 - MathF.Exp(-ZoomSpeed * App.Time.Delta)));
        MoveTo(Node.Position + before - GroundAt(held));
    }

    // ---- for whoever tries something ----

    /// <summary>Walks around what it sees, by an eighth of a turn to one side or the other.</summary>
    public void Rotate(float dir) => TurnTo(MathF.Round(Node.Yaw / Side) * Side + Side * dir);
    public void ResetRotate() => TurnTo(Side);

    void TurnTo(float yaw)
    {
        App.Tweens.StopAll(Node);
        App.Tweens.Turn(Node, Node.Angles with { Y = yaw }, FocusTime).Curve = Ease.OutQuad;
    }

    /// <summary>Has a thing before it at once, from high above.</summary>
    public void MoveToOBJ(Node thing)
    {
        SetHeight(wanted = Top);
        Node.Position = (Node.Position + thing.WorldPosition - GroundAt(aboveSheet * App.Screen.Size)) with { Y = 0 };
    }

    /// <summary>Back to how it saw the school at first.</summary>
    public void ReturnToGround()
    {
        Fly(Home, FocusTime);
        Glide(MathF.Min(Start, Top));
    }

    // ---- a building in focus ----

    /// <summary>The view belongs to somebody else until <see cref="EndMove"/>.</summary>
    public void StartMove() => canMove = false;
    public void EndMove() => canMove = true;

    /// <summary>Brings a building to the upper part of the window, above the sheet that tells about it.</summary>
    public void OpenBuildLvUpView(BuildingItem building)
    {
        StartMove();
        heightBefore ??= wanted;                      // another may still be in focus, or the view on its way back
        var sheet = UIMgr.Instance.OpenUIPage(UIDefined.BuildingLvUpView, building.Data);
        Glide(FocusHeight);
        LookAt(building).Then(() => sheet?.AfterShow());
    }

    /// <summary>Goes so near that one sees what hangs under its eaves. <see cref="CameraReturn"/> brings the player back.</summary>
    public Tween ComeClose(BuildingItem building, float seconds)
    {
        StartMove();
        heightBefore ??= wanted;
        Glide(Lowest, seconds);
        App.Tweens.StopAll(Node);
        return Fly(building.Node.WorldPosition with { Y = 0 }, seconds);
    }

    /// <summary>Goes near, to stay with somebody who may walk: <see cref="GoOnTo"/>, in each frame.</summary>
    public void ComeAlong()
    {
        StartMove();
        heightBefore ??= wanted;
        App.Tweens.StopAll(Node);
        Glide(EavesHeight);
    }

    public void GoOnTo(Vector3 place)
    {
        var way = GetTargetPos(place, EavesHeight) - Node.Position;
        if (way.Length() > Near) Node.Position += way * (1 - MathF.Exp(-Pursuit * App.Time.Delta));
    }

    /// <summary>Goes on to another one.</summary>
    public Tween LookAt(BuildingItem building)
    {
        App.Tweens.StopAll(Node);
        return Fly(GetTargetPos(building.Node.WorldPosition, FocusHeight), FocusTime);
    }

    /// <summary>The view is the player's again when it is as high as before. It stays at the building, as near as the land allows.</summary>
    public void CameraReturn()
    {
        float back = heightBefore ?? wanted;
        Fly(Within(Node.Position, back), FocusTime);
        GiveBack(back, FocusTime);
    }

    /// <summary>Whoever taps a building on the way there comes back to that height, too.</summary>
    void GiveBack(float own, float seconds)
    {
        heightBefore = own;
        Glide(own, seconds).Then(() =>
        {
            heightBefore = null;
            EndMove();
        });
    }

    /// <summary>Where the rig must lie for that.</summary>
    Vector3 GetTargetPos(Vector3 place, float from)
    {
        float now = height;
        SetHeight(from);
        var way = place - GroundAt(aboveSheet * App.Screen.Size);
        SetHeight(now);
        return (Node.Position + way) with { Y = 0 };
    }

    Tween Glide(float to, float seconds = FocusTime)
    {
        App.Tweens.StopAll(eye.Node);
        var flight = Pace(App.Tweens.Value(eye.Node, () => height, now => SetHeight(wanted = now), to, seconds));
        up = (flight, to);
        return flight;
    }

    /// <summary>A far flight takes longer where the machine cannot paint in time what goes by.</summary>
    Tween Pace(Tween flight)
    {
        flight.Curve = Ease.InOutQuad;
        flight.Pace = () => eye.Pace;
        return flight;
    }

    /// <summary>Where the eye will be when it has arrived, if it flies.</summary>
    Vector3? Goal()
    {
        if (over is { Flight.IsOver: true }) over = null;
        if (up is { Flight.IsOver: true }) up = null;
        if (over == null && up == null) return null;
        return (over?.End ?? Node.Position) + (eye.Node.WorldPosition - Node.Position) * ((up?.End ?? height) / height);
    }

    void SetHeight(float now)
    {
        height = now;
        eye.Node.Position = new(0, now, -now);
    }

    Vector3 GroundAt(Vector2 pixels) => eye.Through(pixels).AtHeight(0) ?? Node.Position;

    static Vector3 Within(Vector3 pos, float height)
    {
        var size = MapMgr.Instance.GetMapSize();
        float rim = MathF.Min(Rim * (height - Lowest), MathF.Min(size.X, size.Y) / 2);
        return new(Math.Clamp(pos.X, rim, size.X - rim), 0, Math.Clamp(pos.Z, rim, size.Y - rim));
    }
}
