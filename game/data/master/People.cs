using System.Numerics;
using MessagePack;

namespace Game.Data;

// Masters, students and what they can do.

/// <summary>Where masters of a kind come from: the two pools of candidates, graduates who stay, and gifts.</summary>
public enum MasterPool { Default = 1, Normal, Graduate, Gift }

/// <summary>A kind of master.</summary>
[MessagePackObject(true)]
public sealed class MasterInfo : IRow
{
    public int ID { get; set; }
    public MasterPool Type { get; set; }
    [Within(1, 5)] public int Rare { get; set; } // Rare, Profession and SubProfession together name one row
    public ClassType Profession { get; set; }
    public int SubProfession { get; set; }
    [Picture] public string RareICON { get; set; } = "";
    [Picture] public string RareBack { get; set; } = "";
    public string Prefab { get; set; } = ""; // the figure in the yard, if it is not that of the portrait
    [Picture] public string Icon { get; set; } = "";
    [Picture] public string AshIcon { get; set; } = "";
    public int FirstName { get; set; } // 99999 random, 99998 keeps the student's name
    public int LastName { get; set; }
    public string Desc { get; set; } = "";
    public BigInteger Price { get; set; }
    public BigInteger Wage { get; set; }
    public int Phy { get; set; } // stamina
    public int[] HPWarning { get; set; } = []; // tired at or below the first, rested at the second
    [Spare] public int[] MasterSkill { get; set; } = [];
    [KeyRow<AttributeInfo>] public Dictionary<int, string> Random { get; set; } = []; // "least|bound" of each attribute rolled
    public int SkillNum { get; set; }
    [KeyRow<BaseSkillInfo>] public Dictionary<int, int> RandomSkills { get; set; } = []; // skill: weight
    public BigInteger HonorLevel { get; set; } // honour to hold
    [Row<TitleInfo>] public int TitleUnlock { get; set; }
    [Spare] public Dictionary<int, int> NeedBuilding { get; set; } = [];
    public int Rate { get; set; } // weight among the candidates
    [Row<SceneInfo>] public int Home { get; set; } // the school near which they live: they come there more often than elsewhere
}

/// <summary>A kind of student.</summary>
[MessagePackObject(true)]
public sealed class StudentInfo : IRow
{
    public int ID { get; set; }
    [Spare] public int Type { get; set; }
    public string StudentName { get; set; } = "";
    [Row<SceneInfo>] public int SceneID { get; set; }
    public string Prefab { get; set; } = ""; // the figure in the yard, if it is not that of the portrait
    [Picture] public string SmallIcon { get; set; } = "";
    [Picture] public string SmallBackground { get; set; } = "";
    [Picture] public string Background { get; set; } = "";
    [Picture] public string Icon { get; set; } = "";
    [Picture] public string MasterIcon { get; set; } = ""; // grown up, as a master
    [Spare] public string AttributesIcon { get; set; } = "";
    public int FirstName { get; set; } // 99999 random
    public int LastName { get; set; }
    [KeyRow<AttributeInfo>] public Dictionary<int, BigInteger> Attr { get; set; } = [];
    [Spare] public int[] StudentSkill { get; set; } = [];
    [KeyRow<AttributeInfo>] public Dictionary<int, string> Random { get; set; } = []; // "least|bound" of each attribute rolled
    public int SkillNum { get; set; }
    [KeyRow<BaseSkillInfo>] public Dictionary<int, int> RandomSkills { get; set; } = []; // skill: weight
    [Spare] public int HonorLevel { get; set; }
    [Spare] public int TitleUnlock { get; set; }
    public ClassType Profession { get; set; }
    public int SubProfession { get; set; }
    [Spare] public Dictionary<int, BigInteger> TestParam { get; set; } = [];
    [KeyRow<AttributeInfo>] public Dictionary<int, BigInteger> FullParam { get; set; } = []; // full marks of the exam
    [Within(0, 10_000)] public int TransCoe { get; set; } // share of the attributes that a graduate keeps as a master, in 1/10000
    [Within(0, 10_000)] public Dictionary<int, int> TestPoint { get; set; } = []; // exams taken so far: readiness for the next, in 1/10000
}

