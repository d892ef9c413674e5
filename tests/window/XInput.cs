using System.Runtime.InteropServices;

namespace Tests.Window;

/// <summary>The X server's own way to move the mouse and press keys, so the game cannot tell a test from a person.</summary>
static partial class XInput
{
    const string X = "libX11.so.6", Test = "libXtst.so.6";

    [LibraryImport(X, StringMarshalling = StringMarshalling.Utf8)]
    public static partial nint XOpenDisplay(string? name);

    [LibraryImport(X)]
    public static partial int XCloseDisplay(nint display);

    [LibraryImport(X)]
    public static partial int XSync(nint display, int discard);

    [LibraryImport(X)]
    public static partial byte XKeysymToKeycode(nint display, nuint keysym);

    [LibraryImport(X)]
    public static partial nint XDefaultRootWindow(nint display);

    /// <summary>The child is the window under the mouse.</summary>
    [LibraryImport(X)]
    public static partial int XQueryPointer(nint display, nint window, out nint root, out nint child,
        out int rootX, out int rootY, out int x, out int y, out uint buttons);

    [LibraryImport(X, StringMarshalling = StringMarshalling.Utf8)]
    public static partial nint XInternAtom(nint display, string name, int onlyIfExists);

    [LibraryImport(X)]
    public static partial int XChangeProperty(nint display, nint window, nint property, nint type, int bits, int mode, nint[] data, int count);

    [LibraryImport(X)]
    public static partial int XDeleteProperty(nint display, nint window, nint property);

    [LibraryImport(X)]
    public static partial int XSelectInput(nint display, nint window, nint mask);

    /// <summary>An event has up to 24 numbers.</summary>
    [LibraryImport(X)]
    public static partial int XCheckTypedEvent(nint display, int kind, [Out] nint[] news);

    [LibraryImport(Test)]
    public static partial int XTestFakeMotionEvent(nint display, int screen, int x, int y, nuint delay);

    [LibraryImport(Test)]
    public static partial int XTestFakeButtonEvent(nint display, uint button, int down, nuint delay);

    [LibraryImport(Test)]
    public static partial int XTestFakeKeyEvent(nint display, uint key, int down, nuint delay);
}
