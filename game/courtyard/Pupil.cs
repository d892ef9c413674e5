using System.Numerics;
using Engine;
using Engine.Render;
using Game.World;

namespace Game.Courtyard;

/// <summary>Goes from lesson to lunch to bath, whatever has a free seat, and stays a while at each.</summary>
sealed class Pupil(IReadOnlyList<Building> buildings, Person person) : Component
{
    const float Shortest = 9, Longest = 24;           // seconds on one seat

    readonly Random random = App.Surroundings.Random;
    Walker walker = null!;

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
            var building = buildings[random.Next(buildings.Count)];
            var seat = FreeSeat(building);
            if (seat == null)
            {
                yield return Wait.Seconds(1);
                continue;
            }
            seat.IsTaken = true;

            person.Play("Walk");
            walker.Go(building.Doorstep);
            while (walker.IsWalking) yield return Wait.Frame;
            yield return Wait.Seconds(Step(building.PlaceOf(seat)));

            Node.Yaw = building.Node.Yaw + seat.Yaw;
            person.Play(seat.Clip);
            if (MoodAt(seat) is { } mood && random.Next(3) == 0) Mood.Show(Node, mood, 5);
            yield return Wait.Seconds(Shortest + (Longest - Shortest) * random.NextSingle());

            person.Play("Walk");
            yield return Wait.Seconds(Step(building.Doorstep));
            seat.IsTaken = false;
        }
    }

    static string? MoodAt(Seat seat) => seat.Clip switch
    {
        "Eat" => "hungry",
        "Sleep" => "asleep",
        "Sit" => "happy",
        "Bow" => "doubt",
        _ => null,
    };

    Seat? FreeSeat(Building building)
    {
        var seats = building.Plan.Seats;
        int first = seats.Count == 0 ? 0 : random.Next(seats.Count);
        for (int i = 0; i < seats.Count; i++)
            if (seats[(first + i) % seats.Count] is { Kind: "student", IsTaken: false } free) return free;
        return null;
    }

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
