using Game.Framework;

namespace Game.UI;

/// <summary>The school's very first star, in one line. It goes by itself.</summary>
public sealed class BuildStarLvUp : ViewBase
{
    const float Time = 2;                             // seconds, until the star's own card comes

    [Bind] readonly DText text = null!;

    public override bool IsPassing => true;

    public override void Init()
    {
        text.Words = Texts.Get("FirstStarUp_StarUp", 1);
        Run(Stay());
    }

    IEnumerator<Wait> Stay()
    {
        yield return Wait.Seconds(Time);
        CloseView();
    }
}
