using Engine;
using Tests;
using Tests.Data;
using Xunit.Runner.InProc.SystemConsole;
using Xunit.Sdk;
using Xunit.v3;

[assembly: Parallelization(Mode = ParallelMode.All)]

// Tests that need a game of its own process run this program once more as that game.
if (args is ["save", var folder])
{
    SaverProcess.Run(folder);
    return 0;
}
if (args is ["window"])
{
    using var player = new Tests.Window.Player(_ => { });
    Console.WriteLine("It stands.");
    return 0;
}
Log.Reader = Complaints.Hear;
Silence.Begin();
return await ConsoleRunner.Run(args);
