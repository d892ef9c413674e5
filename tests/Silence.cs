using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Tests;

/// <summary>Keeps the window library from writing to the terminal: what matters of it, the game writes into its own log.</summary>
static unsafe class Silence
{
    /// <summary>At the start, and after each window that was opened: then the library talks again.</summary>
    public static void Begin()
    {
        Raylib.SetTraceLogCallback(&Ignore);

        [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
        static void Ignore(int level, sbyte* text, sbyte* arguments) { }
    }
}
