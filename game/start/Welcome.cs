using Game.Framework;

namespace Game.Start;

/// <summary>What the player is told on coming into a school.</summary>
static class Welcome
{
    public static void Greet()
    {
        if (!SceneMgr.Instance.IsStartGame) UIMgr.Instance.OpenUIPage(UIDefined.ArrivalView, SceneMgr.Instance.Row);
        else if (!UIMgr.Instance.IsOpen(UIDefined.OutLineView)) UIMgr.Instance.ShowText("Popup_Info_FirstLogin");
        User.Welcome();
    }

    public static void OfTrouble(string words) =>
        UIMgr.Instance.ShowConfirmView(new(Texts.Get("Save_Title"),
            string.Format(words, App.Surroundings.SaveFolder), Answers: Answers.GoOn));
}
