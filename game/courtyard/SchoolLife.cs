using System.Numerics;
using Engine;
using Game.Characters;
using Game.World;

namespace Game.Courtyard;

/// <summary>Nobody likes to open the gate to an empty school: some sit, some queue, some are on their way.</summary>
static class SchoolLife
{
    const int Walking = 8, Share = 10_000;

    public static void Begin()
    {
        var random = App.Surroundings.Random;
        var root = new Node("Pupils");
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
                int wanted = building.PointHandler.GetCount(type).All * random.Next(range[0], range[1]) / Share;
                for (int i = 0; i < wanted; i++) Add().BeginIn(building, type);
            }
        }
        for (int i = 0; i < Walking; i++) Add();
        new Node("Air", root).Add<Air>();

        Pupil Add()
        {
            int id = root.Children.Count + 1;
            var gate = new Vector3(16.5f + 3 * random.NextSingle(), 0, -2 * (id % Walking));
            return (Pupil)new Node($"Pupil{id}", root) { Position = gate }.Add(new Pupil(id, Wardrobe.Pupil(random, id)));
        }
    }
}
