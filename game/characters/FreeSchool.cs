using System.Numerics;
using Game.Traits;
using Game.World;

namespace Game.Characters;

/// <summary>A school without money, where everybody who comes may learn and passes the exam after three lessons.</summary>
public sealed class FreeSchool : ISettlement
{
    public BigInteger Computer(CountType type, BuildingItem? building, IReadOnlyList<BaseRole>? students, IReadOnlyList<BaseRole>? masters) => type switch
    {
        CountType.Born or CountType.Assessment or CountType.Rest => 1,
        CountType.GetToAssessmentPrecent => 0,
        CountType.Line => 60,
        CountType.StartWork => building?.GetAttriButeData(AttributeEnum.WorkTime, AttributeDataType.BaseValue) ?? 0,
        CountType.StartShopping => building?.GetAttriButeData(AttributeEnum.ShoppingTime, AttributeDataType.BaseValue) ?? 0,
        _ => 0,
    };
}
