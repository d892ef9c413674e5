using Game.Framework;

namespace Game.UI;

/// <summary>Somebody at the head of a page, who does not say the same thing all day.</summary>
public sealed class Saying : Component
{
    /// <summary>The key of the texts, without their numbers. Without it the screen itself says something.</summary>
    public string About { get; set; } = "";

    protected override void OnEnable()
    {
        if (About != "") Node.Get<DText>()!.Words = Texts.Varied(About);
    }
}
