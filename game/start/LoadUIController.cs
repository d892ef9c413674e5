using Engine.Audio;
using Engine.Render;
using Engine.Ui;

namespace Game.Start;

/// <summary>
/// The loading screen: one lantern after the other is lit while a school is put up. Between two schools it is the way there, which takes as
/// long as it takes to look around.
/// </summary>
public sealed class LoadUIController : Component, IFrame
{
    const float Fastest = 0.8f, Farewell = 0.4f;      // of all lanterns in a second, while there is something to wait for; seconds
    const float FirstWay = 6, Way = 2.8f;             // seconds
    const int Sights = 3;                             // on each way, besides what one sees the first time
    const float Nearer = 0.07f;                       // by how much the picture grows on the way
    const float Horizon = 0.74f;                      // of the picture's height; it is as far down in windows of any shape

    static readonly Colour unlit = new(88, 62, 88);

    [Bind] readonly Image LoadingBg = null!, imgLogo = null!;
    [Bind] readonly Node way = null!, picture = null!;
    [Bind] readonly Node[] sights = null!;            // what moves in each picture, by its name
    [Bind] readonly Text place = null!, words = null!;
    [Bind] readonly Image[] lanterns = null!, percent = null!;
    [Bind] readonly Node[] dots = null!;
    [Bind] readonly Bar slider = null!;

    readonly int touches = App.Pointer.Touches;
    float wanted, shown, pace = Fastest;
    int number = -1, index;
    Wayfarer[] wayfarers = [];
    AudioSource? air;

    /// <summary>There is still something to see. A touch takes the player there at once.</summary>
    public bool IsOnWay => way.Active && shown < 0.99f && App.Pointer.Touches == touches;

    /// <summary>From 0 to 1.</summary>
    public void SetPercent(float value) => wanted = value;

    /// <summary>The last lanterns are lit while it fades away. The player may begin to play meanwhile.</summary>
    public void Close()
    {
        (wanted, pace) = (1, 2 / Farewell);
        App.World.Reveal();
        Node.Get<Box>()!.IsTouchable = false;
        var fade = Node.Get<Fade>()!;
        App.Tweens.Value(Node, () => fade.Alpha, Fade, 0, Farewell).Then(Node.Remove);

        void Fade(float alpha)
        {
            fade.Alpha = alpha;
            air?.Volume = alpha;
        }
    }

    /// <summary>The game's name at the start; later a picture of the way to the school, and what one sees or hears there.</summary>
    protected override void OnWake()
    {
        App.World.IsComing = true;
        way.Active = !SceneMgr.Instance.IsStartGame;
        if (!way.Active) return;
        imgLogo.Node.Active = false;
        var (school, luck, isNew) = (SceneMgr.Instance.Row, App.Surroundings.Random, User.IsFirstVisit);
        var pictures = school.LoadingPics.Split(';');
        string sight = pictures[luck.Next(pictures.Length)];
        if (sight != "") (LoadingBg.Atlas, LoadingBg.Sprite) = ("LoadUIVersion2", sight);
        if (Array.Find(sights, node => node.Name == sight) is { } moving)
        {
            moving.Active = true;
            wayfarers = [.. moving.Children.Select(node => node.Get<Wayfarer>()).OfType<Wayfarer>()];
        }
        Listen("ambience-" + school.MapRes);
        (place.Words, words.Words) = (school.Name, Texts.Get($"Way_{school.ID}_{(isNew ? 0 : 1 + luck.Next(Sights))}"));
        pace = 1 / (isNew ? FirstWay : Way);
    }

    /// <summary>One hears the place before one sees it.</summary>
    void Listen(string place)
    {
        if (!App.Speaker.Has(place)) return;
        air = Node.Add<AudioSource>();
        (air.Clip, air.Loop) = (place, true);
        air.Play();
    }

    public void Frame()
    {
        shown = MathF.Min(wanted, shown + pace * App.Time.Delta);
        var window = App.Interface.Canvas.Size;
        float grown = way.Active ? 1 + Nearer * shown : 1;
        float scale = grown * MathF.Max(window.X / Wayfarer.Picture.X, window.Y / Wayfarer.Picture.Y);
        picture.Scale = new(scale);
        picture.Position = new(0, (window.Y - scale * Wayfarer.Picture.Y) * (0.5f - Horizon), 0);
        foreach (var wayfarer in wayfarers) wayfarer.Go(shown);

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
