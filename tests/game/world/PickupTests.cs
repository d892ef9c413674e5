using Engine;
using Game.Data;
using Game.World;

namespace Tests.Game.World;

/// <summary>What lies in the yard is the player's, whoever picks it up and whenever.</summary>
public sealed class PickupTests : IDisposable
{
    readonly Playthrough game = new();

    static MoneyMgr Yard => MoneyMgr.Instance;

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Nothing_is_lost_when_the_game_closes_or_the_player_leaves_for_another_school(bool travels)
    {
        const int much = 1_000_000_000, earned = 10_000;              // others go on to earn a little
        var coins = User.Coin;
        for (int i = 0; i < 10; i++) Yard.ComputerEffect(much / 10, Currency.Coin, new(20, 0, 8), 3);
        Assert.Equal(coins, User.Coin);               // it has yet to be picked up
        if (travels)
        {
            User.OnSceneChage(1002);
            coins -= DB.SceneInfoTable.FindByID(1002)!.FirstRunMoney;
            game.Load();
            User.OnSceneChage(1001);
            game.Load();
        }
        else game.Start();
        Assert.InRange(User.Coin - coins, much, much + earned);
    }

    [Fact]
    public void What_a_leaving_player_takes_along_nobody_picks_up_again_in_the_next_school()
    {
        Yard.ComputerEffect(1_000_000, Currency.Coin, new(20, 0, 8), 3);
        User.OnSceneChage(1002);
        var coins = User.Coin;
        Yard.GetAllProfit();                          // a broom that is still at work
        Assert.Equal(coins, User.Coin);
    }

    [Fact]
    public void Hundreds_lie_there_take_no_time_and_are_paid_once()
    {
        var coins = User.Coin;
        for (int i = 0; i < 101; i++) Yard.ComputerEffect(10, Currency.Coin, new(20, 0, 8), 3);
        Assert.Equal(coins + 10, User.Coin);          // the last one found no place
        foreach (var thing in Yard.AsyncGetAllProfit().ToArray())
            for (int i = 0; i < 2; i++) Yard.GetProfit(thing.type, thing.id);
        Assert.Equal((coins + 1010, 0), (User.Coin, Yard.AsyncGetAllProfit().Count()));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(4)]
    public void Coins_lie_on_as_many_piles_as_are_wanted(int heaps)
    {
        Yard.GetAllProfit();
        for (int i = 0; i < 12; i++) Yard.ComputerEffect(10, Currency.Coin, new(20, 0, 8), 2, heaps: heaps);
        Assert.Equal(heaps, Yard.AsyncGetAllProfit().Count(coin => coin.pos.Y == 0));
    }

    [Theory]
    [InlineData(1001)]
    [InlineData(1002)]
    [InlineData(1003)]
    public void Nothing_lands_in_a_house_or_in_the_water_however_much_is_thrown_there(int school)
    {
        if (school != 1001) game.GoTo(school);
        var inside = new Collider[1];
        foreach (var house in BuildingMgr.Instance.All)
        {
            foreach (var kind in new[] { Currency.Coin, Currency.Honor, Currency.Medal })
                for (int i = 0; i < 40; i++) Yard.ComputerEffect(10, kind, house.GoCenter.WorldPosition, 3);
            foreach (var thing in Yard.AsyncGetAllProfit())
                Assert.True(App.Space.Paths!.IsFree(thing.pos) && App.Space.FindInBall(thing.pos with { Y = 0 }, .2f, "Building", inside) == 0,
                    $"{thing.pos}, thrown in {house.BuildingName}");
            Yard.GetAllProfit();
        }
    }
}
