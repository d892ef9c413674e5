using MessagePack;

namespace Game.Data;

/// <summary>The game's settings. There is one row, with ID 1.</summary>
[MessagePackObject(true)]
public sealed class Global : IRow
{
    public int ID { get; set; }
    [Spare] public float Peoples_speed { get; set; }
    [Spare] public float Line_Radius { get; set; }
    [Spare] public float Line_Frequency { get; set; }
    [Spare] public float Inner_Ring_Radius { get; set; }
    [Spare] public float Outer_Ring_Radius { get; set; }
    [Spare] public float Walk_Frequency { get; set; }
    [Spare] public int Line_Request { get; set; }
    [Spare] public int Walk_Alone_Request { get; set; }
    [Spare] public int Walk_Request { get; set; }
    [Spare] public float Congestion_Distance { get; set; }
    [Spare] public float Congestion_Speed { get; set; }
    [Spare] public float Reception_Wait { get; set; }
    [Spare] public float RecePtion_Speed { get; set; }
    [Spare] public float Reception_Impatient { get; set; }
    [Spare] public int Course_Times { get; set; }
    [Spare] public int Course_Price { get; set; }
    [Spare] public int Base_Evaluation { get; set; }
    [Spare] public int Walk_Evaluation { get; set; }
    [Spare] public int Choose_Constant { get; set; }
    [Spare] public int Rest_Time { get; set; }
    [Spare] public int Line_Alone_Request { get; set; }
    [Spare] public int Ashram_Wait { get; set; }
    [Spare] public float Relax_Time { get; set; }
    [Spare] public int Switch_Busy { get; set; }
    [Spare] public Dictionary<int, int> Master_Skills { get; set; } = [];
    [Spare] public int[] Evaluation { get; set; } = [];
    [Spare] public int Become_Master { get; set; }
    public Dictionary<int, int> Rare_Weight { get; set; } = []; // rarity: weight, where any master may come
    [Spare] public int Master_Base_Wages { get; set; }
    [Spare] public int Default_Master { get; set; }
    [Spare] public Dictionary<int, int> Combat_Rare { get; set; } = [];
    [Spare] public Dictionary<int, int> Combat_Skill { get; set; } = [];
    [Spare] public float[] Evaluation_Limit { get; set; } = [];
    [Spare] public int AutoEvaluation { get; set; }
    [Spare] public float ClassCountDown { get; set; }
    [Spare] public Dictionary<int, int> TimeBuff { get; set; } = [];
    [Spare] public Dictionary<int, int> CoinBuff { get; set; } = [];
    [Spare] public int Day_Time { get; set; }
    public int OfflineMinTime { get; set; } // minutes
    [Within(0, 10_000)] public int OfflineStudent { get; set; } // share of arrivals while away, in 1/10000
    [Spare] public int Tuitionfee_a { get; set; }
    [Spare] public int Tuitionfee_b { get; set; }
    [Spare] public int Tuitionfee_c { get; set; }
    [Spare] public int Bouns_A { get; set; }
    [Spare] public int Bouns_B { get; set; }
    [Spare] public int Bouns_C { get; set; }
    [Spare] public int[] InitWuGongExp { get; set; } = [];
    [Within(0, 10_000)] public int BuildSell { get; set; } // share of the coins returned on a sale, in 1/10000
    [Within(1, 10_000)] public int OfflineIncome { get; set; } // share of the income while away, in 1/10000
    [Within(1, int.MaxValue)] public int OfflineMaxTime { get; set; } // minutes
    [Spare] public int MasterRefresh { get; set; }
    public int MoveBuildingAI { get; set; } // state of a building that was moved
    public int RemoveBuildingAI { get; set; } // state of one that goes
    [Spare] public Dictionary<int, int> MasterAttr4 { get; set; } = [];
    [Spare] public Dictionary<int, int> MasterAttr5 { get; set; } = [];
    [Spare] public Dictionary<int, int> MasterAttr6 { get; set; } = [];
    [Spare] public Dictionary<int, int> MasterAttr7 { get; set; } = [];
    public int LevelLine { get; set; } // highest honour level
    [Length(2)] public int[] RandomDropTime { get; set; } = []; // milliseconds, from and below
    [Spare] public int EventHappen { get; set; }
    public int EventReward { get; set; }
    public int EventReward2 { get; set; }
    public int EventReward3 { get; set; }
    public int EventReward4 { get; set; }
    public int EventReward5 { get; set; }
    public int EventReward6 { get; set; }
    public int Collect_Radius { get; set; } // pickups this near to a tapped one come along
    [Length(2)] public int[] ClassOverEffectTime { get; set; } = []; // milliseconds, from and below
    [Spare] public Dictionary<int, int> MasterAttr15 { get; set; } = [];
    [Spare] public Dictionary<int, int> MasterAttr16 { get; set; } = [];
    [Row<AttributeInfo>] public int[] DisplayAttr { get; set; } = [];
    public int MasterMaxAttr { get; set; } // attributes that a student keeps as a master
    [Row<AttributeInfo>] public int[] TransAttrSave { get; set; } = []; // kept in any case
    [Spare] public int UpFontY { get; set; }
    [Row<EffectInfo>] public int UpFontG { get; set; }
    public string RefreshTime { get; set; } = ""; // time of day: "05:00"
    public int DailyNumber { get; set; } // daily tasks
    [Within(0, 10_000)] public int MedalRecycle { get; set; } // share of the medals returned on a sale, in 1/10000
    public float MakeUpCash { get; set; } // minutes of income: if no more is missing for a price, a video makes up for it
    [Spare] public float ADCash { get; set; }
    public int ADUpGradeCD { get; set; } // milliseconds
    [Spare] public int ADManCD { get; set; }
    [Spare] public int ADManTime { get; set; }
    public int StudentToMasterAIState { get; set; }
    public int StudentFailedToMasterAIState { get; set; }
    public int StudentPulledByBuildAIState { get; set; }
    public int StudentCantMoveAIState { get; set; }
    public float Building_Title_Jiazao { get; set; } // seconds of building work
    [Spare] public int StarPrice { get; set; }
    [Spare] public float TheLensMoves { get; set; }
    public float TimeOrderParam { get; set; } // seconds added to a class for getting there and away
    public int StandardMasterHP { get; set; }
    public int ReportTime { get; set; } // milliseconds
    public int AutoPickupTime { get; set; } // milliseconds
    [Spare] public int MaxAnnounceID { get; set; }
    [Spare] public int MoneyInheritRate { get; set; }
    [Spare] public int MedalInheritRate { get; set; }
    public int OnlineGameTime { get; set; } // seconds in a day of the game
    [Spare] public int OfflineGameTime { get; set; }
    [Length(3)] public int[] GameStartDate { get; set; } = []; // year, month, day
    [Spare] public int[] LevelEventParam { get; set; } = [];
    [Length(3)] public int[] FirstBuildPos { get; set; } = []; // x, y, rotation
    [Within(0, 10_000)] public int StudentTeachingRate { get; set; } // in 1/10000
    public int MedalRate { get; set; }
    [Row<Language>] public int Suggestion1 { get; set; } // too few students
    [Row<Language>] public int Suggestion2 { get; set; } // too many
    [Row<Language>] public int Suggestion4 { get; set; } // too few masters
    [Row<Language>] public int[] Suggestion5 { get; set; } = []; // all is well
    [Spare] public int[] RandomStudentsHall { get; set; } = [];
    [Spare] public int[] RandomStudentsBuilding { get; set; } = [];
    [Spare] public int[] RandomStudentsReception { get; set; } = [];
    public Dictionary<int, int> EventTriggerTime { get; set; } = []; // month: day on which a tip may come
    [Length(2)] public int[] ShieldingTime { get; set; } = []; // milliseconds without dragging and tapping after a pinch
    public float Effect_Investment { get; set; } // seconds between floating gains
    public float Effect_Ascending { get; set; } // the same after a new model
    public int ShopRefreshTime { get; set; } // days
    public int ShopRefreshItemNum { get; set; }
    [Spare] public int Diamond_Lottery { get; set; }
    [Spare] public int Medal_Lottery { get; set; }
    public int special_Lottery { get; set; }
    [Spare] public int Diamond_One { get; set; }
    [Spare] public int Diamond_Ten { get; set; }
    [Spare] public int Medal_One { get; set; }
    [Spare] public int Medal_Ten { get; set; }
    [Spare] public int[] Coefficient_Billboard { get; set; } = [];
    [Spare] public int[] Coefficient_Bench { get; set; } = [];
    [Spare] public int[] Coefficient_Wood { get; set; } = [];
    public Dictionary<int, int> Coefficient_Weight { get; set; } = []; // what a tapped player drops: 1 coins, 2 honour, 3 medals: weight
    [Length(4)] public int[] Coefficient_Gold { get; set; } = []; // least, most, share of the income in 1/10000, extra
    [Length(4)] public int[] Coefficient_Honor { get; set; } = [];
    [Length(4)] public int[] Coefficient_Medal { get; set; } = [];
    [Spare] public int[] Coefficient_Gem { get; set; } = [];
    public int PickRadius { get; set; }
    [Within(0, 10_000), Length(2)] public int[] IAFix { get; set; } = []; // chance that a student plays on the way: start, growth
    [Spare] public float RibbonMachine_Injection { get; set; }
    [Spare] public string Lang { get; set; } = "";
    [Spare] public Dictionary<string, string> Langs { get; set; } = [];
}
