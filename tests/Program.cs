using Engine;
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
Silence.Begin();
return await ConsoleRunner.Run(args);
