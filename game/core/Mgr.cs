using Engine;

namespace Game.Core;

/// <summary>What the launcher and the loading of a school drive.</summary>
public interface IMgr
{
    void Init();
    void Update();
    void FixedUpdate();
}

/// <summary>A manager with things that belong to one school, and must go before the next one is loaded.</summary>
public interface IDispose
{
    void Dispose();
}

/// <summary>A service of which the running game has one, made when it is first asked for.</summary>
public abstract class Mgr<T> : IMgr where T : Mgr<T>, new()
{
    public static T Instance => App.Single<T>();

    /// <summary>At the start of the game, or at every load of a school: whoever lists the manager decides.</summary>
    public virtual void Init() { }
    public virtual void Update() { }
    public virtual void FixedUpdate() { }
}
