namespace Game.Traits;

/// <summary>Something that has attributes: a person, a building, or all of them together.</summary>
public interface IAttribute
{
    BigInteger GetAttriButeData(AttributeEnum attribute, AttributeDataType part);

    /// <summary>See <see cref="AttributeData.SetAttriButeData"/>.</summary>
    void SetAttriButeData(AttributeEnum attribute, AttributeDataType part, CalculateType calculate, BigInteger value);
}
