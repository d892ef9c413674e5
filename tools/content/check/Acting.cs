using Game.Data;

namespace Game.Content;

partial class DataCheck
{
    void Acting()
    {
        NeedRows<ActInfo>("the code names it", 126, 130, 131, 132);
        NeedRows<EffectInfo>("the code names it",
            [51, 52, .. Enumerable.Range(82, 12), 95, 96, 99, 100, 149, 150, 151, 154, 155, 156, 157, 158, 159, 161, 163]);
        foreach (var effect in data.EffectInfoTable.All)
        {
            Need(effect.Offset.Length == 3, effect, "Offset: x, y, z");
            Need(File.Exists(Path.Combine(effects, $"{effect.Resource}.txt")), effect,
                $"Resource: there is no effect \"{effect.Resource}\"");
            Need(effect.Lifetime is > 0 or -1, effect, "Lifetime: milliseconds, or -1 to stay");
        }
        foreach (var coin in data.CoinInfoTable.All)
            Need(File.Exists(Path.Combine(effects, $"{coin.DropEffect}.txt")), coin, $"DropEffect: there is no effect \"{coin.DropEffect}\"");
        foreach (var act in data.ActGroupInfoTable.All.Select(choice => data.ActInfoTable.FindByID(choice.ActID)).Distinct())
            if (act is { Categories: not 1 }) Need(clips.Contains(act.Resource), act, $"Resource: nobody can \"{act.Resource}\"");
        foreach (var scene in data.ActInfoTable.All.Where(act => act.Categories == 1)) Scene(scene);
        Talk();
        Reactions();
        foreach (var building in data.BuildingsInfoTable.All)
            if (Teaches(building)) Classes(building);
    }

    void Scene(ActInfo scene)
    {
        string file = Path.Combine(content, "timelines", scene.Resource + ".txt");
        Need(File.Exists(file), scene, $"Resource: there is no scene \"{scene.Resource}\" in content/timelines");
        if (!File.Exists(file)) return;
        foreach (string track in File.ReadLines(file).Where(line => line.StartsWith("Effect_")))
            Need(int.TryParse(track.Split('#')[0]["Effect_".Length..], out int effect) && data.EffectInfoTable.FindByID(effect) != null, scene,
                $"Resource: \"{scene.Resource}\" shows \"{track}\", which EffectInfo does not have");
    }

    void Talk()
    {
        foreach (int group in (int[])[16, 17, 18])
            NeedIn<DialogInfo>(data.DialogInfoTable.FindByGroupID(group).Count > 0,
                $"group {group} is missing: people say it after a tap");
        foreach (var line in data.DialogInfoTable.All)
        {
            Need(line.TalkID != "" && line.Time > 0, line, "TalkID, Time: nothing to read, or no time for it");
            Need(line.RandomStartTime >= 0 && line.RandomEndTime >= line.RandomStartTime, line,
                "RandomStartTime, RandomEndTime: it ends before it starts");
        }
    }

    void Reactions()
    {
        foreach (var target in Enum.GetValues<TouchTarget>())
            NeedIn<ReactionInfo>(data.ReactionInfoTable.FindByType(target) != null, $"nothing says what a tap on Type {target} does");
        NeedUnique(data.ReactionInfoTable.All, "Tag", row => row.Tag);
        foreach (var row in data.ReactionInfoTable.All.Where(row => row.Reaction != ""))
            foreach (string command in row.Reaction.Split('|'))
                Need(row.Type switch
                {
                    TouchTarget.studentRole or TouchTarget.teacherRole => command == "1",
                    TouchTarget.interactive => command == "4_1" || command is ['2', '_', .. var state] && int.TryParse(state, out int number) &&
                        data.AIInfoTable.GetAIGroup(AIGroup.Students).ContainsKey(number),
                    _ => false,
                }, row, $"Reaction: \"{command}\" is nothing that Type {row.Type} can do");
    }

    /// <summary>Whoever comes together in a class, there is a scene to play.</summary>
    void Classes(BuildingsInfo building)
    {
        var levels = LevelsOf(building.ID).ToArray();
        var scenes = data.TimelineInfoTable.FindByGroupID(building.WorkTimeline);
        for (int students = 1; students <= levels.Max(level => level.Num); students++)
            for (int masters = 1; masters <= levels.Max(level => level.MasterNum); masters++)
                if (!scenes.Any(scene => Fits(scene, students, masters)))
                {
                    Wrong(building, $"WorkTimeline: group {building.WorkTimeline} has no scene for {students} students, {masters} masters");
                    return;
                }
    }

    static bool Fits(TimelineInfo scene, int students, int masters) =>
        scene.Rate > 0
        && students >= scene.MinStudentNum && students <= scene.MaxStudentNum
        && masters >= scene.MinMasterNum && masters <= scene.MaxMasterNum;
}
