using System.Numerics;
using Engine;
using Game.Traits;

namespace Game.World;

// Its skills, and whom they reach.
public sealed partial class BuildingItem : ISkill
{
    public List<SkillInfo> AllSkill { get; } = [];

    /// <summary>Who is within its reach now.</summary>
    public IReadOnlyCollection<Collider> Near => reach?.Inside ?? [];

    /// <summary>Whether the nearest corner of another building lies within its radius.</summary>
    public bool Reaches(BuildingItem other)
    {
        var corner = Vector2.Abs(other.Center - Center) - other.GetRotatedSize() / 2;
        return corner.Length() <= GetBuildRadius();
    }
}
