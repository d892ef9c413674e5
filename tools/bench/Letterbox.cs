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
                double began = Timing.Now;
                window.Step();
                times.Add(Timing.Now - began);
            }
            while (list.Offset > 0 && list.Offset < list.Reach);
            Console.WriteLine($"{way}: {times.Count} frames, {Timing.InWords(times)}");
        }
    }
}
