using Game.Characters;
using Game.Traits;
using Game.World;

namespace Game.Economy;

/// <summary>
/// What every step of the school's day brings, takes and lasts, from the gate to the farewell. The files of this class follow the students'
/// way; each formula can be checked with a pencil against the tables.
/// <para>
/// All sums are made alike: what some bring (<c>Base</c>), so many percent more (<c>Percent</c>), and what comes on top (<c>Added</c>). Who
/// counts differs from step to step. Before anything is added up, everybody who takes part may set off the skills for this moment
/// (<c>SetOff</c>); most of them end with it (<c>Done</c>).
/// </para>
/// </summary>
public sealed partial class GameDataMgr : SchoolMgr<GameDataMgr>, ISettlement
{
    const float WageTime = 60;

    /// <summary>What titles, skills and gifts have changed for everybody.</summary>
    readonly AttributeData school = GlobalAttriBute.Instance.GlobalData;
    readonly SceneInfo scene = SceneMgr.Instance.Row;
    readonly List<SkillInfo> launched = [];           // in the step that is being reckoned

    static RandomMgr Luck => RandomMgr.Instance;
    static List<BuildingItem> Classrooms => BuildingMgr.Instance.GetBuildingsByTypeFlag(TypeFlag.Classroom);

    public override void Init()
    {
        RoleManager.Instance.Settlement = this;
        ClockMgr.Instance.Every(WageTime, PayWages, ClockType.fixdUpdate);
    }

    /// <summary>Reckons a step, books what it brings, and answers with its number: a chance, seconds, stamina, or 1 for yes.</summary>
    public BigInteger Computer(
        CountType step, BuildingItem? building, IReadOnlyList<BaseRole>? students, IReadOnlyList<BaseRole>? masters) => step switch
    {
        CountType.Born => Happens(EnrolmentChance(students!)),
        CountType.GetBuild => ShoppingChance(students!),
        CountType.Line => Reckon(AttributeEnum.WaitTime, CastTrigger.None, students, null),
        CountType.Enter => Enrol(students!),
        CountType.StartWork => Reckon(AttributeEnum.WorkTime, CastTrigger.StartWork, students, masters, building),
        CountType.GetPhy => Effort(students, masters, building!),
        CountType.EndWork => EndLesson(building!, students!, masters!),
        CountType.StartShopping => Reckon(AttributeEnum.ShoppingTime, CastTrigger.StartShopping, students, null, building),
        CountType.Shopping => Shop(building!, students!, masters),
        CountType.Assessment => PassesExam((StudentRole)students![0]),
        CountType.GetToAssessmentPrecent => IsReadyForExam((StudentRole)students![0]),
        CountType.Rest => Reckon(AttributeEnum.MasterPhysical, CastTrigger.None, null, null, building, school),
        CountType.Finish => Graduate(building!, students!, masters),
        CountType.Out => Leave(students![0]),
        CountType.Move => Walk(building, students!),
        _ => 0,
    };

    /// <summary>Every minute everybody gets their wages, as far as the coins go. What is missing is not owed.</summary>
    void PayWages()
    {
        BigInteger total = 0;
        foreach (var master in AbilityMasterMgr.Instance.AmList) total += master.GetMasterWages();
        var purse = User.Coin;
        User.Coin -= total;
        ManagementDataMgr.Instance.SetData(Figure.Wages, purse - User.Coin);
    }

    // ---- how sums are made ----

    static BigInteger Total(BigInteger basis, BigInteger percent, BigInteger added) => basis * (Share + percent) / Share + added;

    static BigInteger Base(IAttribute who, AttributeEnum what) => who.GetAttriButeData(what, AttributeDataType.BaseValue);
    static BigInteger Percent(IAttribute who, AttributeEnum what) => who.GetAttriButeData(what, AttributeDataType.PercentValue);
    static BigInteger Added(IAttribute who, AttributeEnum what) => who.GetAttriButeData(what, AttributeDataType.AddValue);

    static BigInteger Base(IReadOnlyList<BaseRole>? people, AttributeEnum what) => SumOf(people, what, AttributeDataType.BaseValue);
    static BigInteger Percent(IReadOnlyList<BaseRole>? people, AttributeEnum what) => SumOf(people, what, AttributeDataType.PercentValue);
    static BigInteger Added(IReadOnlyList<BaseRole>? people, AttributeEnum what) => SumOf(people, what, AttributeDataType.AddValue);

    static BigInteger SumOf(IReadOnlyList<BaseRole>? people, AttributeEnum what, AttributeDataType part)
    {
        BigInteger sum = 0;
        for (int i = 0; i < people?.Count; i++) sum += people[i].GetAttriButeData(what, part);
        return sum;
    }

    /// <summary>The sum that most steps want: what people bring, and with some steps what the building or the whole school does.</summary>
    BigInteger Reckon(AttributeEnum what, CastTrigger moment, IReadOnlyList<BaseRole>? students, IReadOnlyList<BaseRole>? masters,
        params ReadOnlySpan<IAttribute?> places)
    {
        SetOff(moment, students);
        SetOff(moment, masters);
        return Done(Sum(what, students, masters, places));
    }

    /// <summary>The same without a moment, for whoever only wants to know.</summary>
    BigInteger Sum(AttributeEnum what, IReadOnlyList<BaseRole>? students, IReadOnlyList<BaseRole>? masters, params ReadOnlySpan<IAttribute?> places)
    {
        var basis = Base(students, what) + Base(masters, what);
        foreach (var place in places)
            if (place != null) basis += Base(place, what);
        return Total(basis, Percent(students, what) + Percent(masters, what) + Percent(school, what),
            Added(students, what) + Added(masters, what) + Added(school, what));
    }

    /// <summary>Draws. A chance beyond all bounds always or never comes true.</summary>
    static BigInteger Happens(BigInteger chance) => Luck.RandomInt((int)BigInteger.Clamp(chance, -1, Share)) ? 1 : 0;

    // ---- skills of the moment ----

    void SetOff(CastTrigger moment, IReadOnlyList<BaseRole>? people)
    {
        for (int i = 0; i < people?.Count; i++) SetOff(moment, people[i]);
    }

    /// <summary>One that always acts, or for a time, is not set off again before it has ended.</summary>
    void SetOff(CastTrigger moment, ISkill owner)
    {
        foreach (var skill in owner.AllSkill)
            if (skill.Record.CastTrigger == moment) SetOff(skill);
    }

    bool SetOff(SkillInfo skill)
    {
        bool isRunning = skill.Targets.Count > 0 && (skill.CastType == CastType.Always || skill.Record.CounterType == SkillLimit.Timed);
        if (isRunning || !SkillMgr.Instance.Launcher(skill)) return false;
        launched.Add(skill);
        return true;
    }

    /// <summary>The moment is over, and with it the skills that are used up.</summary>
    BigInteger Done(BigInteger result = default)
    {
        foreach (var skill in launched) SkillMgr.Instance.RefreshSkillCount(skill);
        launched.Clear();
        return result;
    }
}
