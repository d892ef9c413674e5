using Engine.Ui;

namespace Game.Framework;

/// <summary>Words that rise and, when they have been read, fade. New ones take the place of the old.</summary>
public sealed class MessageViewController : ViewBase<string>
{
    const float Rise = 200, Shortest = 2, Letters = 18, Fading = 0.5f;        // units; seconds, and letters read in one; seconds

    [Bind] readonly Node root = null!;
    [Bind] readonly DText messageText = null!;
    [Bind("root")] readonly Fade group = null!;

    public override bool IsPassing => true;

    public override void Init(string words)
    {
        messageText.Words = words;
        App.Tweens.StopAll(root);
        (root.Position, group.Alpha) = (default, 1);
        float reading = MathF.Max(Shortest, words.Length / Letters);
        App.Tweens.MoveY(root, Rise, reading).Curve = Ease.OutQuad;
        App.Tweens.Sequence(App.Tweens.Fade(group, 1, reading), App.Tweens.Fade(group, 0, Fading)).Then(CloseView);
    }
}
