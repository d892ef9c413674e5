using System.Numerics;
using MessagePack;

namespace Game.Data;

// Tasks, titles, messages, the tutorial and the yearly ranking.

/// <summary>
/// What a task counts: how often something happens, what comes in or goes out, or how things stand. "Of" means a building, a kind
/// of student, or whatever else the task is about. 5, 8, 10, 13 to 15, 20, 21, 27 and 33 are Times, too.
/// </summary>
public enum TaskCounter
{
    LoginsInRow = 1, Logins = 2, CoinsSpent = 3, Times = 4, Once = 6, HonorLevel = 7, MastersOfRarity = 9, MastersFromStudents = 11,
    HighestLevelOf = 12, Students = 16, RecruitmentLevel = 19, TimesOf = 22, Masters = 23, BuildingsOf = 24, BuildingsOfLevel = 25,
    LandLevel = 26, TimesOfKind = 28, Amount = 29, AmountOfHonor = 30, AmountOfMedals = 31, BuildingsOfStar = 32, LandBuiltUpon = 34,
    CoinsEarned = 35, TimesUsed = 36, Coins = 37, CoinsInUnit = 38, TimesTouched = 39, TitleGoals = 41, Stars = 42, Buildings = 43,
    BuildingsOfFunction = 44, MoneySpeed = 45, HonorSpeed = 46, StudentSpeed = 47, FinishSpeed = 48, Bonds = 49, Graduates = 50,
    Enrolled = 51, Rank = 52,
}

/// <summary>From when a task counts: only while it is on show, from the present state, or from nothing.</summary>
public enum TaskStart { OnShow, Present, Nothing }

/// <summary>Where one gets on with a deed for the wall: at what counts, or on a page.</summary>
public enum DeedWay { None, Counts = 2, Masters, Candidates, Profile, Letters }

/// <summary>A task.</summary>
[MessagePackObject(true)]
public sealed class MissionInfo : IRow
{
    public int ID { get; set; }
    [Row<MissionInfo>] public int[] GroupID { get; set; } = []; // main tasks that this one completes
    public int Scene { get; set; } // main and daily tasks only
    [Spare] public int HonorLevel { get; set; }
    [Spare] public int TitleUnlock { get; set; }
    public string QuestName { get; set; } = ""; // {0} and on: the text LanguageID[0], its other numbers, then Params
    public string QuestContent { get; set; } = ""; // the same
    [Picture] public string ICON { get; set; } = "";
    [Row<MissionInfo>] public int[] FrontQuest { get; set; } = []; // main tasks to finish first
    [Row<MissionInfo>] public int NextQuest { get; set; }
    public TaskType QuestType { get; set; }
    public TaskCounter CounterType { get; set; }
    public TaskStart ParamsType { get; set; }
    public int[] RelatedID { get; set; } = []; // arguments of the counter
    public int[] LanguageID { get; set; } = [];
    public BigInteger Params { get; set; } // how many
    public int QuestRate { get; set; } // weight among the daily tasks
    public string QuestReward { get; set; } = ""; // "kind,amount,..." of 1 coins, 2 honour, 4 diamonds, 17 medals
    [Spare] public int LeadToFunctionType { get; set; }
    public DeedWay LeadToFunction { get; set; }
    [Spare] public int[] SceneFuction { get; set; } = [];
    public GameEventEnum EventID { get; set; } // on which it counts
    [Spare] public int ResetPeriod { get; set; }
}

/// <summary>The headmaster's title.</summary>
[MessagePackObject(true)]
public sealed class TitleInfo : IRow
{
    public int ID { get; set; }
    public int Level { get; set; }
    public string Name { get; set; } = "";
    public string Desc { get; set; } = "";
    [Picture] public string Icon { get; set; } = "";
    [Picture] public string IconWord { get; set; } = "";
    [Picture] public string HomeIcon { get; set; } = "";
    [Spare] public int QuestNum { get; set; }
    [Row<MissionInfo>] public int[] Quests { get; set; } = []; // milestones to the next title
    [KeyRow<AttributeInfo>] public Dictionary<int, int> Params { get; set; } = [];
    [Spare] public string ParamDesc { get; set; } = "";
    [Row<BaseSkillInfo>] public int Skill { get; set; } // whose text is shown
    public string Text { get; set; } = "";
}

/// <summary>When a part of the game opens.</summary>
[MessagePackObject(true)]
public sealed class UnlockInfo : IRow
{
    public int ID { get; set; }
    public BigInteger Honor { get; set; } // honour to hold
    public int Title { get; set; }
    [Signed] public int Scene { get; set; } // -1 anywhere
    public int TotalStar { get; set; } // stars of all buildings
    [Spare] public int IsUnlockSystem { get; set; }
    public int[] Special { get; set; } = []; // further coins and medals to hold
    public int UnlockSystem { get; set; }
    public int GuideGroup { get; set; } // tutorial group it starts
    [Row<HappenInfo>] public int Event { get; set; }
}

