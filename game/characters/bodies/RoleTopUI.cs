using Engine.Ui;

namespace Game.Characters;

/// <summary>
/// A small bar over somebody's head, which fills or empties and is gone; perhaps with a number that melts into it. Or a clock that runs down.
/// </summary>
sealed class RoleTopUI : Component, IFrame
{
    const float Linger = 0.5f;                        // seconds for which the end is seen

    [Bind] readonly Node time = null!;
    [Bind] readonly Text number = null!;
    [Bind] readonly Bar bar = null!;
    [Bind] readonly Image icon = null!, currtimeImage = null!;

    float from, to, seconds, passed;
    int gain, shown = -1;

    public static RoleTopUI Over(Node person)
    {
        var node = App.Templates.Make("screens/RoleTopUI", App.Interface.World);
        var pin = node.Get<Pin>()!;
        pin.Target = person;
        pin.Above = new(0, 2.1f * person.Scale.Y, 0);
        return node.Get<RoleTopUI>()!;
    }

    /// <summary>Goes from one value to another, as parts of the whole.</summary>
    public void Run(string fill, float from, float to, float seconds, int gain = 0, string icon = "")
    {
        bar.Fill = fill;
        this.from = from;
        this.to = to;
        this.seconds = seconds;
        this.gain = gain;
        passed = 0;
        number.Node.Active = gain > 0;
        bar.Node.Active = true;
        time.Active = false;
        this.icon.Node.Active = icon != "";
        if (icon != "") this.icon.Sprite = icon;
        Show();
    }

    /// <param name="bubble">The clock goes along with it, wherever that leans.</param>
    public void ShowCountDown(float seconds, Node? bubble)
    {
        if (bubble != null) (Node.Get<Pin>()!.Target, Node.Get<Pin>()!.Above) = (bubble, default);
        Run("blue", 1, 0, seconds);
        bar.Node.Active = false;
        time.Active = true;
    }

    public void Frame()
    {
        passed += App.Time.Delta;
        if (passed > seconds + Linger) Node.Remove();
        else Show();
    }

    void Show()
    {
        float way = Math.Clamp(passed / seconds, 0, 1);
        bar.Value = currtimeImage.Amount = float.Lerp(from, to, way);
        int left = (int)MathF.Ceiling(gain * (1 - way));
        if (left == shown || gain == 0) return;
        shown = left;
        number.Words = left > 0 ? $"+{left}" : "";
    }
}
