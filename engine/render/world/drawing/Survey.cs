using System.Numerics;
using Raylib_cs;

namespace Engine.Render;

/// <summary>
/// What the processor knows of the picture of the still world: how high things lie in each part of it, how far one sees there, and where leaves
/// sway. Whoever lives behind that need not be drawn, and most pupils sit under a roof. The picture is asked when it is new; a quiet frame only
/// looks up the answers.
/// </summary>
sealed class Survey(string shaders)
{
    const int Block = 12;                             // pixels of the picture, in both directions, that share one answer

    readonly Shader program = new(shaders, "glass.vs", "survey.fs");
    readonly Tiles all = new();
    readonly List<Vector3> leaves = [];               // blocks in which something sways, as the picture's camera sees them
    Target? target;                                   // large enough for the finest picture; coarser ones use a part
    float[] reach = [];                               // how far one sees
    Vector2[] heights = [];                           // of the lowest place, and less that of the highest: so one call finds the least of both
    Kept? of;
    int version, across, along;
    Matrix4x4 space;
    float doubt;                                      // how much a camera that has moved since may see of what was hidden

    public unsafe void Update(Kept kept, Matrix4x4 view)
    {
        doubt = Vector3.Distance(view.Translation, kept.View.Translation) * .15f;
        if (kept == of && kept.Version == version) return;
        of = kept;
        version = kept.Version;
        space = kept.Space;
        (across, along) = (kept.Target.Width / Block, kept.Target.Height / Block);
        if (target == null || target.Width < across || target.Height < along)
        {
            target?.Dispose();
            target = new(across, along, depth: false);
            reach = new float[across * along];
            heights = new Vector2[across * along];
            all.Clear(new(across, along));
        }
        target.Begin();
        program.Set("depths", 0, kept.Target.Depth);
        program.Set("sways", 1, kept.Target.Sway);
        program.Set("lens", kept.Lens);
        var levels = new Levels(kept.View);
        program.Set("up", levels.Up);
        all.Draw(false);
        byte* pixels = (byte*)Rlgl.ReadTexturePixels(target.Colour, target.Width, target.Height, PixelFormat.UncompressedR8G8B8A8);
        leaves.Clear();
        Vector2 block = 2 * new Vector2(Block) / new Vector2(kept.Target.Width, kept.Target.Height);
        var edge = new Vector3(0, block.Y / 2 * kept.Lens.Y, 0);
        for (int i = 0; i < reach.Length; i++)
        {
            float low = 2 * (pixels[4 * i] + pixels[4 * i + 1] / 255f) - 255;
            heights[i] = new(low, -low - pixels[4 * i + 2] / 8f);
            var ray = new Vector3(((new Vector2(i % target.Width, i / target.Width) + new Vector2(.5f)) * block - Vector2.One) * kept.Lens, -1);
            reach[i] = MathF.Max(levels.Away(ray - edge, low), levels.Away(ray + edge, low));
            if (pixels[4 * i + 3] > 0) leaves.Add(ray * reach[i]);
        }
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

    /// <summary>The lowest and the highest place in a part of the picture, which counts from 0 to 1.</summary>
    public (float Low, float High) Heights(Vector2 from, Vector2 to)
    {
        Vector2 blocks = new Vector2(of!.Target.Width, of.Target.Height) / Block, most = new(across - 1, along - 1);
        Vector2 first = Vector2.Clamp(from * blocks, Vector2.Zero, most), last = Vector2.Clamp(to * blocks, Vector2.Zero, most);
        int left = (int)first.X, wide = (int)last.X - left + 1;
        var least = new Vector2(float.MaxValue);
        for (int y = (int)first.Y; y <= (int)last.Y; y++)
            foreach (var here in heights.AsSpan(y * target!.Width + left, wide)) least = Vector2.MinNative(least, here);
        return (least.X, -least.Y);
    }

    /// <summary>Marks where leaves sway, though the camera may have moved since.</summary>
    /// <param name="room">How far they do, in the window from -1 to 1.</param>
    public void MarkLeaves(Tiles tiles, Gaze now, Vector2 room)
    {
        var shift = Vector3.Transform(now.Eye, of!.View);
        room = Vector2.Abs(room) + Vector2.Abs(of.Lens / now.Lens) * Block / new Vector2(of.Target.Width, of.Target.Height);
        foreach (var leaf in leaves)
        {
            var here = leaf - shift;
            var at = here.AsVector2() / (-here.Z * now.Lens);
            tiles.Mark(new(at - room, at.X + room.X, at.Y + room.Y));
        }
    }
}
