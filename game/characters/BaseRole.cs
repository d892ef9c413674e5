using Game.Traits;
using Game.World;

namespace Game.Characters;

public enum RoleType { Student, Teacher }

/// <summary>What somebody is at. Orders set it, and decisions and other people's choices go by it.</summary>
public enum RoleState { born = 1, moving, lineUp, ready, working, shopping, endWorking, buildingRemove, leave, isReady, studentToTeacher }

/// <summary>
/// Somebody of the school: who it is and how it is doing. It lives with or without a body to be seen. The other parts of this class
/// tell where it is, what others can ask of it, and what it has earned.
/// </summary>
public abstract partial class BaseRole : ISkill, IAITarget
{
    readonly AttributeData attributes = new();
    /// <summary>Itself alone, for sums that are made for several people.</summary>
    private protected readonly BaseRole[] me;

    protected BaseRole(RoleType type, RoleLocalData info)
    {
        RoleType = type;
        RoleInfo = info;
        me = [this];
        Swiftness = 0.9f + info.Id % 20 / 100f;
        arrival = new(Arrive);
        descent = new(ComeDown);
        results = new(ShowExpChange);
        income = new(ShowCoinChange);
        cheer = new(GoOn);
        orderHandler = new(this);
    }

    public RoleType RoleType { get; }

    /// <summary>Name, kind, marks and what has come of the years at school. A master's is the one in the save file.</summary>
    public RoleLocalData RoleInfo { get; }

    /// <summary>What is seen of it, if somebody looks.</summary>
    public IBody? Body { get; set; }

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

    /// <summary>What it plays (a group of ActGroupInfo), on the way or on the spot; 0 is nothing but standing or walking.</summary>
    public int ActGroup { get; internal set; }

    /// <summary>Counts the movements that it was told to make: each is drawn anew.</summary>
    internal int Acts { get; set; }

    /// <summary>Some walk faster than others.</summary>
    public float Swiftness { get; }

    public Dictionary<BuffType, float> BuffData { get; } = new() { [BuffType.MoveSpeed] = 1, [BuffType.MoneyFix] = 1 };

    // ---- numbers and skills ----

    public List<SkillInfo> AllSkill { get; } = [];
    public BigInteger GetAttriButeData(AttributeEnum attribute, AttributeDataType part) => attributes.GetAttriButeData(attribute, part);

    public void SetAttriButeData(AttributeEnum attribute, AttributeDataType part, CalculateType calculate, BigInteger value) =>
        attributes.SetAttriButeData(attribute, part, calculate, value);

    /// <summary>Has a step of its way reckoned and booked.</summary>
    internal BigInteger Settle(CountType type, BuildingItem? building = null) =>
        RoleManager.Instance.Settlement.Computer(type, building, me, null);

    /// <summary>Leaves the school for good. What it has earned stays there.</summary>
    internal void End()
    {
        if (CoinData != null) ShowCoinChange();
        results.Stop();
        cheer.Stop();
        orderHandler.End();
        Living = false;
    }
}
