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
    const int Voices = 4;                             // how often one clip may sound at the same time, and how many takes it may have
    const float Near = 85;                            // to the eye; what is farther away is fainter
    const float Width = 0.6f;                         // how far left or right the window's edges sound: 1 would be in one ear only
    const int Patience = 4000;                        // milliseconds: a sound server that hangs would keep the window black for half a minute
    const int Supply = 16384;                         // samples in each of a stream's two buffers: it sounds on while a frame takes its time

    readonly Dictionary<string, Sound[]> clips = [];
    readonly List<Sound> sounds = [], aliases = [];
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
        var opening = MayHaveSound ? Task.Run(InitAudioDevice) : Task.CompletedTask;
        IsOpen = opening.Wait(Patience) && IsAudioDeviceReady();
        if (IsOpen) SetAudioStreamBufferSizeDefault(Supply);
        else App.Log.Info("There is no loudspeaker here: the game plays in silence.");
    }

    /// <summary>Where a Linux machine has neither cards nor a sound server, even asking fills the screen with complaints.</summary>
    static bool MayHaveSound => !OperatingSystem.IsLinux() || Directory.Exists("/dev/snd") ||
        Directory.Exists(Path.Combine(Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR") ?? "/run/user/none", "pulse"));

    /// <summary>Plays a short clip to its end, over whatever else sounds. If it has takes ("step-2"), they have their turns.</summary>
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

    /// <summary>The same, from where the eye sees it happen. Nobody hears what is out of view, and from high above all is faint.</summary>
    public void PlayAt(Vector3 place, string clip, float volume = 1, float pitch = 1)
    {
        if (App.World.Camera is not { } eye || eye.ToScreen(place) is not { } at) return;
        var seen = at / App.Screen.Size;
        if (seen.X is < 0 or > 1 || seen.Y is < 0 or > 1) return;
        PlayOnce(clip, volume * MathF.Min(1, Near / Vector3.Distance(eye.Node.WorldPosition, place)), pitch, Width * (2 * seen.X - 1));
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

    /// <summary>It fades away in a moment: nothing breaks off in the middle of a wave.</summary>
    internal static void Close(Stream stream) => stream.IsLeaving = true;

    /// <summary>Once a frame. While the player is away all sounds are paused.</summary>
    internal void Frame(bool watched)
    {
        if (!IsOpen) return;
        float wanted = watched && !IsMuted ? 1 : 0;
        if (loudness != wanted) SetMasterVolume(loudness = wanted);
        if (!watched) return;
        for (int i = streams.Count - 1; i >= 0; i--)
        {
            streams[i].Feed();
            if (!streams[i].IsGone) continue;
            streams[i].Unload();
            streams.RemoveAt(i);
        }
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
        foreach (var alias in aliases) UnloadSoundAlias(alias);
        foreach (var sound in sounds) UnloadSound(sound);
        clips.Clear();
        if (IsOpen) CloseAudioDevice();
        IsOpen = false;
    }

    Sound[] Load(string clip)
    {
        if (Find(clip) is not { } file || !IsOpen) return [];
        string[] takes = [file, .. Enumerable.Range(2, Voices - 1).Select(take => PathOf($"{clip}-{take}")).TakeWhile(File.Exists)];
        var voices = new Sound[Voices];
        for (int i = 0; i < Voices; i++)
        {
            if (i >= takes.Length) aliases.Add(voices[i] = LoadSoundAlias(voices[i - takes.Length]));
            else sounds.Add(voices[i] = LoadSound(takes[i]));
            if (IsSoundValid(voices[i])) continue;
            App.Log.WarnOnce($"The sound '{clip}' cannot be read.");
            return [];
        }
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
        const float Farewell = 0.6f;                  // seconds

        readonly Func<float> loudness;                // of its kind
        Music music;
        float share = 1;                              // of its volume, while it fades

        internal Stream(Music music, Func<float> loudness)
        {
            (this.music, this.loudness) = (music, loudness);
            this.music.Looping = false;
        }

        public bool IsPlaying => IsMusicStreamPlaying(music);
        public float Left => GetMusicTimeLength(music) - GetMusicTimePlayed(music);
        public float Volume
        {
            get;
            set
            {
                field = value;
                Turn();
            }
        } = 1;
        internal bool IsLeaving { get; set; }
        internal bool IsGone => IsLeaving && (share <= 0 || !IsPlaying);
        internal void Turn() => SetMusicVolume(music, Volume * MathF.Max(0, share) * loudness());
        public void Play() => PlayMusicStream(music);
        public void Loop(bool loop) => music.Looping = loop;
        internal void Feed()
        {
            UpdateMusicStream(music);
            if (!IsLeaving) return;
            share -= App.Time.Delta / Farewell;
            Turn();
        }
        internal void Unload() => UnloadMusicStream(music);
    }
}
