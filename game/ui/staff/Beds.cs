using Game.Economy;
using Game.Framework;

namespace Game.UI;

/// <summary>
/// Somebody comes for whom nobody asked a price: a gift, or a guest. Where only a bed is missing, the player says whose it will be.
/// </summary>
static class Beds
{
    static AbilityMasterMgr Masters => AbilityMasterMgr.Instance;

    /// <summary>Takes a gift, whatever it is.</summary>
    public static void Take(Reward gift, Func<Refusal?> take, Action then)
    {
        var master = gift.Kind == RewardKind.Master ? DB.MasterInfoTable.FindByID(gift.Id) : null;
        bool isSure = master != null && master.SkillNum >= master.RandomSkills.Count;              // with which habits
        Take(gift.Look().Name, isSure ? master!.RandomSkills.Keys : [], take, then);
    }

    public static void Take(string name, IReadOnlyCollection<int> skills, Func<Refusal?> take, Action then)
    {
        var refusal = take();
        if (IsForABed(refusal))
            UIMgr.Instance.OpenUIPage(UIDefined.MasterExchangeView, new(name, skills, leaves =>
            {
                var why = take();                     // asked again: nobody goes for somebody who cannot come any more
                if (IsForABed(why)) why = Masters.FireMaster(Masters.Find(leaves)!) ?? take();
                if (why == null) then();
                return why;
            }));
        else if (UIMgr.Instance.IsDone(refusal)) then();
    }

    static bool IsForABed(Refusal? refusal) => refusal != null && refusal == Masters.MayCome() && Masters.LacksOnlyABed;
}
