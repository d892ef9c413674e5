using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Engine.Render;
using static Raylib_cs.Raylib;

namespace Engine;

/// <summary>macOS hands each event to the application object, in a method that may be replaced by one of ours.</summary>
sealed unsafe partial class MacDesktop : Desktop
{
    const string Objects = "/usr/lib/libobjc.dylib";
    const nint LeftDown = 1, LeftUp = 2, Scrolled = 22;
    const double Fine = 0.1;                          // what a trackpad counts, in steps of a wheel

    static MacDesktop? one;
    static delegate* unmanaged[Cdecl]<nint, nint, nint, void> before;
    static readonly nint type = sel_registerName("type"), delta = sel_registerName("scrollingDeltaY"),
        isFine = sel_registerName("hasPreciseScrollingDeltas");

    public MacDesktop()
    {
        one = this;
        if (before != null) return;
        nint application = Ask(objc_getClass("NSApplication"), sel_registerName("sharedApplication"));
        before = method_setImplementation(class_getInstanceMethod(object_getClass(application), sel_registerName("sendEvent:")), &Hear);
    }

    /// <summary>The menu above and the dock below in their usual sizes.</summary>
    public override Rect? Free
    {
        get
        {
            const int menu = 25, dock = 80;
            int screen = GetCurrentMonitor();
            var corner = GetMonitorPosition(screen);
            return new(corner.X, corner.Y + menu, GetMonitorWidth(screen), GetMonitorHeight(screen) - menu - dock);
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Hear(nint application, nint selector, nint news)
    {
        nint kind = Ask(news, type);
        if (kind is LeftDown or LeftUp) one!.Acts.Enqueue(new(Mouse, kind == LeftDown, 0));
        if (kind == Scrolled) one!.Acts.Enqueue(new(Mouse, null, (float)(AskNumber(news, delta) * ((byte)Ask(news, isFine) != 0 ? Fine : 1))));
        before(application, selector, news);
    }

    [LibraryImport(Objects, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint objc_getClass(string name);

    [LibraryImport(Objects, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint sel_registerName(string name);

    [LibraryImport(Objects)]
    private static partial nint object_getClass(nint thing);

    [LibraryImport(Objects)]
    private static partial nint class_getInstanceMethod(nint type, nint selector);

    [LibraryImport(Objects)]
    private static partial delegate* unmanaged[Cdecl]<nint, nint, nint, void> method_setImplementation(nint method,
        delegate* unmanaged[Cdecl]<nint, nint, nint, void> procedure);

    [LibraryImport(Objects, EntryPoint = "objc_msgSend")]
    private static partial nint Ask(nint thing, nint selector);

    [LibraryImport(Objects, EntryPoint = "objc_msgSend")]
    private static partial double AskNumber(nint thing, nint selector);
}
