using Engine.Render;

namespace Game.World;

/// <summary>The yard while it is rearranged: squares mark all ground that is still free, and nothing lies about on it.</summary>
sealed class FreeGround : Component
{
    const float Above = 0.02f;                        // the ground, in cells
    static readonly Colour chalk = new(255, 255, 255, 80);
    static readonly News<BuildingItem>[] changes = [BuildingNews.Lifted, BuildingNews.Landed, BuildingNews.Begun, BuildingNews.Gone];

    static SceneMapData Map => MapMgr.Instance.Map;

    protected override void OnEnable()
    {
        MoneyMgr.Instance.IsOutOfSight = true;
        foreach (var news in changes) Dispatcher.Instance.AddEventListener(news, Mark);
        Dispatcher.Instance.AddEventListener(GameEventDefind.OnLandUnlock, Mark);
        Mark();
    }

    protected override void OnDisable()
    {
        MoneyMgr.Instance.IsOutOfSight = false;
        foreach (var news in changes) Dispatcher.Instance.RemoveEventListener(news, Mark);
        Dispatcher.Instance.RemoveEventListener(GameEventDefind.OnLandUnlock, Mark);
    }

    void Mark(BuildingItem changed) => Mark();
    void Mark(int plot) => Mark();

    void Mark()
    {
        foreach (var square in Node.Children.ToArray()) square.Remove();
        const int step = Footing.Step;
        for (int x = 0; x < Map.MaxXSize; x += step)
            for (int y = 0; y < Map.MaxYSize; y += step)
            {
                if (Map.GetPointIsLocking(x, y) > 0 || !Map.GetAreaState(x, y, step, step, MapCellState.free)) continue;
                var middle = new Vector3(x + step / 2f, Map.GetPointHeight(x, y) + Above, y + step / 2f);
                new Node("Square", Node) { Position = middle }.Add(new Model("plate") { Colour = chalk, CastsShadow = false });
            }
    }
}
