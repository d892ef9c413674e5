using Game.Economy;
using Game.Framework;

namespace Game.UI;

/// <summary>All beds are taken: who makes room for a newcomer? Whoever can do least comes first.</summary>
public sealed class MasterExchangeView : ViewBase<Newcomer>
{
    [Bind] readonly DText ask = null!;
    [Bind] readonly Node master = null!;

    static AbilityMasterMgr Masters => AbilityMasterMgr.Instance;

    public override void Init(Newcomer newcomer)
    {
        ask.Words = Texts.Get("Master_Whose", newcomer.Name);
        master.Fill([.. Masters.AmList.OrderBy(one => one.RoleInfo.Strength())], (row, one) =>
        {
            row.FindDeep("portrait")!.Show(one.RoleInfo);
            row.FindDeep<DText>("name").Words = one.RoleInfo.Name;
            row.FindDeep("talent")!.ShowStrengths(one.RoleInfo);
            row.FindDeep("habit")!.Fill(User.IsOpen(UnlockSystemEnum.FetterState) ? one.RoleInfo.Habits() : [],
                (slot, skill) => slot.Get<FetterIcon>()!.Init(skill));
            row.FindDeep<DText>("loss").ShowLoss(one.RoleInfo.SkillList, newcomer.Skills);
            var button = row.Get<DBtn>()!;
            button.RemoveAll();
            button.Add(() => UIMgr.Instance.ShowConfirmView(new(one.RoleInfo.Name, Texts.Get("Master_FireAsk"),
                () => Exchange(one.RoleInfo, newcomer))));
        });
    }

    void Exchange(RoleLocalData leaves, Newcomer newcomer)
    {
        var before = FetterMgr.Instance.Complete.ToArray();
        if (!UIMgr.Instance.IsDone(newcomer.TakeBedOf(leaves))) return;
        CloseView();
        if (UIMgr.Instance.IsOpen(UIDefined.RewardView)) return;      // it shows who has come, just where these words would stand
        UIMgr.Instance.ShowMsg(StaffCells.Welcome(before, Texts.Get("Master_Exchanged", leaves.Name, newcomer.Name)));
    }
}
