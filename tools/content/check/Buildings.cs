using System.Globalization;
using System.Numerics;
using Game.Data;

namespace Game.Content;

partial class DataCheck
{
    void Buildings()
    {
        NeedRows<BuildingsInfo>("the code names it", 1001, 2008, 3007);
        foreach (var building in data.BuildingsInfoTable.All)
        {
            Building(building);
            Levels(building);
        }

        NeedSteps(data.PriceFixInfoTable.All, "ID", data.PriceFixInfoTable.FindByID(0) == null ? 1 : 0, row => row.ID);
        foreach (var factors in data.PriceFixInfoTable.All)
        {
            Need(factors.AssissBuilding >= 1 && factors.AssissBuilding % 1 == 0, factors,
                "AssissBuilding: a whole factor of 1 at least");
            Need(factors.NextID > 0 || factors.ID == 0, factors, "NextID: the next master would come for nothing");
            foreach (int id in tables[typeof(BuildingsInfo)].Keys.Except(factors.Condition.Keys))
                Wrong(factors, $"Condition: building {id} is missing, so the next one is no dearer");
        }
    }

    void Building(BuildingsInfo building)
    {
        Need(building.BuildingType != BuildingType.None, building, "BuildingType: none");
        Need(building.Name != "", building, "Name: none");
        Need(building.Order == 0 || building.Description != "" && building.Icon != "", building,
            "Description, Icon: the catalogue shows them");
        Need(building.TileX > 0 && building.TileX % 4 == 0 && building.TileZ > 0 && building.TileZ % 4 == 0, building,
            "TileX, TileZ: multiples of 4");
        int corners = building.OccupyPos.Length;
        Need(corners > 0 && corners % 2 == 0 && corners == building.OccupySize.Length, building,
            "OccupyPos, OccupySize: two numbers for each rectangle");
        Need(building.BuildingType != BuildingType.Reception || building.Order == 0, building,
            "Order: a school has one front desk, and nobody builds another");
        Need(building.SharedArea.Length % 5 == 0, building, "SharedArea: five numbers for each strip");
        Need(building.SharedArea.Chunk(5).All(strip => strip[^1] == 1), building,
            "SharedArea: the last of five is 1; the place says already on which side the strip lies");
        Need(building.TypeFlag == TypeFlag.Special == (building.FunctionType == FunctionType.Special), building,
            "TypeFlag and FunctionType: both are Special, or none");
        if (building.SceneUnlock != -1) NeedRow<SceneInfo>(building, "SceneUnlock", building.SceneUnlock);
        if (building.FunctionType == FunctionType.Teaching)
            Need(building.CourseType is [var type, var subType]
                && data.CourseInfoTable.FindByCourseTypeAndCourseSubType(type, subType) != null, building,
                    "CourseType: there is no such CourseInfo");

        var limits = Entries(building, "AvailableNum", building.AvailableNum, 2, 2);
        Need(limits.Count > 0 || building.Order == 0, building, "AvailableNum: it could never be built");
        Need(limits.DistinctBy(limit => limit[0]).Count() == limits.Count, building, "AvailableNum: the same honour twice");
        Need(building.TitleUnlockNumber.Count > 0 || building.Order == 0, building, "TitleUnlockNumber: it could never be built");
    }

    static bool Teaches(BuildingsInfo building) =>
        building.FunctionType is FunctionType.Teaching or FunctionType.Exam or FunctionType.Graduation;

    void Levels(BuildingsInfo building)
    {
        var levels = LevelsOf(building.ID).OrderBy(level => level.Level).ToArray();
        if (levels.Length == 0)
        {
            Wrong(building, "it has no BuildUpgradeInfo levels");
            return;
        }
        NeedSteps(levels, "Level", 1, level => level.Level);
        Models(building, levels);
        var first = levels[0];
        Need(first.FurnitureLevels != "", first, "FurnitureLevels: the first level brings the model");
        if (building.FunctionType == FunctionType.Special)
            Need(levels.Length == building.MaxStar + 1, building, $"MaxStar: {levels.Length} levels make {levels.Length - 1} stars");
        if (Teaches(building)) Need(first.Gains.GetValueOrDefault((int)AttributeEnum.WorkTime) >= 1, first, "Gains: a class takes time (8)");
        foreach (var level in levels) Level(building, level);
        foreach (var (level, next) in levels.Zip(levels.Skip(1)))
            Need(next.StarLevel == level.StarLevel + (level.Invest == level.InvestLimit ? 1 : 0), next,
                "StarLevel: a star comes after the level whose Invest is its InvestLimit, and nowhere else");
    }

