using Engine.Ui;

namespace Kembrel;

/// <summary>A question with up to three answers. Each closes it.</summary>
public sealed class DConfirm : MotionTweenMoveOffsetFrom
{
    public Text? title { get; set; }
    public Text? content { get; set; }
    public required Button btnOk { get; set; }
    public required Button btnCancel { get; set; }
    public Button? btnAbort { get; set; }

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
