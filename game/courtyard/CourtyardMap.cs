using System.Globalization;
using System.Numerics;
using Engine;
using Engine.Render;

namespace Game.Courtyard;

/// <summary>Makes the courtyard's ground and everything that stands on it from a map file, whose head explains its words.</summary>
sealed class CourtyardMap(Node root)
{
    readonly Random random = new(9);                  // the same trees at every start
    readonly List<Area> stands = [], closed = [], paving = [], paths = [];

    public void Read(string file)
    {
        var land = new Area(0, 0, 64, 64);
        foreach (var line in File.ReadLines(file))
        {
            var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0 || words[0][0] == '#') continue;
            float N(int i) => i < words.Length ? float.Parse(words[i], CultureInfo.InvariantCulture) : 0;
            Area Area(int i) => new(N(i), N(i + 1), N(i + 2), N(i + 3));
            switch (words[0])
            {
                case "land": land = Area(1); break;
                case "closed": closed.Add(Area(1)); break;
                case "paving": paving.Add(Area(1)); break;
                case "path": paths.Add(Area(1)); break;
                case "build": Build(words[1], new(N(2), 0, N(3)), N(4)); break;
                case "put": Put(words[1], new(N(2), N(5), N(3)), N(4)); break;
                case "row": Row(words[1], new(N(2), N(8), N(3)), new(N(4), N(8), N(5)), N(6), N(7)); break;
                case "scatter": Scatter(words[1], (int)N(2), Area(3)); break;
                default: App.Log.WarnOnce($"{Path.GetFileName(file)}: what is '{words[0]}'?"); break;
            }
        }
        root.Add(new Ground { Land = land, Closed = closed, Paving = paving, Paths = paths });
    }

    void Build(string kind, Vector3 place, float yaw)
    {
        var building = new Building { Kind = kind };
        new Node(kind, root) { Position = place, Yaw = yaw }.Add(building);
        var size = yaw % 180 == 0 ? building.Plan.Size : new(building.Plan.Size.Y, building.Plan.Size.X);
        stands.Add(new(place.X - size.X / 2, place.Z - size.Y / 2, size.X, size.Y));
    }

    void Put(string model, Vector3 place, float yaw, float scale = 1)
    {
        new Node(model, root) { Position = place, Yaw = yaw, Scale = new(scale) }.Add(new Model(model));
        stands.Add(new(place.X - 0.6f, place.Z - 0.6f, 1.2f, 1.2f));
    }

    void Row(string model, Vector3 from, Vector3 to, float step, float yaw)
    {
        int steps = (int)MathF.Round(Vector3.Distance(from, to) / step);
        for (int i = 0; i <= steps; i++) Put(model, Vector3.Lerp(from, to, (float)i / steps), yaw);
    }

    void Scatter(string model, int count, Area area)
    {
        for (int tries = 0; count > 0 && tries < 2000; tries++)
        {
            float x = area.X + area.Width * random.NextSingle(), z = area.Z + area.Depth * random.NextSingle();
            if (paving.Concat(paths).Concat(stands).Any(a => a.Distance(x, z) < 0.8f)) continue;
            Put(model, new(x, 0, z), 360 * random.NextSingle(), 0.8f + 0.4f * random.NextSingle());
            count--;
        }
    }
}
