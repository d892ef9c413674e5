using Game.Core;
using Game.Data;

namespace Game.Traits;

/// <summary>What skills and titles change for everybody in the school, or for a whole tab of the catalogue.</summary>
public sealed class GlobalAttriBute : SchoolMgr<GlobalAttriBute>
{
    readonly Dictionary<TypeFlag, AttributeData> byTypeFlag = [];

    public AttributeData GlobalData { get; } = new();

    public AttributeData BuildTypeFlagAttribute(TypeFlag typeFlag)
    {
        if (!byTypeFlag.TryGetValue(typeFlag, out var data)) byTypeFlag[typeFlag] = data = new();
        return data;
    }
}
