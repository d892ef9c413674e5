using System.Globalization;
using Engine.Render;
using Engine.Resources;

namespace Game.World;

/// <summary>
/// Trees, walls and lanterns from the map file of a school, and the form of its ground; content/maps/README.md explains the words.
/// What stands on the land gives way to buildings and comes back when they leave.
/// </summary>
sealed class Scenery
{
    const float Clearance = 0.8f;                     // cells that scattered things keep from each other
    const float Foot = 0.9f;                          // how wide a thing stands in people's way
    const float Crown = 1.7f;                         // how far a tree keeps from walls
    const float Growing = 0.3f;                       // seconds
    const int AFrame = 3;

    /// <summary>Nobody taps or bumps into what lies there, but it hides the ground behind it.</summary>
    public static readonly Layers Screens = "Screen";

    sealed record Piece(Node Node, Vector3 Scale)
    {
        public bool IsShown = true;
        public Vector3 Size => IsShown ? Scale : default;
    }

    readonly HashSet<string> soft = [], trees = [];
    readonly Dictionary<string, Vector3> screens = [];
    readonly Random random = new(9);                  // the same trees at every start
    readonly List<Piece> pieces = [];
    readonly Queue<Piece> changing = new();
    readonly List<Area> stands = [];
    readonly Node root;
    readonly Earth ground;

    /// <summary>Stepping stones through the garden.</summary>
    public List<Area> Paths { get; } = [];

    public Scenery(string map, Node root, Earth ground)
    {
        (this.root, this.ground) = (root, ground);
        foreach (string file in (string[])["all-places", map])
            WordFile.Read(Path.Combine(App.Surroundings.ContentFolder, "maps", file + ".txt"), Read);

        void Read(string[] words)
        {
            float N(int i) => i < words.Length ? float.Parse(words[i], CultureInfo.InvariantCulture) : 0;
            switch (words[0])
            {
                case "soft": soft.UnionWith(words[1..]); break;
                case "tree": trees.UnionWith(words[1..]); break;
                case "screen": screens[words[1]] = new(N(2), N(3), 1); break;
                case "keep": stands.Add(new(N(1), N(2), N(3), N(4))); break;
                case "peak": ground.Peaks.Add(new(N(1), N(2), N(3), N(4))); break;
                case "water": ground.Water.Add(new(N(1), N(2), N(3), N(4))); break;
                case "woven": ground.IsWoven = true; break;
                case "path": Paths.Add(new(N(1), N(2), N(3), N(4))); break;
                case "put": Put(words[1], new(N(2), N(6), N(3)), N(4), words.Length > 5 ? N(5) : 1); break;
                case "row": Row(words[1], new(N(2), 0, N(3)), new(N(4), 0, N(5)), N(6), N(7)); break;
                case "scatter": Scatter(words[1], (int)N(2), new(N(3), N(4), N(5), N(6)), false); break;
                case "float": Scatter(words[1], (int)N(2), new(N(3), N(4), N(5), N(6)), true); break;
                case "drift": Drift(words[1], Level(N(2), N(3), N(7)), Level(N(4), N(5), N(7)), N(6)); break;
                case "cranes": Crane.Fly((int)N(1), Level(N(2), N(3), N(5)), N(4), root); break;
                case "hermit": Hermit(Level(N(2), N(3), N(5)), N(4), words[1]); break;
                case "effect": new Node(words[1], root) { Position = Level(N(2), N(3), N(4)) }.Add(new Particles(words[1])); break;
                default: App.Log.WarnOnce($"{map}.txt: what is '{words[0]}'?"); break;
            }
        }
    }

