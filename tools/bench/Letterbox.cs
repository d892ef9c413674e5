using System.Diagnostics;
using Engine;
using Engine.Ui;
using Game.Data;
using Game.Framework;

namespace Bench;

/// <summary>The longest list of the game: what its frames take while the player throws it from one end to the other.</summary>
static class Letterbox
{
    const float Speed = 9000;                         // units a second: a strong throw, five windows of it
    const int Opening = 60;                           // frames

    public static void Tell(int count, Engine.Window window)
    {
        var box = User.SceneData.MessageInfos;
        var texts = DB.HappenInfoTable.All;
        while (box.Count < count) box.Add(new MessageInfo { Id = texts[box.Count % texts.Count].ID, InstanceID = 100_000 + box.Count });
        UIMgr.Instance.OpenUIPage(UIDefined.UserMessageView);
        for (int i = 0; i < Opening; i++) window.Step();

        var list = App.Scenes.FindNode("CanvasDynamic/UserMessageView")!.GetBelow<LongList>()!.Node.Get<Scroll>()!;
        foreach (string way in new[] { "down, each letter for the first time", "and up again" })
        {
            var times = new List<double>();
            int sign = list.Offset > 0 ? -1 : 1;
            do
            {
                list.Offset = Math.Clamp(list.Offset + sign * Speed * window.FrameTime, 0, list.Reach);
                long began = Stopwatch.GetTimestamp();
                window.Step();
                times.Add(Stopwatch.GetElapsedTime(began).TotalMilliseconds);
            }
            while (list.Offset > 0 && list.Offset < list.Reach);
            times.Sort();
            Console.WriteLine($"{way}: {times.Count} frames, half of them under {times[times.Count / 2]:F1} ms, " +
                $"99 of 100 under {times[times.Count * 99 / 100]:F1}, the slowest {times[^1]:F1}");
        }
    }
}
