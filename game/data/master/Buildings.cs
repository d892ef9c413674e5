using System.Numerics;
using MessagePack;

namespace Game.Data;

// What can be built, and how it grows.

/// <summary>The kinds of building. Saves keep their numbers, so a new one comes right before Max.</summary>
public enum BuildingType
{
    None, BaseClassRoom, PhysicalClassRoom, Lounge, WeaponClassRoom, KungFuClassRoom, SwordClassRoom, SpearsClassRoom,
    ClassRoom_Tu, ClassRoom_Quan, ClassRoom_Ti, Reception, Store_Weapon, Medicinal, Restaurant, ClassRoom_Bookstore, Arena, Hall,
    Market, Bathhouse, Tea, ClassRoom_Nei, ClassRoom_Wai, ArenaS, Hallbig, InsideObject_1, InsideObject_2, InsideObject_3,
    InsideObject_4, InsideObject_5, InsideObject_6, Decorator_Couch, Decorator_MookJong, Decorator_Billboard, Treasure_Lantern, Treasure_Heron,
    Treasure_Arch, Treasure_Pavilion, Max,
}

/// <summary>The tabs of the catalogue.</summary>
public enum TypeFlag { Classroom = 1, Special, Decoration, Collection }

/// <summary>What a building is there for. Students use the playful ones by themselves; a landmark stays for ever.</summary>
public enum FunctionType { Teaching = 1, Masters, Special, Reception, Exam, Graduation, Landmark, Playful, Decoration }

/// <summary>A kind of building.</summary>
[MessagePackObject(true)]
public sealed class BuildingsInfo : IRow
{
    public int ID { get; set; }
    public BuildingType BuildingType { get; set; } // one row per type
    public TypeFlag TypeFlag { get; set; }
    public FunctionType FunctionType { get; set; }
    public int BuildingGroup { get; set; } // buildings of a group are numbered together: "Fist Hall 2"
    public int MaxStar { get; set; } // special buildings only
    public int Order { get; set; } // place in the catalogue; 0 keeps it out
    public string Name { get; set; } = "";
    public string Description { get; set; } = "";
    [Picture] public string Background { get; set; } = "";
    [Picture] public string Icon { get; set; } = "";
    [Picture] public string ProgressBarRes { get; set; } = "";
    [Row<AttributeInfo>] public int[] DisplayGain { get; set; } = []; // gains shown besides the global DisplayAttr
    [Row<BaseSkillInfo>] public int[] DisplaySkills { get; set; } = [];
    public string DisplaySkillInfo { get; set; } = "";
    public int TileX { get; set; } // width in cells
    public int TileZ { get; set; } // depth in cells
    public int[] OccupyPos { get; set; } = []; // x, y of each occupied rectangle, at rotation 1
    public int[] OccupySize { get; set; } = []; // width, depth of each
    public int[] CourseType { get; set; } = []; // course type and sub-type taught here
    public string AvailableNum { get; set; } = ""; // "honour,count;...": how many may stand from that honour on
    [KeyRow<TitleInfo>] public Dictionary<int, int> TitleUnlockNumber { get; set; } = []; // title: how many may stand from that title on
    [Spare] public int Num { get; set; }
    [Spare] public int MasterNum { get; set; }
    public int MasterRequired { get; set; }
    [Spare] public int QueueNum { get; set; }
    public BigInteger NeedMainLevel { get; set; } // honour level to reach before it can be built
    public int SceneUnlock { get; set; } // school that must have been opened; -1 none
    [Row<TitleInfo>] public int TitleUnlock { get; set; }
    [Spare] public int[] FurnitureIDs { get; set; } = [];
    [Spare] public float Radius { get; set; }
    public float GetRoleRadius { get; set; } // with PullRate: the building pulls passers-by in
    public int PullRate { get; set; }
    public int[] SharedArea { get; set; } = []; // [x, y, width, depth, direction] of each strip that neighbours may share
    [Row<EffectInfo>] public int SharedEffect { get; set; } // while it is being placed
    [Row<ReactionInfo>] public int ReactionID { get; set; }
    public int ClickCooldown { get; set; } // milliseconds between two uses of a decoration that pays
    public Dictionary<int, int> TargetAIState { get; set; } = []; // AIGroup: the state into which a tap on it sends those nearby
    [Row<EffectInfo>] public int BuildEffect { get; set; }
    [Row<EffectInfo>] public int LvUpEffect { get; set; }
    [Row<EffectInfo>] public int UPStars { get; set; }
    [Row<EffectInfo>] public int EndStudentEffect { get; set; }
    [Spare] public int WorkEffect { get; set; }
    [Row<EffectInfo>] public int Roomeffect { get; set; }
    [Row<EffectInfo>] public int EndWorkEffect { get; set; }
    [Row<EffectInfo>] public int NeedMasterEffect { get; set; }
    public int WorkTimeline { get; set; } // group of TimelineInfo rows for its classes
    public int[] TimeDelay { get; set; } = [];
    [Row<EffectInfo>] public int NeedStudentEffect { get; set; }
    [Spare] public int CountdownEffect { get; set; }
    [Row<EffectInfo>] public int ClickFunctionEffect { get; set; }
    [Row<EffectInfo>] public int Queuing { get; set; } // while its queue is full
    [Row<EffectInfo>] public int BuildingLight { get; set; }
}

