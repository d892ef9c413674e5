using System.Numerics;
using Engine.Render;

namespace Engine.Ui;

/// <summary>A handful of small pictures that leap from the middle of the box and fall: coins, medals, hearts.</summary>
public sealed class Burst : Widget, IChecked
{
    const float Gravity = 3400;                       // units a second more each second
    const float Life = 1.1f, Farewell = 0.3f;         // seconds; the last of them it fades

    /// <summary>How fast each leaves, in units a second. Always the same few speeds: in so short a time nobody notices.</summary>
    static readonly Vector2[] ways = Scatter(new Random(9), 32);

    readonly List<double> playing = [];               // when each began

    /// <summary>What leaps.</summary>
    public string Of { get; set; } = "";
    public int Count { get; set; } = 16;

    /// <summary>Of each, in units.</summary>
    public float Large { get; set; } = 72;

    /// <summary>How hard they leap; with less they stay below a heading.</summary>
    public float Leap { get; set; } = 1;

    /// <summary>One more may begin while others are in the air.</summary>
    public void Play() => playing.Add(App.Time.Now);

    internal override void Draw(Interface ui, Rect place)
    {
        if (playing.Count == 0) return;
        string picture = ui.Pictures.Find("", Of);
        float alpha = ui.Canvas.Alpha;
        for (int i = playing.Count - 1; i >= 0; i--)
        {
            float age = (float)(App.Time.Now - playing[i]);
            ui.Canvas.Alpha = alpha * Math.Clamp((Life - age) / Farewell, 0, 1);
            if (age > Life) playing.RemoveAt(i);
            else
                for (int bit = 0; bit < Count; bit++)
                    ui.Pictures.Icon(picture, Fly(place.Centre, bit, age));
        }
        ui.Canvas.Alpha = alpha;
    }

    Rect Fly(Vector2 from, int bit, float age)
    {
        var at = from + ways[bit % ways.Length] * Leap * age + new Vector2(0, Gravity / 2 * age * age);
        return new(at.X - Large / 2, at.Y - Large / 2, Large, Large);
    }

    static Vector2[] Scatter(Random random, int count)
    {
        var ways = new Vector2[count];
        foreach (ref var way in ways.AsSpan()) way = new(random.Next(-450, 450), random.Next(-1700, -700));
        return ways;
    }

    protected override void OnDisable() => playing.Clear();

    public void Check(Action<string> report)
    {
        if (Of != "" && App.Interface.Pictures.Find("", Of) == "") report($"there is no sprite '{Of}'");
    }
}
