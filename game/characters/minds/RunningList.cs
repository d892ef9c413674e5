namespace Game.Characters;

/// <summary>
/// A list of orders under way, from a step on. The orders of a step begin together, and the next step begins when those are done for which
/// the list waits. Step 0 never holds up the others.
/// </summary>
sealed class RunningList(OrderList list, int from, Action<OrderData> give)
{
    int open;                                         // orders of the step for which it waits
    int waiting;                                      // the same, with those of step 0
    bool isGiving;

    public AIOrderInfo Row => list.Row;
    public int Step { get; private set; } = from;

    /// <summary>It has come to its end, or was given up. Nobody hears of its orders any more.</summary>
    public bool IsOver { get; private set; }

    public void End() => IsOver = true;

    /// <summary>
    /// Gives the orders of this step, and of the next ones as long as there is nothing to wait for. Returns whether that was all. An order may
    /// turn everything round, and end the list that gave it.
    /// </summary>
    public bool Give()
    {
        for (; Step < list.Steps.Length; Step++)
        {
            isGiving = true;
            open = 0;
            foreach (var order in list.Steps[Step])
            {
                if (order.OccupyTime)
                {
                    open++;
                    waiting++;
                }
                give(order);
                if (IsOver) return false;
            }
            isGiving = false;
            if (Step > 0 && waiting > 0) return false;
        }
        Step--;
        return waiting == 0;
    }

    /// <summary>An order is carried out. Returns whether its step is over with that.</summary>
    public bool Finish(OrderData order)
    {
        if (IsOver || !order.OccupyTime || !list.Steps[order.Priority].Contains(order)) return false;
        waiting--;
        if (order.Priority == Step) open--;
        return open <= 0 && !isGiving;
    }

    /// <summary>Goes to the next step, if there is one.</summary>
    public bool Next() => ++Step < list.Steps.Length;
}
