namespace Game.Core;

// What the player owns. Coins stay in their school, everything else goes along.
public sealed partial class UserInfo
{
    public event Action? DiamonUpdate;                // not in the school's news: diamonds belong to none

    public BigInteger Coin
    {
        get => SceneData.Coin.ToBigInteger();
        set
        {
            var old = Coin;
            var change = BigInteger.Max(value - old, -old);           // nobody spends more than they have
            if (change > 0) ShareData.TotalCoin = (ShareData.TotalCoin.ToBigInteger() + change).ToByteString();
            SceneData.Coin = (old + change).ToByteString();
            GameEventMgr.Instance.CallGameEvent(GameEventEnum.CoinRefresh, change);
            News.CoinUpdate.Tell(Coin, change, pickMoneyFlag);
        }
    }

    /// <summary>What keeps the player from paying a price, in the words that fit what it is for.</summary>
    public Refusal? MayPay(Price price, string lackOfCoins, string lackOfMedals = "Popup_Warning_InsufficientMedal")
    {
        if (Medal < price.Medal) return new(lackOfMedals);
        if (Coin < price.Coin) return new(lackOfCoins);
        if (Diamond < price.Diamond) return new("Popup_Warning_InsufficientDiamond");
        if (Franc < price.Franc) return new("ShoppingCentre_13");
        if (Honor < price.Honor) return LackOfHonour(price.Honor, "Building_Special_9");
        return GetFragmentNumber(price.Fragments.Item) < price.Fragments.Number ? new("Building_Special_2") : null;
    }

    /// <summary>Takes a price, whole or not at all.</summary>
    public Refusal? Pay(Price price, string lackOfCoins, string lackOfMedals = "Popup_Warning_InsufficientMedal")
    {
        if (MayPay(price, lackOfCoins, lackOfMedals) is { } lack) return lack;
        if (price.Fragments.Number > 0) SaveFragmentNumber(price.Fragments.Item, -price.Fragments.Number);    // no news: what they buy has its own
        if (price.Coin > 0) Coin -= price.Coin;
        if (price.Medal > 0) Medal -= price.Medal;
        if (price.Diamond > 0) Diamond -= price.Diamond;
        if (price.Franc > 0) Franc -= price.Franc;
        if (price.Honor > 0) Honor -= price.Honor;
        return null;
    }

    /// <summary>Enough honour raises the school's level at once, and is spent on it.</summary>
    public BigInteger Honor
    {
        get => ShareData.Honor.ToBigInteger();
        set
        {
            value = BigInteger.Max(value, 0);         // a sale takes no more than is there
            var change = value - Honor;
            if (change > 0) ShareData.TotalHonor = (ShareData.TotalHonor.ToBigInteger() + change).ToByteString();
            ShareData.Honor = value.ToByteString();
            Dispatcher.Instance.Dispatch(GameEventDefind.AcitonUnLockEvent);
            if (Honor >= NextHonorLevel?.NeedHonor)
            {
                News.RedPointAction.Tell();
                RaiseHonorLv();                       // and perhaps on to the level after it
            }
            GameEventMgr.Instance.CallGameEvent(GameEventEnum.HonerLv, HonorLv);
            GameEventMgr.Instance.CallGameEvent(GameEventEnum.HonerExpRefresh, change);
            Dispatcher.Instance.Dispatch(GameEventDefind.NewBuildAction);
            News.OnHonorUpdate.Tell(Honor);
        }
    }

    /// <summary>Each school has its own.</summary>
    public int HonorLv
    {
        get => SceneData.HonorLv;
        set
        {
            SceneData.HonorLv = Math.Clamp(value, 1, GlobalSetting.LevelLine);
            GameEventMgr.Instance.CallGameEvent(GameEventEnum.HonerLv, HonorLv);
            News.OnUserInfoLevelUpdate.Tell(HonorLv);
        }
    }

    /// <summary>What the next level asks for; nothing at the last.</summary>
    public HonorInfo? NextHonorLevel => HonorLevelAfter(HonorLv);

    public HonorInfo? HonorLevelAfter(int level) =>
        level < GlobalSetting.LevelLine && DB.HonorInfoTable.FindByScenesAndHonorLevel(ShareData.Scene, level + 1) is
            { NeedHonor.Sign: > 0 } row ? row : null;

    /// <summary>Honour from elsewhere may be enough for this school at once, whose level is its own.</summary>
    public Refusal? RaiseHonorLv()
    {
        if (NextHonorLevel is not { } next) return new("Popup_Info_MaxLevel");
        if (Honor < next.NeedHonor) return new("Popup_Warning_InsufficientPrestige");
        HonorLv++;
        Honor -= next.NeedHonor;
        return null;
    }

    public BigInteger Medal
    {
        get => ShareData.Medal.ToBigInteger();
        set
        {
            var change = value - Medal;
            ShareData.Medal = BigInteger.Max(value, 0).ToByteString();
            Dispatcher.Instance.Dispatch(GameEventDefind.AcitonUnLockEvent);
            GameEventMgr.Instance.CallGameEvent(GameEventEnum.MedalRefresh, change);
            News.OnMedalUpdate.Tell(Medal);
        }
    }

    public BigInteger Franc
    {
        get => ShareData.Franc.ToBigInteger();
        set => ShareData.Franc = value.ToByteString();
    }

    public BigInteger Diamond
    {
        get => ShareData.Diamond.ToBigInteger();
        set
        {
            ShareData.Diamond = value.ToByteString();
            DiamonUpdate.Tell();
        }
    }

    public void Give(Currency type, BigInteger amount)
    {
        if (type == Currency.Coin) Coin += amount;
        else if (type == Currency.Honor) Honor += amount;
        else if (type == Currency.Medal) Medal += amount;
        else Diamond += amount;
    }

    // ---- what was earned and still lies in the yard: it is the player's, whatever happens before somebody picks it up ----

    public void Lay(Currency type, BigInteger amount)
    {
        SceneData.Yard[(int)type] = (Lying(type) + amount).ToByteString();
    }

    /// <summary>Pays no more than lies there: who leaves for another school has taken everything along.</summary>
    public void PickUp(Currency type, BigInteger amount)
    {
        amount = BigInteger.Min(amount, Lying(type));
        if (amount <= 0) return;
        Lay(type, -amount);
        Give(type, amount);
    }

    BigInteger Lying(Currency type) => SceneData.Yard.TryGetValue((int)type, out var lying) ? lying.ToBigInteger() : 0;

    public void PickUpAll()
    {
        foreach (int type in SceneData.Yard.Keys.ToArray()) PickUp((Currency)type, Lying((Currency)type));
    }
}
