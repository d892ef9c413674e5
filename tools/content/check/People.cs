using Game.Data;

namespace Game.Content;

partial class DataCheck
{
    const int RandomName = 99999, OwnName = 99998;
    const int OnOffer = 4;                            // masters who look for work at a time

    void People()
    {
        double dearest = data.BuildingsInfoTable.All.Where(Teaches)
            .Select(hall => LevelsOf(hall.ID).Sum(level => (double)level.Gains.GetValueOrDefault((int)AttributeEnum.MasterPhysical))).DefaultIfEmpty().Max();
        foreach (var master in data.MasterInfoTable.All)
        {
            Name(master, master.FirstName, master.LastName, mayKeepName: true);
            Need(master.HPWarning is [>= 0 and var tired, var rested] && tired < rested && rested <= master.Phy, master,
                "HPWarning: tired, rested, and neither above Phy");
            Need(master.HPWarning is not [var least, ..] || least + 1 >= dearest, master,
                $"HPWarning: a class takes {dearest} stamina, and whoever has less must be tired");
            Rolls(master, master.Random, master.SkillNum, master.RandomSkills);
            Need(master.Icon != "", master, "Icon: none");
            Figure(master, master.Prefab);
            if (master.Type is MasterPool.Default or MasterPool.Normal)
                Need(master.Price > 0, master, "Price: whoever can be hired costs something");
        }
        foreach (var (pool, places) in ((MasterPool, int)[])[(MasterPool.Default, 1), (MasterPool.Normal, 3)])
        {
            int known = data.MasterInfoTable.FindByType(pool).Count(master => master is { Rate: > 0, TitleUnlock: <= 1, HonorLevel.IsZero: true });
            NeedIn<MasterInfo>(known > places,
                $"{places} of Type {pool} are on offer at a time, and {known} known at the start: nobody new could come");
        }
        foreach (var title in data.TitleInfoTable.All)
        {
            int masters = data.MasterInfoTable.All.Count(
                master => master is { Type: MasterPool.Default or MasterPool.Normal, Rate: > 0 } && master.TitleUnlock <= title.ID);
            int needed = BedsAt(title.ID) + OnOffer;
            NeedIn<MasterInfo>(masters >= needed,
                $"nobody is there twice, so title {title.ID} needs {needed} masters to choose from, not {masters}");
        }

        foreach (var student in data.StudentInfoTable.All) Student(student);
        foreach (var skill in data.BaseSkillInfoTable.All) Skill(skill);
        foreach (var bond in data.FettersInfoTable.All)
        {
            Need(bond.FettersID == bond.ID, bond, "FettersID: the same as ID");
            Need(bond.GroupID.Length > 1, bond, "GroupID: two skills at least make a bond");
            Need(bond.FettersBuild == 0 || bond.GroupID.Contains(bond.FettersBuild), bond, "FettersBuild: no member of GroupID");
        }
        foreach (var helper in data.CommercialFunctionInfoTable.All)
            Need(helper.ID is 1 or 2, helper, "ID: the game keeps the time of two helpers, and a third would take the second's");
        Attributes();
        Learning();
    }

    /// <summary>Masters who can live in the school at a title, if the player builds everything for them.</summary>
    int BedsAt(int title)
    {
        int beds = 0;
        foreach (var house in data.BuildingsInfoTable.All.Where(house => house.FunctionType == FunctionType.Masters))
        {
            int houses = house.TitleUnlockNumber.Where(allowed => allowed.Key <= title).Select(allowed => allowed.Value)
                .DefaultIfEmpty().Max();
            beds += houses * data.BuildUpgradeInfoTable.All.Where(level => level.BuildID == house.ID && level.TitleUnlock <= title)
                .Select(level => level.Num).DefaultIfEmpty().Max();
        }
        return beds;
    }

    void Figure(IRow row, string name) => Need(name == "" || figures.Contains(name), row, $"Prefab: nobody in looks.txt is called \"{name}\"");

    void Name(IRow row, int first, int last, bool mayKeepName = false)
    {
        if (first == RandomName || mayKeepName && first == OwnName) return;
        NeedRow<Language>(row, "FirstName", first);
        NeedRow<Language>(row, "LastName", last);
    }

