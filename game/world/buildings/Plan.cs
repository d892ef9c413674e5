using System.Globalization;
using Engine.Resources;

namespace Game.World;

/// <summary>Where somebody may stay in a building, and what one does there.</summary>
record Seat(string Kind, Vector3 Place, float Yaw, string Clip);

/// <summary>Where a thing of some kind can be put.</summary>
record Spot(string Kind, Vector3 Place, float Yaw);

/// <summary>What stands beside a building's model: its size and height, its door, its seats, and the spots for what it will have one day.</summary>
record Plan(Vector2 Size, float Height, Vector3 Door, IReadOnlyList<Seat> Seats, IReadOnlyList<Spot> Spots)
{
    static readonly Plan nothing = new(Vector2.One, 0, default, [], []);

    public static Plan Of(string model)
    {
        var file = Path.Combine(App.Surroundings.ContentFolder, "models", model + ".txt");
        if (!File.Exists(file))
        {
            App.Log.WarnOnce($"There is no plan of '{model}'.");
            return nothing;
        }
        var (size, height, door) = (Vector2.One, 0f, Vector3.Zero);
        var (seats, spots) = (new List<Seat>(), new List<Spot>());
        WordFile.Read(file, words =>
        {
            float N(int i) => float.Parse(words[i], CultureInfo.InvariantCulture);
            switch (words[0])
            {
                case "size": (size, height) = (new(N(1), N(2)), N(3)); break;
                case "door": door = new(N(1), 0, N(2)); break;
                case "seat": seats.Add(new(words[1], new(N(2), N(3), N(4)), N(5), words[6])); break;
                case "spot": spots.Add(new(words[1], new(N(2), N(3), N(4)), N(5))); break;
            }
        });
        return new(size, height, door, seats, spots);
    }
}
