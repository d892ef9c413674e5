using Game.Framework;
using Game.Systems;

namespace Game.UI;

/// <summary>A letter, unfolded. It counts as read when the player says so; until then what is enclosed stays in it.</summary>
public sealed class UserMessageConfirm : ViewBase<MessageInfo>
{
    [Bind] readonly DText nameTxt = null!, msgTxt = null!, address = null!;
    [Bind] readonly DImage icon = null!;
    [Bind] readonly Node reward1 = null!, reward2 = null!;
    [Bind] readonly DBtn confirmBtn = null!;

    MessageInfo message = null!;

    protected override void OnWake() => confirmBtn.Add(() =>
    {
        Enclosed.Take(message, confirmBtn.Node);
        CloseView();
    });

    public override void Init(MessageInfo letter)
    {
        message = letter;
        var info = DB.HappenInfoTable.FindByID(letter.Id)!;
        nameTxt.Words = info.EventName;
        msgTxt.Words = info.Text;
        icon.Sprite = info.BigIcon;
        address.Words = Texts.Get($"Letter_{User.ShareData.Scene}");
        Enclosed.Show(letter, info, reward1, reward2);
        confirmBtn.Node.GetBelow<DText>()!.Words =
            Texts.Get(UserMessageMgr.IsRead(letter) || !reward1.Active ? "Event_Btn_HaveRead" : "Event_Btn_Acquire");
    }
}
