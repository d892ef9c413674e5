namespace Game.Core;

/// <summary>
/// The player's progress. Everybody changes the records in place.
/// </summary>
public sealed partial class UserInfo : Mgr<UserInfo>
{
    /// <summary>The school in which everybody begins (SceneInfo).</summary>
    public const int FirstScene = 1001;

    bool pickMoneyFlag;

    /// <summary>The school stands, and the player is in it.</summary>
    public bool IsInSchool { get; private set; }

    /// <summary>The player has never been in this school before.</summary>
    public bool IsFirstVisit { get; private set; }

    /// <summary>For trying out: the school in which the game begins, whatever the progress says.</summary>
    public static int? Visited { get; set; }

    public UserData UserData { get; private set; } = null!;
    public ShareData ShareData => UserData.ShareData;

    /// <summary>The school in which the player is.</summary>
    public SceneData SceneData => UserData.SceneMap[ShareData.Scene];

    public ProgressNews News { get; private set; } = new();

    /// <summary>There was no progress when the game began.</summary>
    public bool IsNewGame { get; private set; }

    /// <summary>The player is away.</summary>
    public bool Pasused { get; set; }

    static long UtcTicks => App.Surroundings.UtcNow.Ticks;

    public override void Init()
    {
        IsNewGame = !LoadData();
        if (IsNewGame) InitData();
        if (Visited is { } school && DB.SceneInfoTable.FindByID(school) is { } row)
        {
            if (!UserData.SceneMap.ContainsKey(school)) CreateSceneData(row);
            ShareData.Scene = school;
        }
        SetData();
    }

    /// <summary>The date of the game's own calendar.</summary>
    public DateTime GetGameTime() =>
        new DateTime(GlobalSetting.GameStartDate[0], GlobalSetting.GameStartDate[1], GlobalSetting.GameStartDate[2])
            .AddDays(ShareData.GameTime);

    /// <summary>What follows from the records of the school in which the player is.</summary>
    void SetData()
    {
        roleNumber = EnterSchoolNumber = 0;
        while (SceneData.WuXueZaoYiDataList.Count < DB.CourseInfoTable.Count)         // courses that came after this save
            SceneData.WuXueZaoYiDataList.Add(BigInteger.Zero.ToByteString());
        if (SceneData.ToldHonorLv == 0) SceneData.ToldHonorLv = SceneData.HonorLv;    // older games did not note it,
        SceneData.StarLvUp |= SceneData.BuildList.Any(house => house.StarLv > 0);     // and neither that the first star had come
        if (ShareData.CoinLevelEvent || SceneData.CoinLevelEvent) SceneData.UntoldCoins = Math.Min(1, SceneData.CoinLv - 1);
        ShareData.CoinLevelEvent = SceneData.CoinLevelEvent = false;  // they noted it for all schools together, then for each
        Save();
    }

    // ---- the player comes and goes ----

    /// <summary>The player has not been here today.</summary>
    public bool CheckLastGameTime() => Today.IsLaterThan(ShareData.LastDay);

    /// <summary>Once a day, whether midnight passes in the school, behind a minimised window or while the game is closed.</summary>
    void RefreshDay()
    {
        if (!CheckLastGameTime()) return;
        ShareData.LastDay = App.Surroundings.LocalNow;
        foreach (var scene in UserData.SceneMap.Values)
        {
            scene.RefreshTime = 1;
            scene.RefreshMaster = true;
        }
        Save();
    }

    /// <summary>Takes the player to another school, with the money that the first visit needs.</summary>
    public void OnSceneChage(int id)
    {
        IsInSchool = false;
        pickMoneyFlag = true;
        PickUpAll();
        News = new();                                 // nobody in the old school should hear of what follows
        IsFirstVisit = !UserData.SceneMap.ContainsKey(id);
        if (IsFirstVisit)
        {
            var row = DB.SceneInfoTable.FindByID(id)!;
            var school = CreateSceneData(row);
            SceneData.Coin = (Coin - row.FirstRunMoney).ToByteString();
            school.Coin = row.FirstRunMoney.ToByteString();
            ShareData.Honor = (Honor + row.InitHonor).ToByteString();
        }
        ShareData.Scene = id;
        SceneData.LastLoginTicks = SceneData.LastLoginOutTicks = SchoolTime;
        SetData();
        ShareData.Medal = (Medal - SceneData.OtherSceneGetMedal).ToByteString();       // nobody in the old school should hear of it
        SceneMgr.Instance.ChangeScene(false);
    }

    /// <summary>The school stands and the player is in it.</summary>
    public void AfterLoading()
    {
        pickMoneyFlag = false;
        RefreshDay();
        SceneData.LevelUnLock = true;
        IsInSchool = true;
        ClockMgr.Instance.Every(1, RefreshTime, ClockType.fixdUpdate);
        Dispatcher.Instance.AddEventListener(GameEventDefind.OnDayRefreshAction, RefreshDay);
        Save();
    }

    /// <summary>The player can hear now what has happened to the progress, and to which news the guide listens.</summary>
    public void Welcome()
    {
        file.Finish();
        TellOfTrouble();                              // before the first lesson, which waits until it is read
        var news = Dispatcher.Instance;
        news.Dispatch(GameEventDefind.GuideByActionEvent, GuideEventEnum.OnMasterUnLock);
        news.Dispatch(GameEventDefind.GuideByActionEvent, GuideEventEnum.EnterNewMap);
        news.Dispatch(GameEventDefind.GuideByActionEvent, GuideEventEnum.AssissBuild);
        news.Dispatch(GameEventDefind.NewBuildAction);
    }
}
