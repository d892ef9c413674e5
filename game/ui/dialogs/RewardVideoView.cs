using Engine.Ui;
using Game.Framework;

namespace Game.UI;

/// <summary>The travelling players give one of their short plays. Whoever sees its end is rewarded; whoever leaves before is not.</summary>
public sealed class RewardVideoView : ViewBase<Action>, IFrame
{
    const int Plays = 8;                              // texts of the Language table, with a line of the play in each of theirs
    const float Opening = 1.2f, Line = 2.2f;          // seconds: until the curtain is open, and for each line

    [Bind] readonly DText line = null!;
    [Bind] readonly Bar time = null!;
    [Bind] readonly DBtn leaveBtn = null!;

    string[] lines = [];
    Action reward = null!;
    float seen;

    protected override void OnWake() => leaveBtn.Add(CloseView);

    public override void Init(Action reward)
    {
        this.reward = reward;
        lines = Texts.Get($"Play_{User.AdCount % Plays + 1}").Split('|');
        seen = 0;
        time.Value = 0;
        time.Maximum = Opening + Line * lines.Length;
        line.Words = "";
        time.Node.GetBelow<DText>()!.Words = "";
    }

    public void Frame()
    {
        if (!IsOpen) return;
        int before = Spoken;
        time.Value = seen += App.Time.Delta;
        if (Spoken > before && Spoken <= lines.Length) line.Words = lines[Spoken - 1];
        if (seen < time.Maximum) return;
        CloseView();
        reward();
    }

    int Spoken => seen < Opening ? 0 : 1 + (int)((seen - Opening) / Line);
}
