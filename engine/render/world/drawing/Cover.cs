using System.Numerics;
using Raylib_cs;

namespace Engine.Render;

/// <summary>
/// How far one sees in each part of the picture of the still world. Whoever lives behind that need not be drawn: most pupils sit
/// under a roof. The picture is asked when it is new; a quiet frame only looks up the answers.
/// </summary>
sealed class Cover(string shaders)
{
    const int Block = 12;                             // pixels of the picture, in both directions, that share one answer
    const float Farthest = 300;                       // as the shader packs it

    readonly Shader program = new(shaders, "glass.vs", "cover.fs");
    readonly Tiles all = new();
    Target? target;                                   // large enough for the finest picture; coarser ones use a part
    float[] reach = [];
    Kept? of;
    int version, across, along;
    Matrix4x4 space;
    float doubt;                                      // how much a camera that has moved since may see of what was hidden

    public unsafe void Update(Kept kept, Matrix4x4 view)
    {
        doubt = Vector3.Distance(view.Translation, kept.View.Translation) * .15f;
        if (kept == of && kept.Version == version) return;
        (of, version, space) = (kept, kept.Version, kept.Space);
        (across, along) = (kept.Target.Width / Block, kept.Target.Height / Block);
        if (target == null || target.Width < across || target.Height < along)
        {
            target?.Dispose();
            target = new(across, along);
            reach = new float[across * along];
            all.Clear(new(across, along));
        }
        target.Begin();
        Rlgl.ClearScreenBuffers();
        program.Set("depths", 0, kept.Target.Depth);
        all.Draw(0);
        byte* pixels = (byte*)Rlgl.ReadTexturePixels(target.Colour, target.Width, target.Height, PixelFormat.UncompressedR8G8B8A8);
        for (int i = 0; i < reach.Length; i++) reach[i] = (pixels[4 * i] * 255 + pixels[4 * i + 1] + 1) * Farthest / (255 * 255);
        Raylib.MemFree(pixels);
    }

    /// <summary>Whether something stands before all of a ball.</summary>
    public bool Hides(Vector3 centre, float radius)
    {
        radius += doubt;
        float nearest = Vector4.Transform(new Vector4(centre, 1), space).W - radius;
        var part = (new Sight(space).PartOf(centre, radius) + Vector4.One) / 2 * new Vector4(across, along, across, along);
        if (part.X < 0 || part.Y < 0 || part.Z >= across || part.W >= along) return false;
        for (int y = (int)part.Y; y <= (int)part.W; y++)
            for (int x = (int)part.X; x <= (int)part.Z; x++)
                if (reach[y * target!.Width + x] > nearest) return false;
        return true;
    }
}
