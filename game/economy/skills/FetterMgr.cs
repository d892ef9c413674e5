using Game.Traits;

namespace Game.Economy;

/// <summary>
/// Bonds: skills that wake another when all of them are in the school, most with masters and one with a building. Nothing is kept about
/// them, so a bond holds and breaks as people and buildings come and go.
/// </summary>
public sealed class FetterMgr : SchoolMgr<FetterMgr>
{
    static bool AreKnown => User.IsOpen(UnlockSystemEnum.FetterState);

    /// <summary>Whether a bond is complete. Without a bond there is nothing to miss.</summary>
    public bool CheckFetter(int id)
    {
        if (id == 0) return true;
        if (!AreKnown || DB.FettersInfoTable.FindByID(id) is not { } bond) return false;
        foreach (int member in bond.GroupID)
            if (SkillMgr.Instance.GetSkillCount(member) < bond.GroupID.AsSpan().Count(member)) return false;
        return true;
    }

    /// <summary>All that are complete.</summary>
    public IEnumerable<FettersInfo> Complete => DB.FettersInfoTable.All.Where(bond => CheckFetter(bond.ID));

    /// <summary>The bonds for which a newcomer with these skills is all that the masters still lack, even if somebody with those goes.</summary>
    public IEnumerable<FettersInfo> CompletedBy(IReadOnlyCollection<int> skills, params IReadOnlyCollection<int> leaving) =>
        DB.FettersInfoTable.All.Where(bond =>
        {
            var (mine, all) = GetFetterCollectData(bond.ID);
            return AreKnown && mine < all && bond.GroupID.All(member => member == bond.FettersBuild || HasEnough(bond, member, leaving, skills));
        });

    /// <summary>The complete bonds that end when somebody with these skills goes, and somebody with those comes instead.</summary>
    public IEnumerable<FettersInfo> EndedBy(IReadOnlyCollection<int> skills, IReadOnlyCollection<int> others) => Complete.Where(bond =>
        !bond.GroupID.All(member => HasEnough(bond, member, skills, others)));

    /// <summary>The school has one of a bond's skills as often as it takes, when some have left and others have come.</summary>
    static bool HasEnough(FettersInfo bond, int member, IReadOnlyCollection<int> leaving, IReadOnlyCollection<int> coming) =>
        SkillMgr.Instance.GetSkillCount(member) - leaving.Count(skill => skill == member) + coming.Count(skill => skill == member) >=
            bond.GroupID.AsSpan().Count(member);

    /// <summary>How many of a bond's skills the masters bring, and how many it takes. The building's own does not count here.</summary>
    public (int Mine, int All) GetFetterCollectData(int id)
    {
        if (DB.FettersInfoTable.FindByID(id) is not { } bond)
        {
            DebugMgr.Instance.LogTips($"羁绊查询错误,ID:{id}");
            return default;
        }
        var masters = GetSubCollectData(bond).Where(part => part.Member != bond.FettersBuild).ToArray();
        return (masters.Sum(part => part.Mine), masters.Sum(part => part.All));
    }

    /// <summary>The same for each of its skills.</summary>
    public IEnumerable<(int Member, int Mine, int All)> GetSubCollectData(FettersInfo bond)
    {
        foreach (int member in bond.GroupID.Distinct())
        {
            var (mine, all) = GetSkillFetterData(bond, member);
            yield return (member, mine, all);
        }
    }

    /// <summary>The bonds to which somebody's skills belong.</summary>
    public IEnumerable<int> GetFetter(ISkill owner) => owner.AllSkill.Select(skill => skill.Record.FettersID).Where(bond => bond > 0).Distinct();

    /// <summary>One of its skills, which may be needed more than once. Nobody counts before bonds are known.</summary>
    public (int Mine, int All) GetSkillFetterData(FettersInfo bond, int member)
    {
        int needed = bond.GroupID.AsSpan().Count(member);
        return (AreKnown ? Math.Min(SkillMgr.Instance.GetSkillCount(member), needed) : 0, needed);
    }
}
