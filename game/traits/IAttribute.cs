namespace Game.Traits;

/// <summary>Something whose attributes can be read: a person, a building, or what holds for everybody.</summary>
public interface IAttributes
{
    BigInteger GetAttriButeData(AttributeEnum attribute, AttributeDataType part);
}

/// <summary>Whoever has attributes of its own: people and buildings.</summary>
public interface IAttribute : IAttributes
{
    /// <summary>See <see cref="AttributeData.SetAttriButeData"/>.</summary>
    void SetAttriButeData(AttributeEnum attribute, AttributeDataType part, CalculateType calculate, BigInteger value);
}
