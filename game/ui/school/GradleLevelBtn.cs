using Game.Framework;

namespace Game.UI;

/// <summary>A league in the strip. The chosen one is larger.</summary>
public sealed class GradleLevelBtn : Component
{
    const float Growing = 0.12f;                      // seconds

    [Bind] readonly DBtn button = null!;
    [Bind] readonly DText title = null!;
    [Bind] readonly DImage icon = null!;

    YearConfirmView3 view = null!;

    public Vector3 SmallSize { get; set; } = new(0.8f, 0.8f, 1);
    public int League { get; private set; }

    protected override void OnWake() => button.Add(() => view.ClickScrollBtn(League));

    public void Init(GradeLevelInfo info, YearConfirmView3 parent, bool select)
    {
        view = parent;
        League = info.ID;
        title.Words = info.Name;
        icon.Sprite = info.Icon;
        button.Node.Scale = Size(select);
    }

    public void Select(bool select) => App.Tweens.Scale(button.Node, Size(select), Growing);

    Vector3 Size(bool select) => select ? Vector3.One : SmallSize;
}
