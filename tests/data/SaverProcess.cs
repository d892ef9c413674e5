using Engine;
using Game.Data;

namespace Tests.Data;

/// <summary>A game that does nothing but save, for a test to kill. It prints the day of every state that is safely on disk.</summary>
static class SaverProcess
{
    public static void Run(string folder)
    {
        using var file = new SaveFile(folder, new Surroundings().CreateFile);
        if (!file.Open()) return;
        file.Load(out var found);
        var progress = found ?? Progress.OfDay(0);
        while (true)
        {
            progress.ShareData.GameTime++;
            file.Save(progress);
            file.Finish();
            Console.WriteLine(progress.ShareData.GameTime);
        }
    }
}
