namespace Game.World;
public sealed partial class BuildingItem { internal (System.Numerics.BigInteger, System.Numerics.BigInteger, System.Numerics.BigInteger) GetBuildSaleMoney() => default; }
public sealed class Ground { public static Ground Open => new(); public BuildingItem CreateBuild(Game.Data.BuildingData d, BuildingState s) => null!; }
