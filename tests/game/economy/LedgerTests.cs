using System.Numerics;
using Game.Core;
using Game.Data;
using Game.Economy;
using Game.Traits;
using Game.World;

namespace Tests.Game.Economy;

/// <summary>
/// An hour of a restless headmaster, who buys, raises, hires, sells and dismisses at random while the school goes on. A second set of
/// books is kept by the rules that players know: what is picked up comes in, what has a price goes out.
/// </summary>
public class LedgerTests() : Playthrough(tables =>
{
    var school = tables.Build().SceneInfoTable.FindByID(1001)!;
    school.GlobalData[(int)AttributeEnum.MoveHonor] = 20_000;         // honour that is found on the way is not thrown to the ground only
    tables.Diff(school);
})
{
    readonly Random random = new(5);
    BigInteger coins, honour, medals;
    int level;

    static BuildingMgr Buildings => BuildingMgr.Instance;
    static AbilityMasterMgr Masters => AbilityMasterMgr.Instance;

    [Fact]
    public void Every_coin_is_explained_and_what_was_given_is_taken_back()
    {
        User.TitleId = 5;
        User.Coin = 50_000_000;
        User.Medal = 20_000;
        UnlockAll();
        var first = Buildings.All.ToArray();
        DismissAll();
        var before = Everything();
        coins = User.Coin;
        honour = User.Honor;
        medals = User.Medal;
        level = User.HonorLv;
        MoneyMgr.Instance.Taken += (currency, amount, _) => Book(currency, amount);

        for (int i = 0; i < 360; i++)
        {
            Pass(10, 1 / 8f);
            if (i % 6 == 5)
                foreach (var master in Masters.AmList) coins = BigInteger.Max(0, coins - master.GetMasterWages());
            MoneyMgr.Instance.GetAllProfit();
            Act(first);
            Assert.Equal((coins, honour, medals, level), (User.Coin, User.Honor, User.Medal, User.HonorLv));
        }
        Assert.InRange(User.FinishRoleNumber, 100, 10_000);

        Pass(60);                                     // whatever is still being built stands then
        DismissAll();
        foreach (var building in Buildings.All.Except(first).ToArray()) Assert.Null(GameManager.Instance.Sell(building));
        Assert.Equal(before, Everything());
    }

    static void DismissAll()
    {
        foreach (var master in Masters.AmList.ToArray()) Masters.FireMaster(master);
    }

    /// <summary>All numbers that hold for everybody, and those of the first buildings.</summary>
    static List<string> Everything()
    {
        var school = GlobalAttriBute.Instance;
        IAttribute[] holders = [school.GlobalData, .. Enum.GetValues<TypeFlag>().Select(school.BuildTypeFlagAttribute), .. Buildings.All];
        var parts = Enum.GetValues<AttributeEnum>().SelectMany(what => Enum.GetValues<AttributeDataType>().Select(part => (what, part)));
        return [$"{User.GetMoneySpeed} {User.GetStudentSpeed} {User.GetHonorSpeed} {User.GetMedalSpeed}",
            .. holders.Select(holder => string.Join(' ', parts.Select(part => holder.GetAttriButeData(part.what, part.part))))];
    }

    void Act(BuildingItem[] first)
    {
        var hand = GameManager.Instance;
        var mine = Buildings.All.Except(first).Where(building => building.State == BuildingState.built).ToArray();
        var building = mine.Length > 0 ? mine[random.Next(mine.Length)] : null;
        switch (random.Next(8))
        {
            case 0 or 1:
                var rows = DB.BuildingsInfoTable.All.Where(row => row.Order > 0 &&
                    row.FunctionType is FunctionType.Teaching or FunctionType.Masters or FunctionType.Decoration).ToArray();
                var row = rows[random.Next(rows.Length)];
                var price = row.BuildCost();
                if (hand.TakeNew(row) != null) break;
                if (hand.PutDown() == null) Pay(price, DB.BuildUpgradeInfoTable.FindByBuildIDAndLevel(row.ID, 1)!.Gains[99]);
                else hand.PutBack();
                break;
            case 2 or 3 when building?.LvUpCost() is { } cost:
                var standing = building.Standing;
                if (building.LvUp() == null) Pay(cost, building.Standing - standing);
                break;
            case 4 when building != null && random.Next(3) == 0:
                var (coin, medal, lost) = building.GetBuildSaleMoney();
                if (hand.Sell(building) == null) Pay(new(-coin, -medal), -lost);
                break;
            case 5:
                Masters.LoadAbilityMasterData();
                var candidate = Masters.WaitAMList[random.Next(Masters.WaitAMList.Count)];
                var wish = Masters.GetPrice(candidate);
                if (Masters.HireMaster(candidate) == null) Pay(new(wish));
                break;
            case 6:
                var fee = Masters.RefreshPrice;
                if (Masters.RefreshMasters() == null) Pay(new(fee));
                break;
            case 7 when Masters.AmList.Count > 3:
                Masters.FireMaster(Masters.AmList[random.Next(Masters.AmList.Count)]);
                break;
        }
    }

    void Pay(Price price, BigInteger standing = default)
    {
        coins -= price.Coin;
        medals -= price.Medal;
        Book(Currency.Honor, standing);
    }

    void Book(Currency currency, BigInteger amount)
    {
        if (currency == Currency.Coin) coins += amount;
        else if (currency == Currency.Medal) medals += amount;
        else
        {
            honour = BigInteger.Max(0, honour + amount);
            while (DB.HonorInfoTable.FindByScenesAndHonorLevel(1001, level + 1) is { } next && honour >= next.NeedHonor)
                (honour, level) = (honour - next.NeedHonor, level + 1);
        }
    }
}
