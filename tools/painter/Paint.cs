using System.Numerics;
using SkiaSharp;

namespace Painter;

/// <summary>
/// Turns a flat drawing into a painted one. Every shape gets the same treatment, so that all icons
/// and frames look like one family:
///   1. the distance to the shape's edge becomes a rounded height, the height a surface direction;
///   2. one light from the upper left brightens towards warm white and darkens towards plum;
///   3. each shape casts a soft shadow on the ones below it;
///   4. one dark line closes the whole drawing.
/// </summary>
static class Paint
{
    static readonly Vector3 Light = Vector3.Normalize(new(-0.45f, -0.85f, 0.8f));
    static readonly Vector3 Half = Vector3.Normalize(Light + Vector3.UnitZ);
    static readonly Vector3 Warm = new(1f, 0.965f, 0.80f), Plum = new(0.20f, 0.05f, 0.12f), Ink = new(0.145f, 0.065f, 0.055f);

    /// <summary>Paints at twice the wanted size and halves it at the end: smooth edges everywhere.</summary>
    public static SKBitmap Render(Svg svg, float scale)
    {
        int w = (int)MathF.Round(svg.Width * scale) * 2, h = (int)MathF.Round(svg.Height * scale) * 2;
        float unit = w / svg.Width;                       // working pixels per drawing unit
        var colour = new Vector3[w * h];
        var alpha = new float[w * h];
        var under = new Vector4[w * h];                   // soft shapes: shadows and lights below everything else

        foreach (var layer in svg.Layers)
        {
            var mask = Mask(layer.Path, w, h, unit);
            if (layer.Material == "soft")
            {
                Blur(mask, w, h, layer.Bevel * unit);
                for (int i = 0; i < mask.Length; i++) under[i] = new(Rgb(layer.Colour), mask[i] * layer.Colour.Alpha / 255f);
                continue;
            }
            if (layer.Material == "glow")
            {
                Blur(mask, w, h, layer.Bevel * unit);
                for (int i = 0; i < mask.Length; i++) colour[i] = Vector3.Lerp(colour[i], Rgb(layer.Colour), mask[i] * layer.Colour.Alpha / 255f);
                continue;
            }
            if (layer.Material == "flat") { Over(colour, alpha, mask, _ => Rgb(layer.Colour), layer.Colour.Alpha / 255f); continue; }
            if (layer.Material != "sunk") CastShadow(colour, alpha, mask, w, h, unit);
            var tone = Shade(layer, mask, w, h, unit, out var gloss);
            var c = Rgb(layer.Colour);
            var bright = Vector3.Lerp(c, Warm, 0.62f);
            var dark = Vector3.Lerp(c * 0.42f, Plum, 0.35f);
            Over(colour, alpha, mask, i =>
            {
                float t = tone[i];
                var painted = t > 0 ? Vector3.Lerp(c, bright, MathF.Min(t, 1)) : Vector3.Lerp(c, dark, MathF.Min(-t, 1));
                return Vector3.Lerp(painted, Vector3.One, gloss[i]);
            }, layer.Colour.Alpha / 255f);
        }
        return Finish(colour, alpha, under, w, h, svg.Outline * unit);
    }

