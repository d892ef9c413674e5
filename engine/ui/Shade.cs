using Engine.Render;

namespace Engine.Ui;

/// <summary>
/// Darkens all that lies behind it. Behind several it is no darker than behind one: those in front take over from the others.
/// </summary>
public class Shade : Widget
{
    [Word("shade")] public Colour Colour { get; set; } = new(28, 10, 16, 168);

    float share = 1;                                  // what those in front leave to do

    /// <summary>When it was drawn, among all shades of the frame.</summary>
    internal int Turn { get; private set; }

    internal override bool Catches => true;

    protected override void OnEnable()
    {
        Turn = int.MaxValue;                          // what opens comes to the front
        App.Interface.Shades.Add(this);
    }

    protected override void OnDisable() => App.Interface.Shades.Remove(this);

    /// <summary>Told how much light the shades in front let through; says how much is left behind this one.</summary>
    internal float Share(float light)
    {
        float own = Colour.A / 255f * Shown(Node);
        float dark = Math.Clamp(1 - (1 - own) / MathF.Max(light, 0.01f), 0, 1);
        share = own > 0 ? dark / own : 0;
        return light * (1 - dark);
    }

    /// <summary>How much of it is to be seen while its screen comes or goes.</summary>
    static float Shown(Node? node)
    {
        float alpha = 1;
        for (; node != null; node = node.Parent)
        {
            if (node.Scale.X == 0) return 0;
            if (node.Get<Fade>() is { IsLive: true } fade) alpha *= fade.Alpha;
        }
        return alpha;
    }

    internal override void Draw(Interface ui, Rect place)
    {
        Turn = ui.ShadesDrawn++;
        var colour = Colour with { A = (byte)(Colour.A * share) };
        if (colour.A > 0) ui.Canvas.Shade(colour);
        Cover(ui, place, colour);
    }

    private protected virtual void Cover(Interface ui, Rect place, Colour colour) => ui.Pictures.Fill(place, colour);
}
