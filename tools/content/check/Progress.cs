using Game.Data;

namespace Game.Content;

partial class DataCheck
{
    /// <summary>How many numbers each has, itself included.</summary>
    static readonly Dictionary<StepEvent, int> StepEventLengths = new()
    {
        [StepEvent.Place] = 5, [StepEvent.Give] = 3, [StepEvent.CloseMasters] = 2, [StepEvent.Ask] = 3, [StepEvent.Tell] = 2,
        [StepEvent.OpenBuilding] = 1, [StepEvent.ClearScreen] = 1, [StepEvent.BringToBench] = 2, [StepEvent.Bring] = 2, [StepEvent.Gather] = 1,
    };

    void Progress()
    {
        Titles();
        Unlocks();
        Tutorial();
        Messages();
        Ranking();
    }

    void Titles()
    {
        var titles = data.TitleInfoTable.All;
        NeedSteps(titles, "ID", 1, row => row.ID);
        foreach (var title in titles)
        {
            Need(title.Name != "" && title.Icon != "" && title.HomeIcon != "", title, "Name, Icon, HomeIcon: none");
            Need(title.Quests.Length > 0 || title.ID == titles.Count, title,
                "Quests: without milestones there is no way to the next title");
            foreach (int quest in title.Quests)
                Need(data.MissionInfoTable.FindByID(quest)?.QuestType == TaskType.MilepostTask, title,
                    $"Quests: {quest} is no milestone");
        }
    }

    void Unlocks()
    {
        NeedRows<UnlockInfo>("the code asks when it opens",
            [.. Enumerable.Range(2, 6), .. Enumerable.Range(9, 7), .. Enumerable.Range(20, 11)]);
        foreach (var unlock in data.UnlockInfoTable.All)
        {
            Need(unlock.UnlockSystem == unlock.ID, unlock, "UnlockSystem: the same as ID");
            if (unlock.Scene != -1) NeedRow<SceneInfo>(unlock, "Scene", unlock.Scene);
            if (unlock.Title > 1) NeedRow<TitleInfo>(unlock, "Title", unlock.Title);
            int amounts = unlock.ID is 25 or 26 ? 2 : 0;
            Need(unlock.Special.Length >= amounts, unlock, $"Special: {amounts} numbers");
            Need(unlock.GuideGroup == 0 || data.GuideInfoTable.FindByGroupAndGroupFirst(unlock.GuideGroup, true) != null, unlock,
                $"GuideGroup: the tutorial has no group {unlock.GuideGroup}");
        }
        var lessons = data.UnlockInfoTable.All.Where(unlock => unlock.GuideGroup > 0 && (unlock.Honor > 0 || unlock.TotalStar > 0));
        NeedUnique(lessons, "GuideGroup, Honor, TotalStar: two lessons at once", unlock => (unlock.Honor, unlock.TotalStar));
    }

    void Tutorial()
    {
        foreach (var group in data.GuideInfoTable.All.GroupBy(step => step.Group))
        {
            var firsts = group.Where(step => step.GroupFirst).ToArray();
            Need(firsts.Length == 1, group.First(), $"GroupFirst: {firsts.Length} steps of group {group.Key} are the first");
            var left = group.ToDictionary(step => step.ID);
            for (var step = firsts.FirstOrDefault(); step != null; step = data.GuideInfoTable.FindByID(step.NextID))
                if (!left.Remove(step.ID))
                {
                    Wrong(step, "the group comes back to this step, or comes to it from another group");
                    break;
                }
            foreach (var step in left.Values) Wrong(step, "its group never comes to this step");
        }
        foreach (var step in data.GuideInfoTable.All)
        {
            Need(!(step.ShowTalk || step.TalkStr != "") || step.TextParms.Length == 2, step, "TextParms: x, y");
            bool sound = step.GuideMethod switch
            {
                GuideMethod.Button => GuideButtons.Has(step.Parms),
                GuideMethod.Building => step.Parms is [0 or 1] || step.Parms is [var house] && IsBuilding(house),
                GuideMethod.Camera => step.Parms is [_, (int)CameraGoal.NoMaster] or [_, (int)CameraGoal.Place, _, _] ||
                    step.Parms is [_, (int)CameraGoal.Building or (int)CameraGoal.Oldest, var goal] && IsBuilding(goal),
                GuideMethod.Wait => step.Parms is [> 0],
                GuideMethod.Film => step.Parms is [1],
                GuideMethod.Talk => step.Parms.Length <= 1,
                _ => false,
            };
            Need(sound, step, $"Parms: not what GuideMethod {step.GuideMethod} needs");
            Need(step.MaskSize is [] || step is { GuideMethod: GuideMethod.Talk, MaskSize: [> 0, > 0] }, step,
                "MaskSize: width, height, and only while she talks");
            Need(step.Animation is "" or "Idle" or "Nod" or "Doubt", step, $"Animation: nobody has seen her {step.Animation}");
            Need(step.Place == "" || File.Exists(Path.Combine(content, "screens", step.Place + ".xml")), step,
                $"Place: there is no screen {step.Place}");
            Event(step, "StartEvent", step.StartEvent);
            Event(step, "EndEvent", step.EndEvent);
        }
    }

