using Engine.Ui;

namespace Game.Framework;

/// <summary>How a screen comes and goes. <c>Normal</c> is there and gone at once.</summary>
public enum OpenStyle { Normal, CenterToBig, FromTop, FromDown, FromLeft, FromRight }

/// <summary>
/// A screen that <see cref="UIMgr"/> opens by its name, and hides for the next time when it closes. Its "closeBtn" and
/// "closeMask", if it has them, close it; its "panel" moves while the rest only fades.
/// </summary>
public abstract class ViewBase : Component
{
    const float Volume = 0.5f;                        // below the click that comes with it

    [Bind] protected readonly DBtn? closeBtn = null, closeMask = null;
    [Bind] readonly Node? panel = null;

    Fade fade = null!;

    public OpenStyle openStyle { get; set; } = OpenStyle.FromDown;

    /// <summary>Seconds that it takes to come or go.</summary>
    public float duration { get; set; } = 0.5f;

    /// <summary>How it comes, and how it goes.</summary>
    public Func<float, float> animationCurve { get; set; } = Ease.OutExpo;
    public Func<float, float> animationCurveReverse { get; set; } = Ease.OutExpo;

    /// <summary>Seconds for which a tap beside it does not close it: it was meant for what the player saw before.</summary>
    public float stays { get; set; } = 0.3f;

    AnyPage page = null!;
    double opened;
    public bool IsOpen { get; private set; }

    /// <summary>Words that go by themselves: nobody has to leave them.</summary>
    public virtual bool IsPassing => false;

    /// <summary>Every time it is opened, even if it is open already.</summary>
    public virtual void Init() { }

    /// <summary>What it is about has come into view.</summary>
    public virtual void AfterShow() { }

    /// <summary>It has gone out of sight.</summary>
    public virtual void Dispose() { }

    /// <summary>For what changes while one looks. Called in OnEnable; it ends by itself when the screen is hidden.</summary>
    protected void EachSecond(Action show)
    {
        Run(Beat());

        IEnumerator<Wait> Beat()
        {
            while (true)
            {
                yield return Wait.Seconds(1);
                show.Tell();
            }
        }
    }

    /// <summary>What its buttons do to close it.</summary>
    public virtual void CloseView() => UIMgr.Instance.CloseUIPage(page);

    /// <summary>Goes the way that a tap beside it goes; false if there is none. What lies over the rest of it goes first, alone.</summary>
    internal virtual bool Leave()
    {
        DBtn? beside = null;
        Node.ForAll(node =>
        {
            if (node.IsLive && node.Get<Shade>() != null) beside = node.Get<DBtn>();
        });
        if (beside != null && beside != closeMask) beside.Invoke();
        else if (closeBtn is { IsLive: true } || closeMask is { IsLive: true }) CloseView();
        else return false;
        return true;
    }

    /// <summary>Once, when it has been made.</summary>
    internal void Begin(AnyPage page)
    {
        this.page = page;
        fade = Node.GetOrAdd<Fade>();
        closeBtn?.Add(CloseView);
        closeMask?.Add(() =>
        {
            if (App.Time.Real - opened >= stays) CloseView();
        });
    }

    internal void Open(Action init)
    {
        (IsOpen, opened) = (true, App.Time.Real);
        Node.Active = true;
        Node.MoveToFront();
        init();
        if (IsOpen) Move(true);                       // it may have found nothing to show
    }

    internal void Close()
    {
        IsOpen = false;
        Move(false);
    }

    /// <summary>A closing screen takes no more taps. One that is opened again meanwhile stays.</summary>
    void Move(bool open)
    {
        Node.Get<Box>()!.IsTouchable = open;
        App.Tweens.StopAll(this);
        if (openStyle == OpenStyle.Normal || duration <= 0)
        {
            if (!open) Hide();
            return;
        }

        App.Speaker.PlayOnce(open ? "panel-open" : "panel-close", Volume);
        var moving = panel ?? Node;
        bool grows = openStyle == OpenStyle.CenterToBig;
        if (open)
        {
            fade.Alpha = 0;
            if (grows) moving.Scale = Vector3.Zero;
            else moving.Position = Away();
        }
        var move = grows ? App.Tweens.Scale(moving, open ? Vector3.One : Vector3.Zero, duration)
            : App.Tweens.Move(moving, open ? Vector3.Zero : Away(), duration);
        move.Curve = open ? animationCurve : animationCurveReverse;
        var change = App.Tweens.Fade(fade, open ? 1 : 0, duration);
        change.Curve = Ease.OutCubic;
        move.Owner = change.Owner = this;
        if (!open) move.Then(Hide);
    }

    /// <summary>Out of the window, from where it rests.</summary>
    Vector3 Away()
    {
        var window = App.Interface.Canvas.Size;
        return openStyle switch
        {
            OpenStyle.FromTop => new(0, window.Y, 0),
            OpenStyle.FromLeft => new(-window.X, 0, 0),
            OpenStyle.FromRight => new(window.X, 0, 0),
            _ => new(0, -window.Y, 0),
        };
    }

    void Hide()
    {
        Node.Active = false;
        Dispose();
    }
}

/// <summary>A screen that is about something.</summary>
public abstract class ViewBase<T> : ViewBase
{
    /// <summary>Every time it is opened, even if it is open already.</summary>
    public abstract void Init(T about);
}
