namespace Engine.Ui;

/// <summary>Belongs on the main screen, and says what that leaves free of the window: signs in the world keep within.</summary>
public sealed class Clearing : Component
{
    /// <summary>From each edge of the window.</summary>
    public Edges Free { get; set; }

    protected override void OnEnable() => App.Interface.Free = Free;
    protected override void OnDisable() => App.Interface.Free = default;
}
