using Engine;
using Game.Core;
using Game.Framework;

namespace Game.UI;

/// <summary>
/// Asks something, or says it where it must be read: <see cref="UIMgr.ShowConfirmView"/>. Type 0 has a yes and a no, the others
/// a single button: 1 to go somewhere, 2 to go on.
/// </summary>
public sealed class ConfirmView : ViewBase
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

    public override void Init(object? data)
    {
        if (data is not object?[] { Length: 5 } about) return;
        (title.Words, msg.Words) = ($"{about[0]}", $"{about[1]}");
        (onOk, onCancel) = (about[2] as Action, about[3] as Action);
        int type = (int)about[4]!;
        okBtn.Node.Active = closeBtn!.Node.Active = type == 0;
        Btn.Node.Active = type != 0;
        label.Words = TableManager.Instance.DB.LanguageTable.GetLangText(type == 1 ? "Function_To" : "Event_Confirm");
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
