using MessagePack;

namespace Game.Data;

// What is seen of people's lives: movements, effects, talk.

/// <summary>A movement in a pool from which one is drawn.</summary>
[MessagePackObject(true)]
public sealed class ActGroupInfo : IRow
{
    public int ID { get; set; }
    [Spare] public int Type { get; set; }
    public int GroupID { get; set; }
    [Spare] public int GroupType { get; set; }
    [Row<ActInfo>] public int ActID { get; set; }
    public int Point { get; set; } // only for the holder of this seat; 0 for all
    public int Rate { get; set; } // weight; below 100 in sum, it is also the chance in percent
}

/// <summary>A movement or a whole scene.</summary>
[MessagePackObject(true)]
public sealed class ActInfo : IRow
{
    public int ID { get; set; }
    [Spare] public int Type { get; set; }
    public int Categories { get; set; } // 1 timeline, else an animation
    public string Resource { get; set; } = ""; // name of the timeline or animation
    [Signed] public int Lifetime { get; set; } // milliseconds; below 0 a timeline repeats
}

/// <summary>A scene that a class plays, for classes of some size.</summary>
[MessagePackObject(true)]
public sealed class TimelineInfo : IRow
{
    public int ID { get; set; }
    [Spare] public int Type { get; set; }
    public int GroupID { get; set; }
    [Row<ActInfo>] public int ActID { get; set; }
    public int Rate { get; set; } // weight
    public int MinStudentNum { get; set; }
    public int MaxStudentNum { get; set; }
    public int MinMasterNum { get; set; }
    public int MaxMasterNum { get; set; }
    [Within(0, 1)] public int IsLoop { get; set; } // 1: as fast as written, again and again; 0: once, stretched to the lesson
}

/// <summary>A line in a talk bubble.</summary>
[MessagePackObject(true)]
public sealed class DialogInfo : IRow
{
    public int ID { get; set; }
    [Spare] public int Type { get; set; }
    public int GroupID { get; set; }
    public string TalkID { get; set; } = ""; // the text itself
    public int Time { get; set; } // milliseconds
    public int Rate { get; set; } // weight; below 100 in sum, it is also the chance in percent
    public int RandomStartTime { get; set; } // milliseconds before the bubble shows, at least
    public int RandomEndTime { get; set; } // and below
}

/// <summary>An effect in the world.</summary>
[MessagePackObject(true)]
public sealed class EffectInfo : IRow
{
    public int ID { get; set; }
    [Spare] public int Type { get; set; }
    public int EffectGroup { get; set; } // somebody shows one effect of a group at a time; 0 any number
    public float[] Offset { get; set; } = []; // x, y, z from its owner
    public string Resource { get; set; } = ""; // name of the template
    public int[] ReactionID { get; set; } = [];
    [Signed] public float Lifetime { get; set; } // milliseconds; -1 stays
}

/// <summary>What can be tapped in the world.</summary>
public enum TouchTarget { studentRole = 1, teacherRole, building, effect, lockGround, decoration, specialRole, interactive }

/// <summary>What a tap on something does.</summary>
[MessagePackObject(true)]
public sealed class ReactionInfo : IRow
{
    public int ID { get; set; }
    public TouchTarget Type { get; set; }
    public string Tag { get; set; } = "";
    [Within(0, 1)] public int ClickType { get; set; } // 1 runs Reaction
    public string Reaction { get; set; } = ""; // "4_1|2_9": 1 opens its screen, 2_state changes its AI state, 4_1 cheers it up
    [Spare] public int[] ClickType1 { get; set; } = [];
    [Spare] public string Reaction1 { get; set; } = "";
}
