using System.Numerics;
using Raylib_cs;
using static Raylib_cs.Raylib;

namespace Engine.Audio;

/// <summary>
/// Clips by name, from content/sounds. Without a window or a loudspeaker everything is silent, and so is a clip that
/// is missing: it is named once in the log and not looked for again.
/// </summary>
public sealed class Speaker : IDisposable
{
    const int Voices = 4;                             // how often one clip may sound at the same time
    const float Width = 0.6f;                         // how far left or right the window's edges sound: 1 would be in one ear only
    const int Supply = 16384;                         // samples in each of a stream's two buffers: it sounds on while a frame takes its time

    readonly Dictionary<string, Sound[]> clips = [];
    readonly Dictionary<string, (int Voice, double Frame)> turns = [];
    readonly List<Stream> streams = [];
    float loudness = 1;

    /// <summary>How loud the player wants the short clips, and the long pieces that are no music; 1 is as they were made.</summary>
    public float Effects { get; set => Turn(ref field, value); } = 1;

    /// <summary>The same for what lies in the folder "music".</summary>
    public float Music { get; set => Turn(ref field, value); } = 1;

    public bool IsMuted { get; set; }

    public bool IsOpen { get; private set; }

    internal void Open()
    {
        if (MayHaveSound) InitAudioDevice();
        IsOpen = IsAudioDeviceReady();
        if (IsOpen) SetAudioStreamBufferSizeDefault(Supply);
        else App.Log.Info("There is no loudspeaker here: the game plays in silence.");
    }

    /// <summary>Where a Linux machine has neither cards nor a sound server, even asking fills the screen with complaints.</summary>
    static bool MayHaveSound => !OperatingSystem.IsLinux() || Directory.Exists("/dev/snd") ||
        Directory.Exists(Path.Combine(Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR") ?? "/run/user/none", "pulse"));

    /// <summary>Plays a short clip to its end, over whatever else sounds.</summary>
    /// <param name="pitch">2 is an octave higher, and half as long.</param>
    /// <param name="side">-1 is left, 1 is right.</param>
    public void PlayOnce(string clip, float volume = 1, float pitch = 1, float side = 0)
    {
        if (!clips.TryGetValue(clip, out var voices)) clips[clip] = voices = Load(clip);
        if (voices.Length == 0) return;
        var (turn, last) = turns.GetValueOrDefault(clip, (0, -1));
        if (last == App.Time.Real) return;            // twice in one frame would only be twice as loud
        turns[clip] = ((turn + 1) % voices.Length, App.Time.Real);
        SetSoundVolume(voices[turn], volume * Effects);
        SetSoundPitch(voices[turn], pitch);
        SetSoundPan(voices[turn], (1 - side) / 2);
        PlaySound(voices[turn]);
    }

    /// <summary>The same, from where the eye sees it happen.</summary>
    public void PlayAt(Vector3 place, string clip, float volume = 1, float pitch = 1)
    {
        float across = App.World.Camera?.ToScreen(place) is { } seen ? seen.X / App.Screen.Size.X * 2 - 1 : 0;
        PlayOnce(clip, volume, pitch, Width * Math.Clamp(across, -1, 1));
    }

    /// <summary>Opens a long piece that is read while it plays; nothing if there is none or nobody could hear it.</summary>
    internal Stream? OpenStream(string clip)
    {
        if (Find(clip) is not { } file || !IsOpen) return null;
        var music = LoadMusicStream(file);
        if (!IsMusicValid(music))
        {
            App.Log.WarnOnce($"The sound '{clip}' cannot be read.");
            return null;
        }
        var stream = new Stream(music, clip.StartsWith("music/") ? () => Music : () => Effects);
        streams.Add(stream);
        return stream;
    }

    internal void Close(Stream stream)
    {
        if (streams.Remove(stream)) stream.Unload();
    }

    /// <summary>Once a frame. While the player is away everything holds its breath.</summary>
    internal void Frame(bool watched)
    {
        if (!IsOpen) return;
        float wanted = watched && !IsMuted ? 1 : 0;
        if (loudness != wanted) SetMasterVolume(loudness = wanted);
        if (watched)
            foreach (var stream in streams) stream.Feed();
    }

    void Turn(ref float field, float value)
    {
        field = value;
        foreach (var stream in streams) stream.Turn();
    }

    public void Dispose()
    {
        foreach (var stream in streams) stream.Unload();
        streams.Clear();
        foreach (var voices in clips.Values)
            for (int i = voices.Length - 1; i >= 0; i--)
                if (i > 0) UnloadSoundAlias(voices[i]);
                else UnloadSound(voices[i]);
        clips.Clear();
        if (IsOpen) CloseAudioDevice();
        IsOpen = false;
    }

    Sound[] Load(string clip)
    {
        if (Find(clip) is not { } file || !IsOpen) return [];
        var first = LoadSound(file);
        if (!IsSoundValid(first))
        {
            App.Log.WarnOnce($"The sound '{clip}' cannot be read.");
            return [];
        }
        var voices = new Sound[Voices];
        voices[0] = first;
        for (int i = 1; i < Voices; i++) voices[i] = LoadSoundAlias(first);
        return voices;
    }

    public bool Has(string clip) => File.Exists(PathOf(clip));

    static string PathOf(string clip) => Path.Combine(App.Surroundings.ContentFolder, "sounds", clip + ".ogg");

    static string? Find(string clip)
    {
        var file = PathOf(clip);
        if (File.Exists(file)) return file;
        App.Log.WarnOnce($"There is no sound '{clip}'.");
        return null;
    }

    /// <summary>A long piece while it plays.</summary>
    internal sealed class Stream
    {
        readonly Func<float> loudness;                // of its kind
        Music music;

        internal Stream(Music music, Func<float> loudness)
        {
            (this.music, this.loudness) = (music, loudness);
            this.music.Looping = false;
        }

        public bool IsPlaying => IsMusicStreamPlaying(music);
        public float Volume
        {
            get;
            set
            {
                field = value;
                Turn();
            }
        } = 1;
        internal void Turn() => SetMusicVolume(music, Volume * loudness());
        public void Play() => PlayMusicStream(music);
        public void Loop(bool loop) => music.Looping = loop;
        internal void Feed() => UpdateMusicStream(music);
        internal void Unload() => UnloadMusicStream(music);
    }
}
