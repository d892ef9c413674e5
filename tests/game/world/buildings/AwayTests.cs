using System.Numerics;
using Game.Economy;

namespace Tests.Game.World.Buildings;

public class AwayTests : IDisposable
{
    readonly FirstSchool school = new();

    public void Dispose() => school.Dispose();

    [Theory]
    [InlineData(4.9, 0, 0)]
    [InlineData(10, 307, 1)]                          // 123 a minute, of which a quarter is paid
    [InlineData(90.7, 2767, 16)]                      // only whole minutes count
    [InlineData(10_000, 14_760, 90)]                  // a week is worth no more than eight hours
    public void The_school_earns_while_the_player_is_away(double minutes, int coins, int honour)
    {
        (User.Coin, User.HonorLv) = (0, GlobalSetting.LevelLine);     // where honour is no longer spent on levels
        (User.GetMoneySpeed, User.GetHonorSpeed) = (123, 75_000_000);
        User.SceneData.LastLoginOutTicks = Engine.App.Surroundings.UtcNow.AddMinutes(-minutes).Ticks;
        BigInteger before = User.Honor;
        OutLineMgr.Instance.Init();
        OutLineMgr.Instance.Init();                   // nobody is paid twice
        Assert.Equal((coins, honour), ((int)User.Coin, (int)(User.Honor - before)));
    }
}
