using Game.Core;
using Game.Data;
using Game.Systems;
using Game.World;

namespace Tests.Game;

/// <summary>Auntie Plum's lessons on the real screens of the first school.</summary>
public sealed class GuideTests : IDisposable
{
    readonly Playthrough game = new(tables => tables.ReplaceAll(Playthrough.Lessons));

    public void Dispose() => game.Dispose();

    static UserInfo User => UserInfo.Instance;
    static int Step => GuideMgr.Instance.NowGuide!.GuideId;
    static bool IsGuiding => GuideMgr.Instance.IsGuiding();

    [Fact]
    public void The_opening_brings_a_classroom_a_master_and_a_student()
    {
        for (int tap = 0; IsGuiding && tap < 60; tap++)
        {
            game.Pass(0.8);
            string at = Seen.Node("whiteMask").IsLive ? "whiteMask" : "guideBtn";
            if (Seen.Node(at).IsLive) game.Tap(at);
        }
        Assert.False(IsGuiding);
        Assert.Equal(2, BuildingMgr.Instance.GetBuildingsByID(1001).Count);
    }
}
