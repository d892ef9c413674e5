namespace Game.World;

// How long a class still takes. Whoever holds it starts the clock and drives it.
public sealed partial class BuildingItem
{
    BuildTimeView? timeView;

    public void StartCountDown(float time) => (timeView ??= BuildTimeView.Make(this)).InitCountDown(time);
    public void UpdateCountDown() => timeView?.UpdateCountDown();
    public void CloseCountDown() => timeView?.CloseCountDown();
}
