namespace Game.Traits;

/// <summary>Whoever has skills: people and buildings.</summary>
public interface ISkill : IAttribute, IPolicyItem
{
    /// <summary>Those that it has. Only SkillMgr adds and removes some.</summary>
    List<SkillInfo> AllSkill { get; }
}

/// <summary>A skill that somebody has.</summary>
public sealed class SkillInfo(BaseSkillInfo record, ISkill owner)
{
    public int Id => Record.ID;
    public BaseSkillInfo Record => record;
    public CastType CastType => record.CastType;
    public ISkill Owner => owner;

    /// <summary>How often it can still be set off, if its uses count.</summary>
    public int Times { get; set; } = record.CounterValue;

    /// <summary>On whom it acts now; somebody twice if it was set off twice.</summary>
    public List<IAttribute> Targets { get; } = [];

    /// <summary>Near, but out of luck: it is not drawn for them again until they have moved.</summary>
    public List<IAttribute> Unlucky { get; } = [];
}
