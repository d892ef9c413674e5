using Engine;
using Game.Core;
using Game.Data;
using Game.Framework;

namespace Tests.Game;

public class DialogTests
{
    [Theory]
    [InlineData(540, 960)]
    [InlineData(720, 1280)]
    [InlineData(900, 800)]
    public void Every_dialog_opens_answers_and_closes(int width, int height)
    {
        using var room = new Room();
        User.Init();                                  // the school whose coin is told
        App.Screen.Size = new(width, height);
        var screens = UIMgr.Instance;
        var heard = new List<string>();
        void Hear(string what) => heard.Add(what);

        var dialogs = new (string View, string Button, Action Open)[]
        {
            ("ConfirmView", "okBtn", () => screens.ShowConfirmView(new("Sure?", "Really?", () => Hear("yes")))),
            ("ConfirmView", "closeBtn", () => screens.ShowConfirmView(new("Sure?", "Really?", () => Hear("no?")))),
            ("ConfirmView", "Btn", () => screens.ShowConfirmView(new("So it is", "Really.", () => Hear("noted"), null, Answers.GoOn))),
            ("AdConfirmView", "okBtn", () => screens.OpenUIPage(UIDefined.AdConfirmView, ("", () => Hear("clip")))),
            ("AdConfirmView", "closeBtn", () => screens.OpenUIPage(UIDefined.AdConfirmView, ("", () => Hear("clip?")))),
            ("ShowMoneyTypeView", "btn", () => screens.OpenUIPage(UIDefined.ShowMoneyTypeView, 2)),
            ("RewardView", "closeBtn", () => screens.OpenUIPage(UIDefined.RewardView, [new(Currency.Medal, 40), new(RewardKind.Master, 303, 1)])),
        };
        foreach (var (view, button, open) in dialogs)
        {
            open();
            room.Until(() => Seen.IsOpen(view), view + " is open");
            room.Tap(button);
            room.Until(() => !Seen.Node(view).IsLive, view + " is closed");
        }
        Assert.Equal(["yes", "noted", "clip"], heard);
    }
}
