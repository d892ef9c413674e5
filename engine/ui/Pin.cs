using System.Numerics;

namespace Engine.Ui;

/// <summary>
/// Keeps a node of <see cref="Interface.World"/> standing on a point in the world. Near the edges it steps aside, so that it can be seen
/// whole, and leaves the window together with that point. Its child "tail" goes on pointing there.
/// </summary>
public sealed class Pin : Component
{
    public Node? Target { get; set; }

    /// <summary>From the target's place, in the world's units.</summary>
    public Vector3 Above { get; set; }

    /// <summary>Where there is no room above it hangs below: from a place so far before the target. With 0 it stays above, and may cover it.</summary>
    public float Before { get; set; }

    /// <summary>How far from the camera it has its own size: nearer it is a little larger, farther a little smaller. With 0 always.</summary>
    public float Near { get; set; }

    /// <summary>How far from the camera it has faded away: a small sign tells nothing from there. With 0 it never does.</summary>
    public float Far { get; set; }

    /// <summary>Stays in the window, so far from its edges, even when the target leaves it. Speech bubbles behind it are hidden.</summary>
    public Edges? Within { get; set; }

    /// <summary>
    /// For speech, which is shown whole or not at all: it goes as soon as the point is out of the window or behind its frame. Small signs that
    /// would overlap it are hidden until it is over.
    /// </summary>
    public bool IsWhole { get; set; }

    /// <summary>Of such signs that would lie over each other only the first is seen.</summary>
    public bool GivesWay { get; set; }

    const float Smallest = 0.7f, Largest = 1.3f;      // of its own size: beyond, nobody could read it or see past it
    const float Sizes = 20;                           // between nothing and its own size
    const float Fading = 15;                          // cells on which a sign fades
    const float Corner = 60;                          // units at a sign's sides where no tail can hang

    Vector2 middle, reach;                            // where it stands, and half its size
    bool hasPlace;                                    // and nothing smaller may lie over it

    protected override void OnEnable() => App.Interface.Pins.Add(this);
    protected override void OnDisable() => App.Interface.Pins.Remove(this);

    /// <summary>After everything in the world has moved.</summary>
    internal void Follow(Interface ui)
    {
        if (Node.Get<Box>() is not { } box) return;
        (box.IsAway, hasPlace) = (true, false);
        if (Target is not { IsLive: true } || App.World.Camera is not { } eye || ui.IsQuiet && !box.IsTouchable) return;
        var place = Target.WorldPosition + Above;
        if (eye.ToScreen(place) is not { } point) return;
        // In steps: each size has letters and pictures of its own.
        float distance = Vector3.Dot(place - eye.Node.WorldPosition, eye.Node.Forward), nearness = Near / distance;
        if (Far > 0 && distance > Far) return;
        if (Far > 0) Node.GetOrAdd<Fade>().Alpha = MathF.Min(1, (Far - distance) / Fading);
        if (Near > 0) Node.Scale = new(MathF.Round(Math.Clamp(nearness, Smallest, Largest) * Sizes) / Sizes);

        Vector2 half = box.Size * Node.Scale.X / 2, window = ui.Canvas.Size / 2, foot = ui.FromPixels(point).AsVector2();
        var free = Within ?? ui.Free;
        Vector2 least = new(free.Left - window.X, free.Bottom - window.Y), most = new(window.X - free.Right, window.Y - free.Top);
        var wanted = foot + new Vector2(0, half.Y);
        if (Before > 0 && wanted.Y + half.Y > most.Y)
        {
            var towardsEye = -Vector3.Normalize(eye.Node.Forward with { Y = 0 });
            if (eye.ToScreen(Target.WorldPosition + Before * towardsEye) is { } front)
                wanted = ui.FromPixels(front).AsVector2() - new Vector2(0, half.Y);
        }
        var at = Vector2.Clamp(wanted, least + half, most - half);
        if (Within == null) at += foot - Vector2.Clamp(foot, least, most);
        (middle, reach) = (at, half);
        box.IsAway = IsWhole ? !ui.IsFree(point) : MathF.Abs(at.X) > window.X + half.X || MathF.Abs(at.Y) > window.Y + half.Y;
        hasPlace = !box.IsAway && box.HasSize && (IsWhole || box.IsTouchable);

        if (Node.Find("tail") is { } tail)
        {
            float room = MathF.Max(0, box.Size.X / 2 - Corner);
            tail.Position = new(Math.Clamp((foot.X - at.X) / Node.Scale.X, -room, room), 0, 0);
        }
        // On whole pixels, or words and frame would tremble against each other.
        var corner = ui.ToPixels(new(at - half, 0));
        Node.Position = ui.FromPixels(new(MathF.Round(corner.X), MathF.Round(corner.Y))) + new Vector3(half, 0);
    }

    /// <summary>
    /// Once all have their places. A small sign that can neither be tapped nor read is hidden behind those that can, and of two speech bubbles
    /// that overlap the first stays.
    /// </summary>
    internal void GiveWay(List<Pin> all)
    {
        if (Node.Get<Box>() is not { IsAway: false, IsTouchable: false } box) return;
        bool isLater = true;                          // than the other
        foreach (var other in all)
        {
            isLater &= other != this;
            bool isFirst = isLater && (IsWhole ? other is { IsWhole: true, hasPlace: true }
                : GivesWay && other.GivesWay && other.Node.Get<Box>() is { IsAway: false });
            bool isBefore = other.hasPlace && (!IsWhole || other.Within != null);
            if (!isFirst && !isBefore) continue;
            var apart = Vector2.Abs(other.middle - middle) - other.reach - reach;
            if (apart.X >= 0 || apart.Y >= 0) continue;
            (box.IsAway, hasPlace) = (true, false);
            return;
        }
    }
}
