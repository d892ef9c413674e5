using Game.Core;
using Game.Economy;

namespace Tests.Game;

public sealed class StaffTests : IDisposable
{
    readonly Playthrough game = new();

    public void Dispose() => game.Dispose();

    static AbilityMasterMgr Masters => AbilityMasterMgr.Instance;

    void TapAndLook(string button)
    {
        game.Tap(button);
        game.Pass(1);
    }

    [Fact]
    public void A_player_hires_a_master_looks_at_them_and_lets_them_go()
    {
        TapAndLook("masterBtn");
        var (candidate, coins) = (Masters.WaitAMList.Single(), UserInfo.Instance.Coin);
        TapAndLook("orderBtn");
        Assert.Equal((3, candidate, coins - 250), (Masters.AmList.Count, Masters.AmList[^1].RoleInfo, UserInfo.Instance.Coin));
        Assert.Equal("3 / 3", Seen.Words("masterNumber/value"));
        TapAndLook("orderBtn");                       // the next one at the gate finds no bed
        Assert.Equal(3, Masters.AmList.Count);

        TapAndLook("1_A");
        var first = Masters.AmList[0];
        TapAndLook("orderBtn");
        Assert.True(Seen.IsOpen("MasterInfoView"));
        TapAndLook("RemoveMasterBtn");
        TapAndLook("giveUpBtn");
        Assert.Contains(first, Masters.AmList);
        TapAndLook("orderBtn");
        TapAndLook("RemoveMasterBtn");
        TapAndLook("okBtn");
        Assert.DoesNotContain(first, Masters.AmList);
        Assert.Equal("2 / 3", Seen.Words("masterNumber/value"));
    }
}
