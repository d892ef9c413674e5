namespace Game.Systems;

/// <summary>Keeps things on somebody else's computer, if a platform has a service for that. Its keys are its own concern.</summary>
public interface ICloud
{
    /// <param name="log">Takes what the service has to say: 0 for details, 1 for warnings, 2 for errors, and anything else.</param>
    void Start(Action<int, string> log);
}

/// <summary>Starts <see cref="SdkMgr.Cloud"/> before everything else. Here there is none, and the game never waits for one.</summary>
public static class KvData
{
    public static void Init()
    {
        try { SdkMgr.Instance.Cloud?.Start(Log); }
        catch (Exception e) { App.Log.Failure("Cloud", e); }
    }

    static void Log(int level, string text)
    {
        string kind = level switch { 0 => "DEBUG", 1 => "WARNING", 2 => "ERROR", _ => "INFO" };
        App.Log.Info($"Kv:[{kind}] {App.Surroundings.LocalNow} {text}");
    }
}
