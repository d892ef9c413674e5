using Engine.Ui;
using Game.Framework;

namespace Game.UI;

/// <summary>What a star has changed: the house before and after, and a line for each entry of its StarUpDetail.</summary>
public sealed class BuildingLvUpConfirmView : ViewBase<(int Building, int Level)>
{
    const int Coins = 10001;                          // the label of amounts of money

    [Bind] readonly Image OldPic = null!, NewPic = null!;
    [Bind] readonly Node AttributeItem = null!, star = null!;
    [Bind] readonly DBtn SureBtn = null!;

    protected override void OnWake() => SureBtn.Add(CloseView);

    public override void Init((int Building, int Level) about)
    {
        var (id, level) = about;
        var row = DB.BuildUpgradeInfoTable.FindByBuildIDAndLevel(id, level)!;
        var next = DB.BuildUpgradeInfoTable.FindByBuildIDAndLevel(id, level + 1)!;
        (OldPic.Sprite, NewPic.Sprite) = (row.Appearance, next.Appearance);
        int most = DB.BuildUpgradeInfoTable.All.Where(level => level.BuildID == id).Max(level => level.StarLevel);
        star.ShowStars(most, next.StarLevel);
        if (next.StarLevel > 0) star.Parent!.Children[star.Index + next.StarLevel].SpringUp(0.1f, 0.8f);
        AttributeItem.Fill([.. row.StarChanges()], ShowChange);
    }

    static void ShowChange(Node line, (StarChange Kind, string[] Parts) change)
    {
        var (before, after) = change switch
        {
            (StarChange.Number, [_, var label, var old, var now, var unit]) => (Amount(label, old, unit), Amount(label, now, unit)),
            (StarChange.Words, [_, _, var old, var now, ..]) => (Text(old), Text(now)),
            (_, [_, _, var now, ..]) => ("", Text(now)),
            _ => ("", ""),
        };
        line.Find<DText>("key").Words = Text(change.Parts.ElementAtOrDefault(1) ?? "");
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
        ShowMoneyTypeView.Tell();
    }

    /// <summary>A star may have opened something, which was not to come in between.</summary>
    public override void Dispose() => Dispatcher.Instance.Dispatch(GameEventDefind.AcitonUnLockEvent);
}