    void Rolls(IRow row, Dictionary<int, string> random, int skillCount, Dictionary<int, int> skills)
    {
        foreach (var (attribute, range) in random)
            Need(Numbers(range.Replace('|', ',')) is [var least, var bound] && least <= bound, row,
                $"Random: \"{range}\" of {attribute} is not \"least|bound\"");
        Need(skills.Values.Count(weight => weight > 0) >= skillCount, row,
            $"RandomSkills: fewer than SkillNum ({skillCount}) can be drawn");
    }

    void Student(StudentInfo student)
    {
        Name(student, student.FirstName, student.LastName);
        Figure(student, student.Prefab);
        Rolls(student, student.Random, student.SkillNum, student.RandomSkills);
        Need(student.Attr.GetValueOrDefault(10) > 0, student, "Attr: without time to wait (10), everybody gives up at once");
        Need(student.FullParam.Keys.Any(student.Random.ContainsKey), student, "FullParam: no rolled attribute counts in the exam");
        NeedKeys(student, "TestPoint", student.TestPoint.Keys);
        foreach (int rarity in data.SceneInfoTable.FindByID(student.SceneID)?.TeacherRank.Keys.ToArray() ?? [])
        {
            var master = data.MasterInfoTable.FindByRareAndProfessionAndSubProfession(rarity, student.Profession, student.SubProfession);
            Need(master != null, student, $"it may become a master of rarity {rarity} in its profession, but MasterInfo has none");
        }
    }

    /// <summary>The keys are 0, 1, 2 and on.</summary>
    void NeedKeys(IRow row, string field, ICollection<int> keys) =>
        Need(keys.Count > 0 && keys.Order().SequenceEqual(Enumerable.Range(0, keys.Count)), row,
            $"{field}: the keys are 0, 1, 2 and on");

    void Skill(BaseSkillInfo skill)
    {
        Need(skill.Name != "" && skill.Desc != "", skill, "Name, Desc: none");
        if (skill.EffectsID is not (0 or 500)) NeedRow<EffectInfo>(skill, "EffectsID", skill.EffectsID);
        int numbers = NumbersOf(skill.EffectType);
        Need(skill.EffectArgs.Length >= numbers, skill, $"EffectArgs: {skill.EffectType} wants {numbers}");
        bool comesAgain = skill.EffectType is SkillEffect.CoinsInShop or SkillEffect.CoinsNear or SkillEffect.TalentsInShop or SkillEffect.TalentSharesInShop;
        Need(!comesAgain || skill.EffectParam is [> 0, ..], skill, "EffectParam: after how many milliseconds again?");
        bool isSure = skill.CastType is CastType.Always or CastType.AtMoment or CastType.BuildingsAnywhere;
        Need(isSure || skill.Rate > 0, skill, "Rate: it would never act");
        bool isForBuildings = skill.CastType is CastType.BuildingsNear or CastType.BuildingsAnywhere;
        Need(!isForBuildings || skill.TargetType.Length > 0, skill, "TargetType: it is for no building");
        bool isSetOff = skill.CastType is CastType.ByChance or CastType.AtMoment;
        Need(!isSetOff || skill.Args.Count == 0 || skill.CounterType != SkillLimit.None, skill,
            "CounterType: its Args would add up for ever");
        foreach (var (id, value) in skill.Args)
        {
            if (data.AttributeInfoTable.FindByID(id) is not { } attribute) continue;
            Need(attribute.CalculateType != CalculateType.KeepsLarger, skill, $"Args: {id} keeps the larger value, so it could not be taken back");
            Need(attribute is not { Type: AttributeEnum.Medal, ValueType: AttributeDataType.PercentValue } || value % 10_000 == 0, skill,
                $"Args: most students bring one or two medals, and {id} gives a part of that, which is nothing");
        }
        foreach (var (kind, text) in skill.Condition.Where(condition => condition.Key != (int)SkillMeasure.None))
        {
            int[]?[] parts = [.. text.Split('-').Select(part => Numbers(part.Replace('|', ',')))];
            bool sound = parts is [[>= 0 and <= 5], [_], [_]] or [[6], not null, not null];
            Need(sound, skill, $"Condition: \"{text}\" of {kind} is not \"comparison-argument-value\"");
        }
    }

