using System.Buffers.Binary;
using System.Text;
using SkiaSharp;

namespace Painter;

/// <summary>The game's mark as the systems want it for a program: all sizes in one file. Both kinds hold PNG pictures, and a table of them.</summary>
static class AppIcon
{
    public const string Mark = "lanterns-9";
    const float MacShare = 0.84f;                     // of its square: icons there keep some distance

    public static void Save()
    {
        var svg = new Svg($"art/interface/icons/{Mark}.svg");
        using var mark = Paint.Render(svg, 1024 / svg.Width);
        File.WriteAllBytes("content/icon.png", Picture(mark, 256));
        File.WriteAllBytes("art/icon/windows.ico", ForWindows(mark));
        File.WriteAllBytes("art/icon/mac.icns", ForMac(mark));
    }

    static byte[] ForWindows(SKBitmap mark)
    {
        int[] sizes = [16, 24, 32, 48, 64, 256];
        byte[][] pictures = [.. sizes.Select(size => Picture(mark, size))];
        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        writer.Write([0, 0, 1, 0, (byte)sizes.Length, 0]);
        int at = 6 + 16 * sizes.Length;
        for (int i = 0; i < sizes.Length; at += pictures[i++].Length)
        {
            byte size = (byte)sizes[i];               // 0 stands for 256
            writer.Write([size, size, 0, 0, 1, 0, 32, 0]);
            writer.Write(pictures[i].Length);
            writer.Write(at);
        }
        foreach (byte[] picture in pictures) writer.Write(picture);
        return file.ToArray();
    }

    static byte[] ForMac(SKBitmap mark)
    {
        (string Kind, int Size)[] kinds = [("ic11", 32), ("ic12", 64), ("ic07", 128), ("ic08", 256), ("ic09", 512), ("ic10", 1024)];
        byte[][] pictures = [.. kinds.Select(kind => Picture(mark, kind.Size, MacShare))];
        using var file = new MemoryStream();
        Begin("icns", pictures.Sum(picture => picture.Length + 8));
        for (int i = 0; i < kinds.Length; i++)
        {
            Begin(kinds[i].Kind, pictures[i].Length);
            file.Write(pictures[i]);
        }
        return file.ToArray();

        void Begin(string kind, int length)
        {
            Span<byte> head = stackalloc byte[8];
            Encoding.ASCII.GetBytes(kind, head);
            BinaryPrimitives.WriteInt32BigEndian(head[4..], length + head.Length);
            file.Write(head);
        }
    }

    static byte[] Picture(SKBitmap mark, int size, float share = 1)
    {
        using var picture = new SKBitmap(size, size, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(picture);
        float edge = size * (1 - share) / 2;
        using var image = SKImage.FromBitmap(mark);
        canvas.DrawImage(image, new SKRect(edge, edge, size - edge, size - edge), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        canvas.Flush();
        return picture.Encode(SKEncodedImageFormat.Png, 100).ToArray();
    }
}