    bool IsBuilding(int id) => data.BuildingsInfoTable.FindByID(id) != null;

    void Event(GuideInfo step, string field, string text)
    {
        foreach (var numbers in Entries(step, field, text, 1, 5))
        {
            var kind = (StepEvent)(int)numbers[0];
            if (StepEventLengths.GetValueOrDefault(kind) != numbers.Length)
            {
                Wrong(step, $"{field}: \"{text}\" is no event with its numbers");
                continue;
            }
            switch (kind)
            {
                case StepEvent.Place: Need(numbers[4] >= 1 && numbers[4] <= 4, step, $"{field}: a building turns 1 to 4 times"); break;
                case StepEvent.Give when numbers[1] > 3: NeedRow<ItemInfo>(step, field, numbers[1]); break;
                case StepEvent.Ask or StepEvent.Tell: foreach (var line in numbers[1..]) NeedRow<Language>(step, field, line); break;
                case StepEvent.BringToBench or StepEvent.Bring: NeedRow<StudentInfo>(step, field, numbers[1]); break;
            }
        }
    }

    void Messages()
    {
        NeedRows<HappenInfo>("the code names it", 90028, 90029, 99999);
        foreach (var message in data.HappenInfoTable.All)
        {
            Need(message.EventName != "" && message.EventContent != "" && message.ICON != "", message,
                "EventName, EventContent, ICON: none");
            NeedReward(message, "EventReward", message.EventReward ?? "", 1, 2, 3, 11);
            bool fits = (message.ID, message.CounterType, message.LeadToFunction) switch
            {
                (99999, _, var way) => way == MessageWay.Report,
                (_, MessageCause.Title, var way) => way is MessageWay.None or MessageWay.Titles,
                (_, MessageCause.YearEnd, var way) => way == MessageWay.YearEnd,
                (_, MessageCause.MidYear, var way) => way == MessageWay.MidYear,
                (_, _, var way) => way is MessageWay.None or MessageWay.Letter,
            };
            Need(fits, message, $"LeadToFunction: {message.LeadToFunction} cannot show CounterType {message.CounterType}");
            Need(message.CounterType != MessageCause.Graduates || message.Params >= 1, message, "Params: graduates to wait for");
            Need(message.CounterType != MessageCause.Title || message.Params >= 2 && message.Params <= data.TitleInfoTable.Count, message,
                $"Params: nobody comes to title {message.Params}");
            Need(message.CounterType != MessageCause.HonorLevel || message.Params >= 2 && message.Params <= settings.LevelLine, message,
                $"Params: nobody comes to honour level {message.Params}");
            if (message.CounterType == MessageCause.Tip)
            {
                foreach (int building in message.RelatedID) NeedRow<BuildingsInfo>(message, "RelatedID", building);
                Need(message.ParamsType == 0 || settings.EventTriggerTime.ContainsKey(message.ParamsType), message,
                    $"ParamsType: month {message.ParamsType} has no day for letters (Global.EventTriggerTime)");
            }
            if (message.CounterType is MessageCause.Tip or MessageCause.Land or MessageCause.Arrival)
                NeedRow<SceneInfo>(message, "Params", message.Params);
            if (message.CounterType is MessageCause.HonorLevel or MessageCause.Arrival)
                foreach (int school in message.RelatedID) NeedRow<SceneInfo>(message, "RelatedID", school);
            if (message.CounterType == MessageCause.Land)
                foreach (int level in message.RelatedID)
                    Need(data.MapInfoTable.FindBySceneID(message.Params).Any(area => area.LevelRequire == level), message,
                        $"RelatedID: school {message.Params} has no land of level {level}");
        }
    }

    void Ranking()
    {
        NeedSteps(data.GradeLevelInfoTable.All, "ID", 1, row => row.ID);
        foreach (var league in data.GradeLevelInfoTable.All)
        {
            Need(league.SelectionFactor.Length == 3, league, "SelectionFactor: buildings, teaching, life");
            Need(!league.Name.Contains('|'), league, "Name: | divides the words of a letter");
            var places = data.GradeInfoTable.All.Where(place => place.Level == league.ID).ToArray();
            Need(places.Length >= 2, league, "it needs two GradeInfo places at least");
            NeedSteps(places.Reverse(), "Rank", 1, place => place.Rank);
            long last = -1;
            foreach (var place in places)
            {
                long score = place.GradeScore.Sum(part => (long)part);
                Need(place.GradeScore.Length == 3 && score is >= 0 and <= int.MaxValue && score > last, place,
                    "GradeScore: buildings, teaching, life; higher for every better rank");
                Need(last >= 0 || score == 0, place, "GradeScore: the lowest place of a league asks for nothing");
                last = score;
            }
        }
        NeedIn<GradeInfo>(data.GradeInfoTable.FindByID(1)?.Level == 1, "row 1 is the lowest place of league 1");
        var leagues = data.GradeInfoTable.All.GroupBy(place => place.Level);
        NeedIn<GradeInfo>(leagues.Select(league => league.Count()).Distinct().Count() <= 1,
            "every league has the same number of places");
    }
}
