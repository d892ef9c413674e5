using Engine;
using Game.Core;
using Game.Framework;
using Game.Start;
using Game.Systems;
using Game.World;

namespace Tests.Window;

/// <summary>Auntie Plum's first lesson by mouse, in a tall window and in a small one.</summary>
[Collection("window")]
public sealed class FirstLessonTests
{
    [Theory]
    [InlineData(540, 960)]
    [InlineData(600, 800)]
    public void The_mouse_finds_whatever_she_points_at(int width, int height)
    {
        string saves = Directory.CreateTempSubdirectory("lanterns").FullName;
        using (var player = new Player(app =>
        {
            TableManager.Instance.Init();
            Stages.Define();
            app.Begin(Stages.First);
        }, width, height, new() { SaveFolder = saves }))
        {
            player.Until(() => App.Scenes.FindNode("CanvasGuide/GuideView") is { IsLive: true }, "she says hello");
            for (int i = 0; i < 40 && GuideMgr.Instance.IsGuiding(); i++)
            {
                player.Wait(1);
                string at = Seen.Node("whiteMask").IsLive ? "whiteMask" : "guideBtn";
                if (Seen.Node(at).IsLive) player.Tap(at);
            }
            Assert.False(GuideMgr.Instance.IsGuiding());
            Assert.Equal(2, BuildingMgr.Instance.GetBuildingsByID(1001).Count);
            Assert.False(UIMgr.Instance.IsOpen(UIDefined.MainTaskView));
        }
        Directory.Delete(saves, true);
    }
}
