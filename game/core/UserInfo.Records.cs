namespace Game.Core;

// Single facts of the player's progress that others ask for, and tell when they change.
public sealed partial class UserInfo
{
    int roleNumber;

    /// <summary>Students who came in during this visit.</summary>
    public int EnterSchoolNumber { get; set; }

    /// <summary>Students in the school.</summary>
    public int RoleNumber
    {
        get => roleNumber;
        set
        {
            roleNumber = Math.Max(value, 0);
            GameEventMgr.Instance.CallGameEvent(GameEventEnum.StudentNumChange, value);
            News.OnRoleNumberUpdate.Tell();
        }
    }

    /// <summary>How much of its land the school uses.</summary>
    public int GroundLv
    {
        get => SceneData.GroudLv;
        set
        {
            SceneData.GroudLv = value;
            News.OnGroundLvUpdate.Tell(value);
            GameEventMgr.Instance.CallGameEvent(GameEventEnum.SetAreaUnlock, 1);
        }
    }

    public int TitleId
    {
        get => ShareData.TitleId;
        set
        {
            ShareData.TitleId = value;
            GameEventMgr.Instance.CallGameEvent(GameEventEnum.MilepostTaskLvUp, 1);
            Dispatcher.Instance.Dispatch(GameEventDefind.AcitonUnLockEvent);
            News.OnTitleUpdate.Tell();
        }
    }

    /// <summary>The name of the school.</summary>
    public string UserName
    {
        get => SceneData.Name == "" ? "DefaultName" : SceneData.Name;
        set => SceneData.Name = value;
    }

    /// <summary>What lies in the yard is gathered by itself.</summary>
    public bool AutoState { get => SceneData.AutoState; set { SceneData.AutoState = value; News.OnAutoStateUpdate.Tell(); } }

    public int FinishRoleNumber { get => ShareData.FinishRoleNumber; set => ShareData.FinishRoleNumber = value; }
    public int AdReward { get => ShareData.AdReward; set => ShareData.AdReward = value; }
    public int AdCount { get => ShareData.AdCount; set => ShareData.AdCount = value; }
    public int SigninTimes { get => ShareData.SigninTimes; set => ShareData.SigninTimes = value; }
    public long LastSignTicks { get => ShareData.LastSignTicks; set => ShareData.LastSignTicks = value; }
    public int LoginRewardId { get => ShareData.LoginRewardId; set => ShareData.LoginRewardId = value; }
    public long LoginRewardTicks { get => ShareData.LoginRewardTicks; set => ShareData.LoginRewardTicks = value; }
    public int ActivityWeeks { get => ShareData.ActivityWeeks; set => ShareData.ActivityWeeks = value; }
    public long TimeBuff_Auto { get => ShareData.TimeBuffAutoTicks; set => ShareData.TimeBuffAutoTicks = value; }
    public long TimeBuff_Attr { get => ShareData.TimeBuffAttrTicks; set => ShareData.TimeBuffAttrTicks = value; }
    public int DefaultMasterUIDIndex
    {
        get => ShareData.DefaultMasterUIDIndex;
        set => ShareData.DefaultMasterUIDIndex = value;
    }

    // ---- what comes in each minute, as it was reckoned last ----

    /// <summary>In this school: see <see cref="Rates"/>.</summary>
    public BigInteger EarnedIn(Currency type, BigInteger minutes, int parts = 1) => SceneData.EarnedIn(type, minutes, parts);

    /// <summary>Coins.</summary>
    public BigInteger GetMoneySpeed
    {
        get => SceneData.GetMoneySpeed.ToBigInteger();
        set => SceneData.GetMoneySpeed = value.ToByteString();
    }

    /// <summary>Honour, in 1 / 10000² of it.</summary>
    public BigInteger GetHonorSpeed
    {
        get => SceneData.GetHonorSpeed.ToBigInteger();
        set => SceneData.GetHonorSpeed = value.ToByteString();
    }

    /// <summary>Medals, in 1 / 10000⁴ of one.</summary>
    public BigInteger GetMedalSpeed
    {
        get => SceneData.GetMedalSpeed.ToBigInteger();
        set => SceneData.GetMedalSpeed = value.ToByteString();
    }

    /// <summary>Students who come in.</summary>
    public float GetStudentSpeed
    {
        get => SceneData.GetStudentSpeed;
        set => SceneData.GetStudentSpeed = value;
    }

    /// <summary>A part of the game has opened.</summary>
    public bool IsOpen(UnlockSystemEnum system) => ShareData.UnLockSystemStateMap.GetValueOrDefault((int)system);

    /// <summary>Why a part of the game is still shut. It opens when so much honour is held at once.</summary>
    public Refusal? MayUse(UnlockSystemEnum system)
    {
        if (IsOpen(system) || DB.UnlockInfoTable.FindByUnlockSystem((int)system) is not { } row) return null;
        if (TitleId < row.Title) return new("Title_level", row.Title);
        if (Honor < row.Honor) return LackOfHonour(row.Honor, "Popup_Warning_InsufficientPrestigeUnlock");
        return Stars < row.TotalStar ? new("Popup_Warning_StarsUnlock", row.TotalStar) : null;
    }

    /// <summary>Honour is spent on each level, so a school comes to hold so much only where the next one asks for more.</summary>
    Refusal LackOfHonour(BigInteger honour, string lack)
    {
        int level = DB.HonorInfoTable.All.Where(next => next.Scenes == ShareData.Scene && next.NeedHonor > honour)
            .Select(next => next.HonorLevel - 1).DefaultIfEmpty().Min();
        return level > HonorLv ? new("Popup_Warning_HonourLevelUnlock", honour, level) : new(lack, honour);
    }

    /// <summary>On the buildings of all schools.</summary>
    public int Stars => UserData.SceneMap.Values.Sum(school => school.BuildList.Sum(building => building.StarLv));

    public int GetFragmentNumber(int id) => ShareData.FragmentPack.TryGetValue(id, out int number) ? number : 0;

    /// <summary>Adds fragments of a building.</summary>
    public void SaveFragmentNumber(int id, int number)
    {
        ShareData.FragmentPack[id] = GetFragmentNumber(id) + number;
    }

    /// <summary>The number for the next building of this school.</summary>
    public int GetBuildUid() => SceneData.BuildList.Select(building => building.Id).Append(0).Max() + 1;

    /// <summary>The record of a building that was just bought.</summary>
    public static BuildingData ParseBuildingInfoToData(BuildingsInfo info)
    {
        var first = DB.BuildUpgradeInfoTable.FindByBuildIDAndLevel(info.ID, 1)!;
        return new()
        {
            Id = Instance.GetBuildUid(),
            BuildType = (int)info.BuildingType,
            TableId = info.ID,
            Lv = 1,
            StarLv = first.StarLevel,
            InvestLv = first.Invest,
            Pos = new(),
            Size = new() { X = info.TileX, Y = info.TileZ },
        };
    }
}