    /// <summary>By how many numbers the game reckons what a skill does.</summary>
    static int NumbersOf(SkillEffect effect) => effect switch
    {
        SkillEffect.Attributes or SkillEffect.CallsGraduates or SkillEffect.CallsLeavers => 0,
        SkillEffect.Spending or SkillEffect.Course or SkillEffect.RaisesTalents or SkillEffect.Marks or SkillEffect.UpgradePrice => 2,
        SkillEffect.TalentSharesInShop => 6,
        _ => 1,
    };

    void Attributes()
    {
        NeedRows<AttributeInfo>("the code names it", 1, 2, 4, 8, 9, 10, 17, 22, 99, 101, 103, 104, 105, 10017, 10105, 200022);
        foreach (var attribute in data.AttributeInfoTable.All)
        {
            int id = (int)attribute.ValueType * 100_000 + (int)attribute.EffectType * 10_000 + (int)attribute.Type;
            Need(attribute.EffectType >= AttributeScope.Buildings || attribute.ID == id, attribute,
                $"ID: by its ValueType, EffectType and Type it is {id}");
            if (attribute.unit != 0) NeedRow<Language>(attribute, "unit", attribute.unit);
            if (attribute.EffectType != AttributeScope.Buildings) continue;
            foreach (int building in attribute.BuildingIDs) NeedRow<BuildingsInfo>(attribute, "BuildingIDs", building);
        }
    }

    void Learning()
    {
        NeedSteps(data.CourseInfoTable.All, "ID", 1, row => row.ID);
        foreach (var course in data.CourseInfoTable.All)
        {
            Need(course.CourseType is >= 0 and <= 3 && course.CourseSubType is >= 0 and <= 3, course,
                "CourseType, CourseSubType: 0 to 3, or the profile does not show it");
            NeedRow<AttributeInfo>(course, "CourseID", course.CourseID);
        }

        var mastery = data.WuGongLevelInfoTable.All;
        NeedSteps(mastery, "ID", 1, row => row.ID);
        NeedIn<WuGongLevelInfo>(mastery.Count > 1 && mastery.First.Exp == 0 && mastery.Last.Exp == int.MaxValue,
            "Exp begins at 0 and ends out of reach, at 2147483647");
        for (int i = 1; i < mastery.Count; i++) Need(mastery[i].Exp > mastery[i - 1].Exp, mastery[i], "Exp: it does not rise");

        NeedSteps(data.AnnounceInfoTable.All, "Level", 1, row => row.Level);
        foreach (var level in data.AnnounceInfoTable.All)
        {
            Need(level.StudentRefresh > 0, level, "StudentRefresh: the level brings nobody");
            Need(level.WaveNum.Count > 0 && level.WaveNum.All(wave => wave is { Key: > 0, Value: > 0 }), level,
                "WaveNum: sizes and weights above 0");
            Need(level.WaveNum.SequenceEqual(data.AnnounceInfoTable.All.First.WaveNum), level,
                "WaveNum: not that of the first level, so others come than the pages say");
            Need(level.Price == 0 || level.Medal == 0, level, "Price, Medal: the screen shows only one of the two");
        }
        if (data.AnnounceInfoTable.FindByLevel(1) is { WaveNum.Count: > 0 } start)
        {
            float students = start.StudentRefresh * start.WaveNum.Sum(wave => wave.Key * wave.Value) / start.WaveNum.Values.Sum();
            foreach (var school in data.SceneInfoTable.All)
                Need(students * (float)school.GlobalData.GetValueOrDefault((int)AttributeEnum.EnterPercent) / 10_000 >= 1, school,
                    "GlobalData: with chance 101, less than one student a minute enters at the start, which counts as no income");
        }
        NeedSteps(data.FlushedTable.All, "ID", 1, row => row.ID);
    }
}
