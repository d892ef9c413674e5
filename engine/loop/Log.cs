using System.Text;

namespace Engine;

public enum Severity { Info, Warning, Error }

/// <summary>The game's log. A failure that comes back is logged once.</summary>
public sealed class Log
{
    static Log() => Console.OutputEncoding = Encoding.UTF8;           // Windows would lose the Chinese names

    readonly HashSet<string> told = [];

    /// <summary>Gets each line of every game's log. It writes to the console, unless a test listens instead.</summary>
    public static Action<Severity, string> Reader { get; set; } =
        (severity, text) => (severity == Severity.Info ? Console.Out : Console.Error).WriteLine(text);

    public void Info(string text) => Reader(Severity.Info, text);
    public void Warning(string text) => Reader(Severity.Warning, text);
    public void Error(string text) => Reader(Severity.Error, text);

    /// <summary>For things that are looked for every frame: a missing sprite, sound or child.</summary>
    public void WarnOnce(string text)
    {
        if (told.Add(text)) Warning(text);
    }

    /// <summary>For what is so for a long time, and noticed all the while.</summary>
    public void InfoOnce(string text)
    {
        if (told.Add(text)) Info(text);
    }

    /// <summary>An error caught so that the game can go on, with the name of its source.</summary>
    public void Failure(string source, Exception error)
    {
        if (told.Add($"{source} {error.GetType()}")) Error($"{source} failed: {error}");
    }
}
