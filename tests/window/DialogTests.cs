using Engine;
using Game.Core;
using Game.UI;

namespace Tests.Window;

[Collection("window")]
public class DialogTests
{
    [Theory]
    [InlineData(540, 960)]
    [InlineData(720, 1280)]
    [InlineData(900, 800)]
    public void Every_dialog_opens_answers_and_closes(int width, int height)
    {
        using var player = new Player(_ => TableManager.Instance.Init(), width, height);
        var screens = UIMgr.Instance;
        var heard = new List<string>();
        void Hear(string what) => heard.Add(what);

        var dialogs = new (string View, string Button, Action Open)[]
        {
            ("ConfirmView", "okBtn", () => screens.ShowConfirmView("Sure?", "Really?", () => Hear("yes"))),
            ("ConfirmView", "closeBtn", () => screens.ShowConfirmView("Sure?", "Really?", () => Hear("no?"))),
            ("ConfirmView", "Btn", () => screens.ShowConfirmView("So it is", "Really.", () => Hear("noted"), null, 2)),
            ("AdConfirmView", "okBtn", () => screens.ShowAdConfirmView(() => Hear("clip"))),
            ("AdConfirmView", "closeBtn", () => screens.ShowAdConfirmView(() => Hear("clip?"))),
            ("ShowMoneyTypeView", "btn", () => screens.OpenUIPage(UIDefined.ShowMoneyTypeView, 2)),
            ("RewardView", "closeBtn", () => screens.OpenUIPage(UIDefined.RewardView, new object[] { 1, 17, 0, 40, 2, 303, 0, 1 })),
        };
        foreach (var (view, button, open) in dialogs)
        {
            open();
            var node = App.Scenes.FindNode("CanvasDynamic/" + view)!;
            player.Until(() => node.FindDeep("panel")!.Scale.X == 1, view + " is open");
            player.Tap(button);
            player.Until(() => !node.IsLive, view + " is closed");
        }
        Assert.Equal(["yes", "noted", "clip"], heard);
        Assert.Empty(player.Troubles);
    }
}
