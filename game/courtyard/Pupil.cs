using System.Numerics;
using Engine;
using Engine.Render;
using Game.Traits;
using Game.Data;
using Game.World;

namespace Game.Courtyard;

/// <summary>
/// Goes from lesson to lunch to bath, queues where it is full, and stays a while on each seat. When the building is picked up or
/// sold meanwhile, it goes on to the next.
/// </summary>
sealed class Pupil(int id, Person person) : Component, IAITarget, ITouch
{
    const float Shortest = 20, Longest = 50;          // seconds on one seat
    const float Company = 0.2f;                       // how much a nearly full room attracts, beside chance
    const float Patience = 40;                        // in a queue
    const float Fidget = 7;                           // seconds until somebody who waits does something else
    const int Arena = 5, Hall = 6;                    // where exams are held, and where graduates leave

    static readonly string[] waiting = ["Wait1", "Idle", "Wait2", "Whistle", "Chat2", "Read"];

    readonly Random random = App.Surroundings.Random;
    Walker walker = null!;
    BuildingItem? building, temptation;
    bool isOnItsWay;
    Node? seat;
    string gait = "Walk";                             // after an exam one sees how it went

    /// <summary>On its seat, and ready to learn.</summary>
    public bool IsSeated { get; private set; }

    /// <summary>A lesson has begun: nobody leaves before it is over.</summary>
    public bool IsTaught { get; set; }

    bool IsOpen => building is { State: BuildingState.built, Node.Exists: true };
    BuildingPoint Points => building!.PointHandler;
    Vector3 Door => Points.GetChangeAiPos(Node.WorldPosition);

    public int GetUid() => id;
    public Vector3 GetStayPos() => Node.WorldPosition;

    /// <summary>Where it will go if it lets itself be tempted.</summary>
    public void SetTarget(List<IAITarget> targets) => temptation = (BuildingItem)targets[0];

    /// <summary>A shop has tempted it, or the big drum has called.</summary>
    public void ChangeAI(int state)
    {
        if (state != GlobalSetting.StudentPulledByBuildAIState) person.Play("Cheer");
        else if (isOnItsWay)
        {
            building = temptation;
            WalkTo(Door);
            Mood.Show(Node, "hungry", 2);
        }
    }

    public void GetTouchOrder(ReactionInfo info)
    {
        int group = building?.Record.ID switch { 3007 => Talk.Bench, 3008 => Talk.Dummy, 3009 => Talk.Board, _ => 0 };
        if (seat != null && group > 0) Say(group);
        else Mood.Show(Node, "happy", 2);
    }

    /// <summary>Those in front have moved up.</summary>
    public void GetLineUpEvent(List<int> queue)
    {
        if (Points.GetPosByITarget(BuildingPointType.lineUp, this) is { } place) WalkTo(place.WorldPosition);
    }

    protected override void OnWake()
    {
        (Node.Layer, Node.Tag) = ("Role", "StudentRole");
        Node.Add(person);
        Node.Add(new Collider { Centre = new(0, 0.8f, 0), Size = new(0.8f, 1.6f, 0.8f), IsRound = true });
        walker = (Walker)Node.Add(new Walker { Speed = 1.5f + 0.4f * random.NextSingle() });
        Node.Add(new Climb(walker));
    }

    protected override void OnStart() => Run(Day());

    /// <summary>Is there already when the school opens. False if the building is full.</summary>
    public bool BeginIn(BuildingItem first, BuildingPointType type)
    {
        if (first.PointHandler.OccupyPoint(type, this, isOutLine: true) is not { } place) return false;
        building = first;
        if (type == BuildingPointType.roomStudent) seat = place;
        Node.WorldPosition = place.WorldPosition;
        return true;
    }

