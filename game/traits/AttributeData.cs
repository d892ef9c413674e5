using System.Numerics;

namespace Game.Traits;

/// <summary>A set of attributes. What nobody has changed is 0.</summary>
public sealed class AttributeData
{
    const int Adds = 1, KeepsLarger = 2;

    readonly Dictionary<(AttributeEnum, AttributeDataType), BigInteger> data = [];

    public BigInteger GetAttriButeData(AttributeEnum attribute, AttributeDataType part) => data.GetValueOrDefault((attribute, part));

    /// <summary>Adds to a part if <paramref name="calculateType"/> is 1, keeps the larger value if it is 2, else replaces it.</summary>
    public void SetAttriButeData(int dataEnum, int dataType, int calculateType, BigInteger value)
    {
        var key = ((AttributeEnum)dataEnum, (AttributeDataType)dataType);
        var old = data.GetValueOrDefault(key);
        data[key] = calculateType switch { Adds => old + value, KeepsLarger => BigInteger.Max(old, value), _ => value };
    }

    public void Clear() => data.Clear();
}
