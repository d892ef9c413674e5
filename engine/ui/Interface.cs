using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Engine.Render;

namespace Engine.Ui;

/// <summary>
/// All that lies between the player and the world: canvases from back to front, which stay when scenes change. Below them
/// every node has a <see cref="Box"/>. A window of 1080x1920 is the measure; others show more units, not larger ones.
/// </summary>
public sealed class Interface
{
    /// <summary>How far ornaments may reach out of a row; farther out of its list it is not drawn.</summary>
    const float Overhang = 60;

    /// <summary>How far what lies on a frame sinks with it when it is pressed, in units.</summary>
    const float Sink = 5;

    /// <summary>How far a button comes towards a mouse that is over it.</summary>
    const float Lift = 6;

    readonly Box[] roots;
    readonly Touch touch;
    Vector2 laidFor;                                  // the window's size in pixels

    public Interface()
    {
        string content = App.Surroundings.ContentFolder;
        Pictures = new(Canvas, Path.Combine(content, "sprites"));
        Dress();
        roots = [Root("CanvasWorld"), Root("CanvasStatic"), Root("CanvasDynamic"), Root("CanvasTop"), Root("CanvasGuide"), Root("CanvasAir")];
        Canvases = [.. roots.SkipLast(1).Select(root => root.Node)];
        Air = roots[^1].Node.Add<Flock>();
        touch = new(this);
    }

    public Canvas Canvas { get; } = new();
    public Pictures Pictures { get; }
    public Theme Theme { get; private set; }
    public Writer Writer { get; private set; }

    /// <summary>From back to front.</summary>
    public IReadOnlyList<Node> Canvases { get; }

    /// <summary>For what is pinned to things in the world: bubbles, bars and names. It lies behind all others.</summary>
    public Node World => Canvases[0];

    /// <summary>Coins and whatever else flies over everything. Touches go through it.</summary>
    public Flock Air { get; }

    /// <summary>Where signs in the world can be seen whole, from the window's edges: see <see cref="Clearing"/>.</summary>
    public Edges Free => Clearings is [.., var last] ? last.Free : default;

    /// <summary>A pixel of the window is there, too, and not behind what hangs at its edges.</summary>
    public bool IsFree(Vector2 pixel)
    {
        Vector2 at = pixel / PixelsPerUnit, rest = Canvas.Size - at;
        return at.X >= Free.Left && at.Y >= Free.Top && rest.X >= Free.Right && rest.Y >= Free.Bottom;
    }

    /// <summary>What is being drawn belongs to the button under the finger.</summary>
    internal bool IsPressed { get; private set; }

    internal List<Clearing> Clearings { get; } = [];
    internal List<Pin> Pins { get; } = [];

    /// <summary>Pins that cannot be tapped are hidden, so that the player sees the land.</summary>
    public bool IsQuiet { get; set; }
    internal List<Shade> Shades { get; } = [];

    /// <summary>A screen lies over the world and darkens it.</summary>
    public bool IsShaded => Shades.Count > 0;
    internal int ShadesDrawn { get; set; }
    internal IReadOnlyList<Box> Roots => roots;

    /// <summary>Reads colours, fonts and styles.</summary>
    [MemberNotNull(nameof(Theme), nameof(Writer))]
    internal void Dress()
    {
        Theme = App.Templates.ReadTheme(Canvas);
        Writer = new(Canvas, Pictures, Theme.Colours);
    }

    static Box Root(string name)
    {
        var node = new Node(name) { Layer = "UI" };
        App.Scenes.Keep(node);
        return node.Add<Box>();
    }

    /// <summary>The first thing in a frame: whoever is touched here takes the touch away from the world.</summary>
    internal void Listen()
    {
        Layout();
        touch.Listen();
    }

    /// <summary>What the player types goes to the field that was touched last.</summary>
    internal void Write() => touch.Write();
    internal void WriteIn(Field field) => touch.WriteIn(field);

    /// <summary>Gives everything its place, as far as something has changed. Code that needs sizes at once may call it.</summary>
    public void Layout()
    {
        var size = Canvas.Size;
        if (laidFor != App.Screen.Size)
        {
            laidFor = App.Screen.Size;                // letters may have another size now
            foreach (var root in roots) Outdate(root.Node);
        }
        foreach (var root in roots)
        {
            if (!root.Node.IsLive) continue;
            if (!root.Check() && root.Size == size) continue;
            root.Size = size;
            root.Measure(size);
            root.Arrange(size);
        }
    }

    /// <summary>Everything from there on is measured anew.</summary>
    internal static void Outdate(Node node) => node.ForAll(one =>
    {
        if (one.Get<Box>() is { } box) box.IsStale = true;
    });

