using System.Numerics;
using Engine;
using Game.Data;
using Game.Traits;
using Game.World;

namespace Tests.Game.World.Buildings;

public class SeatTests : IDisposable
{
    readonly FirstSchool school = new();
    readonly BuildingItem room;
    readonly Guest[] guests = [.. Enumerable.Range(1, 8).Select(id => new Guest(id))];

    public SeatTests() => room = school.Build(BuildingType.PhysicalClassRoom, 0, 0);
    public void Dispose() => school.Dispose();

    BuildingPoint Points => room.PointHandler;

    [Fact]
    public void A_queue_moves_up_and_everybody_in_it_knows()
    {
        foreach (var guest in guests) Points.OccupyPoint(BuildingPointType.lineUp, guest);
        Assert.Equal((4, 4), Points.GetCount(BuildingPointType.lineUp));
        Assert.Null(Points.OccupyPoint(BuildingPointType.lineUp, guests[0]));                  // nobody stands in it twice
        Points.RemoveUnit(BuildingPointType.lineUp, guests[1]);
        Assert.Equal([1, 3, 4], guests[3].Queue);

        Assert.Equal([guests[0], guests[2]], Points.GetUnitsFromQueue(BuildingPointType.lineUp, 2));
        Assert.Equal([4], guests[3].Queue);
        Assert.Equal(Points.GetPosByIndex(BuildingPointType.lineUp, 0), Points.GetPosByITarget(BuildingPointType.lineUp, guests[3]));
        Assert.Equal([1, 3, 4], guests[0].Queue);     // who has left hears no more
    }

    [Fact]
    public void In_the_rooms_everybody_keeps_their_seat()
    {
        var seats = guests[..3].Select(guest => Points.OccupyPoint(BuildingPointType.roomStudent, guest)).ToArray();
        Points.RemoveUnit(BuildingPointType.roomStudent, guests[1]);
        Points.RemoveUnit(BuildingPointType.roomStudent, guests[1]);
        Assert.Equal((2, 6), Points.GetCount(BuildingPointType.roomStudent));
        Assert.Equal(seats[2], Points.GetPosByITarget(BuildingPointType.roomStudent, guests[2]));
        Assert.Equal(seats[1], Points.OccupyPoint(BuildingPointType.roomStudent, guests[5]));

        var lounge = BuildingMgr.Instance.GetBuildingsByBuildingType(BuildingType.Lounge)[0].PointHandler;
        var beds = guests[..3].Select(guest => lounge.OccupyPoint(BuildingPointType.roomMaster, guest)).ToArray();
        lounge.RemoveUnit(BuildingPointType.roomMaster, guests[0]);
        Assert.Equal(1, lounge.GetIndexOfPoint(BuildingPointType.roomMaster, guests[1]));
        Assert.Equal(beds[1], lounge.GetPosByITarget(BuildingPointType.roomMaster, guests[1]));
    }

    [Fact]
    public void A_new_level_brings_seats_and_disturbs_nobody()
    {
        var lounge = BuildingMgr.Instance.GetBuildingsByBuildingType(BuildingType.Lounge)[0];
        var bed = lounge.PointHandler.OccupyPoint(BuildingPointType.roomMaster, guests[0]);
        int before = lounge.PointHandler.GetCount(BuildingPointType.roomMaster).All;
        User.Coin = 1_000_000;
        TestGame.Unlock(UnlockSystemEnum.BuildLvUpSys);
        Assert.Null(lounge.GoMesh.FindDeep("bed"));   // the last one, for which there is no place yet
        Assert.Null(lounge.LvUp());
        Assert.NotNull(lounge.GoMesh.FindDeep("bed"));
        Assert.Equal((1, before + 1), lounge.PointHandler.GetCount(BuildingPointType.roomMaster));
        Assert.Equal(bed, lounge.PointHandler.GetPosByITarget(BuildingPointType.roomMaster, guests[0]));
    }

    /// <summary>People would stand in walls, and the school would quietly come to a halt.</summary>
    [Fact]
    public void Whoever_queues_or_comes_in_finds_a_way_at_every_kind_of_building()
    {
        User.GroundLv = 4;
        MapMgr.Instance.LockPlots();
        var gate = new Vector3(18, 0, 1);
        foreach (var row in DB.BuildingsInfoTable.All)
        {
            var building = school.Build(row.BuildingType, 36, 0);
            var points = building.PointHandler;
            int queue = points.GetCount(BuildingPointType.lineUp).All;
            for (int i = -1; i < queue; i++)
            {
                var place = i < 0 ? points.GetChangeAiPos(default) : points.GetPosByIndex(BuildingPointType.lineUp, i)!.WorldPosition;
                int walls = App.Space.FindInBall(place, 0.2f, MapMgr.Obstacles, new Collider[1]);
                Assert.True(walls == 0 && App.Space.Paths!.CanReach(gate, place), $"{building.BuildingName}: {place}");
            }
            building.DeleteBuilding();
        }
    }

    sealed class Guest(int id) : IAITarget
    {
        public int[] Queue { get; private set; } = [];
        public int GetUid() => id;
        public Vector3 GetStayPos() => default;
        public void ChangeAI(int state) { }
        public void GetLineUpEvent(List<int> queue) => Queue = [.. queue];
    }
}
