using System.Numerics;
using Engine;
using Game.Core;
using Game.Data;

namespace Game.World;

/// <summary>Where a building is in its life. <c>create</c> is in the hand or under construction for the first time.</summary>
public enum BuildingState { none, create = 2, editor = 4, built = 8 }

/// <summary>Something that stands in the school, with its row, its record in the save file, its ground and its seats.</summary>
public abstract partial class BaseBuilding : Component
{
    public BuildingsInfo Record { get; protected set; } = null!;

    /// <summary>The record in the save file. Whoever changes it asks the profile to save.</summary>
    public BuildingData Data { get; protected set; } = null!;

    public BuildingState State { get; set; }
    public Footing Footing { get; protected set; } = null!;
    public BuildingPoint PointHandler { get; protected set; } = null!;

    public int Uid => Data.Id;
    public string BuildingName => Record.Name;

    /// <summary>What it is for. A school may have its own words for it: text 21001 is building 1001 in the second one.</summary>
    public string Description =>
        DB.LanguageTable.FindByID(10_000 * (SceneMgr.Instance.SceneId - 1000) + Record.ID)?.Value ?? Record.Description;

    /// <summary>The cell of its first corner, its middle, and its quarter turns from 1 to 4.</summary>
    public Vector2 BuildingPos => Footing.Cell;
    public Vector2 Center => Footing.Centre;
    public int BuildingRotate => Footing.Rotate;

    public int GroupId { get => Data.GroupId; set => Data.GroupId = value; }
    public int InvestLv { get => Data.InvestLv; set => Data.InvestLv = value; }

    public int BuildingLv
    {
        get => Data.Lv;
        set
        {
            Data.Lv = value;
            RefreshStudentEfficiency();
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

    protected static MemoryDatabase DB => TableManager.Instance.DB;

    /// <summary>How many students it can take in a while.</summary>
    public BigInteger StudentEfficiency { get; protected set; }

    protected abstract void RefreshStudentEfficiency();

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
}
