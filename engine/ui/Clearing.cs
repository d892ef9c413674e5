namespace Engine.Ui;

/// <summary>Belongs on a screen that leaves the world in view, and says how much of it: signs keep within. The last one to come counts.</summary>
public sealed class Clearing : Component
{
    /// <summary>From each edge of the window.</summary>
    public Edges Free { get; set; }

    protected override void OnEnable() => App.Interface.Clearings.Add(this);
    protected override void OnDisable() => App.Interface.Clearings.Remove(this);
}
