using System.Security.Cryptography;
using System.Text;
using Google.Protobuf;

namespace Game.Data;

/// <summary>
/// Progress as the text of its file: JSON that ends with a sum over all before it, so that a single changed letter is noticed. The
/// first files have none, and whoever changes one by hand takes it out.
/// </summary>
public static class SaveText
{
    /// <summary>Rises when something that older games know gets another meaning. What is merely new needs no new version.</summary>
    public const int Version = 1;

    const string Sum = ", \"sum\": \"", End = " }";
    const int SumBytes = 8;

    /// <summary>So many letters at the end of a text differ from those of every other text.</summary>
    public static readonly int SumLength = Sum.Length + 2 * SumBytes + 1 + End.Length;

    static readonly JsonParser tolerant = new(JsonParser.Settings.Default.WithIgnoreUnknownFields(true));

    public static string Write(UserData progress)
    {
        progress.Version = Version;
        // Half a letter, as an odd keyboard may leave it in a name, would keep everything else from being written.
        foreach (var school in progress.SceneMap.Values) school.Name = string.Concat(school.Name.EnumerateRunes());
        string text = JsonFormatter.Default.Format(progress);
        return Seal(text[..^End.Length]);
    }

    /// <summary>Nothing if the text is damaged.</summary>
    /// <param name="isNewer">A newer game wrote more into it than this one knows; the rest is here.</param>
    public static UserData? Read(string text, out bool isNewer)
    {
        isNewer = false;
        if (text.LastIndexOf(Sum, StringComparison.Ordinal) is >= 0 and var at)
        {
            if (Seal(text[..at]) != text) return null;
            text = text[..at] + End;
        }
        var progress = Parse(JsonParser.Default, text);
        isNewer = progress == null || progress.Version > Version;
        progress ??= Parse(tolerant, text);
        return progress is { ShareData: not null, SceneMap.Count: > 0 } ? progress : null;
    }

    static UserData? Parse(JsonParser parser, string text)
    {
        try { return parser.Parse<UserData>(text); }
        catch (Exception) { return null; }            // whatever it dislikes about the text
    }

    static string Seal(string text) =>
        $"{text}{Sum}{Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)).AsSpan(0, SumBytes))}\"{End}";
}
