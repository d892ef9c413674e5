namespace Game.Core;

// How a new game and a new school begin.
public sealed partial class UserInfo
{
    /// <summary>Masters have ids from here on, students below.</summary>
    public const int MasterUIDStart = 0x3FFFFFFF;

    void InitData()
    {
        var row = DB.SceneInfoTable.FindByID(FirstScene)!;
        long now = UtcTicks;
        var share = new ShareData
        {
            FirstLoginTicks = now,
            LoginRewardTicks = now,
            LastLoginOutTicks = now,
            SchoolTime = now,
            Calendar = now,
            LastDay = App.Surroundings.LocalNow,
            TitleId = 1,
            Honor = row.InitHonor.ToByteString(),
            DefaultMasterUIDIndex = MasterUIDStart,
        };
        foreach (var system in Enum.GetValues<UnlockSystemEnum>()) share.UnLockSystemStateMap[(int)system] = false;
        foreach (var guide in Enum.GetValues<GuideEventEnum>()) share.GuideEventSysMap[(int)guide] = false;
        UserData = new() { ShareData = share };
        BeginFirstSchool();
    }

    void BeginFirstSchool()
    {
        ShareData.Scene = FirstScene;
        CreateSceneData(DB.SceneInfoTable.FindByID(FirstScene)!);
    }

    SceneData CreateSceneData(SceneInfo row)
    {
        var school = new SceneData
        {
            Id = row.ID,
            Name = row.Name,
            Coin = row.InitMoney.ToByteString(),
            HonorLv = 1,
            GroudLv = 1,
            CoinLv = row.CoinLevel,
            InitMasterConfig = true,
            UserAnnounceLv = 1,
            LastLoginTicks = ShareData.SchoolTime,
            LastGetLoginOutRewardTicks = ShareData.SchoolTime,
        };
        foreach (var text in row.InitBuildings.Split(';', StringSplitOptions.RemoveEmptyEntries))
        {
            var numbers = Array.ConvertAll(text.Split(',', StringSplitOptions.RemoveEmptyEntries), int.Parse);
            school.BuildList.Add(new BuildingData
            {
                Id = school.BuildList.Count + 1,
                BuildType = (int)DB.BuildingsInfoTable.FindByID(numbers[0])!.BuildingType,
                Lv = 1,
                Pos = new() { X = numbers[1], Y = numbers[2] },
                Rotate = numbers[3],
                GroupId = 1,
            });
        }
        UserData.SceneMap.Add(row.ID, school);
        return school;
    }
}
