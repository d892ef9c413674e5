using Game.Traits;

namespace Game.World;

/// <summary>Where a building is in its life. <c>create</c> is in the hand or under construction for the first time.</summary>
public enum BuildingState { none, create = 2, editor = 4, built = 8 }

/// <summary>Something that stands in the school, with its row, its record in the save file, its ground, its seats and its numbers.</summary>
public abstract partial class BaseBuilding : Component, ISkill
{
    readonly AttributeData attributes = new();

    public BuildingsInfo Record { get; protected set; } = null!;

    /// <summary>The record in the save file.</summary>
    public BuildingData Data { get; protected set; } = null!;

    public BuildingState State { get; set; }
    public Footing Footing { get; protected set; } = null!;
    public BuildingPoint PointHandler { get; protected set; } = null!;

    public int Uid => Data.Id;
    public string BuildingName => Record.Name;

    /// <summary>The cell of its first corner, its middle, and its quarter turns from 1 to 4.</summary>
    public Vector2 BuildingPos => Footing.Cell;
    public Vector2 Center => Footing.Centre;
    public int BuildingRotate => Footing.Rotate;

    public int GroupId { get => Data.GroupId; set => Data.GroupId = value; }

    /// <summary>With its number, where others of its kind stand beside it.</summary>
    public string FullName =>
        BuildingMgr.Instance.GetNeighborBuild(Uid, Record.BuildingGroup, GroupId, true) == null ? BuildingName : $"{BuildingName} #{GroupId}";

    public int InvestLv { get => Data.InvestLv; set => Data.InvestLv = value; }

    public int BuildingLv
    {
        get => Data.Lv;
        set
        {
            Data.Lv = value;
            GameEventMgr.Instance.CallGameEvent(GameEventEnum.BuildLvUp, 1);
        }
    }

    public int StarLv
    {
        get => Data.StarLv;
        set
        {
            int old = Data.StarLv;
            Data.StarLv = value;
            if (value != old) Dispatcher.Instance.Dispatch(GameEventDefind.OnBuildStarLvUp, (Record.ID, value));
            GameEventMgr.Instance.CallGameEvent(GameEventEnum.BuildingStarUp, Math.Max(value - old, 0));
        }
    }

    // ---- what its level lets in ----

    public BuildUpgradeInfo? Level
    {
        get
        {
            var row = DB.BuildUpgradeInfoTable.FindByBuildIDAndLevel(Record.ID, Data.Lv);
            if (row == null) DebugMgr.Instance.LogError($"Building {Record.ID} has no level {Data.Lv}.");
            return row;
        }
    }

    public int GetRoomStudentNum() => Level?.Num ?? 0;
    public int GetRoomMasterNum() => Level?.MasterNum ?? 0;
    public int GetQueueNum() => Level?.QueueNum ?? 0;

    /// <summary>Masters without whom no class begins.</summary>
    public int GetClassMasterNum() => Level?.MasterRequired ?? 0;

    // ---- its numbers, which grow with its levels ----

    public List<SkillInfo> AllSkill { get; } = [];

    /// <summary>What skills make of the prices of its next level, in ten-thousandths.</summary>
    public Dictionary<BuffType, int> BuffData { get; } = new() { [BuffType.BuildLvUpMoneyFix] = Share, [BuffType.BuildLvUpMedalFix] = Share };

    /// <summary>The honour that came with it and its levels, and goes with it. Special buildings belong to all schools and leave theirs.</summary>
    public BigInteger Standing =>
        Record.TypeFlag == TypeFlag.Special ? 0 : attributes.GetAttriButeData(AttributeEnum.Evaluation, AttributeDataType.BaseValue);

    /// <summary>Each level adds its gains to those before it.</summary>
    public void AttributeInit()
    {
        attributes.Clear();
        for (int level = 1; level <= BuildingLv; level++)
            if (DB.BuildUpgradeInfoTable.FindByBuildIDAndLevel(Record.ID, level) is { } row) Gain(row);
    }

    public void Gain(BuildUpgradeInfo level)
    {
        foreach (var (id, value) in level.Gains) AttributeMgr.Instance.CacAttribute(this, id, value);
    }

    public void SetAttriButeData(AttributeEnum attribute, AttributeDataType part, CalculateType calculate, BigInteger value) =>
        attributes.SetAttriButeData(attribute, part, calculate, value);

    /// <summary>With what all buildings of its kind have.</summary>
    public BigInteger GetAttriButeData(AttributeEnum attribute, AttributeDataType part) =>
        attributes.GetAttriButeData(attribute, part) + OfKind.GetAttriButeData(attribute, part);

    public BigInteger Base(AttributeEnum attribute) => GetAttriButeData(attribute, AttributeDataType.BaseValue);

    AttributeData OfKind => field ??= GlobalAttriBute.Instance.PartialAttribute(Record.BuildingType);

    /// <summary>The whole value, with what holds for everybody, in ten-thousandths.</summary>
    BigInteger GetBuildAllAttriBute(AttributeEnum attribute)
    {
        var school = GlobalAttriBute.Instance.GlobalData;
        return Both(AttributeDataType.BaseValue) * (Share + Both(AttributeDataType.PercentValue)) +
            Both(AttributeDataType.AddValue) * Share;

        BigInteger Both(AttributeDataType part) => GetAttriButeData(attribute, part) + school.GetAttriButeData(attribute, part);
    }

    /// <summary>How many students it can take in a minute, in ten-thousandths of one: its seats, by the time for which one is taken.</summary>
    public BigInteger StudentEfficiency
    {
        get
        {
            var time = (int)GlobalSetting.TimeOrderParam + Base(AttributeEnum.WorkTime);
            return time > 0 ? GetRoomStudentNum() * 60 * Share / time : 0;
        }
    }

    /// <summary>In cells.</summary>
    public float GetBuildRadius() => (float)GetBuildAllAttriBute(AttributeEnum.BuildRadius) / Share;

    /// <summary>How many of ten thousand follow.</summary>
    public int GetBuildPullPercent() => (int)(GetBuildAllAttriBute(AttributeEnum.BuildPullPercent) / Share);

    /// <summary>Whether the nearest corner of another building lies within its radius.</summary>
    public bool Reaches(BaseBuilding other)
    {
        var corner = Vector2.Abs(other.Center - Center) - other.Footing.Size / 2;
        return corner.Length() <= GetBuildRadius();
    }
}
