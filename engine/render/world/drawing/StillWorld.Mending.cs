using System.Numerics;
using Raylib_cs;

namespace Engine.Render;

// What comes or goes changes a part of the picture. That part is painted beside it, over some frames, and then put in. Until then a thing that
// has left the still world is seen where it stood, and one that has come is drawn for itself.
sealed partial class StillWorld
{
    readonly Changes changes = new();
    readonly List<Placed> turned = [];                // what has come or gone: first what the patches in hand are about
    readonly List<Area> trodden = [];                 // ground that takes another shade
    readonly Shader patch;
    readonly Tiles whole = new();

    List<(Vector4 InSun, Vector4 InPicture)>? patches;
    int sewn, turning;                                // how many patches are painted, and how many things they are about

    /// <summary>Something has come or gone.</summary>
    void Note(Placed placed)
    {
        turned.Add(placed);
        trodden.Add(placed.Foot);
        changes.Add(placed.Shape.Low, placed.Shape.High, placed.At);
        var f = placed.Foot;
        if (f.Width > 0) changes.Add(new(f.X, 0, f.Z), new(f.Right, .1f, f.Far), Matrix4x4.Identity);
    }

    /// <summary>The shadows change at once. False if it is too much, and the whole picture had better be painted anew.</summary>
    bool BeginMending()
    {
        patches = changes.Parts(sun.Space, Shown.Space);
        if (patches == null) return false;
        changes.Clear();
        BuildGround();
        sun.Target.Begin();
        depth.Set("viewProj", sun.Space);
        foreach (var part in patches)
        {
            sun.Target.Cut(part.InSun);
            Rlgl.ClearScreenBuffers();
            (shape, copy) = (0, 0);
            Paint(new(sun.Space, part.InSun), long.MaxValue, true);
        }
        Rlgl.DisableScissorTest();
        next = Free(Shown.Fine);
        (next.View, next.Lens, next.Season, next.Sunlight) = (Shown.View, Shown.Lens, Shown.Season, Shown.Sunlight);
        (sewn, turning, shape, copy, changed) = (0, turned.Count, 0, 0, App.Time.Real);
        return true;
    }

    void Mend(long end)
    {
        next!.Target.Begin();
        Aim(next);
        while (sewn < patches!.Count)
        {
            var part = patches[sewn].InPicture;
            next.Target.Cut(part);
            if (shape == 0 && copy == 0) Clear(next.Season!);
            if (!Paint(new(next.Space, part), end, false)) break;
            (shape, copy) = (0, 0);
            sewn++;
        }
        Rlgl.DisableScissorTest();
    }

    /// <summary>Whatever picture was being painted before lacks the change, and is begun again.</summary>
    void PutIn()
    {
        patch.Set("colours", 0, next!.Target.Colour);
        patch.Set("depths", 1, next.Target.Depth);
        patch.Set("sways", 2, next.Target.Sway);
        Shown.Target.Begin();
        foreach (var (_, part) in patches!)
        {
            Shown.Target.Cut(part);
            Clear(Shown.Season!);
            patch.Use();
            whole.Draw(false);
            Mended.Add(part);
        }
        Rlgl.DisableScissorTest();
        Shown.Version = ++version;
        patches = null;
        Turn();
    }

    /// <summary>Everything is painted anew.</summary>
    void ForgetMending()
    {
        changes.Clear();
        (patches, turning) = (null, turned.Count);
        Turn();
    }

    void Turn()
    {
        for (int i = 0; i < turning; i++) turned[i].IsPainted = turned[i].IsStill;
        turned.RemoveRange(0, turning);
    }
}
