using System.Numerics;
using MessagePack;

namespace Game.Data;

// The school grounds, their land, honour levels and coins.

/// <summary>A school. The first is 1001, the others follow without a gap.</summary>
[MessagePackObject(true)]
public sealed class SceneInfo : IRow
{
    public int ID { get; set; }
    [Picture] public string ICON { get; set; } = "";
    [Picture] public string ICONBackground { get; set; } = "";
    [Picture] public string LoadingPics { get; set; } = ""; // "picture;picture"
    public string MapRes { get; set; } = ""; // name of the map template
    public string Scenes { get; set; } = ""; // name of the engine scene
    public string Name { get; set; } = "";
    public string BigName { get; set; } = "";
    public string Desc { get; set; } = "";
    public string LevelProperties { get; set; } = "";
    [Row<MissionInfo>] public int LevelUnlock { get; set; } // task that opens the school
    public BigInteger InitMoney { get; set; }
    public BigInteger InitHonor { get; set; }
    [Spare] public BigInteger InitMedal { get; set; }
    public BigInteger FirstRunMoney { get; set; } // coins that move here from the last school
    public BigInteger FirstRunMedal { get; set; } // medals to hold
    public int CoinLevel { get; set; } // coin unit at the start
    public float MoneyIncrease { get; set; } // factor on building prices
    public float MedalIncreas { get; set; }
    public int[] InitMaster { get; set; } = []; // [MasterInfo, BuildingsInfo, kind of seat, AI state] each
    public int[] InitStudent { get; set; } = []; // [StudentInfo, BuildingsInfo, kind of seat, -] each
    [Spare] public int[] InitAnnounce { get; set; } = [];
    [KeyRow<StudentInfo>] public Dictionary<int, int> StudentInformation { get; set; } = []; // kind of student: weight
    public string InitBuildings { get; set; } = ""; // "building,x,y,rotation;..."
    public int[] CameraPos { get; set; } = []; // x, z
    public int[] SpawnPoints { get; set; } = []; // x, z
    public int[] ExitPoints { get; set; } = []; // x, z
    public int MinSeparation { get; set; }
    [KeyRow<AttributeInfo>] public Dictionary<int, BigInteger> GlobalData { get; set; } = []; // chances and bonuses of the school
    public Dictionary<int, int> TeacherRank { get; set; } = []; // rarity of a graduate who stays: score it takes, rising
    [Spare] public int[] GlobalSkill { get; set; } = [];
    public string CampusDetail { get; set; } = ""; // ID of a Language row
    [Picture] public string LevelWitching { get; set; } = "";
}

/// <summary>
/// What an area is: the whole ground, closed, land for sale, ground that buildings share, an obstacle, raised, or where people wait.
/// </summary>
public enum BoxType { Grid, Closed, Land, Shared, Obstacle, Raised, Waiting }

/// <summary>An area of a school's ground.</summary>
[MessagePackObject(true)]
public sealed class MapInfo : IRow
{
    public int ID { get; set; }
    [Row<SceneInfo>] public int SceneID { get; set; }
    public int BoxID { get; set; } // areas are laid in this order
    public BoxType BoxType { get; set; }
    public int LevelRequire { get; set; } // land level that opens the plot
    public BigInteger HonorUnlock { get; set; } // honour to hold
    [Row<TitleInfo>] public int TitleUnlock { get; set; }
    public BigInteger UnlockPrice { get; set; }
    [Row<CoinInfo>] public int MoneyLevel { get; set; } // coin unit in which the price is shown; 0 chooses by size
    public int[] BlockUnlock { get; set; } = []; // x, z of the plot's sign
    public string BuildByUnlock { get; set; } = ""; // "building,x,y,rotation,effect;..." that come with the plot
    public int[] BoxArray { get; set; } = []; // x, y, width, depth; the grid has its offset behind them
    public float dz { get; set; } // height of a raised area
}

/// <summary>An honour level of a school.</summary>
[MessagePackObject(true)]
public sealed class HonorInfo : IRow
{
    public int ID { get; set; }
    [Row<SceneInfo>] public int Scenes { get; set; }
    public int HonorLevel { get; set; }
    [Spare] public int TitleUnlock { get; set; }
    public BigInteger NeedHonor { get; set; } // honour spent to reach the level
    public BigInteger RandomHonor { get; set; } // honour that a student may drop on the way
    [Spare] public int WorldCoinLevel { get; set; }
    [Spare] public BigInteger MoneyLimit { get; set; }
    public int StudentLimit { get; set; }
    [KeyRow<AttributeInfo>] public Dictionary<int, BigInteger> addition { get; set; } = []; // bonuses of all levels up to this one
    [Spare] public int OfflineTest { get; set; }
    public int[] BlockUnlock { get; set; } = []; // two numbers: the news of this level show land first
    public bool OpensLand() => BlockUnlock.Length >= 2;
    [Spare] public int UnlockPrice { get; set; }
}

/// <summary>A coin unit, from copper (1) upwards.</summary>
[MessagePackObject(true)]
public sealed class CoinInfo : IRow
{
    public int ID { get; set; }
    [Picture] public string Icon { get; set; } = "";
    public int TransRate { get; set; } // units in one of the next
    public string DropEffect { get; set; } = ""; // rises from a house whose new level pays more of them
    [Spare] public int CollectEffect { get; set; }
    [Spare] public int[] Colors { get; set; } = [];
    [Spare] public int UnlockLevel { get; set; }
    [Spare] public int TitleUnlock { get; set; }
    [Spare] public int UnlockTotalStar { get; set; }
    // building: star that opens the next unit; absent skips this unit, empty stops here
    [KeyRow<BuildingsInfo>] public Dictionary<int, int>? UnlockBuild { get; set; }
}

/// <summary>A building placed by the stress test.</summary>
[MessagePackObject(true)]
public sealed class TestBuild : ISpareRow
{
    public int ID { get; set; }
    public int X { get; set; }
    public int Y { get; set; }
    public int Rotate { get; set; }
    [Row<BuildingsInfo>] public int Build { get; set; }
}
