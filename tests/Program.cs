using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Engine;
using Raylib_cs;
using Tests;
using Tests.Data;
using Xunit.Runner.InProc.SystemConsole;
using Xunit.Sdk;
using Xunit.v3;

[assembly: Parallelization(Mode = ParallelMode.All)]

// Tests that kill a game run this program once more as that game.
if (args is ["save", var folder])
{
    SaverProcess.Run(folder);
    return 0;
}
Log.Reader = Complaints.Hear;
Silence();
return await ConsoleRunner.Run(args);

static unsafe void Silence()
{
    Raylib.SetTraceLogCallback(&Ignore);              // what matters of it, the game writes into its own log

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Ignore(int level, sbyte* text, sbyte* arguments) { }
}
