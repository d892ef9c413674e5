using System.Numerics;

namespace Engine.Render;

// While the camera glides, the reduced picture is good for some frames: each moves it by whole pixels, which costs next to nothing. Then the kept
// picture is bent into it anew.
sealed partial class Backdrop
{
    const int Lasting = 6;                            // frames for which it is good while the camera glides
    const float Slow = .5f;                           // pixels a frame: below, one would see that they are whole ones
    const float Far = 1 / 60f;                        // of the window's height, by which it may be moved: roofs move farther than the ground
    const float Wide = 8;                             // pixels by which it may be too wide or too narrow
    const int Rows = 8;                               // moved by the same number of pixels, at least

    Gaze last;                                        // what the camera saw in the last frame
    Vector3 pace;                                     // of the camera, in cells a frame along its own axes

    void Follow(Gaze now)
    {
        pace = Vector3.Lerp(pace, now.View.Translation - last.View.Translation, .3f);
        last = now;
    }

    void Glide(Target to, Camera eye, Gaze now, bool hasTime)
    {
        if (!Serves(now)) BendAnew(eye, now);
        Move(to, new(now, calmFor));
        if (++age < Lasting - 1 || !hasTime || still.Fade > 0 || !IsFast(now)) return;
        // A copy waits for all that is under way, so the next picture is bent now: for where the camera will be when half of its time is over.
        var ahead = Ahead(now, 1 + Lasting / 2f);
        BendAnew(eye, Fits(new(now, ahead), Most) ? ahead : Ahead(now, 1));
    }

    /// <summary>The reduced picture will do, if it is moved a little.</summary>
    bool Serves(Gaze now)
    {
        if (calmOf != (still.Shown.Version, App.World.Sunlight) || still.Fade > 0 || age >= Lasting || sparks.HaveChanged) return false;
        return Fits(new(now, calmFor), IsFast(now) ? Most : Jump);
    }

    bool IsFast(Gaze now) => ((new Bend(now, Ahead(now, 1)).From(default, 0) - new Vector2(.5f)) * size).Length() >= Slow;

    Gaze Ahead(Gaze now, float frames) => now with { View = now.View with { Translation = now.View.Translation + pace * frames } };

    float Most => MathF.Min(Room, Far * window.Y);

    /// <param name="pixels">By which it may be moved.</param>
    bool Fits(Bend bend, float pixels)
    {
        var (high, low) = (Off(bend, 0), Off(bend, window.Y));
        var most = Vector3.Max(Vector3.Abs(high), Vector3.Abs(low));
        float wider = MathF.Max(MathF.Abs(high.Y - high.X), MathF.Abs(low.Y - low.X));
        return MathF.Max(most.X, MathF.Max(most.Y, most.Z)) < pixels && wider < Wide;
    }

    /// <summary>
    /// By how many pixels the ground in a row of the window lies elsewhere in the reduced picture: at the left, at the right, and up or down.
    /// </summary>
    Vector3 Off(in Bend bend, float row)
    {
        float y = (row + Room) / size.Y * 2 - 1, x = 1 - 2 * Room / size.X;
        Vector2 left = bend.From(new(-x, y), 0) * size, right = bend.From(new(x, y), 0) * size;
        return new(left.X - Room, right.X - Room - window.X, left.Y - Room - row);
    }

    void BendAnew(Camera eye, Gaze wanted)
    {
        calmFor = wanted;
        calmOf = (still.Shown.Version, App.World.Sunlight);
        (age, isBent) = (0, true);
        bool moved = still.Shown.View != calmFor.View, changes = still.Fade > 0 || App.World.Sunlight != still.Shown.Sunlight;
        var needs = (moved ? Needs.Moved : Needs.Nothing) | (changes ? Needs.Changes : Needs.Nothing);
        if (IsFast(calmFor)) windy.Clear(size);       // nobody sees leaves sway while all goes by
        else MarkLeaves(calmFor);
        pieces.Cut(still.Shown, calmFor, size, windy, needs == Needs.Moved);
        calm!.Begin();
        Prepare(piece, calmFor);
        pieces.Draw(false);
        Prepare(For(needs), calmFor);
        pieces.Rest.Draw(true);
        PrepareWind(windyPiece, calmFor);
        pieces.Draw(true);
        PrepareWind(For(needs | Needs.Wind), calmFor);
        pieces.RestWithLeaves.Draw(true);
        Prepare(For(Needs.Moved), calmFor, still.Afar ?? still.Shown);
        pieces.Beyond.Draw(true);
        calm.BeginApart();
        foreach (var part in sparks.Settle(new(calmFor.Space), null, true)) sparks.DrawSettled(part, eye, calmFor.Space, still);
    }

    /// <summary>What is near moves farther than what is far away: so each row goes by itself, and is cut where the next whole pixel begins.</summary>
    void Move(Target to, Bend bend)
    {
        for (int top = 0, foot; top < to.Height; top = foot)
        {
            var off = Off(bend, top + Rows / 2);
            foot = top + Rows;
            while (foot < to.Height && Whole(Off(bend, foot + Rows / 2)) == Whole(off)) foot += Rows;
            foot = Math.Min(foot, to.Height);
            int last = (int)MathF.Round(off.Y), step = off.Y < off.X ? -1 : 1;
            for (int x = (int)MathF.Round(off.X), from = 0; from < to.Width; x += step)
            {
                int end = x == last ? to.Width : Math.Clamp((int)((x + step / 2f - off.X) / (off.Y - off.X) * to.Width), from, to.Width);
                if (end > from) Gl.Copy(calm!, to, new(from, top, end - from, foot - top), Room + x, Room + (int)MathF.Round(off.Z));
                from = end;
            }
        }
    }

    static Vector3 Whole(Vector3 off) => new(MathF.Round(off.X), MathF.Round(off.Y), MathF.Round(off.Z));
}
