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
    public int[] LineUpPointAtr { get; set; } = []; // flags: 1 at school, 2 passed the exam, 3 graduated, 4 becomes a master, 5 held
    public int[] AbilityPointAtr { get; set; } = [];
    public int[] StudentPointAtr { get; set; } = [];
    public int LineUpPointState { get; set; }
    public int AbilityPointState { get; set; }
    public int StudentPointState { get; set; }
    public int LineUpPointAI { get; set; }
    public int AbilityPointAI { get; set; }
    public int StudentPointAI { get; set; }
}
