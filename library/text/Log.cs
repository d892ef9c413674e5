using Engine;

namespace Kembrel;

/// <summary>The game's log as callbacks that can be handed on.</summary>
public static class Log
{
    public static Action<string> Verbose => text => App.Log.Info(text);
    public static Action<string> Warn => text => App.Log.Warning(text);
    public static Action<string> Error => text => App.Log.Error(text);

    /// <summary>The first line is a headline, and coloured.</summary>
    public static Action<string> Info { get; } = text =>
    {
        int end = text.IndexOf('\n');
        if (end < 0 || end == text.Length - 1) end = text.Length;
        App.Log.Info($"<color=#00EEEE>{text[..end]}</color>{text[end..]}");
    };
}
