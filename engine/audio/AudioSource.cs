namespace Engine.Audio;

/// <summary>A component that sounds: one long piece of its own (music, rain), and short clips over it.</summary>
public sealed class AudioSource : Component
{
    Speaker.Stream? stream;
    string clip = "";
    float volume = 1;

    /// <summary>The long piece; at a change the old one fades away.</summary>
    public string Clip
    {
        get => clip;
        set
        {
            if (clip == value) return;
            Close();
            clip = value;
        }
    }

    public bool Loop { get; set; }

    public float Volume
    {
        get => volume;
        set
        {
            volume = value;
            stream?.Volume = value;
        }
    }

    public bool IsPlaying => stream is { IsPlaying: true };

    /// <summary>Seconds until the long piece ends, while it plays.</summary>
    public float Left => stream?.Left ?? 0;

    public void Play()
    {
        if (!IsLive || clip == "") return;
        stream ??= App.Speaker.OpenStream(clip);
        if (stream == null) return;
        stream.Loop(Loop);
        stream.Volume = volume;
        stream.Play();
    }

    public void PlayOnce(string name, float volume = 1, float pitch = 1)
    {
        if (IsLive) App.Speaker.PlayOnce(name, volume, pitch);
    }

    protected override void OnDisable() => Close();

    void Close()
    {
        if (stream != null) Speaker.Close(stream);
        stream = null;
    }
}
