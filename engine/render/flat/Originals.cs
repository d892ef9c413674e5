using System.Collections.Concurrent;
using Raylib_cs;
using static Raylib_cs.Raylib;

namespace Engine.Render;

/// <summary>The pictures as large as they were painted. Each is read once, and never changes.</summary>
static class Originals
{
    static readonly ConcurrentDictionary<string, Lazy<Image>> pictures = [];

    /// <summary>Whoever asks first reads it; others wait for that.</summary>
    public static Image Read(string file) => pictures.GetOrAdd(file, static file => new(() =>
    {
        var image = LoadImage(file);
        ImageFormat(ref image, PixelFormat.UncompressedR8G8B8A8);
        return image;
    })).Value;

    /// <summary>In the background.</summary>
    public static void ReadAhead(string[] files) => Task.Run(() => Parallel.ForEach(files, static file => Read(file)));
}
