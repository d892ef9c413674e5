namespace Game.Core;

/// <summary>Spreads people over a square: it goes through all cells in an order in which none follows its neighbour.</summary>
public sealed class RandomArray
{
    const int Side = 6, MapIncreaseCount = 17;        // 17 and 36 share no factor, so that every cell has its turn

    int mapIndex;

    public static Vector2 GetMapInfo()
    {
        var walk = School.Open.Part<RandomArray>();
        walk.mapIndex = (walk.mapIndex + MapIncreaseCount) % (Side * Side);
        return new(walk.mapIndex / Side, walk.mapIndex % Side);
    }
}
