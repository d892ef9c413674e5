using Engine;
using Engine.Ui;
using Game.Core;
using Game.Data;
using Game.Framework;

namespace Game.UI;

/// <summary>What a star has changed. Opened with the building's id and its level before.</summary>
public sealed class BuildingLvUpConfirmView : ViewBase<(int Building, int Level)>
{
    [Bind] readonly Image OldPic = null!, NewPic = null!;
    [Bind] readonly Node AttributeItem = null!;
    [Bind] readonly DBtn SureBtn = null!;

    static MemoryDatabase DB => TableManager.Instance.DB;

    protected override void OnWake() => SureBtn.Add(CloseView);

    public override void Init((int Building, int Level) about)
    {
        var (id, level) = about;
        var row = DB.BuildUpgradeInfoTable.FindByBuildIDAndLevel(id, level)!;
        (OldPic.Sprite, NewPic.Sprite) = (row.Appearance, DB.BuildUpgradeInfoTable.FindByBuildIDAndLevel(id, level + 1)!.Appearance);
        AttributeItem.Fill(row.StarUpDetail.Split(';'), (line, entry) =>
        {
            string[] parts = entry.Split(',');
            bool coins = parts[1] == "10001";
            line.Find("Name/name")!.Get<Text>()!.Words = DB.LanguageTable.FindByID(int.Parse(parts[1]))!.Value;
            Value("OldValue", "coin", parts[2]);
            Value("NewValue", "coin2", parts[3]);

            void Value(string name, string sign, string number)
            {
                line.Find("Des/Type1/" + name)!.Get<Text>()!.Words = number;
                line.Find("Des/Type1/" + sign)!.Active = coins;
                line.Find("Des/Type1/" + sign)!.Get<Image>()!.Sprite = "coin-copper";
            }
        });
    }
}
