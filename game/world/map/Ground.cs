namespace Game.World;

/// <summary>The land of the open school: its buildings stand on it, and what is not bought yet waits for its turn.</summary>
public sealed class Ground : Component
{
    const float Journey = 0.8f;                       // seconds

    readonly List<GroundClick> plots = [];
    MapUI? sign;

    /// <summary>The ground of the open school.</summary>
    public static Ground Open => App.Scenes.FindNode("Scene/Ground")!.Get<Ground>()!;

    /// <summary>The map is known now.</summary>
    public void Show()
    {
        foreach (var row in MapMgr.Instance.Wild) plots.Add(new Node($"Plot{row.LevelRequire}", Node).Add(new GroundClick(row)));
        User.News.OnGroundLvUpdate += OnUserLevelUp;
        ShowSign();
    }

    /// <summary>A building from its record.</summary>
    public BuildingItem CreateBuild(BuildingData data, BuildingState state) => BuildingFrame.Create(data, state, Node);

    void OnUserLevelUp(int level)
    {
        MapMgr.Instance.LockPlots();
        AudioMgr.Instance.Play("land-open");
        foreach (var plot in plots.FindAll(plot => plot.Row.LevelRequire == level))
        {
            plot.Clear(Journey);
            CameraController.Instance.FlyTo(plot.Node.WorldPosition, Journey);
        }
        ShowSign();
    }

    /// <summary>On the next plot.</summary>
    void ShowSign()
    {
        sign?.Node.Remove();
        sign = MapMgr.Instance.NextPlot is { } next ? MapUI.Put(next, Node) : null;
    }

    protected override void OnRemove() => sign?.Node.Remove();
}
