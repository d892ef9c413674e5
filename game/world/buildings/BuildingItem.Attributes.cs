using System.Numerics;
using Game.Core;
using Game.Traits;

namespace Game.World;

// The numbers of a building, which grow with its levels.
public sealed partial class BuildingItem : IAttribute
{
    const int Share = 10_000;                         // percentages count in ten-thousandths

    readonly AttributeData baseAttriBute = new();

    public int GetAttriEntityId() => Uid;

    /// <summary>Each level adds its gains to those before it.</summary>
    public void AttributeInit()
    {
        baseAttriBute.Clear();
        for (int level = 1; level <= BuildingLv; level++)
            if (DB.BuildUpgradeInfoTable.FindByBuildIDAndLevel(Record.ID, level) is { } row)
                foreach (var (id, value) in row.Gains) AttributeMgr.Instance.CacAttribute(this, id, value);
    }

    public void SetAttriButeData(int dataEnum, int dataType, int calculateType, BigInteger value) =>
        baseAttriBute.SetAttriButeData(dataEnum, dataType, calculateType, value);

    public BigInteger GetAttriButeData(AttributeEnum attribute, AttributeDataType part) => baseAttriBute.GetAttriButeData(attribute, part);

    /// <summary>The whole value, with what holds for everybody, in ten-thousandths.</summary>
    BigInteger Total(AttributeEnum attribute)
    {
        var school = GlobalAttriBute.Instance.GlobalData;
        return Both(AttributeDataType.BaseValue) * (Share + Both(AttributeDataType.PercentValue)) +
            Both(AttributeDataType.AddValue) * Share;

        BigInteger Both(AttributeDataType part) => GetAttriButeData(attribute, part) + school.GetAttriButeData(attribute, part);
    }

    /// <summary>Its seats, by the time for which one is taken.</summary>
    protected override void RefreshStudentEfficiency()
    {
        var time = (int)GlobalSetting.TimeOrderParam + GetAttriButeData(AttributeEnum.WorkTime, AttributeDataType.BaseValue);
        StudentEfficiency = time > 0 ? GetRoomStudentNum() * 600_000 / time : 0;
    }
}
