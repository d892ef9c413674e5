namespace Game.Systems;

/// <summary>
/// Two buttons of the main screen come only when the school has grown: tomorrow's gift, and those of the week. What has come once stays,
/// even if the money is spent.
/// </summary>
public static class LateButtons
{
    public static void Refresh()
    {
        var share = User.ShareData;
        share.NextLoginBtnLock |= IsReached(NormalUnlockEnum.NextLogin);
        share.ActivityLock |= IsReached(NormalUnlockEnum.Activity);
    }

    static bool IsReached(NormalUnlockEnum button) =>
        DB.UnlockInfoTable.FindByID((int)button) is { } row &&
        NoticeMgr.IsDue(row) && (row.Special is not [var coins, var medals, ..] || User.Coin >= coins && User.Medal >= medals);
}
