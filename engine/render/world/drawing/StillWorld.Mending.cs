using System.Numerics;
using Raylib_cs;

namespace Engine.Render;

// What comes or goes changes a part of the picture. That part is painted beside it, over some frames, and then put in. Until then a thing that
// has left the still world is seen where it stood, and one that has come is drawn for itself.
sealed partial class StillWorld
{
    /// <summary>Parts of the shown picture that are painted anew, in another one.</summary>
    /// <param name="things">How many of the things that have come or gone they show.</param>
    sealed class Mending(List<(Vector4 InSun, Vector4 InPicture)> parts, Kept picture, int things)
    {
        public readonly List<(Vector4 InSun, Vector4 InPicture)> Parts = parts;
        public readonly Kept Picture = picture;
        public readonly int Things = things;
        public Brush Brush;
        public int Painted;                           // parts
        public bool IsDone => Painted == Parts.Count;
    }

    readonly Changes changes = new();
    readonly List<Placed> comeOrGone = [];            // first those that are being mended
    readonly List<Area> trodden = [];                 // ground that takes another shade
    readonly Shader patch;
    readonly Tiles whole = new();

    Mending? mending;

    /// <summary>Something has come or gone.</summary>
    void NoteChange(Placed placed)
    {
        comeOrGone.Add(placed);
        trodden.Add(placed.Foot);
        changes.Add(placed.Shape.Low, placed.Shape.High, placed.At);
        var f = placed.Foot;
        if (f.Width > 0) changes.Add(new(f.X, 0, f.Z), new(f.Right, .1f, f.Far), Matrix4x4.Identity);
    }

    /// <summary>
    /// The shadows change at once. Whatever picture is being painted lacks the change, and is begun again. False if it is too much, and
    /// everything had better be painted anew.
    /// </summary>
    bool BeginMending()
    {
        if (changes.Parts(sun.Space, Shown.Space) is not { } parts) return false;
        changes.Clear();
        BuildGround();
        sun.Target.Begin();
        depth.Set("viewProj", sun.Space);
        foreach (var part in parts)
        {
            sun.Target.Cut(part.InSun);
            Rlgl.ClearScreenBuffers();
            var brush = new Brush();
            Paint(new(sun.Space, part.InSun), ref brush, long.MaxValue, true);
        }
        Rlgl.DisableScissorTest();
        var beside = Free(Shown.Fine);
        beside.View = Shown.View;
        beside.Lens = Shown.Lens;
        beside.Season = Shown.Season;
        beside.Sunlight = Shown.Sunlight;
        mending = new(parts, beside, comeOrGone.Count);
        if (painting != null) painting = new(painting.IsAfar);
        lastChange = App.Time.Real;
        return true;
    }

    void Mend(Mending mending, long end)
    {
        var picture = mending.Picture;
        picture.Target.Begin();
        Aim(picture);
        while (!mending.IsDone)
        {
            var part = mending.Parts[mending.Painted].InPicture;
            picture.Target.Cut(part);
            if (mending.Brush == default) Clear(picture.Season!);
            if (!Paint(new(picture.Space, part), ref mending.Brush, end, false)) break;
            mending.Brush = default;
            mending.Painted++;
        }
        Rlgl.DisableScissorTest();
    }

    void PutIn(Mending done)
    {
        patch.Set("colours", 0, done.Picture.Target.Colour);
        patch.Set("depths", 1, done.Picture.Target.Depth);
        patch.Set("sways", 2, done.Picture.Target.Sway);
        Shown.Target.Begin();
        foreach (var (_, part) in done.Parts)
        {
            Shown.Target.Cut(part);
            Clear(Shown.Season!);
            patch.Use();
            whole.Draw(false);
            Mended.Add(part);
        }
        Rlgl.DisableScissorTest();
        Shown.Version = ++version;
        mending = null;
        MarkPainted(done.Things);
    }

    /// <summary>Everything is painted anew.</summary>
    void ForgetMending()
    {
        changes.Clear();
        mending = null;
        MarkPainted(comeOrGone.Count);
    }

    /// <summary>The shown picture has the first of what has come, and no longer has what has gone.</summary>
    void MarkPainted(int count)
    {
        for (int i = 0; i < count; i++) comeOrGone[i].IsPainted = comeOrGone[i].IsStill;
        comeOrGone.RemoveRange(0, count);
    }
}
