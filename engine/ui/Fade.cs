namespace Engine.Ui;

/// <summary>Fades a node with all below it.</summary>
public sealed class Fade : Component
{
    public float Alpha { get; set; } = 1;
}
