using System.Numerics;
using Raylib_cs;

namespace Engine.Render;

/// <summary>Builds the ground: grass that fades into sand and into water, paving slabs, and the shade at the foot of things.</summary>
sealed partial class Terrain(IReadOnlyList<string> slots)
{
    /// <summary>Small enough to be left out of sight or built anew alone.</summary>
    sealed record Piece(Area Area, Action Build) { public Shape Shape = new(); }

    /// <summary>How far from its foot a thing darkens the ground.</summary>
    public const float Shade = 1.6f;

    const int Block = 16;
    const int Afar = 48, Coarse = 4;                  // the same in the country around, and the cells between its points

    readonly List<Vector3> points = [], normals = [];
    readonly List<Color> colours = [];
    readonly List<ushort> indices = [];
    readonly List<Piece> pieces = [];
    readonly List<Area> near = [];                    // feet that shade the piece being built
    Random random = new();
    Earth? ground;                                   // as it was when it was laid out
    int version;
    Area land, country;
    IReadOnlyList<Area> closed = [];
    Area[] floors = [];

    public readonly List<Shape> Shapes = [];

    /// <summary>
    /// Looks whether the game has changed the ground, and lays it out anew. Tells where, when only some paving or paths are others,
    /// and nothing in particular when it is another land; null without any change.
    /// </summary>
    public IReadOnlyList<Area>? Update(Earth? now) => now == ground && now?.Version == version ? null : LayAnew(now);

    Area[] LayAnew(Earth? now)
    {
        bool same = now == ground && now != null && now.Land == land && now.Country == country && now.Closed.SequenceEqual(closed);
        Area[] laid = now == null ? [] : [.. now.Paving, .. now.Paths];
        Area[] changed = same ? [.. laid.Except(floors), .. floors.Except(laid)] : [];
        ground = now;
        version = now?.Version ?? 0;
        closed = now?.Closed ?? [];
        floors = laid;
        (land, country) = (now?.Land ?? default, now?.Country ?? default);
        waters = now?.Water ?? [];

        var before = pieces.ToList();
        pieces.Clear();
        Shapes.Clear();
        Water.Clear();
        if (now != null) LayOut(now, same ? before.FindAll(piece => !changed.Any(a => a.Grown(1).Meets(piece.Area))) : []);
        foreach (var piece in before.Except(pieces)) Clear(piece);
        return changed;
    }

    void LayOut(Earth now, List<Piece> kept)
    {
        foreach (var whole in now.Paving)
            foreach (var a in Split(whole)) Add(a, () => Slabs(a));
        foreach (var a in now.Paving) Add(a.Grown(.3f), () => Kerb(a, now));
        foreach (var whole in now.Paths)
            foreach (var a in Split(whole)) Add(a, () => Stones(a));
        foreach (var whole in now.Peaks.Count > 0 ? now.Peaks : [now.Land])
            foreach (var a in Split(whole)) Near(a);
        if (now.Peaks.Count > 0) return;
        foreach (var whole in now.Country.Without(now.Land))
            foreach (var a in Split(whole, Afar))
                if (!now.Water.Exists(a.Meets) && !now.Paths.Any(a.Meets)) Add(a, () => Meadow(a));
                else
                    foreach (var part in Split(a)) Near(part);

        void Near(Area a)
        {
            Add(a, () => Grass(a, now));
            if (now.Water.Exists(a.Meets)) Add(a, () => Surface(a), Water);
        }

        void Add(Area a, Action build, List<Shape>? to = null)
        {
            var piece = kept.Find(old => old.Area == a && old.Build.Method == build.Method) ?? new Piece(a, build);
            pieces.Add(piece);
            (to ?? Shapes).Add(piece.Shape);
        }
    }

    static IEnumerable<Area> Split(Area a, int block = Block)
    {
        for (float z = a.Z; z < a.Far; z += block)
            for (float x = a.X; x < a.Right; x += block)
                yield return new(x, z, MathF.Min(block, a.Right - x), MathF.Min(block, a.Far - z));
    }

    /// <summary>Builds what is not there yet.</summary>
    /// <param name="feet">Where things touch the ground.</param>
    public void Build(List<Area> feet)
    {
        foreach (var piece in pieces)
        {
            if (piece.Shape.Solids.Count > 0) continue;
            near.Clear();
            foreach (var foot in feet)
                if (foot.Width > 0 && foot.Grown(Shade).Meets(piece.Area)) near.Add(foot);
            random = new Random(HashCode(piece.Area));
            piece.Build();
            if (points.Count > 0) Take(piece.Shape);
        }
    }

    /// <summary>A thing has come or gone: the ground around it takes another shade.</summary>
    public void Forget(Area foot)
    {
        if (foot.Width <= 0) return;
        foreach (var piece in pieces)
            if (piece.Area.Meets(foot.Grown(Shade))) Clear(piece);
    }

