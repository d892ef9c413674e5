using System.Numerics;
using Game.Economy;

namespace Tests.Game.World.Buildings;

public class AwayTests : IDisposable
{
    readonly FirstSchool school = new();

    public void Dispose() => school.Dispose();

    [Theory]
    [InlineData(4.9, 0)]
    [InlineData(10, 10)]
    [InlineData(90.7, 90)]                            // only whole minutes count
    [InlineData(10_000, 480)]                         // a week is worth no more than eight hours
    public void The_school_earns_while_the_player_is_away(double minutes, int paid)
    {
        (User.Coin, User.HonorLv) = (0, GlobalSetting.LevelLine);     // where honour is no longer spent on levels
        (User.GetMoneySpeed, User.GetHonorSpeed) = (123, 75_000_000);
        User.SceneData.LastLoginOutTicks = Engine.App.Surroundings.UtcNow.AddMinutes(-minutes).Ticks;
        BigInteger before = User.Honor;
        OutLineMgr.Instance.Init();
        OutLineMgr.Instance.Init();                   // nobody is paid twice
        double part = GlobalSetting.OfflineIncome / 10_000.0;
        Assert.Equal(((int)(paid * 123 * part), (int)(paid * 0.75 * part)), ((int)User.Coin, (int)(User.Honor - before)));
    }
}
