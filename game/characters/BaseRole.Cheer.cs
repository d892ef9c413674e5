using Game.World;

namespace Game.Characters;

// Whoever rests on a bench, trains at the dummy or reads the notice board is glad of a tap: it drops something, and goes on its way.
public abstract partial class BaseRole
{
    /// <summary>What one says and plays there. Others do as at the dummy.</summary>
    static readonly Dictionary<BuildingType, (int Dialog, int Act)> thanks = new()
    {
        [BuildingType.Decorator_Couch] = (18, 131), [BuildingType.Decorator_MookJong] = (16, 132), [BuildingType.Decorator_Billboard] = (17, 130),
    };

    readonly Alarm cheer;

    /// <summary>The player taps the bubble over it. False if there is nobody to cheer up, or if that has been done already.</summary>
    public bool BeCheered()
    {
        if (cheer.IsSet || House is not { Record.BuildingType: var type } || !thanks.TryGetValue(type, out var answer)) return false;
        var scene = DB.ActInfoTable.FindByID(answer.Act)!;
        Drop();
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
        if (House is { Record.FunctionType: FunctionType.Playful }) ChangeAI(StudentMind.Hub);
    }

    /// <summary>Coins or honour, as the school earns them; medals too, once there is another school to spend them in.</summary>
    void Drop()
    {
        var luck = RandomMgr.Instance;
        int coins = Weight(Currency.Coin), honour = Weight(Currency.Honor);
        int medals = User.UserData.SceneMap.Count > 1 ? Weight(Currency.Medal) : 0;
        if (coins + honour + medals <= 0) return;
        int draw = luck.Next(coins + honour + medals);
        var (type, share) = draw < coins ? (Currency.Coin, GlobalSetting.Coefficient_Gold)
            : draw < coins + honour ? (Currency.Honor, GlobalSetting.Coefficient_Honor) : (Currency.Medal, GlobalSetting.Coefficient_Medal);
        for (int left = luck.Next(share[0], share[1] + 1); left > 0; left--)
            MoneyMgr.Instance.ComputerEffect(User.EarnedIn(type, share[2], Share) + share[3], type, Position, Scatter);

        static int Weight(Currency type) => GlobalSetting.Coefficient_Weight.GetValueOrDefault((int)type);
    }
}
