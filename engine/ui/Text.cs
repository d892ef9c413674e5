using System.Numerics;
using System.Text.RegularExpressions;
using Engine.Render;

namespace Engine.Ui;

/// <summary>
/// Words, with colours and icons inside. They wrap in the room they have; in a box of fixed height they keep to their
/// number of lines and shrink instead.
/// </summary>
public partial class Text : Widget, IChecked
{
    TextBlock? block;

    [Word("text")] public virtual string Words { get; set => Resize(ref field, value); } = "";

    /// <summary>The words as they are written, where that differs.</summary>
    protected virtual string Shown => Words;

    public TextStyle? Style
    {
        get;
        set
        {
            Resize(ref field, value);
            outlined = null;
        }
    }

    /// <summary>In a box of fixed height.</summary>
    public int Lines { get; set => Resize(ref field, value); } = 1;

    /// <summary>In place of the style's colour.</summary>
    public Colour? Tint { get; set; }

    /// <summary>In place of the style's colour for outline and shadow.</summary>
    public Colour? Outline
    {
        get;
        set
        {
            if (field != value) outlined = null;
            field = value;
        }
    }
    TextStyle? outlined;                              // the style with that colour

    /// <summary>The size of the words as laid out; the box around them may be larger.</summary>
    public Vector2 WordsSize => block?.Size ?? default;

    /// <summary>How wide the words would like to be, on lines of their own.</summary>
    public float NaturalWidth => Look is { } style ? App.Interface.Writer.Layout(Shown, style).Size.X : 0;

    /// <summary>Nothing only where the theme has no styles at all.</summary>
    protected TextStyle? Look => Style ?? App.Interface.Theme.Body;

    internal override Vector2 Measure(Vector2 room)
    {
        if (Look is not { } style) return default;
        var writer = App.Interface.Writer;
        block = Box.Height.IsFixed && Box.Width != Length.Fit
            ? writer.Fit(Shown, style, Lines == 1 ? room with { Y = float.PositiveInfinity } : room, Lines)
            : writer.Layout(Shown, style, room.X);
        return block.Size;
    }

    internal override void Draw(Interface ui, Rect place)
    {
        if (block == null || Words == "" || Look is not { } style) return;
        if (Outline is { } line) style = outlined ??= style with { Line = line };
        var (pad, at) = (Box.Padding, Box.At);
        var inner = new Rect(place.X + pad.Left, place.Y + pad.Top, place.Width - pad.Across, place.Height - pad.Down);
        ui.Writer.Draw(block, style, inner, at.X, at.Y, Tint);
    }

    public virtual void Check(Action<string> report)
    {
        foreach (Match mark in ShortMark.Matches(Words))
        {
            var (sign, name) = (mark.Groups[1].Value, mark.Groups[2].Value);
            if (sign == "@" && App.Interface.Pictures.Find("", name) == "") report($"there is no sprite '{name}'");
            if (sign == "" && !Colour.TryParse(name, App.Interface.Theme.Colours, out _)) report($"there is no colour '{name}'");
        }
    }

    [GeneratedRegex(@"\[(@?)([\w#-]+)\]")] private static partial Regex ShortMark { get; }
}
