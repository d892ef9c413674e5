using Engine.Ui;
using Game.Framework;
using Game.World;

namespace Game.UI;

/// <summary>The school is more honoured than before: what that opens.</summary>
public sealed class CallLvUpView : ViewBase<int>
{
    [Bind] readonly DText Lv = null!, roleNumber = null!, roleAddNuumber = null!;
    [Bind] readonly Node uiItem = null!, room = null!;
    [Bind] readonly Box root = null!;
    [Bind] readonly DBtn enterBtn = null!;

    protected override void OnWake() => enterBtn.Add(CloseView);

    /// <param name="known">The last level of which the player was told. A good night may bring several.</param>
    public override void Init(int known)
    {
        int level = User.HonorLv, before = Row(known)?.StudentLimit ?? 0, more = (Row(level)?.StudentLimit ?? 0) - before;
        room.Active = more > 0;                       // not each level lets more students in
        Lv.Words = Texts.Get("Honour_Level", level);
        roleNumber.Words = $"{before}";
        roleAddNuumber.NumberValue = more;

        bool opensLand = Enumerable.Range(known + 1, level - known).Any(at => Row(at)?.OpensLand() == true);
        List<(string Icon, string Name)> news = opensLand ? [("GroundIcon", "")] : [];
        news.AddRange(DB.BuildingsInfoTable.All.Where(row => row.NeedMainLevel > known && row.MayKnow() == null && row.Order > 0)
            .Select(row => (row.Icon, row.Name)));
        root.Node.Active = news.Count > 0;
        root.SetOut(news.Count);
        uiItem.Fill(news, (cell, thing) =>
        {
            cell.Get<Image>()!.Sprite = thing.Icon;
            cell.Children[0].Get<Text>()!.Words = thing.Name;
        });
    }

    static HonorInfo? Row(int level) => DB.HonorInfoTable.FindByScenesAndHonorLevel(SceneMgr.Instance.SceneId, level);
}
