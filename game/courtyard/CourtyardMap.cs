using System.Globalization;
using System.Numerics;
using Engine;
using Engine.Render;

namespace Game.Courtyard;

/// <summary>Puts up the scenery from a map file, whose head explains its words.</summary>
sealed class CourtyardMap(Node root)
{
    readonly Random random = new(9);                  // the same trees at every start
    readonly List<Area> stands = [];

    public void Read(string file)
    {
        foreach (var line in File.ReadLines(file))
        {
            var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0 || words[0][0] == '#') continue;
            float N(int i) => i < words.Length ? float.Parse(words[i], CultureInfo.InvariantCulture) : 0;
            switch (words[0])
            {
                case "keep": stands.Add(new(N(1), N(2), N(3), N(4))); break;
                case "put": Put(words[1], new(N(2), N(5), N(3)), N(4)); break;
                case "row": Row(words[1], new(N(2), N(8), N(3)), new(N(4), N(8), N(5)), N(6), N(7)); break;
                case "scatter": Scatter(words[1], (int)N(2), new(N(3), N(4), N(5), N(6))); break;
                default: App.Log.WarnOnce($"{Path.GetFileName(file)}: what is '{words[0]}'?"); break;
            }
        }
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
            if (stands.Exists(stand => stand.Distance(x, z) < 0.8f)) continue;
            Put(model, new(x, 0, z), 360 * random.NextSingle(), 0.8f + 0.4f * random.NextSingle());
            count--;
        }
    }
}
