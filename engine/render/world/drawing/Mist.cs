using System.Numerics;

namespace Engine.Render;

/// <summary>Where the land ends, and what is not yet bought. The shaders know the same mist: see common.glsl.</summary>
sealed class Mist
{
    const float Near = 8, Far = 95, Thickest = .9f; // cells beyond the land, and what it comes to there
    const float Clear = .35f;                         // of the way down to the clouds

    readonly Vector4[] closed = new Vector4[16];      // centre and half size of each plot
    int count;

    public Area Land { get; private set; } = new(0, 0, 64, 64);

    /// <summary>How deep the clouds lie below the land; 0 where there is ground all around.</summary>
    float clouds;

    public void Follow(Earth? ground)
    {
        count = 0;
        if (ground == null) return;
        Land = ground.Land;
        clouds = ground.Peaks.Count > 0 ? Earth.CloudsBelow : 0;
        foreach (var plot in ground.Closed)
            if (count < closed.Length) closed[count++] = plot.Middle;
            else App.Log.WarnOnce($"Mist covers {closed.Length} plots at most; the others lie bare.");
    }

    public void Tell(Shader program)
    {
        program.Set("land", Land.Middle);
        program.Set("clouds", clouds);
        program.Set("closed", closed);
        program.Set("closedCount", count);
    }

    /// <summary>Whether any of it may lie in mist.</summary>
    public bool Meets(Placed placed)
    {
        var (x, z, room) = (placed.Centre.X, placed.Centre.Z, placed.Radius);
        if (clouds > 0 && placed.Centre.Y - room < -Clear * clouds) return true;
        if (Land.Distance(x, z) + room > Near) return true;
        for (int i = 0; i < count; i++)
            if (MathF.Abs(x - closed[i].X) < closed[i].Z + room && MathF.Abs(z - closed[i].Y) < closed[i].W + room) return true;
        return false;
    }

    /// <summary>How thick it is at a place, from 0 to 1.</summary>
    public float At(Vector3 place)
    {
        float outside = Land.Distance(place.X, place.Z), thick = 0;
        if (outside > Near) thick = Thickest * Smooth(Near, Far, outside);
        if (clouds > 0) thick = MathF.Max(thick, .8f * Smooth(Clear, 1.25f, -place.Y / clouds));
        for (int i = 0; i < count; i++)
        {
            float inside = MathF.Min(closed[i].Z - MathF.Abs(place.X - closed[i].X), closed[i].W - MathF.Abs(place.Z - closed[i].Y));
            if (inside <= 0) continue;
            thick = MathF.Max(thick, Smooth(0, 7, inside) * (.4f + .6f * Bank(place)) * (1 - .7f * Smooth(0, 3.5f, place.Y)));
        }
        return thick;
    }

    /// <summary>Soft patches without a visible grid.</summary>
    static float Bank(Vector3 place)
    {
        float x = place.X * .37f, z = place.Z * .37f;
        return .5f + .5f * MathF.Sin(x + 2 * MathF.Sin(z * .7f)) * MathF.Sin(z * 1.1f + 1.5f * MathF.Sin(x * .6f));
    }

    static float Smooth(float from, float to, float value)
    {
        float t = Math.Clamp((value - from) / (to - from), 0, 1);
        return t * t * (3 - 2 * t);
    }
}