    static void Clear(Piece piece)
    {
        foreach (var solid in piece.Shape.Solids) solid.Dispose();
        piece.Shape.Solids.Clear();
        piece.Shape.Still.Clear();
    }

    /// <summary>The same place always gets the same stones.</summary>
    static int HashCode(Area a) => (int)(a.X * 73 + a.Z * 1009 + a.Width * 17 + a.Depth);

    /// <summary>A net of points, one a cell. Colours run into each other between the points, which softens every edge.</summary>
    void Grass(Area a, Earth ground)
    {
        int wide = (int)MathF.Ceiling(a.Width), deep = (int)MathF.Ceiling(a.Depth);
        Net(wide, deep, Put, (i, j) => ToShore(a.X + i + .5f, a.Z + j + .5f) > -2);         // not the bottom

        void Put(int i, int j)
        {
            float x = a.X + i, z = a.Z + j;
            float Uneven(float seed) => MathF.Sin(x * 12.9f + z * 78.2f + seed) * 43758 % 1;        // the same for both neighbours
            x += Uneven(0) * .25f;
            z += Uneven(1) * .25f;
            float shore = ToShore(x, z);
            float meadow = Tone(x, z);
            string slot = shore < .7f && IsByLake(x, z) || ground.Paths.Any(p => p.Distance(x, z) < .2f) ? "earth"
                : ground.Closed.Any(p => p.Distance(x, z) == 0) || x > ground.Land.Right || z > ground.Land.Far ? "wild"
                : meadow > .7f ? "grass_dark" : "grass";
            Point(new(x, Math.Clamp(1.2f * shore, -1.6f, 0), z), Vector3.UnitY, slot, .06f * meadow + Uneven(2) * .05f);
        }
    }

    /// <summary>Lush and dry grass, from 2 to -2: the same near and far, or one would see where the far country begins.</summary>
    static float Tone(float x, float z) => MathF.Sin(x * .31f + MathF.Sin(z * .23f) * 2) + MathF.Sin(z * .27f - x * .11f);

    /// <summary>The same from afar. It reaches a little under its neighbours, whose edges are uneven.</summary>
    void Meadow(Area a)
    {
        near.Clear();
        int wide = (int)MathF.Ceiling(a.Width / Coarse) + 2, deep = (int)MathF.Ceiling(a.Depth / Coarse) + 2;
        Net(wide, deep, Put, (_, _) => true);

        void Put(int i, int j)
        {
            float x = a.X + (i - 1) * Coarse, z = a.Z + (j - 1) * Coarse;
            float meadow = Tone(x, z);
            bool isBehind = x > land.Right || z > land.Far;
            Point(new(x, -.06f, z), Vector3.UnitY, meadow > .7f ? "grass_dark" : isBehind && meadow < -.7f ? "wild" : "grass", .06f * meadow);
        }
    }

    /// <param name="put">Adds one point, by its column and row.</param>
    /// <param name="isSeen">Whether there is anything between a point and the next column and row.</param>
    void Net(int wide, int deep, Action<int, int> put, Func<int, int, bool> isSeen)
    {
        for (int j = 0; j <= deep; j++)
            for (int i = 0; i <= wide; i++) put(i, j);
        for (int j = 0; j < deep; j++)
            for (int i = 0, p = j * (wide + 1); i < wide; i++, p++)
                if (isSeen(i, j)) Quad(p, p + wide + 1, p + wide + 2, p + 1);
        if (indices.Count > 0) return;
        points.Clear();                               // there is only the bottom of a lake, or no water at all
        normals.Clear();
        colours.Clear();
    }

    /// <summary>Courtyard paving: blocks of 2 x 2 cells, laid as one slab, two or four.</summary>
    void Slabs(Area a)
    {
        Slab(a.X, a.Z, a.Width, a.Depth, .02f, "joint", 0);
        for (float z = a.Z; z < a.Far; z += 2)
            for (float x = a.X; x < a.Right; x += 2)
            {
                float w = MathF.Min(2, a.Right - x), d = MathF.Min(2, a.Far - z);
                int across = random.Next(3) == 0 ? 1 : 2, along = across == 1 ? 2 : random.Next(1, 3);
                if (ground!.IsWoven) (across, along) = (int)(x + z) / 2 % 2 == 0 ? (1, 3) : (3, 1);
                for (int i = 0; i < across; i++)
                    for (int j = 0; j < along; j++)
                        Slab(x + i * w / across + .03f, z + j * d / along + .03f, w / across - .06f, d / along - .06f, .06f, "paving", Wobble(.07f));
            }
    }

