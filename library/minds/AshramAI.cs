using Engine;

namespace Kembrel;

public enum AshramAIState { None, Class, Break }

/// <summary>A school that needs nobody: it waits a moment, holds a class, has a break, and begins again. No two of them are equally long.</summary>
public sealed class AshramAI : Component, IFrame
{
    /// <summary>Seconds at least.</summary>
    public int teachingTime { get; set; } = 5;
    public int restTime { get; set; } = 5;

    public AshramAIState state { get; private set; }

    float left = Length(2);

    public void SetState(AshramAIState state)
    {
        this.state = state;
        left = Length(state switch { AshramAIState.Class => teachingTime, AshramAIState.Break => restTime, _ => 2 });
    }

    public void Frame()
    {
        left -= App.Time.Delta;
        if (left > 0) return;
        if (state != AshramAIState.Break) App.Log.Info(state == AshramAIState.None ? "上课" : "下课了");
        SetState(state switch { AshramAIState.None => AshramAIState.Class, AshramAIState.Class => AshramAIState.Break, _ => AshramAIState.None });
    }

    static int Length(int least) => least + App.Surroundings.Random.Next(1, 5);
}
