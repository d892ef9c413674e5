using System.Numerics;

namespace Engine;

/// <summary>
/// A named place in the scene tree, with a transform and components that give it behaviour and looks.
/// In the world a unit is a cell and y is up; in the interface a unit is a reference pixel, y is up too,
/// and <see cref="Position"/> counts from the place that the layout gave.
/// </summary>
public sealed class Node
{
    readonly List<Node> children = [];
    readonly List<Component> components = [];
    Vector3 position, origin, angles, scale = Vector3.One;
    Matrix4x4 world;
    int moves;
    bool worldKnown, active = true, removed;

    /// <summary>A new node lives at once: below its parent, or as a root of the active scene.</summary>
    public Node(string name = "", Node? parent = null)
    {
        Name = name;
        if (parent != null) Parent = parent;
        else App.Scenes.Adopt(this);
    }

    public string Name { get; set; }
    public string Tag { get; set; } = "";
    public Layers Layer { get; set; } = Layers.Default;
    public IReadOnlyList<Node> Children => children;
    public IReadOnlyList<Component> Components => components;

    /// <summary>The scene of a root; nodes below belong to their root's.</summary>
    internal Scene? Scene { get; set; }

    /// <summary>What the node was made from, if it came from a file.</summary>
    internal Resources.Part? Source { get; set; }

    /// <summary>False from the moment of removal on, for the node and all below it. Ask this of a node kept for later.</summary>
    public bool Exists => !removed && (Parent?.Exists ?? true);

    /// <summary>The node's own switch. What counts is <see cref="IsLive"/>: its own and that of everything above.</summary>
    public bool Active
    {
        get => active;
        set
        {
            if (active == value) return;
            active = value;
            Settle();
        }
    }

    /// <summary>Drawn, hit and updated. Callbacks of the components have followed by the time a change returns.</summary>
    public bool IsLive { get; private set; }

    public Node? Parent
    {
        get;
        set
        {
            if (value == field || removed) return;
            for (var above = value; above != null; above = above.Parent)
                if (above == this) throw new InvalidOperationException($"'{Name}' cannot lie below itself.");
            field?.children.Remove(this);
            Scene?.Release(this);
            field = value;
            if (value != null) value.children.Add(this);
            else App.Scenes.Adopt(this);
            MoveWorld();
            Settle();
            if (!Exists) App.Scenes.Bury(this);       // the new parent is gone, and takes it along
        }
    }

    /// <summary>Changes the parent and stays where it is in the world.</summary>
    public void MoveTo(Node? parent)
    {
        var place = WorldPosition;
        Parent = parent;
        if (Get<Ui.Box>() != null) App.Interface.Layout();            // the new parent has a place of its own for it
        WorldPosition = place;
    }

    /// <summary>The place among the parent's children, which is also the order of drawing.</summary>
    public int Index
    {
        get => Parent?.children.IndexOf(this) ?? 0;
        set
        {
            if (Parent == null || removed) return;
            Parent.children.Remove(this);
            Parent.children.Insert(Math.Clamp(value, 0, Parent.children.Count), this);
        }
    }

    public void MoveToFront() => Index = int.MaxValue;

    // ---- transform ----

    public Vector3 Position { get => position; set { position = value; MoveWorld(); } }

    /// <summary>Where the layout of the interface put the node; zero in the world.</summary>
    internal Vector3 Origin
    {
        get => origin;
        set
        {
            if (origin == value) return;
            origin = value;
            MoveWorld();
        }
    }

    /// <summary>Pitch, yaw and roll in degrees, as plain numbers: 350 and -10 look alike but are tweened apart.</summary>
    public Vector3 Angles { get => angles; set { angles = value; MoveWorld(); } }
    public float Yaw { get => angles.Y; set => Angles = angles with { Y = value }; }

    /// <summary>At scale 0 a node is neither drawn nor hit and takes no room, but lives on.</summary>
    public Vector3 Scale { get => scale; set { scale = value; MoveWorld(); } }

    public Matrix4x4 World
    {
        get
        {
            if (worldKnown) return world;
            const float degree = MathF.PI / 180;
            world = Matrix4x4.CreateScale(scale) *
                Matrix4x4.CreateFromYawPitchRoll(angles.Y * degree, angles.X * degree, angles.Z * degree) *
                Matrix4x4.CreateTranslation(origin + position);
            if (Parent != null) world *= Parent.World;
            worldKnown = true;
            moves++;
            return world;
        }
    }

    /// <summary>Another number whenever <see cref="World"/> is another: for those who keep what they made of it.</summary>
    internal int Moves
    {
        get
        {
            if (!worldKnown) _ = World;
            return moves;
        }
    }

