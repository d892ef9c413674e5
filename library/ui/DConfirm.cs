using Engine;
using Engine.Ui;

namespace Kembrel;

/// <summary>A question with up to three answers. Each closes it.</summary>
public sealed class DConfirm : MotionTweenMoveOffsetFrom
{
    [Bind] public Text? title, content;
    [Bind] public Button btnOk = null!, btnCancel = null!;
    [Bind] public Button? btnAbort;

    public bool IsWorking => Node.IsLive;

    /// <summary>An answer without a callback is not offered.</summary>
    public void Show(string titleMsg, string text, Action? cbOk = null, Action? cbCancel = null, Action? cbAbort = null)
    {
        title?.Words = titleMsg;
        content?.Words = text;
        ResetListeners();
        Offer(btnOk, cbOk);
        Offer(btnCancel, cbCancel);
        Offer(btnAbort, cbAbort);
        Node.Active = true;
    }

    /// <summary>From now on the buttons do no more than close it.</summary>
    public void ResetListeners()
    {
        foreach (var button in new[] { btnOk, btnCancel, btnAbort })
        {
            button?.RemoveAll();
            button?.Add(() => Node.Active = false);
        }
    }

    static void Offer(Button? button, Action? answer)
    {
        button?.Node.Active = answer != null;
        if (answer != null) button?.Add(answer);
    }
}
