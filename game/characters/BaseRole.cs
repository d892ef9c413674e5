using System.Numerics;
using Game.Data;
using Game.Traits;
using Game.World;

namespace Game.Characters;

public enum RoleType { Student, Teacher }

/// <summary>What somebody is at. Orders set it, and decisions and other people's choices go by it.</summary>
public enum RoleState { born = 1, moving, lineUp, ready, working, shopping, endWorking, buildingRemove, leave, isReady, studentToTeacher }

/// <summary>What a building does to people for a while, as a factor.</summary>
public enum BuffType { MoveSpeed, MoneyFix }

/// <summary>Somebody of the school: who it is, how it is doing and where it stands. It lives with or without a body to be seen.</summary>
public abstract partial class BaseRole(RoleType type, RoleLocalData info) : ISkill, IAITarget
{
    readonly AttributeData attributes = new();

    public RoleType RoleType => type;

    /// <summary>Name, kind, marks and what has come of the years at school. A master's is the one in the save file.</summary>
    public RoleLocalData RoleInfo => info;

    /// <summary>False from the moment on when it has left the school.</summary>
    public bool Living { get; internal set; } = true;

    /// <summary>A <see cref="RoleState"/>.</summary>
    public int State { get; set; }

    /// <summary>Stamina.</summary>
    public int HP { get; set => field = Math.Clamp(value, 0, MaxHP); }
    public int MaxHP { get; protected init; }

    /// <summary>Exams taken.</summary>
    public int AssessmentTimes { get; set; }

    /// <summary>Seconds that its visit to a shop takes.</summary>
    public float ShoopingTime { get; internal set; }

    public Dictionary<BuffType, float> BuffData { get; } = new() { [BuffType.MoveSpeed] = 1, [BuffType.MoneyFix] = 1 };

    /// <summary>Earned in the house that it has just left; to be thrown to the ground when it is outside.</summary>
    public (BuildingItem Building, BigInteger Coin, BigInteger Honor)? CoinData { get; set; }

    /// <summary>Something that it has learnt, and how much it has just added to it; to be shown over its head when it is outside.</summary>
    public (BigInteger Value, BigInteger Gain)? ComputerData { get; set; }

    // ---- numbers and skills ----

    public List<SkillInfo> AllSkill { get; } = [];
    public int GetAttriEntityId() => info.Id;
    public void AttributeInit() => attributes.Clear();
    public BigInteger GetAttriButeData(AttributeEnum attribute, AttributeDataType part) => attributes.GetAttriButeData(attribute, part);

    public void SetAttriButeData(int dataEnum, int dataType, int calculateType, BigInteger value) =>
        attributes.SetAttriButeData(dataEnum, dataType, calculateType, value);
}
