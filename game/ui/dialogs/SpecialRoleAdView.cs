using Game.Framework;
using Game.Systems;

namespace Game.UI;

/// <summary>A guest in the yard: the player may sit through a play with him, or just show him in.</summary>
public sealed class SpecialRoleAdView : ViewBase<CommercialActivityInfo>
{
    [Bind] readonly DText title = null!, words = null!;
    [Bind] readonly DImage portrait = null!;
    [Bind] readonly DBtn okBtn = null!, backBtn = null!;

    CommercialActivityInfo guest = null!;

    protected override void OnWake()
    {
        okBtn.Add(() =>
        {
            if (UIMgr.Instance.IsDone(SpecialRoleMgr.Instance.Entertain(guest))) CloseView();
        });
        backBtn.Add(() =>
        {
            SpecialRoleMgr.Instance.ShowIn(guest);
            CloseView();
        });
    }

    public override void Init(CommercialActivityInfo guest)
    {
        this.guest = guest;
        title.Words = guest.Title;
        words.Words = guest.Desc;
        portrait.Sprite = guest.Resource;
    }
}
