using System.Numerics;
using Game.Core;
using Game.Economy;

namespace Game.World;

// The numbers of a building, which grow with its levels.
public sealed partial class BuildingItem : IAttribute
{
    const int Share = 10_000;                         // percentages count in ten-thousandths

    readonly Dictionary<AttributeEnum, AttributeUnit> baseAttriBute = [];

    public int GetAttriEntityId() => Uid;

    /// <summary>Each level adds its gains to those before it.</summary>
    public void AttributeInit()
    {
        baseAttriBute.Clear();
        for (int level = 1; level <= BuildingLv; level++)
            if (DB.BuildUpgradeInfoTable.FindByBuildIDAndLevel(Record.ID, level) is { } row)
                foreach (var (id, value) in row.Gains) AttributeMgr.Instance.CacAttribute(this, id, value);
    }

    public void SetAttriButeData(int dataEnum, int dataType, int calculateType, BigInteger value)
    {
        var attribute = (AttributeEnum)dataEnum;
        if (!baseAttriBute.TryGetValue(attribute, out var unit)) baseAttriBute[attribute] = unit = new();
        bool adds = calculateType == 1;
        switch ((AttributeDataType)dataType)
        {
            case AttributeDataType.BaseValue: unit.BaseValue = value + (adds ? unit.BaseValue : 0); break;
            case AttributeDataType.PercentValue: unit.PercentValue = (int)value + (adds ? unit.PercentValue : 0); break;
            case AttributeDataType.AddValue: unit.AddValue = value + (adds ? unit.AddValue : 0); break;
        }
    }

    public BigInteger GetAttriButeData(AttributeEnum attribute, AttributeDataType part) =>
        !baseAttriBute.TryGetValue(attribute, out var unit) ? 0 : part switch
        {
            AttributeDataType.BaseValue => unit.BaseValue,
            AttributeDataType.PercentValue => unit.PercentValue,
            _ => unit.AddValue,
        };

    /// <summary>The whole value, in ten-thousandths.</summary>
    BigInteger Total(AttributeEnum attribute) =>
        GetAttriButeData(attribute, AttributeDataType.BaseValue) * (Share + GetAttriButeData(attribute, AttributeDataType.PercentValue)) +
        GetAttriButeData(attribute, AttributeDataType.AddValue) * Share;

    /// <summary>Its seats, by the time for which one is taken.</summary>
    protected override void RefreshStudentEfficiency()
    {
        var time = (int)GlobalSetting.TimeOrderParam + GetAttriButeData(AttributeEnum.WorkTime, AttributeDataType.BaseValue);
        StudentEfficiency = time > 0 ? GetRoomStudentNum() * 600_000 / time : 0;
    }
}
