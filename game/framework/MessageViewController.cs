using Engine.Ui;

namespace Game.Framework;

/// <summary>Words that rise and fade. New ones take the place of the old.</summary>
public sealed class MessageViewController : ViewBase<string>
{
    const float Rise = 200, Time = 2;

    [Bind] readonly Node root = null!;
    [Bind] readonly DText messageText = null!;
    [Bind("root")] readonly Fade group = null!;

    public override bool IsPassing => true;

    public override void Init(string words)
    {
        messageText.Words = words;
        App.Tweens.StopAll(root);
        (root.Position, group.Alpha) = (default, 1);
        App.Tweens.MoveY(root, Rise, Time).Curve = Ease.OutQuad;
        var fading = App.Tweens.Fade(group, 0, Time);
        fading.Curve = Ease.InCirc;
        fading.Then(CloseView);
    }
}
