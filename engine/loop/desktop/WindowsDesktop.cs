using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Engine.Render;
using static Raylib_cs.Raylib;

namespace Engine;

/// <summary>Windows lets us see each message that the window's thread takes out of its queue.</summary>
sealed unsafe partial class WindowsDesktop : Desktop
{
    const int TakenMessages = 3, Nearest = 2;         // the hook's kind; the monitor to ask for
    const uint LeftDown = 0x201, LeftUp = 0x202, Wheel = 0x20a;
    const float WheelStep = 120;

    [StructLayout(LayoutKind.Sequential)]
    readonly struct Message
    {
        readonly nint window;
        public readonly uint Kind;
        public readonly nuint Detail;
    }

    struct Edges { public int Left, Top, Right, Bottom; }

    struct Monitor
    {
        public int Size;
        public Edges Whole, Free;
        public uint Flags;
    }

    static WindowsDesktop? one;

    public WindowsDesktop()
    {
        if (one == null) _ = SetWindowsHookExW(TakenMessages, &Hear, 0, GetCurrentThreadId());
        one = this;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvStdcall)])]
    static nint Hear(int code, nuint isTaken, Message* message)
    {
        if (code >= 0 && isTaken == 1)
        {
            if (message->Kind is LeftDown or LeftUp) one!.Acts.Enqueue(new(Mouse, message->Kind == LeftDown, 0));
            if (message->Kind == Wheel) one!.Acts.Enqueue(new(Mouse, null, (short)(message->Detail >> 16) / WheelStep));
        }
        return CallNextHookEx(0, code, isTaken, message);
    }

    public override Rect? Free
    {
        get
        {
            var monitor = new Monitor { Size = sizeof(Monitor) };
            if (GetMonitorInfoW(MonitorFromWindow((nint)GetWindowHandle(), Nearest), &monitor) == 0) return null;
            var free = monitor.Free;
            return new(free.Left, free.Top, free.Right - free.Left, free.Bottom - free.Top);
        }
    }

    [LibraryImport("user32")]
    private static partial nint SetWindowsHookExW(
        int kind, delegate* unmanaged[Stdcall]<int, nuint, Message*, nint> procedure, nint module, uint thread);

    [LibraryImport("user32")]
    private static partial nint CallNextHookEx(nint hook, int code, nuint isTaken, Message* message);

    [LibraryImport("kernel32")]
    private static partial uint GetCurrentThreadId();

    [LibraryImport("user32")]
    private static partial nint MonitorFromWindow(nint window, uint otherwise);

    [LibraryImport("user32")]
    private static partial int GetMonitorInfoW(nint monitor, Monitor* info);
}