    /// <summary>Along the edge, but not where other paving goes on.</summary>
    void Kerb(Area a, Earth ground)
    {
        for (float x = a.X; x < a.Right; x += 2)
            foreach (float z in (float[])[a.Z - .3f, a.Far]) Stone(x, z, 2, .3f);
        for (float z = a.Z; z < a.Far; z += 2)
            foreach (float x in (float[])[a.X - .3f, a.Right]) Stone(x, z, .3f, 2);

        void Stone(float x, float z, float w, float d)
        {
            foreach (var other in ground.Paving)
                if (other.Distance(x + w / 2, z + d / 2) == 0) return;
            Slab(x, z, w, d, .12f, "stone_dark", .05f);
        }
    }

    /// <summary>Stepping stones with five to seven corners.</summary>
    void Stones(Area a)
    {
        for (float z = a.Z + .5f; z < a.Far; z++)
            for (float x = a.X + .5f; x < a.Right; x++)
            {
                int corners = random.Next(5, 8), first = points.Count;
                float cx = x + Wobble(.12f), cz = z + Wobble(.12f), turn = Wobble(3), shade = Wobble(.08f);
                Point(new(cx, .08f, cz), Vector3.UnitY, "stone", shade);
                for (int ring = 0; ring < 2; ring++)
                    for (int i = 0; i < corners; i++)
                    {
                        float angle = turn - MathF.Tau * i / corners, r = ring == 0 ? .36f : .44f;
                        var outward = new Vector3(MathF.Cos(angle), 0, MathF.Sin(angle));
                        Point(new Vector3(cx, ring == 0 ? .08f : 0, cz) + outward * r,
                            ring == 0 ? Vector3.UnitY : Vector3.Normalize(outward + Vector3.UnitY), "stone", shade);
                    }
                for (int i = 0; i < corners; i++)
                {
                    int next = (i + 1) % corners;
                    indices.AddRange([(ushort)first, (ushort)(first + 1 + i), (ushort)(first + 1 + next)]);
                    Quad(first + 1 + i, first + 1 + corners + i, first + 1 + corners + next, first + 1 + next);
                }
            }
    }

    void Slab(float x, float z, float w, float d, float height, string slot, float shade)
    {
        const float cut = .05f;
        Vector3[] inner = [new(x + cut, height, z + cut), new(x + cut, height, z + d - cut),
            new(x + w - cut, height, z + d - cut), new(x + w - cut, height, z + cut)];
        Vector3[] outer = [new(x, 0, z), new(x, 0, z + d), new(x + w, 0, z + d), new(x + w, 0, z)];
        int first = points.Count;
        foreach (var p in inner) Point(p, Vector3.UnitY, slot, shade);
        Quad(first, first + 1, first + 2, first + 3);
        for (int i = 0; i < 4; i++)
        {
            int j = (i + 1) % 4;
            var normal = Vector3.Normalize(Vector3.Cross(outer[i] - inner[i], outer[j] - inner[i]));
            first = points.Count;
            foreach (var p in (Vector3[])[inner[i], outer[i], outer[j], inner[j]]) Point(p, normal, slot, shade);
            Quad(first, first + 1, first + 2, first + 3);
        }
    }

    void Point(Vector3 at, Vector3 normal, string slot, float shade)
    {
        float sky = 1;
        foreach (var foot in near)
            if (foot.Distance(at.X, at.Z) is < Shade and var d)
                sky *= 1 - MathF.Min(.5f, .15f + foot.Width * .06f) * (1 - d / Shade) * (1 - d / Shade);
        points.Add(at);
        normals.Add(normal);
        colours.Add(new Color(Slot(slot), (int)(255 * sky), (int)(127 + 127 * shade), 0));
    }

    int Slot(string name)
    {
        for (int i = 0; i < slots.Count; i++)
            if (slots[i] == name) return i;
        return 0;
    }

    void Quad(int a, int b, int c, int d) => indices.AddRange([(ushort)a, (ushort)b, (ushort)c, (ushort)a, (ushort)c, (ushort)d]);

    float Wobble(float most) => (random.NextSingle() * 2 - 1) * most;

    void Take(Shape shape)
    {
        Vector3 low = points[0], high = low;
        foreach (var p in points) (low, high) = (Vector3.Min(low, p), Vector3.Max(high, p));
        shape.Centre = (low + high) / 2;
        shape.Radius = Vector3.Distance(low, high) / 2;
        var mesh = new Mesh(points.Count, indices.Count / 3);
        mesh.AllocVertices();
        mesh.AllocNormals();
        mesh.AllocColors();
        mesh.AllocIndices();
        points.CopyTo(mesh.VerticesAs<Vector3>());
        normals.CopyTo(mesh.NormalsAs<Vector3>());
        colours.CopyTo(mesh.ColorsAs<Color>());
        indices.CopyTo(mesh.IndicesAs<ushort>());
        Raylib.UploadMesh(ref mesh, false);
        shape.Solids.Add(new(mesh));
        var placed = new Placed(shape) { IsStill = true };
        placed.Put(Matrix4x4.Identity, Colour.White);
        shape.Still.Add(placed);
        points.Clear();
        normals.Clear();
        colours.Clear();
        indices.Clear();
    }
}
