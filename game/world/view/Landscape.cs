using Engine.Render;

namespace Game.World;

/// <summary>
/// How the land of the open school looks: paved streets, sand before the doors, mist over what is not bought yet, and the scenery,
/// which makes room for buildings. It follows what stands where by itself.
/// </summary>
public sealed class Landscape : Component, IFrame
{
    const float Garden = 10;                          // cells around the land
    const float Hidden = 2;                           // cells before a small thing, where a tree would hide it
    const float Before = 60, Behind = 100;            // how far the country goes on beyond, towards the camera and away from it

    readonly Earth ground = new();
    readonly List<Area> closed = [], built = [], small = [], aprons = [];
    Scenery scenery = null!;
    int seen;

    protected override void OnWake()
    {
        App.World.Place = App.Interface.Pictures.Place = SceneMgr.Instance.Row.MapRes;
        scenery = new(App.World.Place, Node, ground);
        Node.Add(ground);
    }

    public void Frame()
    {
        if (MapMgr.Instance.Maps.Count == 0) return;  // the school is still being put up
        scenery.Frame();
        int now = Look();
        if (now == seen) return;
        seen = now;

        closed.Clear();
        built.Clear();
        small.Clear();
        aprons.Clear();
        closed.AddRange(MapMgr.Instance.Wild.Select(AreaOf));
        foreach (var building in BuildingMgr.Instance.All) Add(building);
        if (GameManager.Instance.BuildingSelected is { } inHand) Add(inHand);
        // Where nothing can ever stand, what the map puts there stays, whatever is held over it.
        var taken = Cut(built, [.. Streets, .. Areas(BoxType.Closed), .. Country.Without(Land)]);
        bool isNewLand = !ground.Closed.SequenceEqual(closed);
        if (isNewLand) MapMgr.Instance.RefreshGroundEffect();
        scenery.MakeRoom(closed, taken, small, atOnce: isNewLand);
        LayGround();
    }

    /// <summary>Another number whenever a building or the land is another.</summary>
    static int Look()
    {
        var look = new HashCode();
        look.Add(MapMgr.Instance.Wild.Count);
        var all = BuildingMgr.Instance.All;
        for (int i = 0; i < all.Count; i++) Add(all[i]);
        if (GameManager.Instance.BuildingSelected is { } inHand) Add(inHand);
        return look.ToHashCode();

        void Add(BuildingItem building)
        {
            look.Add(building.Uid);
            look.Add(building.BuildingPos);
            look.Add(building.BuildingRotate);
            look.Add(building.Landed);
        }
    }

    void Add(BuildingItem building)
    {
        var (size, middle) = (building.Footing.Size, building.Center);
        if (building.Record.TypeFlag == TypeFlag.Decoration) small.Add(Around(middle - new Vector2(Hidden / 2), new(building.Breadth + Hidden)));
        else built.Add(Around(middle, size));
        built.AddRange(building.Footing.Aprons());
        if (building.Landed) aprons.AddRange(building.Footing.Aprons());
    }

    static List<Area> Streets => Areas(BoxType.Shared);

    static Area Land => new(0, 0, MapMgr.Instance.GetMapSize().X, MapMgr.Instance.GetMapSize().Y);
    static Area Country => new(-Before, -Before, Land.Width + Before + Behind, Land.Depth + Before + Behind);

    static List<Area> Areas(BoxType type) => [.. MapMgr.Instance.Maps.Where(row => row.BoxType == type).Select(AreaOf)];

    static Area Around(Vector2 middle, Vector2 size) => new(middle.X - size.X / 2, middle.Y - size.Y / 2, size.X, size.Y);

    /// <summary>
    /// Streets are paved as far as the school goes; beyond they are old and sandy, like the ground before a door. It is laid anew
    /// when something has landed, not at each step of what is in the hand.
    /// </summary>
    void LayGround()
    {
        var streets = Cut(Streets, ground.Water);       // bridges are models
        var paved = Cut(streets, closed);
        List<Area> sandy = [.. Cut(streets, paved), .. Cut(aprons, streets), .. Cut(scenery.Paths, aprons)];
        if (ground.Closed.SequenceEqual(closed) && ground.Paths.SequenceEqual(sandy)) return;
        ground.Land = Land.Grown(Garden);
        ground.Country = Country;
        ground.Closed = [.. closed];
        ground.Paving = paved;
        ground.Paths = sandy;
    }

    /// <summary>What is left of some areas outside of others.</summary>
    static List<Area> Cut(List<Area> areas, List<Area> others)
    {
        foreach (var other in others) areas = [.. areas.SelectMany(area => area.Without(other))];
        return areas;
    }

    static Area AreaOf(MapInfo row) => new(row.BoxArray[0], row.BoxArray[1], row.BoxArray[2], row.BoxArray[3]);
}