    /// <summary>How much lighter (+) or darker (-) than its plain colour each pixel is.</summary>
    static float[] Shade(Layer layer, float[] mask, int w, int h, float unit, out float[] gloss)
    {
        bool metal = layer.Material == "metal", gem = layer.Material == "gem", sunk = layer.Material == "sunk", paper = layer.Material == "paper";
        var inside = Distance(mask, w, h, false);
        var height = new float[w * h];
        float reach = layer.Bevel * unit;
        for (int i = 0; i < height.Length; i++)
        {
            float t = MathF.Min(inside[i] / reach, 1);
            height[i] = reach * MathF.Sqrt(t * (2 - t)) * (sunk ? -0.5f : 1);
        }
        Blur(height, w, h, 0.9f * unit);

        var bounds = layer.Path.Bounds;
        var tone = new float[w * h];
        gloss = new float[w * h];
        for (int y = 1; y < h - 1; y++)
            for (int x = 1; x < w - 1; x++)
            {
                int i = y * w + x;
                if (mask[i] == 0) continue;
                var n = Vector3.Normalize(new(height[i - 1] - height[i + 1], height[i - w] - height[i + w], 2f));
                float down = (y / unit - bounds.Top) / MathF.Max(bounds.Height, 1);   // 0 at the shape's top, 1 at its foot
                float t = (Vector3.Dot(n, Light) - Light.Z) * (metal ? 1.5f : 1.15f);
                t += sunk ? 0 : paper ? 0.04f - 0.08f * down : 0.16f - 0.34f * down;   // the sky above, the ground below
                if (metal) t += 0.16f * MathF.Sin(9 * n.Y + 3 * n.X);                  // bands of a reflected room
                if (gem) t += 0.55f * down * down;                                     // light gathers at the foot of a gem
                float edge = inside[i] / unit;
                float lit = Vector3.Dot(n, Light) - Light.Z;
                if (!sunk && edge > 1.2f && edge < 3.4f) t += MathF.Max(lit, 0) * 0.9f;  // bright line inside the lit edge
                if (!sunk) t += 0.22f * MathF.Max(n.Y - 0.45f, 0);                     // light thrown back by the ground
                if (edge < 1.2f && !sunk) t -= 0.35f * (1.2f - edge);                  // thin drawn contour
                tone[i] = t;
                float shine = MathF.Pow(MathF.Max(Vector3.Dot(n, Half), 0), metal ? 60 : 90);
                if (!sunk && n.Z < 0.985f) gloss[i] = shine * (metal ? 0.75f : gem ? 0.8f : 0.22f);
            }
        return tone;
    }

    /// <summary>The layer's shadow on what is painted already: its own mask, moved down and softened.</summary>
    static void CastShadow(Vector3[] colour, float[] alpha, float[] mask, int w, int h, float unit)
    {
        var shadow = new float[w * h];
        int dx = (int)(0.8f * unit), dy = (int)(2.4f * unit);
        for (int y = dy; y < h; y++) Array.Copy(mask, (y - dy) * w, shadow, y * w + dx, w - dx);
        Blur(shadow, w, h, 1.6f * unit);
        for (int i = 0; i < shadow.Length; i++)
            if (alpha[i] > 0) colour[i] = Vector3.Lerp(colour[i], colour[i] * Plum * 1.6f, 0.6f * shadow[i]);
    }

