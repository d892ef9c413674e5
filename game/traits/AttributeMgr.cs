namespace Game.Traits;

/// <summary>Applies what levels, skills and gifts give.</summary>
public sealed class AttributeMgr : Mgr<AttributeMgr>
{
    /// <summary>Gives a value to a holder, or to whom else its row in the table says.</summary>
    /// <param name="holder">Nobody for what lasts.</param>
    public void CacAttribute(IAttribute? holder, int id, BigInteger value)
    {
        var school = GlobalAttriBute.Instance;
        if (DB.AttributeInfoTable.FindByID(id) is not { } row ||
            row.CalculateType is not (CalculateType.Adds or CalculateType.KeepsLarger)) return;
        switch (row.EffectType)
        {
            case AttributeScope.Owner: Give(holder); break;
            case AttributeScope.Everybody when holder == null: school.SetGlobalData(row, value); break;
            case AttributeScope.Everybody: Give(school.GlobalData); break;
            case AttributeScope.Buildings:
                foreach (int listed in row.BuildingIDs)
                    if (DB.BuildingsInfoTable.FindByID(listed) is { } building) Give(school.PartialAttribute(building.BuildingType));
                break;
            case AttributeScope.Tabs:
                foreach (int flag in row.BuildingIDs) Give(school.BuildTypeFlagAttribute((TypeFlag)flag));
                break;
        }

        void Give(IAttribute? whose) => whose?.SetAttriButeData(row.Type, row.ValueType, row.CalculateType, value);
    }

    /// <summary>A skill acts on somebody. What it gives is noted with it, to be taken back from the same one.</summary>
    public void AddBuff(SkillInfo skill, IAttribute target)
    {
        skill.Targets.Add(target);
        foreach (var (id, value) in skill.Record.Args) CacAttribute(target, id, value);
    }

    public void RemoveBuff(SkillInfo skill, IAttribute target)
    {
        if (!skill.Targets.Remove(target)) return;
        foreach (var (id, value) in skill.Record.Args) CacAttribute(target, id, -value);
    }
}