    /// <summary>
    /// Shows what the ground has room for. With new land the whole picture fades into another, so there nothing grows by itself.
    /// </summary>
    /// <param name="small">What has no walls: beside a bench a tree may stay.</param>
    public void MakeRoom(List<Area> closed, List<Area> built, List<Area> small, bool atOnce)
    {
        foreach (var piece in pieces)
        {
            var at = piece.Node.Position;
            bool shown = !Covers(closed, at, 0) && !Covers(small, at, Foot / 2) &&
                !Covers(built, at, trees.Contains(piece.Node.Name) ? Crown : Foot / 2);
            if (shown == piece.IsShown) continue;
            piece.IsShown = shown;
            if (!atOnce)
            {
                changing.Enqueue(piece);
                continue;
            }
            App.Tweens.StopAll(piece.Node);
            piece.Node.Active = false;                // comes back as a thing that has always stood there
            piece.Node.Scale = piece.Size;
            piece.Node.Active = true;
            App.Space.Paths?.Update(at, new(Foot));
        }
    }

    /// <summary>What grows or goes does so in a wave, a few things in each frame: so the picture keeps up.</summary>
    public void Frame()
    {
        for (int i = 0; i < AFrame && changing.TryDequeue(out var piece); i++)
        {
            App.Tweens.StopAll(piece.Node);
            App.Tweens.Scale(piece.Node, piece.Size, Growing).Curve = piece.IsShown ? Ease.OutBack : Ease.InBack;
            App.Space.Paths?.Update(piece.Node.Position, new(Foot));
        }
    }

    static bool Covers(List<Area> areas, Vector3 at, float margin)
    {
        foreach (var area in areas)
            if (area.Distance(at.X, at.Z) < margin + 0.001f) return true;
        return false;
    }

    /// <summary>So high above the ground, or above the water.</summary>
    Vector3 Level(float x, float z, float height = 0) =>
        new(x, height + (Covers(ground.Water, new(x, 0, z), 0) ? Earth.WaterLevel : 0), z);

    void Put(string model, Vector3 place, float yaw, float scale = 1)
    {
        place = Level(place.X, place.Z, place.Y);
        var node = new Node(model, root) { Position = place, Yaw = yaw, Scale = new(scale), Layer = MapMgr.Obstacles };
        node.Add(new Model(model));
        if (!soft.Contains(model)) node.Add(new Collider { Size = new(Foot) });
        if (screens.TryGetValue(model, out var size))
            new Node("Screen", node) { Layer = Screens }.Add(new Collider { Centre = size.Y / 2 * Vector3.UnitY, Size = size });
        if (ground.Peaks.Count == 0 || Covers(ground.Peaks, place, 0)) pieces.Add(new(node, node.Scale));       // a cliff beside them stays
        stands.Add(new(place.X - 0.6f, place.Z - 0.6f, 1.2f, 1.2f));
    }

    /// <summary>Nothing on the ground gives way to it. Only what flies throws a shadow: beside a boat it would not be seen.</summary>
    void Drift(string model, Vector3 from, Vector3 to, float seconds)
    {
        var node = new Node(model, root);
        node.Add(new Model(model) { CastsShadow = from.Y > 0 });
        node.Add(new Drift(from, to, seconds));
    }

    /// <summary>An old master who belongs to nobody's school.</summary>
    void Hermit(Vector3 place, float yaw, string clip)
    {
        var person = new Person("beard");
        new Node("hermit", root) { Position = place, Yaw = yaw, Scale = new(1.35f) }.Add(person);
        person.Play(clip);
    }

    void Row(string model, Vector3 from, Vector3 to, float step, float yaw)
    {
        int steps = (int)MathF.Round(Vector3.Distance(from, to) / step);
        for (int i = 0; i <= steps; i++) Put(model, Vector3.Lerp(from, to, (float)i / steps), yaw);
    }

    void Scatter(string model, int count, Area area, bool afloat)
    {
        for (int tries = 0; count > 0 && tries < 2000; tries++)
        {
            float x = area.X + area.Width * random.NextSingle(), z = area.Z + area.Depth * random.NextSingle();
            if (stands.Exists(stand => stand.Distance(x, z) < Clearance) || Paths.Exists(path => path.Distance(x, z) < Clearance)) continue;
            if (afloat != Covers(ground.Water, new(x, 0, z), afloat ? 0 : Clearance)) continue;
            Put(model, new(x, 0, z), 360 * random.NextSingle(), 0.8f + 0.4f * random.NextSingle());
            count--;
        }
    }
}