/// <summary>What a step of the tutorial does: points at a button or a building, moves the camera, waits, shows a film, or talks.</summary>
public enum GuideMethod { Button, Building, Camera = 3, Wait, Film, Talk }

/// <summary>What a step does before it begins or after it: the first number of its StartEvent or EndEvent. The others are what that needs.</summary>
public enum StepEvent { None, Place, Give, CloseMasters, Ask = 5, Tell, OpenBuilding, ClearScreen = 9, BringToBench, Bring, Gather }

/// <summary>
/// Where the camera goes in a lesson, by the second of its Parms: to a building or a place, to the house that asked for a master, or to the
/// oldest house of a kind, of which the lesson then speaks.
/// </summary>
public enum CameraGoal { Building = 1, Place = 4, NoMaster, Oldest }

/// <summary>A step of the tutorial.</summary>
[MessagePackObject(true)]
public sealed class GuideInfo : IRow
{
    public int ID { get; set; }
    [Row<GuideInfo>] public int NextID { get; set; } // 0 ends the group
    [Spare] public int[] Condition { get; set; } = [];
    public int Group { get; set; } // 1 is the opening; UnlockInfo starts the others
    public bool GroupFirst { get; set; }
    public int Proprity { get; set; }
    public bool ShowModel { get; set; }
    public string Animation { get; set; } = "";
    [Spare] public int ActionId { get; set; }
    public bool ShowTalk { get; set; }
    public string TalkStr { get; set; } = "";
    [Spare] public int GuideType { get; set; }
    public GuideMethod GuideMethod { get; set; }
    public int[] Parms { get; set; } = [];
    public int[] MaskSize { get; set; } = []; // width, height of what stays light in the middle while she talks
    [Within(0, 100)] public int MaskRate { get; set; } // darkness in percent
    public int[] TextParms { get; set; } = []; // x, y of the talk box
    public string StartEvent { get; set; } = ""; // a StepEvent, and what it needs: "2,1,400"
    public string EndEvent { get; set; } = ""; // the same
    public string Place { get; set; } = ""; // the screen to which a lesson leads
}

/// <summary>What brings a message.</summary>
public enum MessageCause { None, Title, Graduates = 4, YearEnd, MidYear, HonorLevel, Tip, Land = 10, Arrival }

/// <summary>Where the button of a message leads; without a screen, what lies in it is paid at once.</summary>
public enum MessageWay { None, Titles = 9, Report, Letter, YearEnd, MidYear }

/// <summary>A message in the inbox.</summary>
[MessagePackObject(true)]
public sealed class HappenInfo : IRow
{
    public int ID { get; set; }
    public string EventName { get; set; } = "";
    [Picture] public string ICON { get; set; } = "";
    [Spare] public int Chapter { get; set; }
    [Spare] public string Title { get; set; } = "";
    public string Text { get; set; } = "";
    [Picture] public string BigIcon { get; set; } = "";
    [Within(0, 1)] public int EventType { get; set; } // 1 button "View"
    [Within(0, 10_000)] public int EventHappen { get; set; } // chance in 1/10000
    public int Repeat { get; set; }
    public MessageCause CounterType { get; set; }
    public int ParamsType { get; set; }
    public int[] RelatedID { get; set; } = [];
    public int Params { get; set; }
    [Spare] public int EventID { get; set; }
    public string EventContent { get; set; } = "";
    // "kind,amount,..." of 1 coins, 2 honour, 3 medals, 11 minutes of income * 10000; absent has no gift button
    public string? EventReward { get; set; }
    public MessageWay LeadToFunction { get; set; }
}

/// <summary>A place in the yearly ranking. Rank 1 is the best and has the highest ID of its level.</summary>
[MessagePackObject(true)]
public sealed class GradeInfo : IRow
{
    public int ID { get; set; }
    [Row<GradeLevelInfo>] public int Level { get; set; }
    public int Rank { get; set; }
    [Spare] public string Resource { get; set; } = "";
    public int[] GradeScore { get; set; } = []; // buildings, teaching, life
    public string TitleText { get; set; } = "";
    [Spare] public string RankDesc { get; set; } = "";
    public string ContinueText { get; set; } = "";
    [Row<Language>] public int GradeSkill { get; set; }
    public string SkillDesc { get; set; } = "";
}

/// <summary>A league of the yearly ranking.</summary>
[MessagePackObject(true)]
public sealed class GradeLevelInfo : IRow
{
    public int ID { get; set; }
    public string Name { get; set; } = "";
    [Picture] public string Icon { get; set; } = "";
    [Picture] public string Resource { get; set; } = "";
    public int SchoolNum { get; set; }
    [Spare] public int TopRank { get; set; }
    public int[] SelectionFactor { get; set; } = []; // in 1/10000
}
