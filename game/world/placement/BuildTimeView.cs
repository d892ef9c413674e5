using Engine.Ui;

namespace Game.World;

/// <summary>The clock over a building, which runs empty while a class is held there.</summary>
public sealed class BuildTimeView : Component, IFrame
{
    [Bind] readonly Image clockSlider = null!;

    float maxTime, nowTime;

    public static BuildTimeView Make(BuildingItem building)
    {
        var node = App.Templates.Make("screens/BuildTimeView", App.Interface.World);
        var pin = node.Get<Pin>()!;
        pin.Target = building.Node;
        pin.Above = new(0, 5 + 0.3f * building.Record.TileX, 0);
        return node.Get<BuildTimeView>()!;
    }

    public void InitCountDown(float time)
    {
        Node.Active = true;
        maxTime = nowTime = time;
        clockSlider.Amount = 1;
    }

    public void Frame()
    {
        if (nowTime <= 0)
        {
            CloseCountDown();
            return;
        }
        nowTime -= App.Time.Delta;
        clockSlider.Amount = MathF.Max(0, nowTime / maxTime);
    }

    public void CloseCountDown() => Node.Active = false;
}