    /// <summary>Adds the dark line around the drawing and halves the size.</summary>
    static SKBitmap Finish(Vector3[] colour, float[] alpha, Vector4[] under, int w, int h, float line)
    {
        var outside = Distance(alpha, w, h, true);
        var small = new SKBitmap(w / 2, h / 2, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        var pixels = new byte[w / 2 * (h / 2) * 4];
        for (int y = 0; y < h / 2; y++)
            for (int x = 0; x < w / 2; x++)
            {
                var sum = Vector4.Zero;
                for (int k = 0; k < 4; k++)
                {
                    int i = (2 * y + k / 2) * w + 2 * x + k % 2;
                    float a = alpha[i], rim = line > 0 ? Math.Clamp(line - outside[i] + 0.5f, 0, 1) : a;
                    var c = Vector3.Lerp(Ink, colour[i], line > 0 ? a : 1);
                    float low = under[i].W * (1 - rim);
                    sum += new Vector4(c * rim + new Vector3(under[i].X, under[i].Y, under[i].Z) * low, rim + low);
                }
                if (sum.W <= 0) continue;
                var p = sum / sum.W;
                int o = (y * (w / 2) + x) * 4;
                (pixels[o], pixels[o + 1], pixels[o + 2], pixels[o + 3]) = (Byte(p.X), Byte(p.Y), Byte(p.Z), Byte(sum.W / 4));
            }
        System.Runtime.InteropServices.Marshal.Copy(pixels, 0, small.GetPixels(), pixels.Length);
        return small;
    }

    static void Over(Vector3[] colour, float[] alpha, float[] mask, Func<int, Vector3> paint, float opacity)
    {
        for (int i = 0; i < mask.Length; i++)
        {
            float a = mask[i] * opacity;
            if (a == 0) continue;
            float both = a + alpha[i] * (1 - a);
            colour[i] = Vector3.Lerp(colour[i], paint(i), a / both);
            alpha[i] = both;
        }
    }

    static float[] Mask(SKPath path, int w, int h, float unit)
    {
        using var surface = SKSurface.Create(new SKImageInfo(w, h, SKColorType.Rgba8888));
        surface.Canvas.Scale(unit);
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
        surface.Canvas.DrawPath(path, paint);
        using var pixels = surface.PeekPixels();
        var bytes = pixels.GetPixelSpan();
        var mask = new float[w * h];
        for (int i = 0; i < mask.Length; i++) mask[i] = bytes[i * 4 + 3] / 255f;
        return mask;
    }

    /// <summary>
    /// Exact distance, in pixels, from each pixel inside the mask to its edge (or outside it, when asked):
    /// a lower envelope of parabolas, first down the columns, then along the rows.
    /// </summary>
    public static float[] Distance(float[] mask, int w, int h, bool outside)
    {
        var d = new float[w * h];
        for (int i = 0; i < d.Length; i++) d[i] = mask[i] >= 0.5f == outside ? 0 : 1e9f;
        for (int x = 0; x < w; x++) Envelope(d, x, w, h);
        for (int y = 0; y < h; y++) Envelope(d, y * w, 1, w);
        for (int i = 0; i < d.Length; i++) d[i] = MathF.Sqrt(d[i]);
        return d;
    }

    static void Envelope(float[] grid, int start, int step, int n)
    {
        var f = new float[n];
        for (int i = 0; i < n; i++) f[i] = grid[start + i * step];
        var v = new int[n];
        var z = new float[n + 1];
        int k = 0;
        (z[0], z[1]) = (float.NegativeInfinity, float.PositiveInfinity);
        for (int q = 1; q < n; q++)
        {
            float s;
            while ((s = (f[q] + (float)q * q - f[v[k]] - (float)v[k] * v[k]) / (2 * (q - v[k]))) <= z[k]) k--;
            v[++k] = q;
            (z[k], z[k + 1]) = (s, float.PositiveInfinity);
        }
        for (int q = 0, j = 0; q < n; q++)
        {
            while (z[j + 1] < q) j++;
            grid[start + q * step] = (float)(q - v[j]) * (q - v[j]) + f[v[j]];
        }
    }

    /// <summary>Three box blurs come close to a Gaussian.</summary>
    static void Blur(float[] a, int w, int h, float sigma)
    {
        int r = Math.Max(1, (int)MathF.Round(sigma * 0.9f));
        for (int pass = 0; pass < 3; pass++)
        {
            for (int y = 0; y < h; y++) Box(a, y * w, 1, w, r);
            for (int x = 0; x < w; x++) Box(a, x, w, h, r);
        }
    }

    static void Box(float[] a, int start, int step, int n, int r)
    {
        var line = new float[n];
        for (int i = 0; i < n; i++) line[i] = a[start + i * step];
        float sum = 0;
        for (int i = -r; i <= r; i++) sum += line[Math.Clamp(i, 0, n - 1)];
        for (int i = 0; i < n; i++)
        {
            a[start + i * step] = sum / (2 * r + 1);
            sum += line[Math.Min(i + r + 1, n - 1)] - line[Math.Max(i - r, 0)];
        }
    }

    static Vector3 Rgb(SKColor c) => new Vector3(c.Red, c.Green, c.Blue) / 255;
    static byte Byte(float v) => (byte)Math.Clamp(v * 255 + 0.5f, 0, 255);
}
