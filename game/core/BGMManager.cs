using Engine;
using Engine.Audio;

namespace Game.Core;

/// <summary>The music of the season, from the source beside it. After each piece comes a moment of quiet.</summary>
public sealed class BGMManager : Component, IFrame
{
    const float WaitTime = 5;

    AudioSource? source;
    float times;                                      // the quiet so far

    protected override void OnStart()
    {
        source = Node.Get<AudioSource>();
        Play();
    }

    public void Frame()
    {
        if (source is null or { IsPlaying: true }) return;
        times += App.Time.Delta;
        if (times >= WaitTime) Play();
    }

    void Play()
    {
        times = 0;
        if (source == null) return;
        source.Clip = "music/" + App.World.Season;
        source.Play();
    }
}
