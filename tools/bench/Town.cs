using System.Globalization;
using System.Numerics;
using Engine;
using Engine.Render;

namespace Bench;

/// <summary>Puts up the school that a text file describes; courtyard.txt explains the words.</summary>
sealed class Town
{
    static readonly string[] pupils = ["pupil-1", "pupil-2", "pupil-3", "pupil-4", "pupil-5", "pupil-6"];
    static readonly string[] masters = ["uncle-bo", "master-heron", "thunder-wei", "lady-tidewater"];
    static readonly (string Clip, string Thing)[] forms =
        [("Fist1", ""), ("Sword1", "sword"), ("Spear1", "spear"), ("Fan1", "fans"), ("Squat", "buckets"), ("Board", "board")];
    static readonly string[] drops = ["copper", "silver", "gold", "platinum", "sapphire", "crystal", "honour", "medal"];

    readonly Random random = new(9);
    readonly Earth ground = new Node("Earth").Add<Earth>();
    readonly List<(Vector2 At, float Room)> taken = [];

    public static void Build(string file)
    {
        var town = new Town();
        foreach (string line in File.ReadLines(file).Where(line => line.Length > 0 && line[0] != '#'))
            town.Read(line.Split(' ', StringSplitOptions.RemoveEmptyEntries));
    }

    /// <summary>Lays so many coins and medals all over the yard.</summary>
    public static void Drop(int count)
    {
        var random = new Random(9);
        for (int i = 0; i < count; i++)
            new Node("drop") { Position = new(4 + 20 * random.NextSingle(), 0, 6 + 20 * random.NextSingle()) }
                .Add(new Particles("drop-" + drops[i % drops.Length]));
    }

    void Read(string[] words)
    {
        float N(int i) => i < words.Length ? float.Parse(words[i], CultureInfo.InvariantCulture) : 0;
        Area Rectangle(int i) => new(N(i), N(i + 1), N(i + 2), N(i + 3));
        switch (words[0])
        {
            case "world": ground.Land = Rectangle(1); break;
            case "closed": ground.Closed = [.. ground.Closed, Rectangle(1)]; break;
            case "paving": ground.Paving = [.. ground.Paving, Rectangle(1)]; break;
            case "path": ground.Paths = [.. ground.Paths, Rectangle(1)]; break;
            case "put": Put(words[1], new(N(2), N(5), N(3)), N(4)); break;
            case "row": PutRow(words[1], new(N(2), N(8), N(3)), new(N(4), N(8), N(5)), N(6), N(7)); break;
            case "scatter": Scatter(words[1], N(2), Rectangle(3)); break;
            case "walk": LetWalk(N(1), new(N(2), .08f, N(3)), new(N(4), .08f, N(5))); break;
            default: throw new InvalidDataException($"What is '{words[0]}'?");
        }
    }

    void Put(string model, Vector3 at, float turn, float size = 1)
    {
        if (model is "student" or "master")
        {
            var person = AddPerson(at, turn);
            if (model == "master") (person.Body, person.Node.Scale) = (Pick(masters), new(1.1f));
            (string clip, person.Holds) = forms[(int)(at.Z / 2) % forms.Length];
            person.Play(clip);
            person.Lag = random.NextSingle() * .15f;
            person.Time = 0;
            return;
        }
        taken.Add((new(at.X, at.Z), model switch { "kungfu-classroom" => 6, "reception" => 5, "tea-house" => 6, _ => .6f }));
        new Node(model) { Position = at, Yaw = turn, Scale = new(size) }.Add(new Model(model));
    }

    void PutRow(string model, Vector3 from, Vector3 to, float apart, float turn)
    {
        int steps = (int)MathF.Round((to - from).Length() / apart);
        for (int i = 0; i <= steps; i++) Put(model, Vector3.Lerp(from, to, (float)i / steps), turn);
    }

    /// <summary>Beside the ways, and each with some room.</summary>
    void Scatter(string model, float count, Area area)
    {
        for (int i = 0, tries = 0; i < count && tries < 2000; tries++)
        {
            float x = area.X + area.Width * random.NextSingle(), z = area.Z + area.Depth * random.NextSingle();
            if (ground.Paving.Concat(ground.Paths).Any(way => way.Distance(x, z) < .6f)) continue;
            if (taken.Any(thing => Vector2.Distance(thing.At, new(x, z)) < thing.Room + .4f)) continue;
            Put(model, new(x, 0, z), 360 * random.NextSingle(), .8f + .4f * random.NextSingle());
            i++;
        }
    }

    void LetWalk(float count, Vector3 from, Vector3 to)
    {
        for (int i = 0; i < count; i++)
        {
            var walker = AddPerson(from, 0).Node.Add<Walker>();
            walker.From = from;
            walker.To = to;
            walker.Gone = i * (to - from).Length() / count;
        }
    }

    Person AddPerson(Vector3 at, float turn) =>
        new Node("student") { Position = at, Yaw = turn }.Add(new Person(Pick(pupils)) { Time = random.NextSingle() * 5 });

    T Pick<T>(T[] from) => from[random.Next(from.Length)];
}

/// <summary>Goes from one place to another, and again.</summary>
sealed class Walker : Component, IFrame
{
    public Vector3 From, To;
    public float Gone;

    protected override void OnEnable() => Node.Get<Person>()!.Play("Walk");

    public void Frame()
    {
        var way = To - From;
        Gone = (Gone + App.Time.Delta * 1.1f) % way.Length();
        Node.Position = From + Vector3.Normalize(way) * Gone;
        Node.Yaw = MathF.Atan2(way.X, way.Z) * 180 / MathF.PI;
    }
}
