using Engine.Render;
using Engine.Ui;

namespace Game.Framework;

/// <summary>Light runs over the picture beside it, rests, and comes again.</summary>
public sealed class SetFlowTexMaterial : Component, IFrame
{
    const float Beyond = 0.3f;                        // where the band is out of sight at either side

    /// <summary>The light's colour.</summary>
    public Colour tintCol { get; set; } = new(255, 250, 220, 190);

    /// <summary>How often it crosses the picture in a second, and the seconds from one time to the next.</summary>
    public float speed { get; set; } = 1.4f;
    public float every { get; set; } = 3;

    float time;

    protected override void OnEnable() => time = 0;

    public void Frame()
    {
        time = (time + App.Time.Delta) % every;
        float at = time * speed * (1 + 2 * Beyond) - Beyond;
        Node.Get<Image>()!.Light = at < 1 + Beyond ? (tintCol, at) : null;
    }
}
