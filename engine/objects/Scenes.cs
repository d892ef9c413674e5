namespace Engine;

/// <summary>The nodes that come and go together.</summary>
public sealed class Scene(string name)
{
    readonly List<Node> roots = [];

    public string Name { get; } = name;
    public IReadOnlyList<Node> Roots => roots;

    internal void Hold(Node node)
    {
        if (!node.Exists) return;
        node.Scene?.Release(node);
        node.Scene = this;
        roots.Add(node);
    }

    internal void Release(Node node)
    {
        roots.Remove(node);
        node.Scene = null;
    }
}

/// <summary>Something that takes until the end of the frame or longer. A routine can wait for it.</summary>
public sealed class Operation
{
    public bool IsDone { get; internal set; }
}

/// <summary>
/// The scenes on stage. Loading and unloading is asked for now and happens at the end of the frame, in the order asked.
/// </summary>
public sealed class Scenes
{
    readonly Dictionary<string, Action> builders = [];
    readonly List<Scene> scenes = [];
    readonly Scene survivors = new("");
    readonly Queue<(Action Change, Operation Done)> changes = [];
    readonly List<Node> graves = [];

    public Scenes()
    {
        Active = new("");
        scenes.Add(Active);
    }

    /// <summary>Where new roots go.</summary>
    public Scene Active { get; set; }

    /// <summary>Says how a scene is built; whatever the builder makes belongs to it.</summary>
    public void Define(string name, Action build) => builders[name] = build;

    /// <summary>Replaces all scenes; only the survivors stay.</summary>
    public Operation Load(string name) => Ask(() =>
    {
        foreach (var old in scenes.ToArray()) TakeDown(old);
        TakeApart();
        PutUp(name);
    });

    /// <summary>Adds a scene to those on stage. New roots still go to the old active scene, until <see cref="Active"/> is set.</summary>
    public Operation LoadBeside(string name) => Ask(() =>
    {
        var before = Active;
        PutUp(name);
        Active = before;
    });

    public Operation Unload(string name) => Ask(() =>
    {
        if (Find(name) is { } scene) TakeDown(scene);
    });

    public Scene? Find(string name) => scenes.Find(s => s.Name == name);

    /// <summary>The root stays when scenes are replaced.</summary>
    public void Keep(Node root) => survivors.Hold(root);

    /// <summary>All roots, survivors first.</summary>
    public IEnumerable<Node> Roots => survivors.Roots.Concat(scenes.SelectMany(s => s.Roots));

    /// <summary>A node by its path from a root, such as "CanvasStatic/Top".</summary>
    public Node? FindNode(string path)
    {
        int slash = path.IndexOf('/');
        string first = slash < 0 ? path : path[..slash];
        foreach (var root in Roots)
            if (root.Name == first && (slash < 0 ? root : root.Find(path[(slash + 1)..])) is { } found) return found;
        return null;
    }

    internal void Adopt(Node root)
    {
        Active.Hold(root);
        root.Settle();
    }

    internal void Bury(Node node) => graves.Add(node);

    /// <summary>The last thing in a frame: removed nodes are taken apart, then the scenes change.</summary>
    internal void EndFrame()
    {
        TakeApart();
        while (changes.TryDequeue(out var next))
        {
            next.Change();
            TakeApart();
            next.Done.IsDone = true;
        }
    }

    /// <summary>The game ends: scenes that were asked for no longer come.</summary>
    internal void Close()
    {
        foreach (var root in Roots.ToArray()) root.Remove();
        TakeApart();
    }

    Operation Ask(Action change)
    {
        var done = new Operation();
        changes.Enqueue((change, done));
        return done;
    }

    void PutUp(string name)
    {
        var scene = new Scene(name);
        scenes.Add(scene);
        Active = scene;
        if (!builders.TryGetValue(name, out var build))
        {
            App.Log.Error($"There is no scene '{name}'.");
            return;
        }
        try { build(); }
        catch (Exception e) { App.Log.Failure($"scene '{name}'", e); }
    }

    void TakeDown(Scene scene)
    {
        while (scene.Roots.Count > 0) scene.Roots[^1].Remove();
        scenes.Remove(scene);
        if (Active == scene) Active = scenes.Count > 0 ? scenes[^1] : survivors;
    }

    void TakeApart()
    {
        for (int i = 0; i < graves.Count; i++) graves[i].TakeApart();         // taking apart may remove more
        graves.Clear();
    }
}
