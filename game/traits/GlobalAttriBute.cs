using Game.Core;

namespace Game.Traits;

/// <summary>What skills and titles change for everybody in the school, or for a whole tab of the catalogue.</summary>
public sealed class GlobalAttriBute : SchoolMgr<GlobalAttriBute>
{
    readonly Dictionary<int, AttributeData> byTypeFlag = [];

    public AttributeData GlobalData { get; } = new();

    public AttributeData BuildTypeFlagAttribute(int typeFlag)
    {
        if (!byTypeFlag.TryGetValue(typeFlag, out var data)) byTypeFlag[typeFlag] = data = new();
        return data;
    }
}
