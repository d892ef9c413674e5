using Engine;

namespace Game.Core;

public sealed class RandomMgr : Mgr<RandomMgr>
{
    /// <summary>True with a chance in ten-thousandths. Even 0 succeeds once in ten thousand times: hope is never lost.</summary>
    public bool RandomInt(int value) => App.Surroundings.Random.Next(10_000) <= value;
}
