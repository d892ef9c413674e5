using Engine.Ui;

namespace Game.Framework;

/// <summary>The game's picture. One that has words in it is drawn once for each language.</summary>
public sealed class DImage : Image
{
    /// <summary>The sprite's name without its language.</summary>
    public string langID { get; set => (field, Sprite) = (value, value + "_En"); } = "";
}
