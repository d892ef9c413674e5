using System.Numerics;
using MessagePack;

namespace Game.Data;

// Gifts and goods.

/// <summary>What the player owns and pays with.</summary>
public enum Currency { Coin = 1, Honor, Medal, Diamond }

/// <summary>The same as tasks and gifts name it: by the AttributeInfo row that has its icon.</summary>
public enum GiftCurrency { Coin = 1, Honor = 2, Diamond = 4, Medal = 17 }

/// <summary>The same as gifts for watching videos name it.</summary>
public enum VideoCurrency { Coin = 1, Medal }

/// <summary>The same as the shop's prices name it.</summary>
public enum ShopCurrency { Franc = 1, Medal, Diamond }

/// <summary>What a gift is.</summary>
public enum RewardType { Money = 1, Master, Building }

/// <summary>A day of a week of gifts.</summary>
[MessagePackObject(true)]
public sealed class SignInfo : IRow
{
    public int ID { get; set; }
    public int GroupID { get; set; } // the week, from 1 on
    public int SignIn { get; set; } // the day; later weeks go on counting
    public RewardType RewardType { get; set; }
    public int RewardID { get; set; } // 1 coins, 2 honour, 17 medals; or a MasterInfo
    [Spare] public int Params { get; set; }
    public BigInteger ResourceParam { get; set; }
    [Picture] public string ICON { get; set; } = "";
    [Picture] public string CollectIcon { get; set; } = "";
    public string Activities { get; set; } = "";
}

/// <summary>A gift for watching videos.</summary>
[MessagePackObject(true)]
public sealed class ADInfo : IRow
{
    public int ID { get; set; }
    public int ADQuantity { get; set; }
    public RewardType RewardType { get; set; }
    public int RewardID { get; set; } // 1 coins, 2 medals; or a MasterInfo
    [Spare] public int Params { get; set; }
    public BigInteger ResourceParam { get; set; }
    [Within(1, 3)] public int Background { get; set; }
}

/// <summary>The gift for coming back on day n.</summary>
[MessagePackObject(true)]
public sealed class TomorrowInfo : IRow
{
    public int ID { get; set; }
    public RewardType RewardType { get; set; }
    public int RewardID { get; set; } // 1 coins, 2 honour, 17 medals; or a MasterInfo
    [Spare] public int Params { get; set; }
    public BigInteger ResourceParam { get; set; }
    [Picture] public string ScaleIcon { get; set; } = "";
}

/// <summary>What the shop offers: packs that last, and goods that change.</summary>
public enum ShopType { Pack = 1, Goods }

/// <summary>What a pack holds: no more watching, or bonuses for ever. Idea marks a pack that does nothing yet, so nobody can buy it.</summary>
public enum PackContent { NothingToWatch = 1, Bonuses, Idea }

/// <summary>An offer of the shop.</summary>
[MessagePackObject(true)]
public sealed class ShopInfo : IRow
{
    public int ID { get; set; }
    public ShopType Type { get; set; }
    [Picture] public string Sprite { get; set; } = "";
    public string ItemName { get; set; } = "";
    public int Items { get; set; } // pack: its PackContent; goods: an ItemInfo
    public string itemNum { get; set; } = ""; // pack: "attribute,amount;..."; goods: how many
    public string IAPID { get; set; } = "";
    public Dictionary<int, BigInteger> Price { get; set; } = []; // 1 francs, 2 medals, 3 diamonds
    public BigInteger DisPrice { get; set; }
    public float DisCount { get; set; }
    [Spare] public int SceneRequire { get; set; }
    [Spare] public int BuildRequire { get; set; }
}

/// <summary>A pack of diamonds.</summary>
[MessagePackObject(true)]
public sealed class RechargeInfo : IRow
{
    public int ID { get; set; }
    [Picture] public string Sprite { get; set; } = "";
    [Spare] public int Price { get; set; }
    [Within(1, int.MaxValue)] public int BaseDiamond { get; set; }
    public int ExtraDiamond { get; set; }
    public int FirstPayExtra { get; set; }
    public int Ads { get; set; } // videos that earn it; 0 never
    public string IAPID { get; set; } = "";
}

/// <summary>A fragment of a special building.</summary>
[MessagePackObject(true)]
public sealed class ItemInfo : IRow
{
    public int ID { get; set; }
    public string Name { get; set; } = "";
    [Picture] public string Icon { get; set; } = "";
    [Spare] public string SmallIcon { get; set; } = "";
    [Spare] public bool IsOverScene { get; set; }
}

/// <summary>A card of the draw.</summary>
[MessagePackObject(true)]
public sealed class GachaInfo : IRow
{
    public int ID { get; set; }
    [Within(1, 2)] public int GachaPool { get; set; } // 1 for diamonds, 2 for medals
    [Within(0, 2)] public int Type { get; set; } // 1 in usual draws, 2 in special ones, 0 in both
    [Length(2)] public int[] Weight { get; set; } = []; // at first, and more for each draw that passes it over
    public RewardType RewardType { get; set; }
    public int RewardID { get; set; }
    public BigInteger Resource { get; set; }
}

/// <summary>A special visitor.</summary>
[MessagePackObject(true)]
public sealed class CommercialActivityInfo : IRow
{
    public int ID { get; set; }
    public string Title { get; set; } = "";
    public string Desc { get; set; } = "";
    [Picture] public string Resource { get; set; } = "";
    [Within(1, int.MaxValue)] public int Time { get; set; } // minutes between visits
    [Length(2)] public int[] Params { get; set; } = []; // from and below: minutes of income * 10000; the third one brings so many waves
    [Row<StudentInfo>] public int Prefab { get; set; } // who stays to learn
    public int ActGroup { get; set; }
}

/// <summary>A bonus for a time.</summary>
[MessagePackObject(true)]
public sealed class CommercialFunctionInfo : IRow
{
    public int ID { get; set; }
    public string Title { get; set; } = "";
    public string Desc { get; set; } = "";
    [Picture] public string Resource { get; set; } = "";
    public int Time { get; set; } // minutes that a video adds
    public int MaxTime { get; set; }
    public string Params { get; set; } = "";
}
