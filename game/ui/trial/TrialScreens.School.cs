using Engine;
using Engine.Ui;
using Game.Core;
using Game.Data;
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

    /// <summary>Every school there is. Here the way there costs nothing.</summary>
    static void Schools()
    {
        var rows = DB.SceneInfoTable.All.ToArray();
        UIMgr.Instance.OpenUIPage(UIDefined.ChooseLevelView, rows.Select((row, i) => new ChooseLevelView.School(row.BigName, row.Desc, i + 1,
            14 - 4 * i, row.ID == SceneMgr.Instance.SceneId ? 0 : 84, "", true, () => Travel(row))).ToArray());
    }

    static void Travel(SceneInfo school)
    {
        var user = UserInfo.Instance;
        UIMgr.Instance.CloseUIPage(UIDefined.ChooseLevelView);
        if (!user.UserData.SceneMap.ContainsKey(school.ID)) user.Coin += school.FirstRunMoney;
        user.OnSceneChage(school.ID);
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
