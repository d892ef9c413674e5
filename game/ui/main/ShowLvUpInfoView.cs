using Engine.Ui;
using Game.Framework;

namespace Game.UI;

/// <summary>The honour levels of this school, and what is different at each from the one before it.</summary>
public sealed class ShowLvUpInfoView : ViewBase
{
    [Bind] readonly Scroll levels = null!;
    [Bind] readonly Node level = null!;

    public override void Init()
    {
        HonorInfo? before = null;
        Node? reached = null;
        int here = User.HonorLv;
        level.Fill([.. DB.HonorInfoTable.All.Where(row => row.Scenes == SceneMgr.Instance.SceneId).OrderBy(row => row.HonorLevel)], (card, honour) =>
        {
            int room = honour.StudentLimit - (before?.StudentLimit ?? 0);
            (card.Get<Image>()!.Sprite, card.Find("frame")!.Active) = (honour.HonorLevel == here ? "card" : "note", honour.HonorLevel == here);
            Write("Lv", Texts.Get("Honour_Row", honour.HonorLevel));
            Write("room", room > 0 ? $"[@people]\u00a0+{room}" : "");
            Write("need", honour.HonorLevel > here ? Currency.Honor.InWords(honour.NeedHonor) : "[@check]");
            card.FindDeep("gain")!.Fill([.. Gains(before, honour)], (line, gain) => line.Write(gain.Name, gain.Value));
            before = honour;
            if (honour.HonorLevel == here) reached = card;

            void Write(string place, string words) => card.FindDeep<DText>(place).Words = words;
        });
        if (reached != null) levels.BringIntoView(reached);
    }

    static IEnumerable<(string Name, string Value)> Gains(HonorInfo? before, HonorInfo now)
    {
        foreach (var (id, value) in now.addition)
        {
            var more = value - (before?.addition.GetValueOrDefault(id) ?? 0);
            if (!more.IsZero && DB.AttributeInfoTable.FindByID(id) is { } attribute) yield return (attribute.AttrName, attribute.InWords(more, "+"));
        }
    }
}
