namespace Game.World;

/// <summary>
/// Where things lie that were thrown to the ground: never under a roof or in the water, where nobody would find them, and never as a carpet.
/// Around a door there is one neat pile of each kind, and another only when that is full.
/// </summary>
sealed class Piles
{
    const float Apart = 1.3f, Thick = 0.12f;          // cells between two piles, and of a thing
    const float Untidy = 0.08f;
    const float Near = 5;                             // cells that something flies at most to a pile of its kind
    const int Tries = 10, Highest = 14, Farthest = 20;

    static readonly Layers buildings = "Building";

    readonly List<Pile> piles = [];
    readonly Collider[] houses = new Collider[1];

    static RandomMgr Random => RandomMgr.Instance;

    sealed record Pile(string Kind, Vector3 Place)
    {
        public readonly List<EffectClick> Things = [];
    }

    /// <summary>A place for a thing of some kind, on a pile or for a new one.</summary>
    /// <param name="wanted">So many piles there may be before one grows.</param>
    public Vector3 Find(string kind, Vector3 around, float reach, int wanted = 1)
    {
        Pile? lowest = null;
        int found = 0;
        foreach (var pile in piles)
        {
            if (pile.Kind != kind || pile.Things.Count >= Highest || Distance(pile.Place, around) > MathF.Max(reach + 1, Near)) continue;
            found++;
            if (lowest == null || pile.Things.Count < lowest.Things.Count) lowest = pile;
        }
        if (lowest != null && found >= wanted) return Top(lowest);

        Vector3? free = null;
        for (int i = 0; i < Tries; i++)
        {
            Vector3 place = new(around.X + reach * (2 * Random.NextSingle() - 1), 0, around.Z + reach * (2 * Random.NextSingle() - 1));
            if (HouseAt(place) is { } wall)
            {
                if (i == Tries / 2 && wall.Node.GetAbove<BuildingItem>() is { } house) around = house.PointHandler.GetChangeAiPos(around);
                continue;
            }
            if (!IsDry(place)) continue;
            if (!piles.Exists(pile => Distance(pile.Place, place) < Apart)) return place;
            free = place;
        }
        return free ?? NextTo(around);
    }

    Collider? HouseAt(Vector3 place) => App.Space.FindInBall(place, 0.4f, buildings, houses) > 0 ? houses[0] : null;

    static bool IsDry(Vector3 place) => App.Space.Paths?.IsFree(place) != false;

    /// <summary>Some doors lie behind a wide yard: the nearest open ground, in rings.</summary>
    Vector3 NextTo(Vector3 door)
    {
        for (int i = 8; i < 8 * Farthest; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 4);
            var place = new Vector3(door.X + i / 8 * sin, 0, door.Z + i / 8 * cos);
            if (HouseAt(place) == null && IsDry(place)) return place;
        }
        return door with { Y = 0 };
    }

    public void Add(string kind, EffectClick thing)
    {
        var pile = piles.Find(pile => pile.Kind == kind && Distance(pile.Place, thing.pos) < Apart / 2);
        if (pile == null) piles.Add(pile = new(kind, thing.pos));
        pile.Things.Add(thing);
    }

    /// <summary>What lay on it comes down.</summary>
    public void Remove(EffectClick thing)
    {
        foreach (var pile in piles)
        {
            int index = pile.Things.IndexOf(thing);
            if (index < 0) continue;
            pile.Things.RemoveAt(index);
            foreach (var above in pile.Things.Skip(index)) above.Node.Position = above.pos -= Thick * Vector3.UnitY;
            if (pile.Things.Count == 0) piles.Remove(pile);
            return;
        }
    }

    static Vector3 Top(Pile pile)
    {
        return pile.Place + new Vector3(Slip(), Thick * pile.Things.Count, Slip());

        static float Slip() => Untidy * (Random.NextSingle() - 0.5f);
    }
    static float Distance(Vector3 a, Vector3 b) => Vector2.Distance(new(a.X, a.Z), new(b.X, b.Z));
}