    public Vector3 WorldPosition
    {
        get => World.Translation;
        set => Position = (Parent != null && Matrix4x4.Invert(Parent.World, out var toParent) ? Vector3.Transform(value, toParent) : value) - origin;
    }

    public Vector3 Forward => Vector3.Normalize(Vector3.TransformNormal(Vector3.UnitZ, World));

    void MoveWorld()
    {
        if (!worldKnown) return;                      // then nothing below knows its place either
        worldKnown = false;
        foreach (var child in children) child.MoveWorld();
    }

    // ---- finding ----

    /// <summary>A descendant by path, such as "Root/Mesh"; inactive nodes are found too.</summary>
    public Node? Find(string path)
    {
        var node = this;
        foreach (var step in path.AsSpan().Split('/'))
        {
            Node? next = null;
            foreach (var child in node.children)
                if (path.AsSpan(step).SequenceEqual(child.Name)) { next = child; break; }
            if (next == null) return null;
            node = next;
        }
        return node;
    }

    /// <summary>The nearest descendant of that name, whatever lies between: children before grandchildren.</summary>
    public Node? FindDeep(string name)
    {
        foreach (var child in children)
            if (child.Name == name) return child;
        foreach (var child in children)
            if (child.FindDeep(name) is { } found) return found;
        return null;
    }

    /// <summary>Calls for the node itself and everything below it, parents first.</summary>
    public void ForAll(Action<Node> visit)
    {
        visit(this);
        for (int i = 0; i < children.Count; i++) children[i].ForAll(visit);
    }

    // ---- components ----

    /// <summary>On a live node the component wakes and is enabled inside this call.</summary>
    public T Add<T>() where T : Component, new() => Add(new T());

    public T Add<T>(T component) where T : Component
    {
        component.Node = this;
        components.Add(component);
        component.Settle();
        return component;
    }

    /// <summary>The first component of that type, which may be an interface.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in components)
            if (component is T found) return found;
        return null;
    }

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>That of a descendant, by its path. It must be there.</summary>
    public T Find<T>(string path) where T : class => Find(path)!.Get<T>()!;

    /// <summary>The same by name, whatever lies between.</summary>
    public T FindDeep<T>(string name) where T : class => FindDeep(name)!.Get<T>()!;

    /// <summary>Like <see cref="Get"/>, on the node itself or the nearest one above that has it.</summary>
    public T? GetAbove<T>() where T : class => Get<T>() ?? Parent?.GetAbove<T>();

    /// <summary>Like <see cref="Get"/>, on the node itself or below it, inactive nodes included.</summary>
    public T? GetBelow<T>() where T : class
    {
        if (Get<T>() is { } own) return own;
        foreach (var child in children)
            if (child.GetBelow<T>() is { } found) return found;
        return null;
    }

    // ---- life ----

    /// <summary>Another node like this one is in its file, beside it unless told otherwise, and hidden if this one is.</summary>
    public Node Copy(Node? parent = null) =>
        (Source ?? throw new InvalidOperationException($"'{this}' comes from no file.")).Make(parent ?? Parent, Active);

    /// <summary>
    /// Takes the node away with all below it. At once it is hidden, out of its parent's list and gone for everybody
    /// who asks <see cref="Exists"/>; its components are taken apart at the end of the frame.
    /// </summary>
    public void Remove()
    {
        if (removed) return;
        removed = true;
        Parent?.children.Remove(this);
        Scene?.Release(this);
        Settle();
        App.Scenes.Bury(this);
    }

    internal void TakeApart()
    {
        while (children.Count > 0)
        {
            var child = children[^1];
            children.RemoveAt(children.Count - 1);
            child.removed = true;
            child.TakeApart();
        }
        while (components.Count > 0) components[^1].Remove();
    }

    internal void Forget(Component component) => components.Remove(component);

    /// <summary>Brings the node and everything below it into the state that follows from the switches above.</summary>
    internal void Settle()
    {
        bool live = active && !removed && (Parent?.IsLive ?? Scene != null);
        if (live == IsLive) return;
        IsLive = live;
        if (live)
        {
            SettleComponents();
            SettleChildren();
        }
        else
        {
            SettleChildren();                         // taken down in the reverse order of being set up
            SettleComponents();
        }
    }

    /// <summary>A callback may add or remove others; when the list has moved it is looked through again.</summary>
    void SettleComponents()
    {
        for (int i = 0; i < components.Count; i++)
        {
            var component = components[i];
            component.Settle();
            if (i >= components.Count || components[i] != component) i = -1;
        }
    }

    void SettleChildren()
    {
        for (int i = 0; i < children.Count; i++)
        {
            var child = children[i];
            child.Settle();
            if (i >= children.Count || children[i] != child) i = -1;
        }
    }

    public override string ToString() => Parent == null ? Name : $"{Parent}/{Name}";
}
