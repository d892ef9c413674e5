using System.Numerics;
using Engine;
using Engine.Ui;
using Game.Data;
using Game.UI;

namespace Tests.Game;

/// <summary>Whatever designers write finds room on the real screens, in letters of full size.</summary>
public sealed class LongWordsTests : IDisposable
{
    readonly Room room = new();

    public void Dispose() => room.Dispose();

    static IEnumerable<MissionInfo> Tasks(TaskType type) => DB.MissionInfoTable.FindByQuestType(type);

    static IEnumerable<string> Varied(string key) =>
        DB.LanguageTable.All.Where(text => text.Index.StartsWith(key) && char.IsDigit(text.Index[^1])).Select(text => text.Value);

    static string Said(MissionInfo task) => task.QuestContent.Replace("{0}", $"{task.Params:N0}");

    /// <summary>
    /// A text on a screen, perhaps in a row that is copied into a list; how many lines look good there; and what it has to show.
    /// </summary>
    static readonly (string Screen, string Place, int Lines, Func<IEnumerable<string>> Texts)[] places =
    [
        ("GuideView", "guideStr", 4, () => DB.GuideInfoTable.All.Select(step => step.TalkStr)),
        ("UserMessageView", "root<item/actionTitle", 1, () => DB.HappenInfoTable.All.Select(letter => letter.EventName)),
        ("UserMessageView", "root<item/actionTitle", 1, () => DB.HappenInfoTable.All.Where(letter => letter.LeadToFunction is MessageWay.Report or
            MessageWay.YearEnd or MessageWay.MidYear).Select(letter => $"{letter.EventName}, 28 Nov, 20:58")),
        ("UserMessageView", "root<item/actionMsg", 3, () => DB.HappenInfoTable.All.Select(letter => letter.EventContent)),
        ("TaskView", "itemParent<obj/name", 1, () => DB.MissionInfoTable.All.Except(Tasks(TaskType.MilepostTask)).Select(task => task.QuestName)),
        ("TaskView", "itemParent<obj/content", 3, () => DB.MissionInfoTable.All.Select(Said)),
        ("MainTaskView", "taskItemInfo/taskName", 1, () => Tasks(TaskType.MainTask).Select(task => task.QuestName)),
        ("MainTaskView", "taskItemInfo/taskDes", 3, () => Tasks(TaskType.MainTask).Select(Said)),
        ("AchievementView", "itemParent<obj/content", 2, () => Tasks(TaskType.Achievement).Select(Said)),
        ("BuildView", "itemPrefab/buildName", 1, () => DB.BuildingsInfoTable.All.Select(building => building.Name)),
        ("BuildView", "itemPrefab/buildDes", 2, () => DB.BuildingsInfoTable.All.Select(building => building.Description)),
        ("AbilityMasterView", "cell/about", 3, () => DB.MasterInfoTable.All.Select(master => master.Desc)),
        ("AbilityMasterView", "bond/about", 2, () => DB.FettersInfoTable.All.Select(bond => StaffCells.GiftOf(bond.ID))),
        ("RewardView", "titleGift", 2, () => DB.TitleInfoTable.All.Select(title => DB.BaseSkillInfoTable.FindByID(title.Skill)!.Desc)),
        ("ChooseLevelView", "dataItemObj/levelDes", 3, () => DB.SceneInfoTable.All.Select(school => school.Desc)),
        ("UserMessageView", "says", 3, () => Varied("Letters_Say")),
        ("TaskView", "says", 3, () => Varied("Tasks_Say")),
        ("AchievementView", "says", 3, () => Varied("Wall_Say")),
        ("ShoppingView", "says", 3, () => Varied("Shop_Say")),
        ("OutLineView", "words", 1, () => Varied("Away_")),
    ];

    [Fact]
    public void The_longest_words_find_room()
    {
        var tooLong = new List<string>();
        foreach (var (screen, place, lines, texts) in places)
        {
            var text = Find(App.Templates.Make("screens/" + screen, App.Interface.Canvases[2]), place);
            tooLong.AddRange(texts().Where(words => !Fits(text, words, lines)).Select(words => $"{screen}/{place}: {words}"));
        }
        Assert.Empty(tooLong);
    }

    static Text Find(Node node, string place)
    {
        foreach (string step in place.Split('/'))
        {
            if (step.Split('<') is [var list, var row]) node.FindDeep(row)!.MoveTo(node.FindDeep(list));
            node = node.FindDeep(step[(step.IndexOf('<') + 1)..])!;
        }
        for (var above = node; above != null; above = above.Parent) (above.Active, above.Scale) = (true, Vector3.One);
        return node.Get<Text>()!;
    }

    static bool Fits(Text text, string words, int lines)
    {
        text.Words = words;
        App.Interface.Layout();
        var box = text.Box;
        var whole = App.Interface.Writer.Layout(words, text.Style ?? App.Interface.Theme.Body!, box.Size.X - box.Padding.Across);
        return whole.LineCount <= lines && whole.Size.Y <= box.Size.Y - box.Padding.Down + 1;
    }

    /// <summary>Two people who talk side by side can be read.</summary>
    [Fact]
    public void What_people_say_is_half_as_wide_as_the_window_at_most()
    {
        var bubble = App.Templates.Make("screens/says", App.Interface.World);
        var text = bubble.GetBelow<Text>()!;
        var tooLong = DB.DialogInfoTable.All.Select(line => line.TalkID).Where(words =>
        {
            text.Words = words;
            App.Interface.Layout();
            return text.Box.Size.X > 540 - 56 || App.Interface.Writer.Layout(words, text.Style!).LineCount > 2;
        });
        Assert.Empty(tooLong.ToArray());
    }
}
