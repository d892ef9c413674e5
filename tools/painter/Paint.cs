using System.Numerics;
using SkiaSharp;

namespace Painter;

/// <summary>
/// Turns a flat drawing into a painted one. Every shape gets the same treatment, so that all icons and frames look like
/// one family:
///   1. the distance to the shape's edge becomes a rounded height, the height a surface direction;
///   2. one light from the upper left brightens towards warm white and darkens towards plum;
///   3. each shape casts a soft shadow on the ones below it;
///   4. one dark line closes the whole drawing.
/// It paints at twice the wanted size and halves it at the end: smooth edges everywhere.
/// </summary>
sealed class Paint
{
    const float ShadowRight = 0.8f, ShadowDown = 2.4f, ShadowSoft = 1.6f;   // in drawing units, like all lengths below

    /// <summary>The dark line around things.</summary>
    public static readonly SKColor Ink = SKColor.Parse("#25110e");

    static readonly Vector3 light = Vector3.Normalize(new(-0.45f, -0.85f, 0.8f));
    static readonly Vector3 half = Vector3.Normalize(light + Vector3.UnitZ);
    static readonly Vector3 warm = new(1f, 0.965f, 0.80f), plum = new(0.20f, 0.05f, 0.12f), blood = new(0.72f, 0.20f, 0.14f);

    readonly int width, height;
    readonly float unit;                              // working pixels per drawing unit
    readonly Vector3[] colour;
    readonly float[] alpha;
    readonly Vector4[] under;                         // soft shapes: shadows and lights below everything else

    Paint(Svg svg, float scale)
    {
        (width, height) = SizeOf(svg, scale);
        (width, height) = (width * 2, height * 2);
        unit = width / svg.Width;
        colour = new Vector3[width * height];
        alpha = new float[width * height];
        under = new Vector4[width * height];
    }

    /// <summary>In pixels.</summary>
    public static (int Width, int Height) SizeOf(Svg svg, float scale) =>
        ((int)MathF.Round(svg.Width * scale), (int)MathF.Round(svg.Height * scale));

    public static SKBitmap Render(Svg svg, float scale)
    {
        var paint = new Paint(svg, scale);
        foreach (var layer in svg.Layers) paint.Add(layer);
        return paint.Finish(svg.Outline * paint.unit);
    }

    /// <summary>The part of the picture that one shape can touch, so that a small shape is little work.</summary>
    readonly record struct Patch(int X, int Y, int Width, int Height, int Stride)
    {
        public int Length => Width * Height;
        public int this[int i] => (Y + i / Width) * Stride + X + i % Width;
    }

    void Add(Layer layer)
    {
        bool isSoft = layer.Material is "soft" or "glow";
        float margin = isSoft ? 3 * layer.Bevel + 2 : ShadowDown + 3 * ShadowSoft + 2;
        var bounds = layer.Path.TightBounds;
        int left = Math.Max(0, (int)((bounds.Left - margin) * unit)), top = Math.Max(0, (int)((bounds.Top - margin) * unit));
        int right = Math.Min(width, (int)((bounds.Right + margin) * unit) + 1);
        int foot = Math.Min(height, (int)((bounds.Bottom + margin) * unit) + 1);
        if (right <= left || foot <= top) return;
        var patch = new Patch(left, top, right - left, foot - top, width);
        float[] mask = Mask(layer.Path, patch);
        float opacity = layer.Colour.Alpha / 255f;
        var c = Rgb(layer.Colour);
        switch (layer.Material)
        {
            case "soft":
                Blur(mask, patch.Width, patch.Height, layer.Bevel * unit);
                for (int i = 0; i < mask.Length; i++)
                    if (mask[i] * opacity > under[patch[i]].W) under[patch[i]] = new(c, mask[i] * opacity);
                return;
            case "glow":
                Blur(mask, patch.Width, patch.Height, layer.Bevel * unit);
                for (int i = 0; i < mask.Length; i++) colour[patch[i]] = Vector3.Lerp(colour[patch[i]], c, mask[i] * opacity);
                return;
            case "flat":
                for (int i = 0; i < mask.Length; i++) Cover(patch[i], mask[i] * opacity, c);
                return;
        }
        if (layer.Material != "sunk") CastShadow(mask, patch);
        float[] tone = Shade(layer, mask, patch, out float[] gloss);
        var bright = Vector3.Lerp(c, warm, 0.62f);
        var dark = layer.Material == "skin" ? Vector3.Lerp(c * 0.72f, blood, 0.4f) : Vector3.Lerp(c * 0.42f, plum, 0.35f);
        for (int i = 0; i < mask.Length; i++)
        {
            var painted = Vector3.Lerp(c, tone[i] > 0 ? bright : dark, MathF.Min(MathF.Abs(tone[i]), 1));
            Cover(patch[i], mask[i] * opacity, Vector3.Lerp(painted, Vector3.One, gloss[i]));
        }
    }

