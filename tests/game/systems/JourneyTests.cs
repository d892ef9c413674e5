using System.Numerics;
using Engine;
using Game.Characters;
using Game.Data;
using Game.Framework;
using Game.Systems;
using Game.World;

namespace Tests.Game.Systems;

/// <summary>Somebody who is never content where they are.</summary>
public sealed class JourneyTests : IDisposable
{
    readonly Playthrough game = new();
    readonly Random restless = new(7);

    static SceneData Here => User.SceneData;

    public void Dispose() => game.Dispose();

    /// <summary>Students on their way, lessons, money on the ground, a screen open, a building in the hand.</summary>
    void LetEverythingGoOn()
    {
        game.Pass(5 + restless.Next(20), 1 / 8f);
        UIMgr.Instance.OpenUIPage(restless.Next(2) == 0 ? UIDefined.UserMessageView : UIDefined.ChooseLevelView);
        if (restless.Next(2) == 0) GameManager.Instance.TakeNew(DB.BuildingsInfoTable.FindByBuildingType(BuildingType.Decorator_Couch)!);
        game.Pass(0.2);
    }

    static BigInteger Lying(Currency currency) =>
        Here.Yard.TryGetValue((int)currency, out var amount) ? amount.ToBigInteger() : 0;

    static IEnumerable<string> Buildings => BuildingMgr.Instance.All.Select(building => $"{building.Record.Name} at {building.BuildingPos}");

    static IEnumerable<string> People => RoleManager.Instance.AllRole.Values.Select(role => role.RoleInfo.Name);

    /// <summary>Whoever is on the way in or home may be so at the next moment.</summary>
    static IEnumerable<string> Residents => RoleManager.Instance.AllRole.Values
        .Where(role => role is AbilityMaster || role.RoleInfo is { InSchool: true, IsGraduation: false }).Select(role => role.RoleInfo.Name);

    /// <summary>All that is kept of a school, but for what each new day brings.</summary>
    static string Noted(SceneData school) => new SceneData(school) { RefreshTime = 1, RefreshMaster = true }.ToString();

    /// <summary>Managers, screens and listeners. People and what lies in the yard are never the same twice.</summary>
    static Dictionary<string, int> Machinery() => Reach.OfGame()
        .Where(kind => kind.Key.EndsWith("Mgr") || kind.Key.StartsWith("Game.UI.") && kind.Key.EndsWith("View") ||
            kind.Key.StartsWith("Game.Systems.") && kind.Key.EndsWith("()"))
        .ToDictionary();

    [Fact]
    public void A_new_school_calls_new_only_what_it_brings()
    {
        User.ShareData.TitleId = DB.TitleInfoTable.Count;
        game.GoTo(1002);
        int[] news = [.. Here.BuildUnlockId.Where(building => building.Value).Select(building => building.Key)];
        Assert.NotEmpty(news);
        Assert.All(news, id => Assert.Equal(1002, DB.BuildingsInfoTable.FindByID(id)!.SceneUnlock));
    }

    /// <summary>Whatever the window's shape.</summary>
    [Theory]
    [InlineData(1080, 1920)]
    [InlineData(1920, 1080)]
    public void Whoever_arrives_sees_the_school_and_nothing_leaps_at_the_first_touch(int width, int height)
    {
        App.Screen.Size = new(width, height);
        game.GoTo(1002);
        game.Pass(8);
        var (camera, place) = (CameraController.Instance, DB.SceneInfoTable.FindByID(1002)!.CameraPos);
        Assert.Equal(new Vector3(place[0], 0, place[1]), camera.GetPos());
        camera.OpenBuildLvUpView(BuildingMgr.Instance.All[0]);
        game.Pass(1);
        UIMgr.Topmost()!.CloseView();
        game.Pass(1);
        var rest = camera.GetPos();
        camera.MoveTo(rest);
        Assert.InRange(Vector3.Distance(rest, camera.GetPos()), 0, 0.01f);
    }

