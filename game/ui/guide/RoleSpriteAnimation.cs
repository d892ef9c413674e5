namespace Game.UI;

/// <summary>Somebody who talks to the player, in three moods. The screen's file has the drawings of each: "name*5" stays for five.</summary>
public sealed class RoleSpriteAnimation : Component
{
    public string Idle { get; set; } = "";
    public string Doubt { get; set; } = "";
    public string Nod { get; set; } = "";

    /// <param name="name">Doubt or Nod; all else is Idle.</param>
    public void ChangeAnimation(string name)
    {
        string drawings = name switch { "Doubt" => Doubt, "Nod" => Nod, _ => Idle };
        Node.Get<VwgtSpriteAnimation>()!.SpriteFrames = [.. drawings.Split(' ').SelectMany(Frames)];
    }

    static IEnumerable<string> Frames(string drawing) =>
        drawing.Split('*') is [var name, var times] ? Enumerable.Repeat(name, int.Parse(times)) : [drawing];
}
