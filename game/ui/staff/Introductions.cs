using Game.Characters;
using Game.Economy;
using Game.Framework;

namespace Game.UI;

/// <summary>Whoever is tapped in the yard introduces themselves. Graduates who would like to stay are found among the masters.</summary>
public sealed class Introductions : Component
{
    protected override void OnWake() => Dispatcher.Instance.AddEventListener(RoleNews.Tapped, Open);

    static void Open(Role role)
    {
        var screens = UIMgr.Instance;
        bool wouldStay = AbilityMasterMgr.Instance.WaitAMList.Any(candidate => candidate.SceneStudnetUID == role.GetUid());
        if (role is AbilityMaster) screens.OpenUIPage(UIDefined.MasterInfoView, role.RoleInfo);
        else if (wouldStay) screens.OpenUIPage(UIDefined.AbilityMasterView);
        else screens.OpenUIPage(UIDefined.RoleInformation, role.RoleInfo);
    }
}
