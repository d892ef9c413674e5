namespace Game.Core;

/// <summary>The game's own remarks, for whoever looks after it.</summary>
public sealed class DebugMgr : Mgr<DebugMgr>
{
    public void Log(string log) => App.Log.InfoOnce(log);
    public void LogTips(string log) => App.Log.InfoOnce("Tips:" + log);
    public void LogError(string log) => App.Log.Error(log);
}
