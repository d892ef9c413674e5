using System.Numerics;
using Game.Core;

namespace Game.Economy;

/// <summary>Applies what levels, skills and gifts give.</summary>
public sealed class AttributeMgr : Mgr<AttributeMgr>
{
    const int Owner = 0, Adds = 1, KeepsLarger = 2;

    /// <summary>Gives a holder a value, as its row in the table says.</summary>
    public void CacAttribute(IAttribute holder, int id, BigInteger value)
    {
        if (TableManager.Instance.DB.AttributeInfoTable.FindByID(id) is not { EffectType: Owner } row) return;
        if (row.CalculateType == KeepsLarger)
            value = BigInteger.Max(value, holder.GetAttriButeData((AttributeEnum)row.Type, (AttributeDataType)row.ValueType));
        if (row.CalculateType is Adds or KeepsLarger) holder.SetAttriButeData(row.Type, row.ValueType, row.CalculateType, value);
    }
}
