using Raylib_cs;
using static Raylib_cs.Raylib;

namespace Engine.Render;

/// <summary>Files full of pictures, as large as they were painted. Each is read once, in the background, and never changes.</summary>
static class Sheets
{
    static readonly Dictionary<string, Task<Image>> reading = [];

    public static Task<Image> Read(string file)
    {
        lock (reading)
        {
            if (reading.TryGetValue(file, out var sheet)) return sheet;
            return reading[file] = Task.Run(() =>
            {
                var image = LoadImage(file);
                ImageFormat(ref image, PixelFormat.UncompressedR8G8B8A8);
                return image;
            });
        }
    }
}
