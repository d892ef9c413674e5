using System.Numerics;
using Engine.Render;

namespace Engine.Ui;

/// <summary>A line that the player writes. A tap begins, Enter or a tap elsewhere ends it.</summary>
public sealed class Field : Text
{
    internal override bool Catches => true;

    public bool IsWriting { get; private set; }

    /// <summary>The player has finished with these words.</summary>
    public event Action<string>? Written;

    /// <summary>Told by every touch on the interface or the world.</summary>
    internal void Touch(bool here)
    {
        if (here == IsWriting) return;
        IsWriting = here;
        if (!here) Written.Tell(Words);
    }

    internal void Write(Keys keys)
    {
        if (!IsWriting) return;
        if (keys.WentDown(Key.Backspace) && Words != "") Words = Words[..^(char.IsLowSurrogate(Words[^1]) ? 2 : 1)];
        Words += keys.Typed;
        if (keys.WentDown(Key.Enter)) Touch(false);
    }

    internal override void Draw(Interface ui, Rect place)
    {
        base.Draw(ui, place);
        if (!IsWriting || App.Time.Real % 1 > 0.5) return;
        float x = place.X + Box.Padding.Left + WordsSize.X + 3, height = MathF.Min(place.Height, 40);
        ui.Pictures.Fill(new(x, place.Centre.Y - height / 2, 3, height), Look?.Colour ?? Colour.Black);
    }
}
