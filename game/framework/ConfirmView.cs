namespace Game.Framework;

/// <summary>
/// Asks something, or says it where it must be read: <see cref="UIMgr.ShowConfirmView"/>.
/// </summary>
public sealed class ConfirmView : ViewBase<Question>
{
    [Bind] readonly DText title = null!, msg = null!;
    [Bind] readonly DBtn okBtn = null!, Btn = null!;
    [Bind("Btn/label")] readonly DText label = null!;

    Action? onOk, onCancel;

    protected override void OnWake()
    {
        okBtn.Add(OnOkBtnClick);
        Btn.Add(OnOkBtnClick);
    }

    public override void Init(Question question)
    {
        (title.Words, msg.Words) = (question.Title, question.Words);
        (onOk, onCancel) = (question.Yes, question.No);
        bool isChoice = question.Answers == Answers.YesNo;
        okBtn.Node.Active = closeBtn!.Node.Active = isChoice;
        Btn.Node.Active = !isChoice;
        label.Words = Texts.Get(question.Answers == Answers.GoThere ? "Function_To" : "Event_Confirm");
    }

    /// <summary>However it was closed.</summary>
    public override void Dispose()
    {
        var cancel = onCancel;
        onOk = onCancel = null;
        cancel?.Invoke();
    }

    void OnOkBtnClick()
    {
        var ok = onOk;
        onOk = null;
        CloseView();                                  // first: the answer may bring up the next question
        ok?.Invoke();
    }
}
