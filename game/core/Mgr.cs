namespace Game.Core;

/// <summary>What the launcher and the loading of a school drive.</summary>
public interface IMgr
{
    void Init();
    void Update();
    void FixedUpdate();
}

/// <summary>A manager that has something left to do when the player leaves its school.</summary>
public interface IDispose
{
    void Dispose();
}

public abstract class Mgr : IMgr
{
    /// <summary>At the start of the game, or at every load of a school: whoever lists the manager decides.</summary>
    public virtual void Init() { }
    public virtual void Update() { }
    public virtual void FixedUpdate() { }
}

/// <summary>A service of which the running game has one, made when it is first asked for.</summary>
public abstract class Mgr<T> : Mgr where T : Mgr<T>, new()
{
    public static T Instance => App.Single<T>();
}

/// <summary>A service of one school. The next school has another one, which knows nothing yet.</summary>
public abstract class SchoolMgr<T> : Mgr where T : SchoolMgr<T>, new()
{
    public static T Instance => School.Open.Part<T>();
}
