using System.Numerics;
using Engine;
using Engine.Ui;
using Game.Core;
using Game.Data;
using Game.Framework;

namespace Game.UI;

/// <summary>The honour levels of this school, and what is better at each than at the one before it.</summary>
public sealed class ShowLvUpInfoView : ViewBase
{
    [Bind] readonly Node gain = null!;

    static MemoryDatabase DB => TableManager.Instance.DB;

    public override void Init() => gain.Fill([.. Gains()], (row, words) =>
    {
        row.Find("Lv")!.Get<Text>()!.Words = words.Level;
        row.Write(words.Name, words.Gain);
    });

    static IEnumerable<(string Level, string Name, string Gain)> Gains()
    {
        var last = new Dictionary<int, BigInteger>();
        for (int level = 1; level <= GlobalSetting.LevelLine; level++)
        {
            if (DB.HonorInfoTable.FindByScenesAndHonorLevel(SceneMgr.Instance.SceneId, level) is not { } honour) continue;
            string head = Texts.Get("Honour_Level", level);
            foreach (var (id, value) in honour.addition)
            {
                var more = value - last.GetValueOrDefault(id);
                last[id] = value;
                if (more.IsZero || DB.AttributeInfoTable.FindByID(id) is not { } attribute) continue;
                yield return (head, attribute.AttrName, "+" + attribute.InWords(more));
                head = "";
            }
        }
    }
}