    IEnumerator<Wait> Day()
    {
        while (true)
        {
            if (building == null)
            {
                yield return Wait.Seconds(0.5 + random.NextSingle());
                building = Choose();
                if (building == null) continue;
                WalkTo(Door);
                Say(building.Record.FunctionType switch { Arena => Talk.ToExam, Hall => Talk.ToFarewell, _ => Talk.Stroll });
                isOnItsWay = true;
                while (walker.IsWalking && IsOpen) yield return Wait.Frame;
                isOnItsWay = false;
                if (IsOpen) seat = Points.OccupyPoint(BuildingPointType.roomStudent, this);
                if (IsOpen && seat == null && Points.OccupyPoint(BuildingPointType.lineUp, this) != null) Say(Talk.Queue);
            }

            double end = App.Time.Now + Patience;
            while (IsOpen && seat == null && App.Time.Now < end && Points.GetPosByITarget(BuildingPointType.lineUp, this) is { } place)
            {
                if (!walker.IsWalking) Settle(place, waiting[(id + (int)(App.Time.Now / Fidget)) % waiting.Length]);
                yield return Wait.Seconds(0.5);
                if (Points.GetIndexOfPoint(BuildingPointType.lineUp, this) == 1) seat = Points.OccupyPoint(BuildingPointType.roomStudent, this);
            }
            Points.RemoveUnit(BuildingPointType.lineUp, this);

            if (IsOpen && seat != null)
            {
                yield return Wait.Seconds(Step(seat.WorldPosition));
                Settle(seat, seat.Tag);
                if (MoodAt(seat.Tag) is { } mood && random.Next(3) == 0) Mood.Show(Node, mood, 5);
                end = App.Time.Now + Shortest + (Longest - Shortest) * random.NextSingle();
                IsSeated = true;
                while (IsTaught || IsOpen && App.Time.Now < end) yield return Wait.Frame;
                IsSeated = false;
                HearResult();
                Points.RemoveUnit(BuildingPointType.roomStudent, this);
                yield return Wait.Seconds(Step(Door));
            }
            (building, seat) = (null, null);
        }
    }

    void Say(int group)
    {
        if (Talk.Draw(group) is { } line) Run(Later(line));
    }

    IEnumerator<Wait> Later(DialogInfo line)
    {
        yield return Wait.Seconds(random.Next(line.RandomStartTime, line.RandomEndTime + 1) / 1000f);
        if (Talk.HasTheWord()) Mood.Say(Node, line.TalkID, line.Time / 1000f);
    }

    void HearResult()
    {
        (gait, person.Wears) = building!.Record.FunctionType switch
        {
            Hall => ("WalkHappy", "graduate"),
            Arena => (random.Next(4) > 0 ? "WalkHappy" : "WalkSad", ""),
            _ => ("Walk", ""),
        };
        Say(gait == "WalkSad" ? Talk.Failed : building.Record.FunctionType == Hall ? Talk.Graduate : Talk.FromClass);
    }

    static string? MoodAt(string clip) => clip switch
    {
        "Eat" => "hungry",
        "Sleep" => "asleep",
        "Sit" => "happy",
        "Bow" => "doubt",
        _ => null,
    };

    void Settle(Node place, string clip)
    {
        Node.Yaw = MathF.Atan2(place.Forward.X, place.Forward.Z) * 180 / MathF.PI;
        person.Play(clip);
    }

    /// <summary>Something with seats for students, and room at least in its queue. Where others are, it is more fun.</summary>
    BuildingItem? Choose()
    {
        var buildings = BuildingMgr.Instance.All;
        BuildingItem? favourite = null;
        float most = 0;
        for (int i = 0; i < buildings.Count; i++)
        {
            var points = buildings[i].PointHandler;
            var (taken, all) = points.GetCount(BuildingPointType.roomStudent);
            if (buildings[i].State != BuildingState.built || all == 0) continue;
            if (taken == all && !points.CanGetPoint(BuildingPointType.lineUp, this)) continue;
            float fun = random.NextSingle() + (taken < all ? Company * taken / all : 0);
            if (fun > most) (favourite, most) = (buildings[i], fun);
        }
        return favourite;
    }

    void WalkTo(Vector3 place)
    {
        walker.Go(place);
        person.Play(gait);
    }

    /// <summary>Walks straight through the house, up and down its steps, and tells how long that takes.</summary>
    float Step(Vector3 to)
    {
        var way = to - Node.WorldPosition;
        float seconds = way.Length() / walker.Speed;
        Node.Yaw = MathF.Atan2(way.X, way.Z) * 180 / MathF.PI;
        person.Play(gait);
        App.Tweens.MoveInWorld(Node, to, seconds);
        return seconds;
    }
}
