using Engine;
using Game.Characters;
using Game.Data;
using Game.Framework;
using Game.World;

namespace Tests.Game;

/// <summary>All screens, in the first school.</summary>
public sealed class AllScreensTests : IDisposable
{
    const int TeaHouse = 2001;

    readonly Playthrough game = new(tables =>
        tables.Diff(new GuideInfo { ID = 1, TalkStr = "Dumplings!", GuideMethod = GuideMethod.Talk }));

    public void Dispose() => game.Dispose();

    static UIMgr Screens => UIMgr.Instance;

    [Fact]
    public void A_thousand_openings_and_closings_leave_nothing_behind()
    {
        string[] known = [nameof(UIDefined.MainUI), .. EveryScreen.All.Select(screen => screen.Page.Name)];
        string forgotten = string.Join(", ", typeof(UIDefined).GetFields().Select(page => page.Name).Except(known));
        Assert.True(forgotten == "", $"{forgotten}: a new screen gets a line in EveryScreen.cs, too");
        (User.Medal, User.ShareData.TitleId) = (10_000, 9);
        User.SceneData.HonorLv = User.SceneData.ToldHonorLv = GlobalSetting.LevelLine;       // no news comes in between
        for (int i = 1; i <= 12; i++) User.SceneData.MessageInfos.Add(new MessageInfo { Id = 7105, InstanceID = 1000 + i });   // a full letterbox
        TestGame.Unlock(UnlockSystemEnum.FetterState, UnlockSystemEnum.MasterSys);
        User.UserData.SceneMap[1002] = new();                  // they come from there
        Assert.Null(BuildingMgr.Instance.UnlockSpecialBuild(TeaHouse));
        User.UserData.SceneMap.Remove(1002);

        string[]? before = null;
        for (int school = 0; school < 4; school++)
        {
            game.GoTo(User.ShareData.Scene);
            RoleManager.Instance.CreateRole(1);       // somebody to look at
            for (int round = 0; round < 6; round++)
            {
                foreach (var (page, open) in EveryScreen.All) See(page, open);
                game.Pass(3);                         // the last words to the player fade
                if (round == 1) before ??= OfScreens();           // by then every list has its rows
            }
            Assert.Equal(before, OfScreens());
        }
    }

    void See(AnyPage page, Action open)
    {
        open();
        game.Pass(1 / 32f);
        Assert.True(Screens.IsOpen(page), page.Name);
        Screens.CloseUIPage(page);
        game.Pass(1 / 32f);
    }

    /// <summary>
    /// The screens' nodes, parts and listeners, those that are out of the tree, too. What belongs to the yard comes and goes meanwhile:
    /// words and pictures over people, and money on its way to the purse.
    /// </summary>
    static string[] OfScreens()
    {
        int nodes = 0;
        foreach (var canvas in App.Interface.Canvases.Skip(1)) canvas.ForAll(_ => nodes++);
        string[] yard = ["Game.Framework.DText", "Game.Framework.DImage", "Game.UI.Gathering+"];
        return
        [
            $"nodes: {nodes}",
            .. Reach.OfGame().Where(kind => kind.Key.StartsWith("Game.UI.") || kind.Key.StartsWith("Game.Framework."))
                .Where(kind => !yard.Any(kind.Key.StartsWith)).Select(kind => $"{kind.Key}: {kind.Value}").Order(),
        ];
    }
}
