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

    [Fact]
    public void A_clock_that_jumps_to_and_fro_pays_each_hour_once()
    {
        (User.Coin, User.GetMoneySpeed) = (0, 10);
        foreach (int hours in (int[])[8, -8, 8, -8, 10])
        {
            User.SceneData.LastLoginOutTicks = Engine.App.Surroundings.UtcNow.Ticks;
            ((Almanac)Engine.App.Surroundings).Skipped += TimeSpan.FromHours(hours);
            OutLineMgr.Instance.Init();
        }
        Assert.Equal(10 * 60 * 10 / 4, User.Coin);
    }
}
