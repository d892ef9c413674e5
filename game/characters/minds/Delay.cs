namespace Game.Characters;

/// <summary>An order that is carried out when its time is over.</summary>
sealed class Delay
{
    readonly Alarm alarm;
    OrderData? order;
    Action? atEnd;

    public Delay(BaseAIOrder mind) => alarm = new(() =>
    {
        atEnd?.Invoke();
        mind.OnInvokeOrderFinish(order!);
    });

    public bool IsRunning => alarm.IsSet || alarm.IsPaused;
    public float Left => alarm.Left;

    public void Begin(OrderData what, float seconds, Action? then = null)
    {
        order = what;
        atEnd = then;
        alarm.Set(seconds);
    }

    public void Stop() => alarm.Stop();
    public void Pause(bool stands) => alarm.Pause(stands);
}
