using Engine;
using Engine.Ui;
using Game.Core;
using Game.Economy;
using Game.Framework;

namespace Game.UI;

// Masters, students, houses, and who shows around.
public static partial class TrialScreens
{
    static void Masters(int tab)
    {
        var masters = AbilityMasterMgr.Instance;
        if (masters.Waiting.Count == 0) masters.DrawAll();
        if (tab == 1 && masters.Hired.Count == 0)
            foreach (var master in masters.Waiting.Take(3).ToArray()) masters.Hire(master);
        var view = Open<AbilityMasterViewController>(UIDefined.AbilityMasterView);
        view.Node.FindDeep("TagContainer")!.Get<TagContainer>()!.Init(tab);
    }

    static void Master()
    {
        Masters(1);
        UIMgr.Instance.OpenUIPage(UIDefined.MasterInfoView, AbilityMasterMgr.Instance.Hired[0]);
    }

    static void Recruit(int tab) => UIMgr.Instance.OpenUIPage(UIDefined.AnnounceView, tab);
    static void MainTasks() => UIMgr.Instance.OpenUIPage(UIDefined.MainTaskView);

    /// <summary>The third page of the building book, which is locked otherwise.</summary>
    static void SpecialHouses()
    {
        var book = UIMgr.Instance.OpenUIPage(UIDefined.BuildView, 1)!.Node;
        var rows = DB.BuildingsInfoTable.All.Where(row => row.TypeFlag == 2 && row.Order > 0).OrderBy(row => row.Order);
        book.FindDeep("SpecialBuildItem")!.Fill([.. rows], (cell, row) => cell.Get<SpecialBuildViewItem>()!.Init(row));
        book.FindDeep("SpecialBuildLock")!.Active = false;
    }

    static void Guide()
    {
        UIMgr.Instance.OpenUIPage(UIDefined.GuideView, null, UIType.Guide);
        UIMgr.Instance.GetOpenedView<GuideView>(UIDefined.GuideView)!.Show("So let us build.", Hud.FindDeep("buildBtn"), -240);
    }
}
