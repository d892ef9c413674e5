namespace Game.Traits;

/// <summary>
/// A set of attributes, all 0 at first. Every step of every student reads some of them, so each has its place and nothing is searched.
/// </summary>
public sealed class AttributeData : IAttribute
{
    const int Parts = 3;

    static readonly AttributeEnum[] known = Enum.GetValues<AttributeEnum>();
    static readonly int[] places = Places();          // by attribute; 0 is nobody's and stays empty

    readonly BigInteger[] data = new BigInteger[Parts * (known.Length + 1)];

    public BigInteger GetAttriButeData(AttributeEnum attribute, AttributeDataType part) => data[Place(attribute, part)];

    /// <summary>Adds to a part, keeps the larger value, or else replaces it.</summary>
    public void SetAttriButeData(AttributeEnum attribute, AttributeDataType dataType, CalculateType calculate, BigInteger value)
    {
        int place = Place(attribute, dataType);
        if (place < Parts)
        {
            DebugMgr.Instance.LogError($"属性设置出错:{attribute}");
            return;
        }
        ref var part = ref data[place];
        part = calculate switch
        {
            CalculateType.Adds => part + value,
            CalculateType.KeepsLarger => BigInteger.Max(part, value),
            _ => value,
        };
    }

    public void Clear() => Array.Clear(data);

    static int Place(AttributeEnum attribute, AttributeDataType part) =>
        (uint)attribute < places.Length ? Parts * places[(int)attribute] + (int)part : 0;

    static int[] Places()
    {
        int[] places = new int[(int)known[^1] + 1];
        for (int i = 0; i < known.Length; i++) places[(int)known[i]] = i + 1;
        return places;
    }
}
