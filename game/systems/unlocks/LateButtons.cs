using Game.Core;
using Game.Data;

namespace Game.Systems;

/// <summary>
/// Two buttons of the main screen come only when the school has grown: tomorrow's gift, and those of the week. What has come once stays,
/// even if the money is spent.
/// </summary>
public static class LateButtons
{
    public static void Refresh()
    {
        var share = UserInfo.Instance.ShareData;
        share.NextLoginBtnLock |= IsReached(NormalUnlockEnum.NextLogin);
        share.ActivityLock |= IsReached(NormalUnlockEnum.Activity);
    }

    static bool IsReached(NormalUnlockEnum button)
    {
        var user = UserInfo.Instance;
        return TableManager.Instance.DB.UnlockInfoTable.FindByID((int)button) is { } row &&
            NoticeMgr.IsDue(row) && (row.Special is not [var coins, var medals, ..] || user.Coin >= coins && user.Medal >= medals);
    }
}
