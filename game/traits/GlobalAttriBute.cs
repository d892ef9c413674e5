namespace Game.Traits;

/// <summary>What skills and titles change for everybody in the school, for one kind of building, or for a whole tab of the catalogue.</summary>
public sealed class GlobalAttriBute : SchoolMgr<GlobalAttriBute>
{
    readonly Dictionary<BuildingType, AttributeData> byKind = [];
    readonly Dictionary<TypeFlag, AttributeData> byTypeFlag = [];

    public AttributeData GlobalData { get; } = new();

    /// <summary>Something holds for everybody from now on, or no longer: what a title, a helper or a pack gives. Not for skills of a moment.</summary>
    public event Action? OnGlobalDataUpdate;

    public void SetGlobalData(AttributeInfo row, BigInteger value)
    {
        GlobalData.SetAttriButeData(row.Type, row.ValueType, row.CalculateType, value);
        OnGlobalDataUpdate.Tell();
    }

    /// <summary>Each building of that kind has it on top of its own, whenever it was built.</summary>
    public AttributeData PartialAttribute(BuildingType kind) => Of(byKind, kind);
    public AttributeData BuildTypeFlagAttribute(TypeFlag typeFlag) => Of(byTypeFlag, typeFlag);

    static AttributeData Of<T>(Dictionary<T, AttributeData> sets, T whose) where T : notnull
    {
        if (!sets.TryGetValue(whose, out var data)) sets[whose] = data = new();
        return data;
    }
}
