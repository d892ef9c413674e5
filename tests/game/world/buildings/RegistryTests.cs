using Game.Core;
using Game.Data;
using Game.World;

namespace Tests.Game.World.Buildings;

public class RegistryTests : IDisposable
{
    readonly FirstSchool school = new();

    public void Dispose() => school.Dispose();

    static BuildingMgr Buildings => BuildingMgr.Instance;
    static BuildingsInfo Row(BuildingType type) => DB.BuildingsInfoTable.FindByBuildingType(type)!;

    [Fact]
    public void Numbers_in_a_group_are_used_again_and_its_arrows_go_round()
    {
        int group = Row(BuildingType.Decorator_Couch).BuildingGroup;
        var benches = Enumerable.Range(0, 4).Select(i => school.Build(BuildingType.Decorator_Couch, 4 * i, 0)).ToArray();
        Assert.Equal([1, 2, 3, 4], benches.Select(bench => bench.GroupId));
        Buildings.BuildingRemove(benches[2]);

        int Next(int bench, bool forwards) => Buildings.GetNeighborBuild(benches[bench].Uid, group, benches[bench].GroupId, forwards)!.GroupId;
        Assert.Equal((3, 1, 4, 1), (Buildings.GetBuildGroupId(group), Next(3, true), Next(0, false), Next(1, true)));
        Buildings.BuildingRemove(benches[1]);
        Buildings.BuildingRemove(benches[3]);
        Assert.Null(Buildings.GetNeighborBuild(benches[0].Uid, group, 1, true));
    }

    [Theory]
    [InlineData(3, 1, 1.1f, 4)]
    [InlineData(1000, 1.25f, 1.1f, 1375)]
    [InlineData(100, 1.2f, 1, 121)]                   // as the float has it
    [InlineData(20_000_001, 1.5f, 1, 30_000_002)]     // a float would lose the last coins
    [InlineData(90_000_000_000_000_000, 1.2f, 2, 216_000_000_000_000_000)]
    public void Prices_climb_with_what_stands_and_lose_no_coin(long price, float again, float increase, long expected)
    {
        var row = Row(BuildingType.BaseClassRoom);
        DB.PriceFixInfoTable.FindByID(1)!.Condition[row.ID] = again;
        SceneMgr.Instance.Row.MoneyIncrease = increase;
        Assert.Equal(expected, Buildings.GetBuildFixPrice(row.ID, price));                     // one stands already
    }

    [Fact]
    public void A_special_building_belongs_to_all_schools()
    {
        var tea = Row(BuildingType.Tea);
        Assert.Equal(SpecialBuildSate.UnLock, Buildings.GetSpecialBuildSate(tea.ID));
        Assert.NotNull(Buildings.UnlockSpecialBuild(tea.ID));
        (User.Medal, User.TitleId) = (Buildings.GetSpecialBuildCost(tea.ID)!.Value.Medal + 60, tea.TitleUnlock);
        User.UserData.SceneMap[1002] = new();                  // they come from there
        Assert.Null(Buildings.UnlockSpecialBuild(tea.ID));
        Assert.Equal((60, SpecialBuildSate.UnBuild, 1), ((int)User.Medal, Buildings.GetSpecialBuildSate(tea.ID), Buildings.GetSpecialBuildLevel(tea.ID)));

        FirstSchool.Take(BuildingType.Tea, 0, 0);
        Assert.Equal(SpecialBuildSate.Build, Buildings.GetSpecialBuildSate(tea.ID));           // nobody shall take a second one meanwhile
        GameManager.Instance.PutBack();
        Assert.Equal(SpecialBuildSate.UnBuild, Buildings.GetSpecialBuildSate(tea.ID));

        var (here, elsewhere) = (school.Build(BuildingType.Tea, 20, 8), UserInfo.ParseBuildingInfoToData(tea));
        User.UserData.SceneMap[1002] = new() { BuildList = { elsewhere } };
        Assert.Equal("Popup_Warning_HonourLevelUnlock", Buildings.StarUpSpecialBuild(tea.ID)!.Key);     // so young a school spends its honour at once
        (User.HonorLv, User.Honor) = (GlobalSetting.LevelLine, Buildings.GetSpecialBuildCost(tea.ID)!.Value.Honor);
        Assert.Null(Buildings.StarUpSpecialBuild(tea.ID));
        Assert.Equal(Growth.HonorOf(tea.ID, 2), User.Honor);   // the rest was paid
        Assert.Equal((2, 1, 2, 1), (elsewhere.Lv, elsewhere.StarLv, here.BuildingLv, here.StarLv));
        GameManager.Instance.Sell(here);
        GameManager.Instance.TakeNew(tea);
        Assert.Equal(2, GameManager.Instance.BuildingSelected!.BuildingLv);
    }

    [Fact]
    public void A_school_has_its_own_words_for_a_house()
    {
        var room = Row(BuildingType.BaseClassRoom);
        Assert.Equal(room.Description, room.GetDescription());
        User.ShareData.Scene = 1003;
        Assert.StartsWith("The first step is taken indoors", room.GetDescription());
    }
}
