using System.Text.Json.Nodes;

namespace Game.Core;

/// <summary>
/// How the player wants to hear and see the game on this machine. It has a file of its own: no new school and no damaged save changes it.
/// </summary>
public sealed class Settings : Mgr<Settings>
{
    public const int Loudest = 10, Finest = 2;

    static string Path => System.IO.Path.Combine(App.Surroundings.SaveFolder, "settings.json");

    /// <summary>From 0 to <see cref="Loudest"/>.</summary>
    public int Music { get; set => Change(ref field, Math.Clamp(value, 0, Loudest)); } = Loudest;
    public int Effects { get; set => Change(ref field, Math.Clamp(value, 0, Loudest)); } = Loudest;

    /// <summary>From 0 to <see cref="Finest"/>: how smooth the outlines of people are. A slow machine is quicker with less.</summary>
    public int Detail { get; set => Change(ref field, Math.Clamp(value, 0, Finest)); } = 1;

    public bool IsMuted { get; set => Change(ref field, value); }
    public bool IsFullScreen { get; set => Change(ref field, value); }

    bool isRead;

    public override void Init()
    {
        try
        {
            if (File.Exists(Path) && JsonNode.Parse(File.ReadAllText(Path)) is JsonObject kept)
            {
                Music = (int?)kept["music"] ?? Loudest;
                Effects = (int?)kept["effects"] ?? Loudest;
                Detail = (int?)kept["detail"] ?? 1;
                IsMuted = (bool?)kept["muted"] ?? false;
                IsFullScreen = (bool?)kept["fullScreen"] ?? false;
            }
        }
        catch (Exception error)                       // whatever is in the file: the game can be heard and seen without it
        {
            App.Log.Info($"The settings cannot be read: {error.Message}");
        }
        isRead = true;
        Apply();
    }

    /// <summary>F11 works whatever is open, so no screen has to see to it.</summary>
    public override void Update()
    {
        if (App.Keys.WentDown(Key.F11)) IsFullScreen = !IsFullScreen;
    }

    void Change<T>(ref T field, T value)
    {
        if (Equals(field, value)) return;
        field = value;
        if (!isRead) return;
        Apply();
        Keep();
    }

    void Apply()
    {
        App.Speaker.Music = Heard(Music);
        App.Speaker.Effects = Heard(Effects);
        App.Speaker.IsMuted = IsMuted;
        App.World.RenderScale = 1 + Detail / 2f;
        App.Screen.IsFull = IsFullScreen;
    }

    /// <summary>Half as many steps sound half as loud, which takes a quarter of the strength.</summary>
    static float Heard(int steps) => steps * steps / (float)(Loudest * Loudest);

    void Keep()
    {
        var kept = new JsonObject
        {
            ["music"] = Music, ["effects"] = Effects, ["detail"] = Detail, ["muted"] = IsMuted, ["fullScreen"] = IsFullScreen,
        };
        try { File.WriteAllText(Path, kept.ToJsonString()); }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            App.Log.Info($"The settings cannot be kept: {error.Message}");
        }
    }
}