/// <summary>What an entry of StarUpDetail tells, by its first number: how a number or words change, something new, or a skill.</summary>
public enum StarChange { Number = 1, Words, New, Skill }

/// <summary>One level of a building. The prices are those of reaching the level.</summary>
[MessagePackObject(true)]
public sealed class BuildUpgradeInfo : IRow
{
    public int ID { get; set; }
    [Row<BuildingsInfo>] public int BuildID { get; set; }
    public int StarLevel { get; set; }
    public int Invest { get; set; } // step within the star, 0 to InvestLimit; the next step after the last is a star
    public int InvestLimit { get; set; }
    public BigInteger NeedHonorLevel { get; set; } // honour to hold
    [Row<TitleInfo>] public int TitleUnlock { get; set; }
    public int Num { get; set; } // seats for students
    public int MasterNum { get; set; } // seats for masters
    public int MasterRequired { get; set; } // masters that a class needs
    public int QueueNum { get; set; } // places in the queue
    [Row<MissionInfo>] public int UpgradeQuest { get; set; } // task to finish first
    public BigInteger Price { get; set; }
    [Row<CoinInfo>] public int MoneyLevel { get; set; } // coin unit in which the price is shown; 0 chooses by size
    public BigInteger MedalUse { get; set; }
    public Dictionary<int, BigInteger> UpgradeCost { get; set; } = []; // special buildings: 1 coins, 2 honour, 3 medals, else an ItemInfo
    public int Level { get; set; }
    // what this level adds; 99 is the construction score so far
    [KeyRow<AttributeInfo>] public Dictionary<int, BigInteger> Gains { get; set; } = [];
    [Row<BaseSkillInfo>] public int[] Skills { get; set; } = [];
    public int[] AddRates { get; set; } = []; // coin, honour and medal bonus in 1/10000
    public string Params { get; set; } = ""; // what a tapped decoration pays: "count;min;max" or "a;b;seconds;coins"
    // "1,label,old,new,unit;2,label,old text,new text;3,label,text", shown on leaving this level; before a special building's next star
    // "4,text,skill,mark", where 1 marks a better skill and 2 a new one
    public string StarUpDetail { get; set; } = "";
    [Picture] public string Appearance { get; set; } = ""; // picture
    public string FurnitureLevels { get; set; } = ""; // model from this level on; empty keeps the last one
}

/// <summary>How prices climb with what stands already. The row's ID is that count.</summary>
[MessagePackObject(true)]
public sealed class PriceFixInfo : IRow
{
    public int ID { get; set; }
    public float NextID { get; set; } // factor on the next default master
    [KeyRow<BuildingsInfo>] public Dictionary<int, float> Condition { get; set; } = []; // factor on the next building of each kind
    [Spare] public Dictionary<int, int> CoinLevel { get; set; } = [];
    public float AssissBuilding { get; set; } // factor on special buildings, a whole number
}

[MessagePackObject(true)]
public sealed class FurnitureUpInfo : ISpareRow
{
    public int ID { get; set; }
    public int Type { get; set; }
    public int Level { get; set; }
    public string Name { get; set; } = "";
    public string Model { get; set; } = "";
    public string Icon { get; set; } = "";
    public string Description { get; set; } = "";
}
