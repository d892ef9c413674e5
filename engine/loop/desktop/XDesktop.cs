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
    const int Press = 4, Release = 5, Shown = 19, Message = 33;       // kinds of events
    const uint Left = 1, WheelUp = 4, WheelDown = 5;

    /// <summary>The first fields of a button's event, which others begin alike; the rest is not needed.</summary>
    [StructLayout(LayoutKind.Sequential)]
    readonly struct News
    {
        public readonly int Kind;
        readonly nuint serial;
        readonly int isSent;
        readonly nint display;
        public readonly nint Window;
        readonly nint root, child, time;
        public readonly int X, Y;
        readonly int rootX, rootY;
        readonly uint state;
        public readonly uint Button;
    }

    /// <summary>What a window asks of the window manager, in a room as large as that for any event.</summary>
    [StructLayout(LayoutKind.Sequential, Size = 24 * 8)]
    struct Request
    {
        public int Kind;
        readonly nuint serial;
        readonly int isSent;
        readonly nint display;
        public nint Window, About;
        public int Bits;
        public nint IsWanted, What, Other, IsFromProgram;
    }

    static XDesktop? one;
    static readonly delegate* unmanaged[Cdecl]<nint, News*, nint, int>[] before =
        new delegate* unmanaged[Cdecl]<nint, News*, nint, int>[Shown + 1];

    readonly nint display = glXGetCurrentDisplay();
    nint window;                                      // the game's, once it has been shown

    public XDesktop()
    {
        if (display == 0) throw new PlatformNotSupportedException();
        one = this;
        foreach (int kind in (int[])[Press, Release, Shown]) before[kind] = XESetWireToEvent(display, kind, &Hear);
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
    static int Hear(nint display, News* news, nint raw)
    {
        int understood = before[Marshal.ReadByte(raw) & 0x7f](display, news, raw);
        if (understood == 0) return 0;
        if (news->Kind == Shown)
        {
            one!.window = news->Window;
            return understood;
        }
        bool down = news->Kind == Press;
        var at = new Vector2(news->X, news->Y);
        if (news->Button == Left) one!.Acts.Enqueue(new(at, down, 0));
        else if (down && news->Button is WheelUp or WheelDown) one!.Acts.Enqueue(new(at, null, news->Button == WheelUp ? 1 : -1));
        return understood;
    }

    public override Rect? Free => Read("_NET_WORKAREA") is [var x, var y, var width, var depth, ..] ? new(x, y, width, depth) : null;

    /// <summary>Whoever manages the windows knows best how: a large one without a frame is kept clear of bars by some of them.</summary>
    public override bool Fill(bool isFull)
    {
        const int bits = 32, toManager = 3 << 19;
        nint filled = Atom("_NET_WM_STATE_FULLSCREEN");
        if (filled == 0 || !Read("_NET_SUPPORTED").Contains(filled)) return false;
        var request = new Request
        {
            Kind = Message, Window = window, About = Atom("_NET_WM_STATE"), Bits = bits,
            IsWanted = isFull ? 1 : 0, What = filled, IsFromProgram = 1,
        };
        return XSendEvent(display, XDefaultRootWindow(display), 0, toManager, &request) != 0;
    }

    /// <summary>0 if nobody has ever used the word here.</summary>
    nint Atom(string name) => XInternAtom(display, name, 1);

    /// <summary>What the window manager says about the desktop; nothing if there is none.</summary>
    nint[] Read(string name)
    {
        const int most = 1000;
        if (Atom(name) is not (not 0 and var property)) return [];
        int failed = XGetWindowProperty(display, XDefaultRootWindow(display), property, 0, most, 0, 0,
            out _, out _, out nint count, out _, out nint* n);
        if (failed != 0 || n == null) return [];
        nint[] found = [.. new ReadOnlySpan<nint>(n, (int)count)];
        _ = XFree(n);
        return found;
    }

    [LibraryImport("libGL.so.1")]
    private static partial nint glXGetCurrentDisplay();

    [LibraryImport("libX11.so.6")]
    private static partial delegate* unmanaged[Cdecl]<nint, News*, nint, int> XESetWireToEvent(nint display, int kind,
        delegate* unmanaged[Cdecl]<nint, News*, nint, int> procedure);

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
    private static partial int XSendEvent(nint display, nint window, int toChildren, nint mask, Request* news);

    [LibraryImport("libX11.so.6")]
    private static partial int XFree(void* data);
}
