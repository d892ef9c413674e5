namespace Game.Characters;

// Whoever rests on a bench, trains at the dummy or reads the notice board is glad of a tap: it drops something, and goes on its way.
public abstract partial class BaseRole
{
    /// <summary>What one says, plays and shows there: rows of DialogInfo, ActInfo and EffectInfo.</summary>
    static readonly Dictionary<BuildingType, (int Dialog, int Act, int Effect)> thanks = new()
    {
        [BuildingType.Decorator_Couch] = (18, 131, 159),
        [BuildingType.Decorator_MookJong] = (16, 132, 161),
        [BuildingType.Decorator_Billboard] = (17, 130, 163),
    };

    readonly Alarm cheer;
    int stateAfterThanks;

    /// <summary>What is seen where it has been cheered up.</summary>
    internal int ThanksEffect => House is { Record.BuildingType: var type } ? thanks.GetValueOrDefault(type).Effect : 0;

    /// <summary>The player taps the bubble over it. False if there is nobody to cheer up, or if that has been done already.</summary>
    /// <param name="next">The state to which it goes on when it has said thanks.</param>
    public bool BeCheered(int next = StudentMind.Hub)
    {
        if (cheer.IsSet || House is not { Record.BuildingType: var type } || !thanks.TryGetValue(type, out var answer)) return false;
        var scene = DB.ActInfoTable.FindByID(answer.Act)!;
        stateAfterThanks = next;
        GiveThanks();
        Body?.CloseCountDown();
        Body?.Say(answer.Dialog);
        Body?.PlayScene(scene);
        orderHandler.Pause(true);                     // its time there must not end in the middle of that
        cheer.Set(scene.Lifetime / 1000f);
        return true;
    }

    /// <summary>It may have gone already, because the house was moved, say.</summary>
    void GoOn()
    {
        if (House is { Record.FunctionType: FunctionType.Playful }) ChangeAI(stateAfterThanks);
    }

    /// <summary>Coins or honour, as the school earns them; medals too, once there is another school to spend them in.</summary>
    void GiveThanks()
    {
        var luck = RandomMgr.Instance;
        int coins = Weight(Currency.Coin), honour = Weight(Currency.Honor);
        int medals = User.UserData.SceneMap.Count > 1 ? Weight(Currency.Medal) : 0;
        if (coins + honour + medals <= 0) return;
        int draw = luck.Next(coins + honour + medals);
        var (type, share) = draw < coins ? (Currency.Coin, GlobalSetting.Coefficient_Gold)
            : draw < coins + honour ? (Currency.Honor, GlobalSetting.Coefficient_Honor) : (Currency.Medal, GlobalSetting.Coefficient_Medal);
        for (int left = luck.Next(share[0], share[1] + 1); left > 0; left--) Drop(type, User.EarnedIn(type, share[2], Share) + share[3]);

        static int Weight(Currency type) => GlobalSetting.Coefficient_Weight.GetValueOrDefault((int)type);
    }
}