    void Level(BuildingsInfo building, BuildUpgradeInfo level)
    {
        bool special = building.FunctionType == FunctionType.Special;
        Need(level.Appearance != "", level, "Appearance: none");
        Need(level.Gains.ContainsKey((int)AttributeEnum.Evaluation), level, "Gains: the construction score (99) is missing");
        Need(special || level.InvestLimit >= 1 && level.Invest >= 0 && level.Invest <= level.InvestLimit, level,
            "Invest: it runs from 0 to InvestLimit, which is 1 at least");
        if (Teaches(building))
            Need(level is { Num: >= 1, QueueNum: >= 1, MasterRequired: >= 1 } && level.MasterRequired <= level.MasterNum, level,
                "Num, QueueNum, MasterNum, MasterRequired: no class could be held");
        if (building.FunctionType is FunctionType.Special or FunctionType.Playful)
            Need(level.Num >= 1 && level.QueueNum >= 1, level, "Num, QueueNum: nobody would choose it");
        if (building.BuildingType == BuildingType.Lounge)
            Need(level.Num >= 1 && level.MasterNum == level.Num, level, "MasterNum: as many as Num");
        if (building.BuildingType == BuildingType.Reception) Need(level.QueueNum >= 1, level, "QueueNum: nobody could wait");
        Need(!special || level.UpgradeCost.Count > 0, level, "UpgradeCost: a special building costs something");
        foreach (int kind in level.UpgradeCost.Keys.Where(kind => kind > 3))
        {
            NeedRow<ItemInfo>(level, "UpgradeCost", kind);
            Need(data.ShopInfoTable.FindByType(ShopType.Goods).Any(offer => offer.Items == kind), level, $"UpgradeCost: nobody sells {kind}");
        }
        bool seesPassers = building is { GetRoleRadius: > 0, PullRate: > 0 };
        foreach (int skill in level.Skills)
            Need(seesPassers || data.BaseSkillInfoTable.FindByID(skill)?.CastType is not (CastType.StudentsNear or CastType.MastersNear), level,
                $"Skills: {skill} is for whoever passes by, and without GetRoleRadius and PullRate it sees nobody");
        Payment(building, level);
        Changes(level);
    }

    void Payment(BuildingsInfo building, BuildUpgradeInfo level)
    {
        string[] parts = level.Params.Split(';');
        if (building.BuildingType == BuildingType.InsideObject_4)
            Need(parts.Length == 3 && int.TryParse(parts[0], out _) && Decimal(parts[1]) is { } least && Decimal(parts[2]) >= least, level,
                "Params: \"coins;least;most\"");
        if (building.BuildingType == BuildingType.InsideObject_1)
            Need(parts.Length == 4 && parts.All(part => BigInteger.TryParse(part, out _)) && parts[3] != "0", level,
                "Params: \"a;b;seconds;coins\"");
    }

    static decimal? Decimal(string text) => decimal.TryParse(text, CultureInfo.InvariantCulture, out decimal number) ? number : null;

    void Changes(BuildUpgradeInfo level)
    {
        foreach (var change in Entries(level, "StarUpDetail", level.StarUpDetail, 3, 5))
        {
            int[] texts = (StarChange)(int)change[0] switch
            {
                StarChange.Number when change.Length == 5 => [1, 4],
                StarChange.Words when change.Length == 4 => [1, 2, 3],
                StarChange.New when change.Length == 3 => [1, 2],
                StarChange.Skill when change.Length == 4 => [1],
                _ => [],
            };
            Need(texts.Length > 0, level, $"StarUpDetail: \"{string.Join(',', change)}\" has no known form");
            foreach (int text in texts) NeedRow<Language>(level, "StarUpDetail", change[text]);
            if (change is [_, _, var skill, _] && change[0] == (int)StarChange.Skill) NeedRow<BaseSkillInfo>(level, "StarUpDetail", skill);
        }
    }
}
