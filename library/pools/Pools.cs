using Engine;

namespace Kembrel;

/// <summary>People.</summary>
public sealed class RolePool : ObjectPool { protected override string Folder => "Prefabs/Human"; }

public sealed class RolePoolManager : ObjectPoolManager<RolePool>
{
    public static RolePoolManager Instance => App.Single<RolePoolManager>();
}

/// <summary>Effects of the interface that stand in the world.</summary>
public sealed class WorldUIPool : ObjectPool { protected override string Folder => "Prefabs/WorldUIEffect"; }

public sealed class WorldUIPoolManager : ObjectPoolManager<WorldUIPool>
{
    public static WorldUIPoolManager Instance => App.Single<WorldUIPoolManager>();
}

/// <summary>Effects of the world itself.</summary>
public sealed class EffectPool : ObjectPool { protected override string Folder => "Prefabs/Effect"; }

public sealed class EffectPoolManager : ObjectPoolManager<EffectPool>
{
    public static EffectPoolManager Instance => App.Single<EffectPoolManager>();
}
