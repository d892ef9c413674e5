using System.Globalization;

namespace Game.Start;

/// <summary>
/// Whoever is under way in the picture of a journey: a boat, a porter, a light on the stairs. It goes as the lanterns are lit, so it
/// arrives with the player.
/// </summary>
public sealed class Wayfarer : Component, IFrame
{
    /// <summary>The size of the picture, whatever the window makes of it.</summary>
    public static readonly Vector2 Picture = new(1080, 1920);

    /// <summary>Places in the picture, from its upper left corner: "x y x y".</summary>
    public string Course
    {
        get;
        set
        {
            field = value;
            float[] numbers = [.. value.Split(' ').Select(text => float.Parse(text, CultureInfo.InvariantCulture))];
            places = [.. numbers.Chunk(2).Select(at => new Vector2(at[0] - Picture.X / 2, Picture.Y / 2 - at[1]))];
        }
    } = "";

    /// <summary>The part of the journey on which it is seen, from 0 to 1.</summary>
    public float From { get; set; }
    public float Until { get; set; } = 1;

    /// <summary>How large it is at its first place and at its last.</summary>
    public float Begins { get; set; } = 1;
    public float Ends { get; set; } = 1;

    /// <summary>What one hears of it, and after how many seconds again.</summary>
    public string Sound { get; set; } = "";
    public float Every { get; set; } = 1;

    Vector2[] places = [];
    float rest;

    /// <param name="journey">How much of it is behind the player.</param>
    public void Go(float journey)
    {
        Node.Active = journey >= From && (journey <= Until || Until == 1);
        if (places.Length == 0) return;
        float part = Math.Clamp((journey - From) / (Until - From), 0, 1);
        Node.Scale = new(float.Lerp(Begins, Ends, part));
        Node.Position = new(At(part), 0);
    }

    public void Frame()
    {
        if (Sound == "" || (rest -= App.Time.Delta) > 0) return;
        rest = Every;
        AudioMgr.Instance.Play(Sound, 0.4f);
    }

    /// <summary>It is equally fast on the whole way.</summary>
    Vector2 At(float part)
    {
        float length = 0;
        for (int i = 1; i < places.Length; i++) length += Vector2.Distance(places[i - 1], places[i]);
        float left = part * length;
        for (int i = 1; i < places.Length; i++)
        {
            float step = Vector2.Distance(places[i - 1], places[i]);
            if (left <= step) return Vector2.Lerp(places[i - 1], places[i], step == 0 ? 1 : left / step);
            left -= step;
        }
        return places[^1];
    }
}
