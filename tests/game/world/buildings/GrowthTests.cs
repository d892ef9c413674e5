using System.Numerics;
using Game.Core;
using Game.Data;
using Game.Traits;
using Game.World;

namespace Tests.Game.World.Buildings;

public class GrowthTests : IDisposable
{
    readonly FirstSchool school = new();
    readonly BuildingItem room = BuildingMgr.Instance.GetBuildingsByID(1001)[0];

    public GrowthTests()
    {
        (User.Coin, User.Medal) = (1_000_000, 1000);
        TestGame.Unlock(UnlockSystemEnum.BuildLvUpSys);
    }

    public void Dispose() => school.Dispose();

    [Fact]
    public void Four_investments_and_a_star_bring_what_the_sheet_has_promised()
    {
        int told = 0;
        Dispatcher.Instance.AddEventListener(BuildingNews.Grown, _ => told++);
        for (int level = 1; level <= 5; level++)
        {
            Assert.Equal(level == 5, room.IsStarNext());
            Assert.Null(room.LvUp());
        }
        Assert.Equal((5, 6, 1, 0), (told, room.BuildingLv, room.StarLv, room.InvestLv));
        Assert.Equal((31, 60), ((int)room.GetAttriButeData(AttributeEnum.Coin, default), (int)room.Standing));
    }

    [Fact]
    public void A_level_waits_for_its_title_and_skills_make_it_cheaper()
    {
        var full = room.LvUpCost()!.Value.Coin;
        room.BuffData[BuffType.BuildLvUpMoneyFix] = 7000;
        Assert.Equal(full * 7 / 10, room.LvUpCost()!.Value.Coin);
        while (room.LvUp() == null) { }
        Assert.Equal(("Title_level", 10), (room.MayLvUp()!.Key, room.BuildingLv));
        User.TitleId++;
        Assert.Null(room.MayLvUp());
    }

    /// <summary>People go on sitting where the new house has its seats.</summary>
    [Fact]
    public void A_new_look_brings_its_own_places()
    {
        var seat = room.PointHandler.GetPosByIndex(BuildingPointType.roomStudent, 0)!;
        Vector3 before = seat.Position;
        room.ReplaceModel("weapon-classroom");
        Assert.Same(seat, room.PointHandler.GetPosByIndex(BuildingPointType.roomStudent, 0));
        Assert.NotEqual(before, seat.Position);
        Assert.Equal("weapon-classroom", room.Data.PrefabStr);
    }
}
