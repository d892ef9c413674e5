using System.Diagnostics;
using System.Numerics;
using Raylib_cs;

namespace Engine.Render;

// How all that stands still is drawn, a bit at a time: into a picture, or as the sun sees it.
sealed partial class StillWorld
{
    /// <summary>Where painting goes on: at which shape, and at which copy of it.</summary>
    record struct Brush(int Shape, int Copy);

    /// <summary>What is drawn of a thing.</summary>
    enum Pass { Shadow, Mirrored, Water, Clear, Misty }

    const int Slice = 4000;                           // painted in one go, counted in triangles

    readonly Shader clear, misty, depth;              // most of the school lies far from any mist, which is dear
    readonly Shader quick, quickMisty;                // for a moving camera
    readonly Shader mirror, water;                    // what is seen in water, and its surface
    readonly Matrix4x4[] copies = new Matrix4x4[1024];
    Shader inClear = null!, inMist = null!;          // those of the picture in hand

    void Aim(Kept picture)
    {
        inClear = picture.Fine ? clear : quick;
        inMist = picture.Fine ? misty : quickMisty;
        foreach (var program in terrain.Water.Count == 0 ? [inClear, inMist] : (ReadOnlySpan<Shader>)[inClear, inMist, mirror, water])
        {
            TellLight(program, picture.Season!, picture.Sunlight);
            program.Set("viewProj", picture.Space);
        }
    }

    /// <summary>Goes on until the time is over. True when everything is painted.</summary>
    bool Paint(in Sight sight, ref Brush brush, long end, bool shadows)
    {
        int all = shadows ? things.Count : Wet + 2 * Dry;
        while (brush.Shape < all)
        {
            var (thing, pass) = At(brush.Shape, shadows);
            brush.Copy = Draw(thing, pass, sight, brush.Copy);
            if (brush.Copy == 0) brush.Shape++;
            if (Stopwatch.GetTimestamp() > end && brush.Shape < all) return false;
        }
        return true;
    }

    /// <summary>
    /// First what is seen in water, and the water over it. Land and all that stands on it come later and cover what is not water. They come
    /// twice: what stands in clear air, then what lies in mist. For the sun all is clear.
    /// </summary>
    (Shape Thing, Pass Pass) At(int index, bool shadows)
    {
        if (shadows) return (things[index], Pass.Shadow);
        if (index < Wet) return index < things.Count ? (things[index], Pass.Mirrored) : (terrain.Water[index - things.Count], Pass.Water);
        index -= Wet;
        var pass = index < Dry ? Pass.Clear : Pass.Misty;
        index %= Dry;
        int grounds = things.Count + terrain.Shapes.Count;
        return (index < things.Count ? things[index] : index < grounds ? terrain.Shapes[index - things.Count] : below[index - grounds], pass);
    }

    // Shapes to go through for what is seen in water, and for the land: for one picture Wet + 2 * Dry.
    int Wet => terrain.Water.Count == 0 ? 0 : things.Count + terrain.Water.Count;
    int Dry => things.Count + terrain.Shapes.Count + below.Count;

    /// <summary>Draws copies that are in sight, from one of them on, until it was enough work. 0 when none are left.</summary>
    int Draw(Shape thing, Pass pass, in Sight sight, int from)
    {
        int count = 0, triangles = 0, i = from;
        foreach (var solid in thing.Solids) triangles += solid.Triangles;
        for (; i < thing.Still.Count && count < copies.Length && count * triangles < Slice; i++)
        {
            var placed = thing.Still[i];
            if (!Has(pass, placed)) continue;
            var centre = pass == Pass.Mirrored ? placed.Centre with { Y = 2 * Earth.WaterLevel - placed.Centre.Y } : placed.Centre;
            if (sight.Sees(centre, placed.Radius)) copies[count++] = placed.Copy;
        }
        if (count > 0) Draw(thing, pass, copies.AsSpan(0, count));
        return i < thing.Still.Count ? i : 0;
    }

    bool Has(Pass pass, Placed placed) => pass switch
    {
        Pass.Shadow => placed.CastsShadow,
        Pass.Mirrored => terrain.IsSeenInWater(placed, new(camera.View.M13, camera.View.M23, camera.View.M33)),
        Pass.Water => true,
        _ => Mist.Meets(placed) == (pass == Pass.Misty),
    };

    /// <summary>Things near water hang in it upside down, and its surface lies over them like thin paint.</summary>
    void Draw(Shape thing, Pass pass, ReadOnlySpan<Matrix4x4> copies)
    {
        if (pass == Pass.Mirrored) Rlgl.DisableBackfaceCulling();          // water looks up under the roofs, which have no other side
        if (pass == Pass.Water) WorldPicture.Blend();
        var program = pass switch
        {
            Pass.Shadow => depth,
            Pass.Mirrored => mirror,
            Pass.Water => water,
            Pass.Clear => inClear,
            _ => inMist,
        };
        program.Use();
        foreach (var solid in thing.Solids) solid.Draw(copies);
        if (pass == Pass.Mirrored) Rlgl.EnableBackfaceCulling();
        if (pass == Pass.Water) Rlgl.DisableColorBlend();
    }

    /// <summary>Beyond the ground there is nothing but mist.</summary>
    static void Clear(Season season)
    {
        var fog = season.Fog * 255;
        Rlgl.ClearColor((byte)fog.X, (byte)fog.Y, (byte)fog.Z, 255);
        Rlgl.ClearScreenBuffers();
    }

    // ---- for everybody who draws ----

    /// <summary>A draw call without a pixel, for which the driver compiles the shader.</summary>
    public void DrawNothing()
    {
        if (things.Count > 0) things[0].Solids[0].Draw([default]);
    }

    /// <summary>Tells a shader how the season lights the world, where the sun reaches, and where mist lies.</summary>
    public void TellLight(Shader program, Season season, Colour sunlight)
    {
        program.Set("palette", season.Colours);
        program.Set("snowy", season.Snowy);
        program.Set("snow", season.Snow);
        program.Set("toSun", World.ToSun);
        program.Set("sunLight", season.Sun * World.Tint(sunlight));
        program.Set("skyLight", season.Sky);
        program.Set("groundLight", season.Ground);
        program.Set("fogColour", season.Fog);
        Mist.Tell(program);
        program.Set("sunSpace", sun.Space);
        program.Set("sunMap", 3, sun.Target.Depth);
    }

    /// <summary>Living things ask the picture whether something stands before them.</summary>
    public void TellDepth(Shader program)
    {
        program.Set("kept", Shown.Space);
        program.Set("keptDepth", 1, Shown.Target.Depth);
        program.Set("keptColour", 0, Shown.Target.Colour);
    }
}
