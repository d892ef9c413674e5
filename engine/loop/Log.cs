using System.Text;

namespace Engine;

public enum Severity { Info, Warning, Error }

/// <summary>The game's diary, on the console. What fails again and again is told once.</summary>
public sealed class Log
{
    static Log() => Console.OutputEncoding = Encoding.UTF8;           // Windows would lose the Chinese names

    readonly HashSet<string> told = [];

    /// <summary>Hears everything that is written.</summary>
    public event Action<Severity, string>? Written;

    public void Info(string text) => Write(Severity.Info, text);
    public void Warning(string text) => Write(Severity.Warning, text);
    public void Error(string text) => Write(Severity.Error, text);

    /// <summary>For things that are looked for every frame: a missing sprite, sound or child.</summary>
    public void WarnOnce(string text)
    {
        if (told.Add(text)) Warning(text);
    }

    /// <summary>An error caught so that the game can go on, with the name of its source.</summary>
    public void Failure(string source, Exception error)
    {
        if (told.Add($"{source} {error.GetType()}")) Error($"{source} failed: {error}");
    }

    void Write(Severity severity, string text)
    {
        Written?.Invoke(severity, text);
        (severity == Severity.Info ? Console.Out : Console.Error).WriteLine(text);
    }
}
