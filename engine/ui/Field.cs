using System.Globalization;
using System.Text;
using Engine.Render;

namespace Engine.Ui;

/// <summary>A line that the player writes. A tap begins, Enter or a tap elsewhere ends it.</summary>
public sealed class Field : Text
{
    const string Marks = "[]<>\\";                    // would be read as colours and pictures wherever the words are shown

    internal override bool Catches => true;

    /// <summary>How many letters there may be.</summary>
    public int Letters { get; set; } = 40;

    public bool IsWriting { get; private set; }

    /// <summary>The player has finished with these words.</summary>
    public event Action<string>? Written;

    /// <summary>Begins without a tap on it.</summary>
    public void Begin() => App.Interface.WriteIn(this);

    /// <summary>Told by every touch on the interface or the world.</summary>
    internal void Touch(bool here)
    {
        if (here == IsWriting) return;
        IsWriting = here;
        if (!here) Written.Tell(Words);
    }

    protected override void OnDisable() => IsWriting = false;

    internal void Write(Keys keys)
    {
        if (!IsWriting) return;
        foreach (var letter in keys.Typed.EnumerateRunes())
        {
            // What the player sees as one letter may be many characters, and goes as one.
            int[] letters = StringInfo.ParseCombiningCharacters(Words);
            if (letter.Value == '\b') Words = letters.Length > 0 ? Words[..letters[^1]] : "";
            else if (letters.Length < Letters && IsAllowed(letter)) Words += letter;
        }
        if (keys.WentDown(Key.Enter)) Touch(false);
    }

    static bool IsAllowed(Rune letter) => letter != Rune.ReplacementChar && !Rune.IsControl(letter) && !Marks.Contains(letter.ToString());

    internal override void Draw(Interface ui, Rect place)
    {
        base.Draw(ui, place);
        if (!IsWriting || App.Time.Real % 1 > 0.5) return;
        float x = place.X + Box.Padding.Left + WordsSize.X + 3, height = MathF.Min(place.Height, 40);
        ui.Pictures.Fill(new(x, place.Centre.Y - height / 2, 3, height), Look?.Colour ?? Colour.Black);
    }
}
