using Engine.Render;

namespace Engine.Ui;

/// <summary>
/// A picture that fills its box: a frame stretches between its borders, an icon keeps its proportions. A button's frame
/// shows its pressed twin. Without a sprite, or with one that does not exist, there is nothing to see.
/// </summary>
public partial class Image : Widget, IChecked
{
    private protected string picture = "";            // the sprites' own names, whatever the atlas calls them
    string down = "";

    /// <summary>Where tables look their sprites up; empty for the interface's own.</summary>
    public string Atlas { get; set => Show(ref field, value); } = "";
    public string Sprite { get; set => Show(ref field, value ?? ""); } = "";
    public Colour? Tint { get; set; }

    /// <summary>Without its colours, as for things out of reach.</summary>
    [Word("grey")] public bool IsGrey { get; set; }

    /// <summary>Keeps its proportions even if it is a frame.</summary>
    [Word("whole")] public bool IsWhole { get; set; }

    /// <summary>Repeats the picture over the box, as a pattern.</summary>
    public bool Tiled { get; set; }

    /// <summary>How much of it is seen, from 0 to 1: it goes like the face of a clock behind the hand.</summary>
    public float Amount { get; set; } = 1;

    /// <summary>A band of light over the picture: its colour, and where it is, from 0 to 1 from left to right.</summary>
    public (Colour Colour, float At)? Light { get; set; }

    /// <summary>A frame with a pressed twin; what lies on it sinks with it.</summary>
    internal bool Sinks => down != picture;

    internal override bool Catches => picture != "";

    internal override void Draw(Interface ui, Rect place)
    {
        if (picture == "") return;
        var pictures = ui.Pictures;
        string shown = ui.IsPressed ? down : picture;
        if (IsFormed) ui.Canvas.PushView(place.Centre, Form(place.Size), DyeFor(place.Size));
        if (Tiled) pictures.Tile(shown, place, Tint);
        else if (Amount < 1) pictures.Part(shown, place, Amount, Tint);
        else if (!IsWhole && pictures.IsFrame(shown)) pictures.Frame(shown, place, Tint, IsGrey);
        else pictures.Icon(shown, place, Tint, IsGrey);
        if (Light is var (colour, at)) pictures.Shine(shown, place, at, colour);
        if (IsFormed) ui.Canvas.PopView();
    }

    void Show(ref string field, string value)
    {
        if (field == value) return;
        field = value;
        var pictures = App.Interface.Pictures;
        picture = pictures.Find(Atlas, Sprite);
        down = picture != "" ? pictures.Down(picture) : "";
    }

    public virtual void Check(Action<string> report)
    {
        if (Sprite != "" && picture == "") report($"there is no sprite '{Sprite}'");
    }
}
