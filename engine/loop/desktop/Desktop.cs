using System.Collections.Concurrent;
using System.Numerics;
using Engine.Render;
using static Raylib_cs.Raylib;

namespace Engine;

/// <summary>
/// What the window library does not tell: it looks at the mouse once a frame, so a quick click is over before it looks, and it does
/// not know how much of the screen is free, nor how to have all of it. Each system tells it in a way of its own; where it cannot be asked, the
/// game does without.
/// </summary>
abstract class Desktop
{
    /// <summary>The left button went down or up, or the wheel was turned; in the window's own measure.</summary>
    public readonly record struct Act(Vector2 At, bool? Down, float Wheel);

    /// <summary>Since the last look, in order.</summary>
    public ConcurrentQueue<Act> Acts { get; } = new();

    /// <summary>The part of the screens that no bar of the desktop covers; nothing if the system does not say.</summary>
    public virtual Rect? Free => null;

    /// <summary>Lets the window fill the screen, or gives it its size and place back. False where the window library has to do it.</summary>
    public virtual bool Fill(bool isFull) => false;

    /// <summary>Once the window is there.</summary>
    public static Desktop? Ask()
    {
        try
        {
            return OperatingSystem.IsWindows() ? new WindowsDesktop() : OperatingSystem.IsMacOS() ? new MacDesktop() : new XDesktop();
        }
        catch (Exception e) when (e is DllNotFoundException or EntryPointNotFoundException or PlatformNotSupportedException) { return null; }
    }

    /// <summary>Where the mouse is. True to the moment while the system hands its news to the window one by one.</summary>
    protected static Vector2 Mouse => GetMousePosition();
}
