using Game.Core;
using Game.Data;
using Game.Economy;
using Game.World;
using Tests.Game.World;

namespace Tests.Game.Economy;

public class IncomeTests : IDisposable
{
    readonly FirstSchool school = new();

    public IncomeTests() => Income.Instance.AfterLoading();

    public void Dispose() => school.Dispose();

    static (float Students, int Coins) Rates => (User.GetStudentSpeed, (int)User.GetMoneySpeed);

    [Fact]
    public void Rates_follow_buildings_with_what_they_can_do_and_tell_it_when_they_stand()
    {
        int coinsAtNews = 0;
        GameEventMgr.Instance.Register(GameEventEnum.BuildLvUp, (_, _, _) => coinsAtNews = Rates.Coins);
        Assert.Equal((3.25f, 30), Rates);

        var room = BuildingMgr.Instance.GetBuildingsByID(1001)[0];
        room.BuildingLv = 4;                          // ten coins become twenty
        room.AttributeInit();
        Dispatcher.Instance.Dispatch(BuildingNews.Grown, room);
        Assert.Equal((60, 60), (Rates.Coins, coinsAtNews));

        var market = school.Build(BuildingType.Market, 20, 8);
        Assert.Equal(72, Rates.Coins);                // everybody pays a fifth more at the gate
        GameManager.Instance.Sell(market);
        Assert.Equal(60, Rates.Coins);
        room.SetAttriButeData(AttributeEnum.Coin, AttributeDataType.PercentValue, CalculateType.Adds, 5000);          // in the light of a pillar
        Income.Instance.SetUserInfoData();
        Assert.Equal(30, (int)Income.Instance.EnrolmentFee);
    }

    /// <summary>A hall can always seat more than come, so its seats alone would pay a young school as much as an old one.</summary>
    [Fact]
    public void Medals_for_a_time_away_grow_with_those_who_come()
    {
        var (before, students) = (User.GetMedalSpeed, User.GetStudentSpeed);
        User.SceneData.UserAnnounceLv = 5;
        Income.Instance.SetUserInfoData();
        Assert.Equal(User.GetStudentSpeed / students, (double)User.GetMedalSpeed / (double)before, 0.01);
    }

    [Fact]
    public void Chances_and_the_speed_of_the_halls_can_be_read()
    {
        var income = Income.Instance;
        Assert.Equal((5000, 2000), ((int)income.RoleEnterPercent, (int)income.ShoppingPrecentNumber));
        var hall = BuildingMgr.Instance.GetBuildingsByFuncType(FunctionType.Graduation)[0];
        int seconds = (int)GlobalSetting.TimeOrderParam + (int)hall.GetAttriButeData(AttributeEnum.WorkTime, default);
        Assert.Equal(600_000 * hall.GetRoomStudentNum() / seconds, (int)income.FinishSpeed);
    }
}