/// <summary>
/// When a skill acts, and on whom: always, or at its moment; or it is a building's, for people near it, its guests, or other
/// buildings.
/// </summary>
public enum CastType { Always = 1, ByChance, AtMoment, StudentsNear, Shopper, BuildingsNear, Guest, MastersNear, BuildingsAnywhere }

/// <summary>The moment that sets a skill off. Never is for those that hold all the time.</summary>
public enum CastTrigger
{
    None, Never, StartWork, EndWork, StartShopping, Shopping, AssessmentUnPass, Assessment, Finish, Out, Born, BeforeAssessment,
    BeforeFinish,
}

/// <summary>What ends a skill that was set off: nothing, its time, or its uses.</summary>
public enum SkillLimit { None, Timed = 2, Counted }

/// <summary>
/// What a skill does besides changing attributes, to people near a building and to its guests. EffectArgs say how much, EffectParam how often:
/// milliseconds from one time to the next.
/// </summary>
public enum SkillEffect
{
    Attributes, Pace, CoinsInShop, UpgradePrice, Spending, Course, CallsGraduates, CallsLeavers, RaisesTalents, Marks = 10, Mind,
    TalentsInShop, TalentSharesInShop, Medals, MasterTalents, CoinsNear, MultipliesTalents,
}

/// <summary>To whom a skill gives what it has: its owner, or the students in the owner's rooms.</summary>
public enum SkillCast { Owner, Students = 3 }

/// <summary>Where one sees that a skill acts.</summary>
public enum SkillSight { Nowhere, Owner, Target }

/// <summary>What must hold before a skill is set off: of the school, or of whoever the owner has to do with.</summary>
public enum SkillMeasure
{
    None = 1, KindsUnderTab, BuildingsUnderTab, LevelOfKind, Buildings, LevelOfBuilding, Tab, Building, BuildingLevel, MastersOfRank,
    Stamina, Rank, OwnStamina, Course, SubCourse, Profession, SubProfession, OwnProfession, OwnSubProfession, Coins, Free, Honour,
}

/// <summary>How that compares with the number in the table. Always and IsAmong measure nothing.</summary>
public enum SkillComparison { Always, Above, Equal, Below, AtLeast, AtMost, IsAmong }

/// <summary>A skill of a master, student or building.</summary>
[MessagePackObject(true)]
public sealed class BaseSkillInfo : IRow
{
    public int ID { get; set; }
    [Row<FettersInfo>] public int FettersID { get; set; } // bond that must be complete
    public string Name { get; set; } = "";
    public string Desc { get; set; } = "";
    public string Source { get; set; } = "";
    public int Level { get; set; }
    [Picture] public string InactIcon { get; set; } = "";
    [Picture] public string Icon { get; set; } = "";
    public CastType CastType { get; set; }
    [Spare] public int SkillStack { get; set; }
    [Row<BuildingsInfo>] public int[] TargetType { get; set; } = []; // for CastType 9
    public CastTrigger CastTrigger { get; set; }
    [Within(0, 10_000)] public int Rate { get; set; } // chance in 1/10000
    public Dictionary<int, string> Condition { get; set; } = []; // SkillMeasure: "SkillComparison-argument-value"
    public SkillLimit CounterType { get; set; }
    public int CounterValue { get; set; } // uses, or seconds
    [KeyRow<AttributeInfo>, Signed] public Dictionary<int, BigInteger> Args { get; set; } = []; // attributes it changes
    public SkillEffect EffectType { get; set; }
    public float[] EffectArgs { get; set; } = [];
    public SkillCast Cast { get; set; }
    public SkillSight CastTarget { get; set; }
    public int EffectsID { get; set; } // an EffectInfo; 500 is the building's own light
    public int[] EffectParam { get; set; } = [];
    [Spare] public int Invisible { get; set; }
}

