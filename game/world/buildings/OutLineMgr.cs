using System.Numerics;
using Engine;
using Game.Core;

namespace Game.World;

/// <summary>What the school earns while the player is away.</summary>
public sealed class OutLineMgr : Mgr<OutLineMgr>
{
    static readonly BigInteger share = 10_000;

    /// <summary>The player is back, and gets a part of what would have come in. A short absence does not count.</summary>
    public override void Init()
    {
        var (user, now) = (UserInfo.Instance, App.Surroundings.UtcNow);
        long left = user.SceneData.LastLoginOutTicks;
        double minutes = TimeSpan.FromTicks(now.Ticks - left).TotalMinutes;
        if (left == 0 || minutes < GlobalSetting.OfflineMinTime) return;
        user.SceneData.LastLoginOutTicks = now.Ticks;

        var part = (BigInteger)minutes * GlobalSetting.OfflineIncome;
        user.Coin += user.GetMoneySpeed * part / share;
        user.Honor += user.GetHonorSpeed * part / BigInteger.Pow(share, 3);
        user.Medal += user.GetMedalSpeed * part / BigInteger.Pow(share, 5);
    }
}
