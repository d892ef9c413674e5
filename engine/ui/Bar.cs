using System.Globalization;
using Engine.Render;

namespace Engine.Ui;

/// <summary>How much of something there is: a filled groove. Nobody drags it.</summary>
public class Bar : Widget, IChecked
{
    const float Rim = 5;                              // of the groove, in units

    [Word("max")] public float Maximum { get; set => Write(ref field, value); } = 1;

    public float Value { get => Math.Clamp(field, 0, Maximum); set => Write(ref field, value); }

    /// <summary>What the text on the bar says, with {0} for the value and {1} for the maximum. Empty: code writes it.</summary>
    public string Says { get; set; } = "";

    /// <summary>The colour: green, gold, blue or red.</summary>
    public string Fill { get; set => (field, filling) = (value, "fill-" + value); } = "green";
    string filling = "fill-green";

    protected override void OnWake() => Write();

    void Write(ref float field, float value)
    {
        if (field == value) return;
        field = value;
        Write();
    }

    void Write()
    {
        if (Says != "" && Node?.GetBelow<Text>() is { } text)
            text.Words = string.Format(CultureInfo.InvariantCulture, Says, Value, Maximum);
    }

    internal override void Draw(Interface ui, Rect place)
    {
        ui.Pictures.Frame("bar", place);
        if (Value <= 0 || Maximum <= 0) return;
        var inner = new Rect(place.X + Rim, place.Y + Rim, place.Width - 2 * Rim, place.Height - 2 * Rim);
        float width = MathF.Max(inner.Height, inner.Width * Value / Maximum);      // never narrower than its round ends
        ui.Pictures.Frame(filling, inner with { Width = width });
    }

    public virtual void Check(Action<string> report)
    {
        if (!App.Interface.Pictures.Has(filling)) report($"no bar is filled with '{Fill}'");
    }
}
