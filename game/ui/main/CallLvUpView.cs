using Engine;
using Engine.Ui;
using Game.Core;
using Game.Data;
using Game.Framework;

namespace Game.UI;

/// <summary>The school is more honoured than before: what that opens.</summary>
public sealed class CallLvUpView : ViewBase
{
    const string Land = "GroundIcon";
    const int Columns = 3;

    [Bind] readonly DText Lv = null!, roleNumber = null!, roleAddNuumber = null!;
    [Bind] readonly Node uiItem = null!, room = null!;
    [Bind] readonly Box root = null!;
    [Bind] readonly DBtn enterBtn = null!;

    static MemoryDatabase DB => TableManager.Instance.DB;

    protected override void OnWake() => enterBtn.Add(CloseView);

    public override void Init()
    {
        int level = UserInfo.Instance.HonorLv, before = Row(level - 1)?.StudentLimit ?? 0;
        var honour = Row(level);
        int more = (honour?.StudentLimit ?? 0) - before;
        room.Active = more > 0;                       // the largest school has no bed left
        (Lv.Words, roleNumber.Words, roleAddNuumber.Words) = (Texts.Get("Honour_Level", level), $"{before}", $"+{more}");

        List<(string Icon, string Name)> news = honour?.BlockUnlock.Length >= 2 ? [(Land, "")] : [];
        news.AddRange(DB.BuildingsInfoTable.All.Where(row => row.NeedMainLevel == level && row.Order > 0)
            .Select(row => (row.Icon, row.Name)));
        root.Node.Active = news.Count > 0;
        root.Columns = Math.Clamp(news.Count, 1, Columns);
        uiItem.Fill(news, (cell, thing) =>
        {
            cell.Get<Image>()!.Sprite = thing.Icon;
            cell.Children[0].Get<Text>()!.Words = thing.Name;
        });
    }

    static HonorInfo? Row(int level) => DB.HonorInfoTable.FindByScenesAndHonorLevel(SceneMgr.Instance.SceneId, level);
}