    /// <summary>The old school is cleared away in fixed steps; frames go on between them, few or many.</summary>
    [Theory]
    [InlineData(30, false)]
    [InlineData(60, false)]
    [InlineData(240, false)]
    [InlineData(30, true)]
    [InlineData(60, true)]
    [InlineData(240, true)]
    public void Neither_judges_nor_settings_nor_ropes_come_along_on_a_journey(int framesPerSecond, bool isImpatient)
    {
        const int phases = 4;                         // between the last step and the frame in which the journey begins
        TestGame.Unlock(UnlockSystemEnum.TitleSys);
        game.GoTo(1002);
        int ropes = Ropes();
        game.GoTo(1001);
        for (int phase = 0; phase < phases; phase++)
        {
            game.Pass(5);                             // the greeting is over
            UIMgr.Instance.OpenUIPage(UIDefined.ChooseLevelView);
            int reviews = User.ShareData.GradeData.Count;
            while (User.GetGameTime().AddDays(1) is not { Month: 1, Day: 1 }) User.ShareData.GameTime++;
            game.Until(() => User.ShareData.GradeData.Count > reviews, "the judges wait until the list of schools is closed");
            game.Pass(GameTime.Step * phase / phases);

            User.OnSceneChage(1002);
            for (int frame = 0; frame < framesPerSecond / 8; frame++)
            {
                if (isImpatient) App.Keys.Press(Key.Escape);
                game.Pass(1f / framesPerSecond);
            }
            game.Load();
            game.Pass(5);
            Assert.Equal((null, ropes), (UIMgr.Topmost()?.Node.Name, Ropes()));
            game.GoTo(1001);
        }
    }

    /// <summary>Those around the land that is still closed.</summary>
    static int Ropes() => Ground.Open.Node.Children.Count(node => node.Name == "Border");

    [Fact(DisableParallelization = true)]
    public void A_hundred_journeys_with_everything_going_on_leave_nothing_behind_and_lose_nothing()
    {
        User.Coin = BigInteger.Pow(10, 11);
        User.Medal = 10_000;
        foreach (int school in new[] { 1002, 1001, 1003, 1001 }) game.GoTo(school);
        var left = new Dictionary<int, (string Record, string[] Inhabitants)>();
        var machinery = new Dictionary<int, Dictionary<string, int>>();

        for (int journey = 0; journey < 100; journey++)
        {
            LetEverythingGoOn();
            int from = User.ShareData.Scene, to = 1001 + (from - 1001 + 1 + restless.Next(2)) % 3;
            var next = DB.SceneInfoTable.FindByID(to)!;
            if (journey % 5 == 0) game.Almanac.Skipped += TimeSpan.FromHours(1 + restless.Next(9));
            var record = User.UserData.SceneMap[to];
            var coins = User.Coin + Lying(Currency.Coin);
            var medals = User.Medal + Lying(Currency.Medal) + Schools.MedalsWaiting(record);
            string[] inhabitants = [.. Buildings, .. Residents];
            if (left.TryGetValue(to, out var before)) Assert.Equal(before.Record, Noted(record));    // nobody has touched it meanwhile

            Assert.Null(Schools.Enter(next));
            Assert.Equal((coins, medals), (User.UserData.SceneMap[from].Coin.ToBigInteger(), User.Medal));
            game.Load();
            Assert.Equal(to, User.ShareData.Scene);
            if (before.Record != null) Assert.Empty(before.Inhabitants.Except([.. Buildings, .. People]));
            left[from] = (Noted(User.UserData.SceneMap[from]), inhabitants);

            if (journey < 20) continue;               // by then everything has been seen once
            game.Pass(4);                             // the greeting is over
            var now = Machinery();
            if (!machinery.TryAdd(to, now)) Assert.DoesNotContain(now, kind => kind.Value > machinery[to].GetValueOrDefault(kind.Key, 1));
        }
    }
}
