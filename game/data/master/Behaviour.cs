using MessagePack;

namespace Game.Data;

// How people and buildings decide what to do.

/// <summary>Who has states and follows orders.</summary>
public enum AIGroup { Students = 1, Buildings, Masters }

/// <summary>What a new state does to the orders that run: they go on after its own, or are gone.</summary>
public enum LogicType { Interrupts, Replaces }

/// <summary>What people and buildings can be ordered to do.</summary>
public enum OrderType
{
    none, move, idle, action, createCommonEffect, setSelfState, selectTarget, cancelTarget, lineUp, setTargetState, setTargetAttr, wait,
    work, rest, examination, changeTargetAI, removeUnit, SetTargetTargetToSelf, classOver, shopping, shoppingResult, createSpecialEffect,
    showTimeLine, showDialog, funCall, decoration,
}

/// <summary>What becomes of a student, step by step; and whether somebody is walled in. A master's first mark says that he was let go.</summary>
public enum Mark { None, InSchool, PassedExam, Graduated, MayTeach, WalledIn }

/// <summary>What one hears about a mark. Not everybody has all of them.</summary>
public enum Answer { Unknown, No, Yes }

/// <summary>States of students (AIInfo) that the code names. The others only the tables know.</summary>
public static class StudentMind
{
    public const int Begins = 0, Hub = 1, CalledIn = 3, Sits = 4, Leaves = 9, Plays = 10, Queues = 16;
}

/// <summary>The same of masters.</summary>
public static class MasterMind
{
    public const int Begins = 0, CalledToTeach = 2, GoesToBed = 3, LooksForBed = 4, Teaches = 6;
}

/// <summary>The same of buildings.</summary>
public static class BuildingMind
{
    public const int Begins = 0, Teaches = 3;
}

/// <summary>What a condition looks at: how somebody is, a yes or no, or a field of a building's row. Others always pass.</summary>
public enum PolicyType { None, Situation, Flag, Field }

/// <summary>How a condition compares.</summary>
public enum JudgmentMethod { None, Greater, Equal, Less, GreaterOrEqual, LessOrEqual, OneOf, Not }

/// <summary>What a unit does in one of its states.</summary>
[MessagePackObject(true)]
public sealed class AIInfo : IRow
{
    public int ID { get; set; }
    public AIGroup AIGroup { get; set; }
    public LogicType LogicType { get; set; }
    public int State { get; set; }
    // "node_conditions_kinds_values|...": kind 1 orders if all pass, 0 orders if not, 2 node to try next
    public string PolicyTree { get; set; } = "";
}

/// <summary>A list of orders, run step by step.</summary>
[MessagePackObject(true)]
public sealed class AIOrderInfo : IRow
{
    public int ID { get; set; }
    public OrderType[] OrderList { get; set; } = [];
    public string OrderParms { get; set; } = ""; // "step,waits,parameters...|...": one entry per order
    public float OrderLifeTime { get; set; } // seconds; 0 has no end
    [Signed] public int PassState { get; set; } // state afterwards; -1 keeps the state
    [Signed] public int ExceptionState { get; set; } // state when an order fails
    [Signed] public int TimeoutState { get; set; }
}

/// <summary>A condition in a decision.</summary>
[MessagePackObject(true)]
public sealed class AIPolicyInfo : IRow
{
    public int ID { get; set; }
    public PolicyType PolicyType { get; set; }
    // "0" itself, "0|1" its buildings, "0|2" students, "0|3" masters, "1" the targets it was given
    public string JudgmentTarget { get; set; } = "";
    public int TargetParms { get; set; } // what is measured
    public JudgmentMethod JudgmentMethod { get; set; }
    public int[] TypeParms { get; set; } = []; // compared with
}

/// <summary>What somebody is who begins in a seat: in the queue, at the master's place or among the students.</summary>
[MessagePackObject(true)]
public sealed class ConfigRoleInitInfo : IRow
{
    public int ID { get; set; }
    [Row<BuildingsInfo>] public int BuildingID { get; set; }
    [Row<SceneInfo>] public int SceneID { get; set; }
    public Mark[] LineUpPointAtr { get; set; } = [];
    public Mark[] AbilityPointAtr { get; set; } = [];
    public Mark[] StudentPointAtr { get; set; } = [];
    public int LineUpPointState { get; set; }
    public int AbilityPointState { get; set; }
    public int StudentPointState { get; set; }
    public int LineUpPointAI { get; set; }
    public int AbilityPointAI { get; set; }
    public int StudentPointAI { get; set; }
}
