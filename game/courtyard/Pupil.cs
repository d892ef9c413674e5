using System.Numerics;
using Engine;
using Engine.Render;
using Game.Characters;
using Game.World;

namespace Game.Courtyard;

/// <summary>Goes from lesson to lunch to bath, whatever has a free seat, and stays a while at each.</summary>
sealed class Pupil(Person person) : Component, IAITarget
{
    const float Shortest = 9, Longest = 24;           // seconds on one seat

    readonly Random random = App.Surroundings.Random;
    Walker walker = null!;

    public int GetUid() => GetHashCode();
    public Vector3 GetStayPos() => Node.WorldPosition;
    public void ChangeAI(int state) { }

    protected override void OnWake()
    {
        Node.Add(person);
        walker = (Walker)Node.Add(new Walker { Speed = 1.5f + 0.4f * random.NextSingle() });
    }

    protected override void OnStart() => Run(Day());

    IEnumerator<Wait> Day()
    {
        while (true)
        {
            yield return Wait.Seconds(1);
            var buildings = BuildingMgr.Instance.All;
            if (buildings.Count == 0 || buildings[random.Next(buildings.Count)] is not { Landed: true } building) continue;
            if (building.PointHandler.OccupyPoint(BuildingPointType.roomStudent, this) is not { } seat) continue;

            person.Play("Walk");
            walker.Go(building.PointHandler.GetChangeAiPos(default));
            while (walker.IsWalking) yield return Wait.Frame;
            if (IsOpen(building))
            {
                yield return Wait.Seconds(Step(seat.WorldPosition));
                Node.Yaw = building.GoCenter.Yaw + seat.Yaw;
                person.Play(seat.Tag);
                if (MoodAt(seat.Tag) is { } mood && random.Next(3) == 0) Mood.Show(Node, mood, 5);
                for (float left = Shortest + (Longest - Shortest) * random.NextSingle(); left > 0 && IsOpen(building); left--)
                    yield return Wait.Seconds(1);
            }
            person.Play("Walk");
            if (IsOpen(building)) yield return Wait.Seconds(Step(building.PointHandler.GetChangeAiPos(default)));
            building.PointHandler.RemoveUnit(BuildingPointType.roomStudent, this);
        }
    }

    /// <summary>The player has not picked it up or sold it meanwhile.</summary>
    static bool IsOpen(BuildingItem building) => building.Node.Exists && building.Landed;

    static string? MoodAt(string clip) => clip switch
    {
        "Eat" => "hungry",
        "Sleep" => "asleep",
        "Sit" => "happy",
        "Bow" => "doubt",
        _ => null,
    };

    /// <summary>Walks straight through the house, up and down its steps, and tells how long that takes.</summary>
    float Step(Vector3 to)
    {
        var way = to - Node.WorldPosition;
        float seconds = way.Length() / walker.Speed;
        Node.Yaw = MathF.Atan2(way.X, way.Z) * 180 / MathF.PI;
        App.Tweens.MoveInWorld(Node, to, seconds);
        return seconds;
    }
}
