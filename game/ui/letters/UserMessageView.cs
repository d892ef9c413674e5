using Engine.Ui;
using Game.Framework;
using Game.Systems;

namespace Game.UI;

/// <summary>
/// The letterbox. No letter is ever thrown away, so there may be thousands: unread ones first, and what belongs together side by side.
/// </summary>
public sealed class UserMessageView : ViewBase
{
    [Bind] readonly LongList root = null!;
    [Bind] readonly Node nullTxt = null!, hall = null!;
    [Bind] readonly DText hallNews = null!;
    [Bind] readonly DBtn hallBtn = null!, allBtn = null!;

    protected override void OnWake()
    {
        hallBtn.Add(() => UIMgr.Instance.OpenUIPage(UIDefined.MessageConfirmView, MessageMgr.Instance.Next!));
        allBtn.Add(() => Enclosed.TakeAll(allBtn.Node));
    }

    protected override void OnEnable() => Dispatcher.Instance.AddEventListener(GameEventDefind.OnUserMessageRefresh, Refresh);
    protected override void OnDisable() => Dispatcher.Instance.RemoveEventListener(GameEventDefind.OnUserMessageRefresh, Refresh);

    MessageInfo[] letters = [];

    public override void Init()
    {
        letters = [.. Sort(User.SceneData.MessageInfos, UserMessageMgr.Instance.UnlockEventId)];
        UserMessageMgr.Instance.UnlockEventId = -1;
        nullTxt.Active = letters.Length == 0;
        root.Node.Get<Scroll>()!.Offset = 0;
        Show();
        ShowHall();
    }

    void Show() => root.Show(letters, (row, letter) => row.Get<UserMessageItem>()!.Init(letter));

    /// <param name="first">The letter that lies on top as long as it is unread; it came with something new.</param>
    static IEnumerable<MessageInfo> Sort(IEnumerable<MessageInfo> all, int first)
    {
        var rows = DB.HappenInfoTable;
        var known = all.Where(letter => rows.FindByID(letter.Id) != null).OrderBy(letter => letter.MsgTick).ToLookup(UserMessageMgr.IsRead);
        return known[false].OrderByDescending(letter => letter.InstanceID == first).ThenByDescending(Cause)
            .Concat(known[true].Reverse().GroupBy(Cause).SelectMany(letters => letters));     // what one has just read is easy to find

        MessageCause Cause(MessageInfo letter) => rows.FindByID(letter.Id)!.CounterType;
    }

    /// <summary>Some have been read. They stay where they are while one looks, and new post goes on top unless somebody reads further down.</summary>
    void Refresh()
    {
        if (App.Pointer.IsDown)
        {
            Run(AfterTouch());
            return;
        }
        ShowHall();
        if (User.SceneData.MessageInfos.Count > letters.Length && root.Node.Get<Scroll>()!.Offset <= 0)
        {
            letters = [.. User.SceneData.MessageInfos.Skip(letters.Length).Reverse(), .. letters];
            nullTxt.Active = false;
            Show();
        }
        root.Node.ForAll(node =>
        {
            if (node.IsLive) node.Get<UserMessageItem>()?.RefreshBtnState();
        });
    }

    /// <summary>Nothing moves away under a finger.</summary>
    IEnumerator<Wait> AfterTouch()
    {
        while (App.Pointer.IsDown) yield return Wait.Frame;
        Refresh();
    }

    /// <summary>What hangs on the board in the hall, and whether there is more than one thing to take.</summary>
    void ShowHall()
    {
        var news = MessageMgr.Instance.Next;
        hall.Active = news != null;
        hallNews.Words = news?.Msg ?? "";
        allBtn.Node.Active = Enclosed.Waiting > 1;
        hallBtn.Node.Get<Image>()!.Sprite = news != null && MessageMgr.RewardOf(news) != null ? "button-green" : "button-blue";
    }
}
