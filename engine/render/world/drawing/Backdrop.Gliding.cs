using System.Numerics;

namespace Engine.Render;

// While the camera glides, the reduced picture is good for some frames: each moves it by whole pixels, which costs next to nothing. Then the kept
// picture is bent into it anew.
sealed partial class Backdrop
{
    const int Lifetime = 6;                           // frames for which it is good while the camera glides
    const float Visible = .5f;                        // pixels a frame: below, one would see that they are whole ones
    const float MostShift = 1 / 60f;                  // of the window's height, by which it may be moved: roofs move farther than the ground
    const float MostStretch = 8;                      // pixels by which it may be too wide or too narrow
    const int Rows = 8;                               // moved by the same number of pixels, at least

    Motion camera;                                    // goes on for a moment when the view stops, and so does the moved picture

    void Glide(Target to, Camera eye, Gaze now, bool hasTime)
    {
        if (!Serves(now)) BendAnew(eye, now);
        Move(to, new(now, reducedFor));
        if (++age < Lifetime - 1 || !hasTime || still.Fade > 0 || !IsFast(now)) return;
        // A copy waits for all that is under way, so the next picture is bent now: for where the camera will be when half of its time is over.
        var ahead = Ahead(now, 1 + Lifetime / 2f);
        BendAnew(eye, Fits(new(now, ahead), Reach) ? ahead : Ahead(now, 1));
    }

    /// <summary>The reduced picture will do, if it is moved a little.</summary>
    bool Serves(Gaze now)
    {
        if (reducedFrom != Source || still.Fade > 0 || age >= Lifetime || sparks.HaveChanged) return false;
        return Fits(new(now, reducedFor), IsFast(now) ? Reach : Jump);
    }

    bool IsFast(Gaze now) => ((new Bend(now, Ahead(now, 1)).From(default, 0) - new Vector2(.5f)) * size).Length() >= Visible;

    Gaze Ahead(Gaze now, float frames) => now with { View = now.View with { Translation = now.View.Translation + camera.Pace * frames } };

    float Reach => MathF.Min(Room, MostShift * window.Y);

    /// <param name="pixels">By which it may be moved.</param>
    bool Fits(Bend bend, float pixels)
    {
        var (high, low) = (Off(bend, 0), Off(bend, window.Y));
        var most = Vector3.Max(Vector3.Abs(high), Vector3.Abs(low));
        float wider = MathF.Max(MathF.Abs(high.Y - high.X), MathF.Abs(low.Y - low.X));
        return MathF.Max(most.X, MathF.Max(most.Y, most.Z)) < pixels && wider < MostStretch;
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
        reducedFor = wanted;
        reducedFrom = Source;
        (age, isBent) = (0, true);
        bool moved = still.Shown.View != reducedFor.View, changes = still.Fade > 0 || App.World.Sunlight != still.Shown.Sunlight;
        var needs = (moved ? Needs.Moved : Needs.Nothing) | (changes ? Needs.Changes : Needs.Nothing);
        if (IsFast(reducedFor)) windy.Clear(size);       // nobody sees leaves sway while all goes by
        else MarkLeaves(reducedFor);
        pieces.Cut(still.Shown, reducedFor, size, windy, needs == Needs.Moved);
        reduced!.Begin();
        Prepare(piece, reducedFor);
        pieces.Draw(false);
        Prepare(For(needs), reducedFor);
        pieces.Rest.Draw(true);
        PrepareWind(windyPiece, reducedFor);
        pieces.Draw(true);
        PrepareWind(For(needs | Needs.Wind), reducedFor);
        pieces.RestWithLeaves.Draw(true);
        Prepare(For(Needs.Moved), reducedFor, still.Afar ?? still.Shown);
        pieces.Beyond.Draw(true);
        reduced.BeginApart();
        foreach (var part in sparks.Settle(new(reducedFor.Space), null, true)) sparks.DrawSettled(part, eye, reducedFor.Space, still);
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
                if (end > from) Gl.Copy(reduced!, to, new(from, top, end - from, foot - top), Room + x, Room + (int)MathF.Round(off.Z));
                from = end;
            }
        }
    }

    static Vector3 Whole(Vector3 off) => new(MathF.Round(off.X), MathF.Round(off.Y), MathF.Round(off.Z));
}
