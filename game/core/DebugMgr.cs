namespace Game.Core;

/// <summary>Writes into the log. A remark stands there once, as some would come all the time; errors always do.</summary>
public sealed class DebugMgr : Mgr<DebugMgr>
{
    public void Log(string log) => App.Log.InfoOnce(log);
    public void LogTips(string log) => App.Log.InfoOnce("Tips:" + log);
    public void LogError(string log) => App.Log.Error(log);
}
