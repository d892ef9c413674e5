namespace Game.Systems;

// What is new in the shop, and when: the goods every few days, the packs for watching every day.
public sealed partial class ShopMgr
{
    long dayClock, goodsClock;

    /// <summary>There are other goods.</summary>
    public event Action? RefreshWeekShopinfo;

    /// <summary>Every second: the ticks until then.</summary>
    public event Action<long>? RefreshWeekShopinfoTime;

    /// <summary>The player may watch for every pack of diamonds anew.</summary>
    public event Action? RefreshDiamondShopInfo;

    /// <summary>A part of the shop has opened, or the player has come into a school.</summary>
    void Open()
    {
        if (!User.IsOpen(UnlockSystemEnum.ShopSys)) return;
        InitBuff();
        RefreshTime();
        RegisterTimeShopClock();
    }

    /// <summary>Each day begins once, whether midnight passes in the school or the player was away. So does one after a clock was set back.</summary>
    void RefreshTime()
    {
        if (Today.IsLaterThan(Player.PacksSince))
        {
            Player.PacksSince = App.Surroundings.LocalNow;
            ResetRefresh();
        }
        Await(ref dayClock, Today.Ends, RefreshTime);
    }

    void ResetRefresh()
    {
        Player.RechargeAdCount.Clear();
        foreach (var pack in DB.RechargeInfoTable.All)
            if (pack.Ads > 0) Player.RechargeAdCount[pack.ID] = pack.Ads;
        RefreshDiamondShopInfo.Tell();
    }

    /// <summary>When the goods are too old there are others, once, however long the player was away.</summary>
    void RegisterTimeShopClock()
    {
        if (!User.IsOpen(UnlockSystemEnum.TimeShop)) return;
        long period = Math.Max(1, GlobalSetting.ShopRefreshTime) * TimeSpan.TicksPerDay, today = Today.Begun.Ticks;
        long next = Player.NextRefreshTimeShop, late = today - next;
        if (late >= 0 || late < -period - TimeSpan.TicksPerDay)       // a clock set back by some hours brings nothing new
        {
            bool keepsRhythm = late >= period && next > 0;
            Player.NextRefreshTimeShop = keepsRhythm ? next + (late / period + 1) * period : today + period;
            RefreshTimeShopClock();
        }
        else if (Player.TimeShopProductState.Count == 0) RefreshTimeShopClock();
        if (goodsClock == 0) ClockMgr.Instance.Every(1, CountDown);
        Await(ref goodsClock, new(Player.NextRefreshTimeShop), RegisterTimeShopClock);
    }

    void RefreshTimeShopClock()
    {
        Player.TimeShopProductState.Clear();
        var weights = DB.ShopInfoTable.FindByType(ShopType.Goods).ToDictionary(goods => goods.ID, _ => 1);
        foreach (int id in RandomMgr.Instance.Draw(Math.Max(1, GlobalSetting.ShopRefreshItemNum), weights)) Player.TimeShopProductState[id] = false;
        RefreshWeekShopinfo.Tell();
    }

    void CountDown() => RefreshWeekShopinfoTime.Tell(Player.NextRefreshTimeShop - App.Surroundings.LocalNow.Ticks);

    static void Await(ref long clock, DateTime moment, ClockMgr.OnClockFinish then)
    {
        ClockMgr.Instance.RemoveClock(clock, ClockType.fixdUpdate);
        clock = ClockMgr.Instance.RegisterTimeClock(moment, then);
    }
}
