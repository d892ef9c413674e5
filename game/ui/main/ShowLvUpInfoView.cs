using System.Numerics;
using Engine;
using Engine.Ui;
using Game.Core;
using Game.Data;
using Game.Framework;

namespace Game.UI;

/// <summary>The honour levels of this school, and what is different at each from the one before it.</summary>
public sealed class ShowLvUpInfoView : ViewBase
{
    [Bind] readonly Node level = null!;
    [Bind] readonly Scroll levels = null!;

    static MemoryDatabase DB => TableManager.Instance.DB;

    public override void Init()
    {
        HonorInfo? before = null;
        Node? reached = null;
        level.Fill([.. DB.HonorInfoTable.All.Where(row => row.Scenes == SceneMgr.Instance.SceneId).OrderBy(row => row.HonorLevel)], (card, honour) =>
        {
            bool isHere = honour.HonorLevel == UserInfo.Instance.HonorLv;
            if (isHere) reached = card;
            card.Get<Image>()!.Sprite = isHere ? "card" : "note";
            card.Find("Lv")!.Get<Text>()!.Words = Texts.Get("Honour_Level", honour.HonorLevel);
            card.FindDeep("gain")!.Fill([.. Gains(before, honour)], (line, gain) => line.Write(gain.Name, gain.Value));
            before = honour;
        });
        if (reached != null) levels.BringIntoView(reached);
    }

    static IEnumerable<(string Name, string Value)> Gains(HonorInfo? before, HonorInfo now)
    {
        int room = now.StudentLimit - (before?.StudentLimit ?? 0);
        if (room > 0) yield return (Texts.Get("Honour_Students"), $"+{room}");
        foreach (var (id, value) in now.addition)
        {
            var more = value - (before?.addition.GetValueOrDefault(id) ?? 0);
            if (!more.IsZero && DB.AttributeInfoTable.FindByID(id) is { } attribute) yield return (attribute.AttrName, "+" + attribute.InWords(more));
        }
    }
}
