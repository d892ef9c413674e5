using Engine.Ui;
using Game.World;

namespace Game.UI;

/// <summary>The light on the thing to tap, with a hand beside it. The words keep out of the way.</summary>
sealed class Spotlight(Box hole, Box button, Node hand, Box talk)
{
    const float Margin = 0.1f, MostMargin = 30;       // around the thing: a part of its size, and units at most, or its neighbours are lit, too
    const float Tall = 4;                             // cells that a house is high
    const float Reach = 80;                           // units that the hand needs at the window's edges
    const float Gap = 40;                             // units between the light and the words
    const float Pan = 8;                              // the part of its way that the camera goes, as a rate per second

    const float Desk = 330;                           // units at the lower edge, where what stands there has neighbours
    const float Tip = 0.3f;                           // where it touches: the middle has words that one should read

    Vector2 last;

    /// <summary>Where the words are when nothing is in their way, from the middle of the window.</summary>
    public Vector2 Talk
    {
        get;
        set => talk.Node.Position = new(field = value, 0);
    }

    public void Hide() => hole.Node.Active = button.Node.Active = hand.Active = false;

    /// <summary>The middle of the window, with nothing to tap.</summary>
    public void Open(Vector2 size)
    {
        hole.Node.Active = true;
        hole.Size = size;
        hole.Node.Position = Vector3.Zero;
    }

    /// <summary>What hangs over something in the world comes into view with it.</summary>
    public void PointAt(Node thing)
    {
        if (thing.GetAbove<Pin>()?.Target is { } place) Follow(place);
        var box = thing.Get<Box>()!.Place;
        var (at, size) = (thing.WorldPosition.AsVector2(), new Vector2(box.Width, box.Height));
        size += Vector2.Min(size * Margin, new(MostMargin));
        float low = at.Y - size.Y / 2, more = Math.Max(0, low - LowEndOfName(thing, low));
        Show(at with { Y = at.Y - more / 2 }, size with { Y = size.Y + more });
    }

    /// <summary>What stands on the desk has its name below, as its neighbour; the light is on both.</summary>
    static float LowEndOfName(Node thing, float low)
    {
        var beside = thing.Parent!.Children;
        if (thing.Index + 1 >= beside.Count || beside[thing.Index + 1] is not { } next || next.Get<Text>() == null) return low;
        var (at, half) = (next.WorldPosition, next.Get<Box>()!.Place.Height / 2);
        return MathF.Abs(at.X - thing.WorldPosition.X) < 1 && at.Y + half > low ? at.Y - half : low;
    }

    public void PointAt(BuildingItem house)
    {
        Follow(house.Node);
        if (App.World.Camera is not { } eye) return;
        var (least, most) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        var half = house.Footing.Size / 2;
        for (int corner = 0; corner < 8; corner++)
        {
            var from = new Vector3((corner & 1) * 2 - 1, (corner >> 2) * Tall, (corner >> 1 & 1) * 2 - 1) * new Vector3(half.X, 1, half.Y);
            if (eye.ToScreen(house.Node.WorldPosition + from) is not { } pixel) return;
            var at = App.Interface.FromPixels(pixel).AsVector2();
            (least, most) = (Vector2.Min(least, at), Vector2.Max(most, at));
        }
        Show((least + most) / 2, most - least);
    }

    static void Follow(Node thing)
    {
        var (rig, goal) = (CameraController.Instance, thing.WorldPosition with { Y = 0 });
        if (Vector3.DistanceSquared(rig.GetPos(), goal) > 0.01f)
            rig.MoveTo(Vector3.Lerp(rig.GetPos(), goal, 1 - MathF.Exp(-Pan * App.Time.Delta)));
    }

    void Show(Vector2 at, Vector2 size)
    {
        hole.Node.Active = button.Node.Active = hand.Active = true;
        hole.Size = button.Size = size;
        hole.Node.WorldPosition = button.Node.WorldPosition = new(at, 0);
        var half = App.Interface.Canvas.Size / 2;
        bool isLow = at.Y < Desk - half.Y;            // then the hand comes from above: what stands beside the thing is never under it
        hand.WorldPosition = new(Math.Clamp(at.X, Reach - half.X, half.X - Reach), at.Y + size.Y * (isLow ? Tip : -Tip), 0);
        hand.Angles = new(0, 0, isLow ? 180 : 0);
        if (at == last) KeepAway(at, size);           // not while it is still sliding in
        last = at;
    }

    /// <summary>Words over the light go above or below it, where there is more room.</summary>
    void KeepAway(Vector2 at, Vector2 size)
    {
        float reach = (size.Y + talk.Size.Y) / 2 + Gap;
        if (MathF.Abs(Talk.Y - at.Y) < reach) talk.Node.Position = new(Talk.X, at.Y + (at.Y < 0 ? reach : -reach), 0);
    }
}