/// <summary>The numbers that steer the school.</summary>
public enum AttributeEnum
{
    Coin = 1, Honor, CreateRoleSpeed, Physical, Bone, Power, ShenFa, WorkTime, MasterPhysical, WaitTime, ShoppingMoney, StudyHonor,
    MasterMoney, WorkMoney, SuperArmor, Stilling, Medal, ShoppingTime, ShoppingHonor, FinishMoney = 21, FinishHonor, BuildRadius,
    Evaluation = 99, EnterPercent = 101, AssessmentPercent, ShoppingPercent, MasterPercent, MoveHonor, BuildPullPercent,
    BehaviorInteractive, WX_Base = 1000, WX_Physical = 1100, WX_Physical_Sub1, WX_Physical_Sub2, WX_Physical_Sub3, WX_Weapon = 1200,
    WX_Weapon_Sub1, WX_Weapon_Sub2, WX_Weapon_Sub3, WX_KungFu = 1300, WX_KungFu_Sunb1, WX_KungFu_Sunb2, WX_KungFu_Sunb3, Max,
}

/// <summary>The parts of an attribute; the value is base * (1 + percent) + add. Percentages count in ten-thousandths.</summary>
public enum AttributeDataType { BaseValue, PercentValue, AddValue }

/// <summary>Whose attribute a change is for: its owner's, everybody's, or that of kinds of building or tabs of the catalogue.</summary>
public enum AttributeScope { Owner, Everybody, Buildings, Tabs }

/// <summary>How a new value meets the one that is there.</summary>
public enum CalculateType { Adds = 1, KeepsLarger }

/// <summary>A way to change an attribute. ID = ValueType * 100000 + EffectType * 10000 + Type.</summary>
[MessagePackObject(true)]
public sealed class AttributeInfo : IRow
{
    public int ID { get; set; }
    [Spare] public string Icon { get; set; } = "";
    [Picture] public string SecondIcon { get; set; } = "";
    public string AttrName { get; set; } = "";
    public AttributeScope EffectType { get; set; }
    public int[] BuildingIDs { get; set; } = []; // or tabs
    public AttributeDataType ValueType { get; set; }
    public AttributeEnum Type { get; set; }
    public int unit { get; set; } // ID of a Language row; 999 shows hundredths
    public CalculateType CalculateType { get; set; }

    public static int IdOf(AttributeEnum type, AttributeScope whose, AttributeDataType part = AttributeDataType.BaseValue) =>
        (int)part * 100_000 + (int)whose * 10_000 + (int)type;
}

/// <summary>A bond: skills that together wake another.</summary>
[MessagePackObject(true)]
public sealed class FettersInfo : IRow
{
    public int ID { get; set; }
    public int FettersID { get; set; }
    [Picture] public string Icon { get; set; } = "";
    public string FettersName { get; set; } = "";
    [Row<BaseSkillInfo>] public int[] GroupID { get; set; } = [];
    [Row<BaseSkillInfo>] public int FettersBuild { get; set; } // the member that a building holds
    public string Desc { get; set; } = "";
}

/// <summary>A course that students take.</summary>
[MessagePackObject(true)]
public sealed class CourseInfo : IRow
{
    public int ID { get; set; }
    public int CourseType { get; set; }
    public int CourseSubType { get; set; }
    public string Desc { get; set; } = "";
    public string WuGongDesc { get; set; } = "";
    public int CourseID { get; set; } // attribute it trains
}

/// <summary>A level of mastery in a course. The last row is out of reach.</summary>
[MessagePackObject(true)]
public sealed class WuGongLevelInfo : IRow
{
    public int ID { get; set; }
    public int Exp { get; set; }
    public string Desc { get; set; } = "";
    public string Impression { get; set; } = "";
}

/// <summary>A recruitment level.</summary>
[MessagePackObject(true)]
public sealed class AnnounceInfo : IRow
{
    public int ID { get; set; }
    public BigInteger HonorLevel { get; set; } // honour to hold
    public int Level { get; set; }
    [Row<TitleInfo>] public int TitleUnlock { get; set; }
    public BigInteger Price { get; set; }
    public int Medal { get; set; }
    public float StudentRefresh { get; set; } // waves a minute that this level adds
    public Dictionary<int, int> WaveNum { get; set; } = []; // students in a wave: weight
}

/// <summary>Price of the n-th new set of candidates in a day.</summary>
[MessagePackObject(true)]
public sealed class Flushed : IRow
{
    public int ID { get; set; }
    public BigInteger Price { get; set; }
}
