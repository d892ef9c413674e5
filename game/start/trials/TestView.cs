using Engine.Ui;

namespace Game.Start;

/// <summary>Two pictures in turn, to compare how they look in the same place.</summary>
public sealed class TestView : Component
{
    [Bind] readonly Image bg = null!;
    [Bind] readonly Button nextBtn = null!;

    int index;

    public string Picture1 { get; set; } = "";
    public string Picture2 { get; set; } = "";

    protected override void OnStart()
    {
        nextBtn.Add(Next);
        Next();
    }

    void Next() => bg.Sprite = index++ % 2 == 0 ? Picture1 : Picture2;
}
