using Engine.Ui;
using Game.Framework;

namespace Game.UI;

/// <summary>What a star has changed: the house before and after, and a line for each entry of its StarUpDetail.</summary>
public sealed class BuildingLvUpConfirmView : ViewBase<(int Building, int Level)>
{
    const string Number = "1", Change = "2";          // kinds of entries; the others tell something new
    const int Coins = 10001;                          // the label of amounts of money

    [Bind] readonly Image OldPic = null!, NewPic = null!;
    [Bind] readonly Node AttributeItem = null!, star = null!;
    [Bind] readonly DBtn SureBtn = null!;

    protected override void OnWake() => SureBtn.Add(CloseView);

    public override void Init((int Building, int Level) about)
    {
        var (id, level) = about;
        var (row, next) = (DB.BuildUpgradeInfoTable.FindByBuildIDAndLevel(id, level)!, DB.BuildUpgradeInfoTable.FindByBuildIDAndLevel(id, level + 1)!);
        (OldPic.Sprite, NewPic.Sprite) = (row.Appearance, next.Appearance);
        int most = DB.BuildUpgradeInfoTable.All.Where(level => level.BuildID == id).Max(level => level.StarLevel);
        star.Fill([.. Enumerable.Range(1, most)], (copy, i) =>
        {
            copy.Get<Image>()!.Sprite = i <= next.StarLevel ? "star" : "star-empty";
            if (i == next.StarLevel) copy.SpringUp(0.1f, 0.8f);
        });
        AttributeItem.Fill(row.StarUpDetail.Split(';', StringSplitOptions.RemoveEmptyEntries), ShowEntry);
    }

    static void ShowEntry(Node line, string entry)
    {
        string[] parts = entry.Split(',');
        var (before, after) = parts switch
        {
            [Number, var label, var old, var now, var unit] => (Amount(label, old, unit), Amount(label, now, unit)),
            [Change, _, var old, var now, ..] => (Text(old), Text(now)),
            [_, _, var now, ..] => ("", Text(now)),
            _ => ("", ""),
        };
        line.Find<DText>("key").Words = Text(parts.ElementAtOrDefault(1) ?? "");
        line.Find<DText>("old").Words = before;
        line.Find("Img")!.Active = before != "";
        line.Find<DText>("now").Words = after;
    }

    static string Amount(string label, string number, string unit) =>
        label == $"{Coins}" ? Currency.Coin.InWords(BigInteger.Parse(number)) : number + Text(unit);

    static string Text(string id) => int.TryParse(id, out int number) ? DB.LanguageTable.FindByID(number)?.Value ?? "" : "";

    /// <summary>One thing after the other: the star may have brought the school to another coin.</summary>
    public override void CloseView()
    {
        base.CloseView();
        if (User.ShareData.CoinLevelEvent) ShowMoneyTypeView.Tell();
    }

    /// <summary>A star may have opened something, which was not to come in between.</summary>
    public override void Dispose() => Dispatcher.Instance.Dispatch(GameEventDefind.AcitonUnLockEvent);
}