    /// <summary>The last layout of the frame, when the world rests.</summary>
    internal void Settle()
    {
        Layout();
        for (int i = 0; i < Pins.Count; i++) Pins[i].Follow(this);
        for (int i = 0; i < Pins.Count; i++) Pins[i].GiveWay(Pins);
        // What is nearer lies lower in the window, and in front. A step a frame is enough: people walk slowly.
        var pinned = World.Children;
        for (int i = 1; i < pinned.Count; i++)
            if (pinned[i].Position.Y > pinned[i - 1].Position.Y) pinned[i].Index = i - 1;
    }

    /// <summary>Notes on the canvas what there is to see.</summary>
    internal void Paint()
    {
        Layout();                                     // what waited for sizes may have changed others
        ShareDarkness();
        Canvas.Begin();
        foreach (var root in roots) Show(root, Canvas.Size / 2);
    }

    /// <summary>The one in front darkens what is behind it, and the others do what it leaves to do while it comes or goes.</summary>
    void ShareDarkness()
    {
        for (int i = 1; i < Shades.Count; i++)
            for (int at = i; at > 0 && Shades[at].Turn < Shades[at - 1].Turn; at--) (Shades[at], Shades[at - 1]) = (Shades[at - 1], Shades[at]);
        float light = 1;
        for (int i = Shades.Count - 1; i >= 0; i--) light = Shades[i].Share(light);
        ShadesDrawn = 0;
    }

    /// <summary>Where a point of the interface, as nodes' world positions have it, lies in the window.</summary>
    public Vector2 ToPixels(Vector3 place) => new Vector2(place.X + Canvas.Size.X / 2, Canvas.Size.Y / 2 - place.Y) * PixelsPerUnit;
    public Vector3 FromPixels(Vector2 pixels) =>
        new(pixels.X / PixelsPerUnit - Canvas.Size.X / 2, Canvas.Size.Y / 2 - pixels.Y / PixelsPerUnit, 0);

    internal float PixelsPerUnit => App.Screen.Size.X / Canvas.Size.X;

    /// <summary>
    /// Draws a box whose parent's centre is given. Places count from the window's upper left corner as if nothing were
    /// scaled or turned: the canvas does that about each box's centre, as <see cref="Touch"/> undoes it.
    /// </summary>
    void Show(Box box, Vector2 centre)
    {
        var node = box.Node;
        if (!node.Active || box.IsAway || !box.HasSize) return;
        centre += Shift(node);
        var (alpha, pressed) = (Canvas.Alpha, IsPressed);
        if (touch.Pressed?.Node == node)
        {
            IsPressed = true;
            if (touch.Pressed.Sinks && !Sinks(box)) centre.Y += Sink;
        }
        else if (touch.Pointed?.Node == node) centre.Y -= Lift;
        var (place, middle) = (new Rect(centre.X - box.Size.X / 2, centre.Y - box.Size.Y / 2, box.Size.X, box.Size.Y), centre);
        float size = node.Scale.X * box.Zoom;
        bool changed = size != 1 || node.Angles.Z != 0;
        if (changed) Canvas.PushView(centre, size, -node.Angles.Z);
        Scroll? list = null;
        var components = node.Components;
        for (int i = 0; i < components.Count; i++)
        {
            if (!components[i].IsLive) continue;
            if (components[i] is Fade fade) Canvas.Alpha *= fade.Alpha;
            if (components[i] is not Widget widget) continue;
            list ??= widget as Scroll;
            widget.Draw(this, place);
            if (IsPressed && widget is Image { Sinks: true }) middle.Y += Sink;
        }

        foreach (var child in box.Inside)
            if (list == null || IsSeen(child, centre, place)) Show(child, middle);

        for (int i = 0; i < components.Count; i++)
            if (components[i].IsLive && components[i] is Widget widget) widget.DrawOver(this, place);
        (Canvas.Alpha, IsPressed) = (alpha, pressed);
        if (changed) Canvas.PopView();
    }

    /// <summary>From the centre of the parent to that of the node, with y running down.</summary>
    internal static Vector2 Shift(Node node) => new(node.Origin.X + node.Position.X, -node.Origin.Y - node.Position.Y);

    /// <summary>There is a frame that shows by itself that it is pressed. Without one the whole button sinks.</summary>
    static bool Sinks(Box box)
    {
        if (box.Node.Get<Image>() is { Sinks: true }) return true;
        foreach (var child in box.Inside)
            if (Sinks(child)) return true;
        return false;
    }

    static bool IsSeen(Box row, Vector2 centre, Rect list)
    {
        var from = centre + Shift(row.Node) - list.Centre;
        var reach = (row.Size + new Vector2(list.Width, list.Height)) / 2 + new Vector2(Overhang);
        return MathF.Abs(from.X) < reach.X && MathF.Abs(from.Y) < reach.Y;
    }
}
