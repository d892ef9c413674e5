namespace Game.World;

/// <summary>The land of the open school: its grid, as the map table has it, and the ground on which people find their way.</summary>
public sealed partial class MapMgr : SchoolMgr<MapMgr>
{
    /// <summary>What nobody walks through: colliders on this layer block the path grid.</summary>
    public static readonly Layers Obstacles = "Obstacles";

    public SceneMapData Map { get; } = new();

    /// <summary>The areas of this school, in the order in which they are laid.</summary>
    public List<MapInfo> Maps { get; } = [];

    /// <summary>Land under mist: it is not the school's, or brambles still stand there.</summary>
    public List<MapInfo> Wild { get; } = [];

    /// <summary>Land that the school has just bought is being cleared.</summary>
    public bool IsClearing => Wild.Exists(row => row.LevelRequire <= User.GroundLv);

    /// <summary>Land that can be bought, or was.</summary>
    public IEnumerable<MapInfo> Plots => Maps.Where(row => row.BlockUnlock.Length >= 2);

    /// <summary>What the school may buy next; plots are sold one after the other.</summary>
    public MapInfo? NextPlot => Plots.FirstOrDefault(row => row.LevelRequire > User.GroundLv);

    public override void Init() => LoadMap(SceneMgr.Instance.SceneId);

    public void LoadMap(int sceneId)
    {
        Maps.Clear();
        Maps.AddRange(DB.MapInfoTable.FindBySceneID(sceneId).OrderBy(row => row.BoxID));
        foreach (var row in Maps) Lay(row);
        Wild.AddRange(Maps.Where(row => row.BoxType == BoxType.Land && row.LevelRequire > User.GroundLv));
    }

    void Lay(MapInfo row)
    {
        int[] box = row.BoxArray;
        var (x, y, width, depth) = (box[0], box[1], box[2], box[3]);
        switch (row.BoxType)
        {
            case BoxType.Grid: Map.Init(width, depth, box[4], box[5]); break;
            case BoxType.Closed: Map.SetAreaState(x, y, width, depth, MapCellState.disable); break;
            case BoxType.Land: Lock(row); break;
            case BoxType.Shared: Map.SetAreaState(x, y, width, depth, MapCellState.alwaysStackable); break;
            case BoxType.Obstacle: Block(x, y, width, depth); break;
            case BoxType.Raised: Map.SetAreaHeight(x, y, width, depth, row.dz); break;
            case BoxType.Waiting: Map.SetAreaWait(x, y, width, depth, true); break;
        }
    }

    /// <summary>The school has bought land: what its level reaches is open.</summary>
    public void LockPlots()
    {
        foreach (var row in Maps)
            if (row.BoxType == BoxType.Land) Lock(row);
    }

    void Lock(MapInfo row)
    {
        int[] box = row.BoxArray;
        Map.SetAreaLocking(box[0], box[1], box[2], box[3], User.GroundLv < row.LevelRequire, row.LevelRequire);
    }

    static void Block(int x, int y, int width, int depth)
    {
        var root = App.Scenes.FindNode("ObstaclesRoot") ?? new("ObstaclesRoot");
        new Node("Obstacle", root) { Layer = Obstacles, Position = new(x + width / 2f, 0, y + depth / 2f) }
            .Add(new Collider { Size = new(width, 1, depth) });
    }

    /// <summary>Looks over the ground for walking in squares, and says after each how much of it is done.</summary>
    public IEnumerable<float> UpdateAStartData()
    {
        if (App.Space.Paths is { } paths && SceneMgr.Instance.Row.MinSeparation is > 0 and var span)
        {
            int width = (int)(paths.Width * paths.CellSize), depth = (int)(paths.Depth * paths.CellSize);
            int columns = width / span, rows = depth / span;
            var first = paths.Node.WorldPosition - new Vector3(width / 2 - span / 2, 0, depth / 2 - span / 2);
            for (int x = 0; x < columns; x++)
                for (int z = 0; z < rows; z++)
                {
                    paths.Update(first + span * new Vector3(x, 0, z), new(span, 1, span));
                    yield return (x * rows + z) / (float)(columns * rows);
                }
        }
        yield return 1;
    }

    /// <summary>Why a plot cannot be had yet, before any look into the purse.</summary>
    public static Refusal? MayBuy(MapInfo plot) => User.TitleId < plot.TitleUnlock ? new("Title_level", plot.TitleUnlock)
        : User.Honor < plot.HonorUnlock ? new("Building_Special_9")
        : null;

    /// <summary>The school buys a plot. Whatever could go wrong is looked at before anything is paid.</summary>
    public Refusal? Buy(MapInfo plot)
    {
        if (User.GroundLv >= plot.LevelRequire) return null;
        if (MayBuy(plot) is { } refusal) return refusal;
        var gifts = Maps.Where(row => row.BoxType == BoxType.Land && row.LevelRequire == plot.LevelRequire)
            .SelectMany(row => Gift.Read(row.BuildByUnlock)).ToList();     // a plot may have several areas
        if (User.Pay(new(plot.UnlockPrice), "Popup_Warning_InsufficientCashUnlock") is { } lack) return lack;
        User.GroundLv = plot.LevelRequire;
        Dispatcher.Instance.Dispatch(GameEventDefind.OnLandUnlock, plot.LevelRequire);
        foreach (var gift in gifts) gift.Build();
        return null;
    }

    // ---- what others ask about the ground ----

    public MapCellState CheckPointState(int x, int y) => Map.GetPointState(x, y);
    public List<SceneMapCell> GetAreaWait() => Map.GetAreaWait();
    public Vector2 GetMapSize() => Map.GetMapSize();

    /// <summary>How high a building stands there. In the hand it may hang over the edge of the land.</summary>
    public float GetAreaHeight(Vector2 buildingPos, Vector2 buildingSize)
    {
        Vector2 from = Vector2.Max(buildingPos, Vector2.Zero), to = Vector2.Min(buildingPos + buildingSize, GetMapSize());
        return Map.GetAreaHeight((int)from.X, (int)from.Y, (int)(to.X - from.X), (int)(to.Y - from.Y));
    }

    /// <summary>Moves what is in the hand so that its first corner comes to a place, or as near as the land and its steps allow.</summary>
    public void MoveUnitToWorldPos(Vector3 targetPos, InHand unit)
    {
        const int step = Footing.Step;
        var steps = Map.WorldToCellPos(targetPos + new Vector3(step, 0, step) / 2) / step;
        unit.SetCell(Vector2.Clamp(step * new Vector2(MathF.Floor(steps.X), MathF.Floor(steps.Y)), Vector2.Zero, GetMapSize() - unit.Size));
    }

    /// <summary>A building may stand there, and its queue too.</summary>
    public bool CheckLandable(int buildingRotate, Vector2 buildingPos, BuildingOccupyData data, List<BuildingStackableDate> datas)
    {
        if (!data.CheckMapLandableState(buildingRotate, buildingPos)) return false;
        foreach (var strip in datas)
            if (!strip.CheckMapLandableState(buildingRotate, buildingPos)) return false;
        return true;
    }
}
