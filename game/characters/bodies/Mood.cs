using Engine.Ui;

namespace Game.Characters;

/// <summary>A bubble that pops up above somebody's head, stays a while and is gone.</summary>
sealed class Mood : Component
{
    const float Usual = 60;                           // the camera's distance at which it has its own size

    public static void Show(Node person, string mood, float seconds) =>
        Over(person, "screens/mood", seconds).Get<Image>()!.Sprite = "mood-" + mood;

    /// <summary>A word instead of a picture.</summary>
    public static void Say(Node person, string words, float seconds)
    {
        var bubble = Over(person, "screens/says", seconds);
        bubble.GetBelow<Text>()!.Words = words;
        bubble.Get<Pin>()!.IsWhole = true;
    }

    /// <summary>Whoever is speaking stops.</summary>
    public static void Hush()
    {
        foreach (var bubble in App.Interface.World.Children.ToArray())
            if (bubble.Get<Mood>() != null && bubble.Get<Pin>() is { IsWhole: true }) bubble.Remove();
    }

    /// <summary>Nobody could read a bubble that is half outside the window, or behind its frame.</summary>
    public static bool IsInView(Node person) => App.World.Camera?.ToScreen(person.WorldPosition) is { } at && App.Interface.IsFree(at);

    static Node Over(Node person, string bubble, float seconds)
    {
        var node = App.Templates.Make(bubble, App.Interface.World);
        node.Add(new Pin { Target = person, Above = new(0, 2.1f * person.Scale.Y, 0), Near = Usual * MathF.Sqrt(2) });
        node.Get<Mood>()!.Run(Life(node, seconds));
        return node;
    }

    static IEnumerator<Wait> Life(Node bubble, float seconds)
    {
        yield return Wait.Seconds(seconds);
        bubble.Remove();
    }
}
