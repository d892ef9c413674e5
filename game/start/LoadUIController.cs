using Engine;
using Engine.Render;
using Engine.Ui;
using Game.Core;

namespace Game.Start;

/// <summary>The loading screen: one lantern after the other is lit while a school is put up.</summary>
public sealed class LoadUIController : Component, IFrame
{
    const float Fastest = 0.8f, Farewell = 0.4f;      // of all lanterns in a second, while there is something to wait for; seconds
    const float Horizon = 0.74f;                      // of the picture's height; it is as far down in windows of any shape

    static readonly Colour unlit = new(88, 62, 88);

    [Bind] readonly Image LoadingBg = null!, imgLogo = null!;
    [Bind] readonly Image[] lanterns = null!, percent = null!;
    [Bind] readonly Node[] dots = null!;
    [Bind] readonly Bar slider = null!;

    float wanted, shown, pace = Fastest;
    int number = -1, index;

    /// <summary>From 0 to 1.</summary>
    public void SetPercent(float value) => wanted = value;

    /// <summary>The last lanterns are lit while it fades away. The player may begin to play meanwhile.</summary>
    public void Close()
    {
        (wanted, pace) = (1, 2 / Farewell);
        App.World.Reveal();
        Node.Get<Box>()!.IsTouchable = false;
        var fade = Node.Get<Fade>()!;
        App.Tweens.Value(Node, () => fade.Alpha, alpha => fade.Alpha = alpha, 0, Farewell).Then(Node.Remove);
    }

    /// <summary>The game's name at the start; later a picture of the school to which the player goes.</summary>
    protected override void OnWake()
    {
        App.World.IsComing = true;
        LoadingBg.Box.At = new(0.5f, Horizon);
        if (SceneMgr.Instance.IsStartGame) return;
        imgLogo.Node.Active = false;
        var pictures = SceneMgr.Instance.Row.LoadingPics.Split(';');
        string picture = pictures[App.Surroundings.Random.Next(pictures.Length)];
        if (picture != "") (LoadingBg.Atlas, LoadingBg.Sprite) = ("LoadUIVersion2", picture);
    }

    public void Frame()
    {
        shown = MathF.Min(wanted, shown + pace * App.Time.Delta);
        var window = App.Interface.Canvas.Size;
        LoadingBg.Box.Size = new(MathF.Max(window.X, window.Y * 9 / 16), MathF.Max(window.Y, window.X * 16 / 9));

        slider.Value = shown * 100;
        if (number != (int)(shown * 100)) ShowPercent(number = (int)(shown * 100));
        for (int i = 0; i < lanterns.Length; i++)
        {
            lanterns[i].Tint = Colour.Mix(unlit, Colour.White, shown * lanterns.Length - i);
            lanterns[i].Node.Angles = new(0, 0, 4 * MathF.Sin((float)App.Time.Now * 1.7f + i * 0.8f));
        }
        for (int i = 0; i < dots.Length; i++) dots[i].Active = index / 5 % 4 > i;
        index++;
    }

    void ShowPercent(int number)
    {
        string text = $"{number}%";
        for (int i = 0; i < percent.Length; i++)
        {
            percent[i].Node.Active = i < text.Length;
            if (i >= text.Length) continue;
            (percent[i].Atlas, percent[i].Sprite) = ("LoadUIVersion2", "Percent_" + text[i]);
            percent[i].Box.Width = text[i] == '%' ? 58 : 38;
        }
    }
}