    void Cover(int pixel, float a, Vector3 with)
    {
        if (a == 0) return;
        float both = a + alpha[pixel] * (1 - a);
        colour[pixel] = Vector3.Lerp(colour[pixel], with, a / both);
        alpha[pixel] = both;
    }

    /// <summary>How much lighter (+) or darker (-) than its plain colour each pixel is.</summary>
    float[] Shade(Layer layer, float[] mask, Patch patch, out float[] gloss)
    {
        bool metal = layer.Material == "metal", gem = layer.Material == "gem";
        bool sunk = layer.Material == "sunk", paper = layer.Material == "paper";
        var (w, h) = (patch.Width, patch.Height);
        float[] inside = Distance(mask, w, h, false), rise = new float[w * h], tone = new float[w * h];
        float reach = layer.Bevel * unit;
        for (int i = 0; i < rise.Length; i++)
        {
            float t = MathF.Min(inside[i] / reach, 1);
            rise[i] = reach * MathF.Sqrt(t * (2 - t)) * (sunk ? -0.5f : 1);
        }
        Blur(rise, w, h, 0.9f * unit);

        var bounds = layer.Path.TightBounds;
        gloss = new float[w * h];
        for (int y = 1; y < h - 1; y++)
            for (int x = 1; x < w - 1; x++)
            {
                int i = y * w + x;
                if (mask[i] == 0) continue;
                var n = Vector3.Normalize(new(rise[i - 1] - rise[i + 1], rise[i - w] - rise[i + w], 2f));
                float down = ((y + patch.Y) / unit - bounds.Top) / MathF.Max(bounds.Height, 1);   // 0 at the shape's top, 1 at its foot
                float lit = Vector3.Dot(n, light) - light.Z, edge = inside[i] / unit;
                float t = lit * (metal ? 1.5f : 1.15f);
                t += sunk ? 0 : paper ? 0.04f - 0.08f * down : 0.16f - 0.34f * down;   // the sky above, the ground below
                if (metal) t += 0.16f * MathF.Sin(9 * n.Y + 3 * n.X);                  // bands of a reflected room
                if (gem) t += 0.55f * down * down;                                     // light gathers at the foot of a gem
                if (!sunk && edge > 1.2f && edge < 3.4f) t += MathF.Max(lit, 0) * 0.9f;  // bright line inside the lit edge
                if (!sunk) t += 0.22f * MathF.Max(n.Y - 0.45f, 0);                     // light thrown back by the ground
                if (edge < 1.2f && !sunk) t -= 0.35f * (1.2f - edge);                  // thin drawn contour
                tone[i] = t;
                float shine = MathF.Pow(MathF.Max(Vector3.Dot(n, half), 0), metal ? 60 : 90);
                if (!sunk && n.Z < 0.985f) gloss[i] = shine * (metal ? 0.75f : gem ? 0.8f : 0.22f);
            }
        return tone;
    }

