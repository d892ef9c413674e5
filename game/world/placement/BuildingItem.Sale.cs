using System.Numerics;
using Game.Core;
using Game.Traits;

namespace Game.World;

// What a building is worth when the school parts with it.
public sealed partial class BuildingItem
{
    /// <summary>
    /// A share of everything that was paid for it. The first level was dearer if others of its kind stood already, so the last
    /// one to come gives back the most. The honour that it brought goes with it.
    /// </summary>
    public (BigInteger Coin, BigInteger Medal, BigInteger Honour) GetBuildSaleMoney()
    {
        if (Record.TypeFlag == 2) return default;
        int others = BuildingMgr.Instance.GetBuildingsByID(Record.ID).Count - 1;
        var first = (BigInteger)(BuildingMgr.Instance.GetPriceFactor(Record, others) * Share);
        BigInteger coins = 0, medals = 0;
        for (int level = 1; level <= BuildingLv; level++)
        {
            if (DB.BuildUpgradeInfoTable.FindByBuildIDAndLevel(Record.ID, level) is not { } row) continue;
            var factor = level == 1 ? first : Share;
            coins += row.Price * factor;
            medals += row.MedalUse * factor;
        }
        var school = SceneMgr.Instance.Row;
        var coin = coins * (int)(school.MoneyIncrease * GlobalSetting.BuildSell) / Share / Share;
        var medal = medals * (int)(school.MedalIncreas * GlobalSetting.MedalRecycle) / Share / Share;
        return (Record.FunctionType == 8 ? 0 : coin, medal, GetAttriButeData(AttributeEnum.Evaluation, AttributeDataType.BaseValue));
    }
}
