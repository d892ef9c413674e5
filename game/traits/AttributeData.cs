using System.Numerics;
using Game.Core;

namespace Game.Traits;

/// <summary>
/// A set of attributes, all 0 at first. Every step of every student reads some of them, so each has its place and nothing is searched.
/// </summary>
public sealed class AttributeData : IAttributes
{
    const int Adds = 1, KeepsLarger = 2;
    const int Parts = 3;

    static readonly AttributeEnum[] known = Enum.GetValues<AttributeEnum>();
    static readonly int[] places = Places();          // by attribute; 0 is nobody's and stays empty

    readonly BigInteger[] data = new BigInteger[Parts * (known.Length + 1)];

    public BigInteger GetAttriButeData(AttributeEnum attribute, AttributeDataType part) => data[Place((int)attribute, (int)part)];

    /// <summary>Adds to a part if <paramref name="calculateType"/> is 1, keeps the larger value if it is 2, else replaces it.</summary>
    public void SetAttriButeData(int dataEnum, int dataType, int calculateType, BigInteger value)
    {
        int place = Place(dataEnum, dataType);
        if (place < Parts)
        {
            DebugMgr.Instance.LogError($"属性设置出错:{dataEnum}");
            return;
        }
        ref var part = ref data[place];
        part = calculateType switch { Adds => part + value, KeepsLarger => BigInteger.Max(part, value), _ => value };
    }

    public void Clear() => Array.Clear(data);

    static int Place(int attribute, int part) => (uint)attribute < places.Length ? Parts * places[attribute] + part : 0;

    static int[] Places()
    {
        int[] places = new int[(int)AttributeEnum.Max + 1];
        for (int i = 0; i < known.Length; i++) places[(int)known[i]] = i + 1;
        return places;
    }
}