    /// <summary>The shape's shadow on what is painted already: its own mask, moved down and softened.</summary>
    void CastShadow(float[] mask, Patch patch)
    {
        var (w, h) = (patch.Width, patch.Height);
        float[] shadow = new float[w * h];
        int dx = (int)(ShadowRight * unit), dy = (int)(ShadowDown * unit);
        for (int y = dy; y < h; y++) Array.Copy(mask, (y - dy) * w, shadow, y * w + dx, w - dx);
        Blur(shadow, w, h, ShadowSoft * unit);
        for (int i = 0; i < shadow.Length; i++)
        {
            ref var c = ref colour[patch[i]];
            if (alpha[patch[i]] > 0) c = Vector3.Lerp(c, c * plum * 1.6f, 0.6f * shadow[i]);
        }
    }

    /// <summary>Adds the dark line around the drawing and halves the size.</summary>
    SKBitmap Finish(float line)
    {
        float[] outside = Distance(alpha, width, height, true);
        var ink = Rgb(Ink);
        int w = width / 2, h = height / 2;
        var small = new SKBitmap(w, h, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        byte[] pixels = new byte[w * h * 4];
        for (int y = 0; y < h; y++)
            for (int x = 0; x < w; x++)
            {
                var sum = Vector4.Zero;
                for (int k = 0; k < 4; k++)
                {
                    int i = (2 * y + k / 2) * width + 2 * x + k % 2;
                    float a = alpha[i], rim = line > 0 ? Math.Clamp(line - outside[i] + 0.5f, 0, 1) : a;
                    var c = Vector3.Lerp(ink, colour[i], line > 0 ? a : 1);
                    float low = under[i].W * (1 - rim);
                    sum += new Vector4(c * rim + new Vector3(under[i].X, under[i].Y, under[i].Z) * low, rim + low);
                }
                if (sum.W <= 0) continue;
                var p = sum / sum.W;
                int o = (y * w + x) * 4;
                (pixels[o], pixels[o + 1], pixels[o + 2], pixels[o + 3]) = (Byte(p.X), Byte(p.Y), Byte(p.Z), Byte(sum.W / 4));
            }
        System.Runtime.InteropServices.Marshal.Copy(pixels, 0, small.GetPixels(), pixels.Length);
        return small;
    }

    float[] Mask(SKPath path, Patch patch)
    {
        using var surface = SKSurface.Create(new SKImageInfo(patch.Width, patch.Height, SKColorType.Rgba8888));
        surface.Canvas.Translate(-patch.X, -patch.Y);
        surface.Canvas.Scale(unit);
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
        surface.Canvas.DrawPath(path, paint);
        using var pixels = surface.PeekPixels();
        var bytes = pixels.GetPixelSpan();
        float[] mask = new float[patch.Length];
        for (int i = 0; i < mask.Length; i++) mask[i] = bytes[i * 4 + 3] / 255f;
        return mask;
    }

    /// <summary>
    /// Exact distance, in pixels, from each pixel inside the mask to its edge (or outside it, when asked):
    /// a lower envelope of parabolas, first down the columns, then along the rows.
    /// </summary>
    static float[] Distance(float[] mask, int w, int h, bool outside)
    {
        float[] d = new float[w * h];
        for (int i = 0; i < d.Length; i++) d[i] = mask[i] >= 0.5f == outside ? 0 : 1e9f;
        for (int x = 0; x < w; x++) Envelope(d, x, w, h);
        for (int y = 0; y < h; y++) Envelope(d, y * w, 1, w);
        for (int i = 0; i < d.Length; i++) d[i] = MathF.Sqrt(d[i]);
        return d;
    }

    static void Envelope(float[] grid, int start, int step, int n)
    {
        float[] f = new float[n], z = new float[n + 1];
        for (int i = 0; i < n; i++) f[i] = grid[start + i * step];
        int[] v = new int[n];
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
        float[] line = new float[Math.Max(w, h)];
        for (int pass = 0; pass < 3; pass++)
        {
            for (int y = 0; y < h; y++) Box(a, y * w, 1, w, r, line);
            for (int x = 0; x < w; x++) Box(a, x, w, h, r, line);
        }
    }

    static void Box(float[] a, int start, int step, int n, int r, float[] line)
    {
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
