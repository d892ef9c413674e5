using System.Numerics;
using Engine;
using Game.Traits;
using Game.Core;
using Game.Data;
using Game.World;

namespace Game.Courtyard;

/// <summary>
/// Nobody likes to open the gate to an empty school: some sit, some queue, some are on their way. More come when there is more to
/// learn.
/// </summary>
static class SchoolLife
{
    const int Walking = 8, ForEachBuilding = 3, Most = 90, Share = 10_000;

    static Random Random => App.Surroundings.Random;

    public static void Begin()
    {
        var root = new Node("Pupils");
        root.Add<Air>();
        foreach (var building in BuildingMgr.Instance.All)
        {
            int[] range = building.Record.FunctionType switch
            {
                4 => GlobalSetting.RandomStudentsReception,
                6 => GlobalSetting.RandomStudentsHall,
                _ => GlobalSetting.RandomStudentsBuilding,
            };
            foreach (var type in (BuildingPointType[])[BuildingPointType.roomStudent, BuildingPointType.lineUp])
            {
                int wanted = building.PointHandler.GetCount(type).All * Random.Next(range[0], range[1]) / Share;
                for (int i = 0; i < wanted; i++) Add(root)?.BeginIn(building, type);
            }
        }
        for (int i = 0; i < Walking; i++) Add(root);
        SeatMasters();
        GameEventMgr.Instance.Register(GameEventEnum.BuildBuilding, MoreCome);
    }

    static void MoreCome(BigInteger number, GameEventEnum built, int parameter)
    {
        for (int i = 0; i < ForEachBuilding; i++) Add(App.Scenes.FindNode("Pupils")!);
        SeatMasters();
    }

    /// <summary>Every class has somebody to copy, who goes along when the building is moved.</summary>
    static void SeatMasters()
    {
        foreach (var building in BuildingMgr.Instance.All)
        {
            if (building.Record.FunctionType is not (1 or 5 or 6)) continue;
            if (building.PointHandler.GetPosByIndex(BuildingPointType.roomMaster, 0) is not { Parent: { } places } seat) continue;
            if (places.Find("Master") != null) continue;
            var master = new Node("Master", places) { Position = seat.Position, Yaw = seat.Yaw, Scale = new(1.2f) };
            master.Add(Wardrobe.Master(building.Uid));
            master.Add(new Lesson(building));
        }
    }

    static Pupil? Add(Node root)
    {
        int id = root.Children.Count + 1;
        if (id > Most) return null;
        int[] way = SceneMgr.Instance.Row.SpawnPoints;
        var gate = new Vector3(way[0] - 1.5f + 3 * Random.NextSingle(), 0, way[1] - 1 - 2 * (id % Walking));
        return (Pupil)new Node($"Pupil{id}", root) { Position = gate }.Add(new Pupil(id, Wardrobe.Pupil(Random, id)));
    }
}
