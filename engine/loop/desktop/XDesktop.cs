using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Engine.Render;

namespace Engine;

/// <summary>
/// Linux. Whatever the X server sends passes through a procedure for its kind, which its library lets us put ours before.
/// </summary>
sealed unsafe partial class XDesktop : Desktop
{
    const int Press = 4, Release = 5;                 // kinds of events
    const uint Left = 1, WheelUp = 4, WheelDown = 5;

    /// <summary>The first fields of a button's event; the rest is not needed.</summary>
    [StructLayout(LayoutKind.Sequential)]
    readonly struct ButtonNews
    {
        public readonly int Kind;
        readonly nuint serial;
        readonly int isSent;
        readonly nint display, window, root, child, time;
        public readonly int X, Y;
        readonly int rootX, rootY;
        readonly uint state;
        public readonly uint Button;
    }

    static XDesktop? one;
    static readonly delegate* unmanaged[Cdecl]<nint, ButtonNews*, nint, int>[] before =
        new delegate* unmanaged[Cdecl]<nint, ButtonNews*, nint, int>[2];

    readonly nint display = glXGetCurrentDisplay();

    public XDesktop()
    {
        if (display == 0) throw new PlatformNotSupportedException();
        one = this;
        before[0] = XESetWireToEvent(display, Press, &Hear);
        before[1] = XESetWireToEvent(display, Release, &Hear);
        _ = XSetIOErrorHandler(&Lose);
    }

    /// <summary>The X server is gone. Its library ends the process as soon as this returns.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int Lose(nint display)
    {
        try { App.End(); }
        catch (Exception failure) { Log.Reader(Severity.Error, $"{failure}"); }
        return 0;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int Hear(nint display, ButtonNews* news, nint raw)
    {
        int understood = before[(Marshal.ReadByte(raw) & 0x7f) - Press](display, news, raw);
        if (understood == 0) return 0;
        bool down = news->Kind == Press;
        var at = new Vector2(news->X, news->Y);
        if (news->Button == Left) one!.Acts.Enqueue(new(at, down, 0));
        else if (down && news->Button is WheelUp or WheelDown) one!.Acts.Enqueue(new(at, null, news->Button == WheelUp ? 1 : -1));
        return understood;
    }

    public override Rect? Free
    {
        get
        {
            nint area = XInternAtom(display, "_NET_WORKAREA", 1);
            if (area == 0) return null;
            int failed = XGetWindowProperty(display, XDefaultRootWindow(display), area, 0, 4, 0, 0, out _, out _, out nint count, out _, out nint* n);
            if (failed != 0) return null;
            var free = count < 4 ? (Rect?)null : new Rect(n[0], n[1], n[2], n[3]);
            if (n != null) _ = XFree(n);
            return free;
        }
    }

    [LibraryImport("libGL.so.1")]
    private static partial nint glXGetCurrentDisplay();

    [LibraryImport("libX11.so.6")]
    private static partial delegate* unmanaged[Cdecl]<nint, ButtonNews*, nint, int> XESetWireToEvent(nint display, int kind,
        delegate* unmanaged[Cdecl]<nint, ButtonNews*, nint, int> procedure);

    [LibraryImport("libX11.so.6")]
    private static partial nint XSetIOErrorHandler(delegate* unmanaged[Cdecl]<nint, int> handler);

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XInternAtom(nint display, string name, int onlyIfKnown);

    [LibraryImport("libX11.so.6")]
    private static partial nint XDefaultRootWindow(nint display);

    [LibraryImport("libX11.so.6")]
    private static partial int XGetWindowProperty(nint display, nint window, nint property, nint from, nint length, int delete, nint type,
        out nint foundType, out int format, out nint count, out nint rest, out nint* found);

    [LibraryImport("libX11.so.6")]
    private static partial int XFree(void* data);
}
