using Game.World;

namespace Game.Characters;

// What somebody does on the spot.
sealed partial class RoleAIOrder
{
    readonly Delay act, effect, shop;
    readonly Alarm restTick;
    OrderData? resting;
    int breath;                                       // stamina that the next second brings

    /// <summary>Plays something out of a group of movements; a body knows which.</summary>
    void ShowAction(OrderData order)
    {
        role.ActGroup = (int)order[0];
        role.Acts++;
        if (order[1] > 0) act.Begin(order, order[1], Idle);
    }

    void CreateEffect(OrderData order)
    {
        if (DB.EffectInfoTable.FindByID((int)order[0]) is not { } row)
        {
            DebugMgr.Instance.LogError("特效Id错误");
            return;
        }
        if (order.OccupyTime) effect.Begin(order, order[1]);
        role.Body?.ShowEffect(row, order[1], order[2], order.Parms.Length < 4 || order[3] != 0);
    }

    // ---- stamina ----

    void Rest(OrderData order)
    {
        resting = order;
        Breathe();
    }

    void Breathe()
    {
        breath = (int)role.Settle(CountType.Rest, Building);
        role.Body?.ShowRest(breath, 1);
        restTick.Set(1);
    }

    void Recover()
    {
        role.HP += breath;
        if (role.HP < role.MaxHP) Breathe();
        else OnInvokeOrderFinish(resting!);
    }

    /// <summary>A rest that ends early, or only to be thought over, counts as far as it went.</summary>
    void GetUp()
    {
        if (restTick.IsSet) role.HP += (int)MathF.Round(breath * (1 - restTick.Left));
        restTick.Stop();
    }

    // ---- shops ----

    void Shopping(OrderData order)
    {
        if (Building is not { } building)
        {
            OnOrderFail();
            return;
        }
        role.ShoopingTime = (float)role.Settle(CountType.StartShopping, building);
        Dispatcher.Instance.Dispatch(BuildingNews.Used, (building, role));
        var thanks = DB.EffectInfoTable.FindByID(building.Record.EndStudentEffect);
        shop.Begin(order, role.ShoopingTime, () =>
        {
            if (thanks != null) role.Body?.ShowEffect(thanks, thanks.Lifetime / 1000f, 0, true);
        });
        if (order[0] == 1) role.Body?.ShowProgress(role.ShoopingTime, building.Record.ProgressBarRes);
    }

    void ShoppingResult()
    {
        role.Settle(CountType.Shopping, Building);
        role.ShowResults();
    }
}
