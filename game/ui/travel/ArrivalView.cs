using Game.Framework;
using Game.World;

namespace Game.UI;

/// <summary>
/// The player comes down on a school from the sky, reads its name, and is greeted: by whoever meets strangers the first time, later by what
/// has waited. A touch ends it.
/// </summary>
public sealed class ArrivalView : ViewBase<SceneInfo>
{
    const float FirstTime = 5, Time = 2.5f;           // seconds
    const int Greetings = 2;                          // in each school, besides the first one

    [Bind] readonly DText title = null!, words = null!, waiting = null!;

    double arrival;

    public override void Init(SceneInfo school)
    {
        bool isNew = User.IsFirstVisit;
        title.Words = school.Name;
        words.Words = Texts.Get($"Arrival_{school.ID}_{(isNew ? 0 : 1 + App.Surroundings.Random.Next(Greetings))}");
        waiting.Words = isNew ? "" : ChooseLevelItem.WaitingInWords(User.SceneData);
        waiting.Node.Active = waiting.Words != "";
        if (isNew) AudioMgr.Instance.Play("gong");
        float time = isNew ? FirstTime : Time;
        arrival = App.Time.Now + time;
        CameraController.Instance.ComeDown(time);
        Run(Stay(time));
    }

    /// <summary>Whoever does not want to look any longer is there at once.</summary>
    public override void CloseView()
    {
        base.CloseView();
        if (App.Time.Now < arrival) CameraController.Instance.ComeDown(0);
    }

    IEnumerator<Wait> Stay(float seconds)
    {
        yield return Wait.Seconds(seconds);
        CloseView();
    }
}
