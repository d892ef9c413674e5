using Game.Framework;

namespace Game.Economy;

/// <summary>Pays what the school has earned while the player was away.</summary>
public sealed class OutLineMgr : SchoolMgr<OutLineMgr>
{
    const int Opening = 1;                            // the first lesson, in which the school does not run by itself yet

    /// <summary>The player is back. The school must stand: honour may bring new levels, of which others want to hear.</summary>
    public override void Init()
    {
        var school = User.SceneData;
        if (school.LastLoginOutTicks == 0 || User.ShareData.GuideMap.TryGetValue(Opening, out var lesson) && !lesson.IsFinish) return;
        if (Absence.From(school, school.LastLoginOutTicks) is not { } absence) return;
        school.LastLoginOutTicks = User.SchoolTime;
        User.Coin += absence.Coin;
        User.Honor += absence.Honor;
        User.Medal += absence.Medal;
        User.ShareData.OutlineRewardCount++;
        UIMgr.Instance.OpenUIPage(UIDefined.OutLineView, absence);
    }
}
