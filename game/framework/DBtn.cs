using Engine.Ui;

namespace Game.Framework;

/// <summary>The game's button: it clicks, gives a little, and takes no second tap by mistake.</summary>
public sealed class DBtn : Button, IChecked
{
    const float ClickMinIntervalS = 0.2f, Pressed = 0.97f, Give = 0.1f, Pale = 0.5f;

    /// <summary>The last tap on any of them: a quick second one may hit what the first has just brought up.</summary>
    sealed class LastClick { public double Time = double.NegativeInfinity; }

    Tween? give, shift;
    Vector3 rest;                                     // from where the finger has shifted it
    float clear = 1;                                  // as it was before the finger came

    /// <summary>The sound of a tap; none if empty.</summary>
    public string audioName { get; set; } = "BtnClick";

    /// <summary>For strips of tabs: which one it belongs to.</summary>
    public int tagGroup { get; set; } = -1;

    /// <summary>Under the finger it turns pale, too.</summary>
    public bool Fades { get; set; }

    /// <summary>By how much it moves away from the finger, in how many seconds, and how.</summary>
    public Vector3 transPos { get; set; }
    public float P_duartion { get; set; }
    public Func<float, float> animationEase { get; set; } = Ease.Linear;

    /// <summary>In its colour while it leads to something, else grey. A grey one can be tapped, too: then it says why.</summary>
    public void Paint(bool isReady, string colour = "button-green") => Node.Get<Image>()!.Sprite = isReady ? colour : "button-grey";

    protected override void Press(bool down)
    {
        if (Fades) Dim(Node.GetOrAdd<Fade>(), down);
        if (transPos != default) Shift(down);
        if (!Sinks) return;
        give?.Stop();
        give = App.Tweens.Value(Node, () => Box.Zoom, zoom => Box.Zoom = zoom, down ? Pressed : 1, Give);
    }

    void Dim(Fade fade, bool down)
    {
        if (down) clear = fade.Alpha;
        fade.Alpha = down ? Pale : clear;
    }

    void Shift(bool down)
    {
        shift?.Stop();
        if (down) rest = Node.Position;
        if (down && P_duartion > 0)
        {
            shift = App.Tweens.Move(Node, rest + transPos, P_duartion);
            shift.Curve = animationEase;
        }
        else Node.Position = down ? rest + transPos : rest;
    }

    protected override void Tap()
    {
        var last = App.Single<LastClick>();
        if (App.Time.Real - last.Time < ClickMinIntervalS) return;
        last.Time = App.Time.Real;
        base.Tap();
        if (audioName != "") App.Speaker.PlayOnce(audioName);
    }

    public void Check(Action<string> report)
    {
        if (audioName != "" && !App.Speaker.Has(audioName)) report($"there is no sound '{audioName}'");
    }
}
