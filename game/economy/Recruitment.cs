using Game.Characters;
using Game.World;

namespace Game.Economy;

/// <summary>How far word of the school travels. Each level brings more people to the gate.</summary>
public sealed class Recruitment : SchoolMgr<Recruitment>
{
    /// <summary>Students who arrive in a minute: every level up to now adds its waves.</summary>
    public float RoleBornSecond
    {
        get
        {
            float born = 0;
            foreach (var row in DB.AnnounceInfoTable.All)
            {
                if (row.Level > User.SceneData.UserAnnounceLv) break;
                born += Arrivals(row);
            }
            return born;
        }
    }

    /// <summary>What a level adds: its waves, each of an average size.</summary>
    public static float Arrivals(AnnounceInfo row)
    {
        int weights = 0, students = 0;
        foreach (var (size, weight) in row.WaveNum)
        {
            weights += weight;
            students += size * weight;
        }
        return weights > 0 ? row.StudentRefresh * students / weights : 0;
    }

    /// <summary>The next level; nothing behind the last.</summary>
    public AnnounceInfo? Next => DB.AnnounceInfoTable.FindByLevel(User.SceneData.UserAnnounceLv + 1);

    /// <summary>Students whom the classrooms can teach in an hour: the time of some lessons for each, and of a part of one for the way.</summary>
    public BigInteger StudentEfficiency => BuildingMgr.Instance.GetStudentEfficiency(FunctionType.Teaching) * 60 /
        (BigInteger)(GameDataMgr.Instance.LessonsToExam * Share + GlobalSetting.StudentTeachingRate);

    /// <summary>What speaks against the next level: those who come would find the gate or the classrooms full. The player may want it all the same.</summary>
    public string? Warning => Next is not { } next ? null
        : BuildingMgr.Instance.IsNearlyFull ? "Call_Full"
        : (RoleBornSecond + Arrivals(next)) * (float)Income.Instance.RoleEnterPercent / Share * 60 > (float)StudentEfficiency ? "Meacher_Recruit_18"
        : null;

    /// <summary>Why there cannot be a next level now, before any look into the purse.</summary>
    public Refusal? MayLevelUp() =>
        Next is not { } next ? new("Building_Btn_Max")
        : User.TitleId < next.TitleUnlock ? new("Popup_Warning_InsufficientTitleForStudentEnrollment", next.TitleUnlock)
        : User.Honor < next.HonorLevel ? new("Popup_Warning_InsufficientPrestigeForStudentEnrollment")
        : null;

    public Refusal? LevelUp()
    {
        if (MayLevelUp() is { } shut) return shut;
        const string noCoins = "Popup_Warning_InsufficientCashForStudentEnrollment", noMedals = "Popup_Warning_InsufficientMedalForStudentEnrollment";
        if (User.Pay(new(Next!.Price, Next.Medal), noCoins, noMedals) is { } refusal) return refusal;
        User.SceneData.UserAnnounceLv++;
        RoleManager.Instance.RefreshRoleBorn();
        Income.Instance.SetUserInfoData();
        GameEventMgr.Instance.CallGameEvent(GameEventEnum.PropagandaLvUp, 1);
        return null;
    }
}
