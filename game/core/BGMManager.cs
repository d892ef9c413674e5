using Engine;
using Engine.Audio;

namespace Game.Core;

/// <summary>The school's music, from the source beside it. After each piece comes a moment of quiet.</summary>
public sealed class BGMManager : Component, IFrame
{
    const float WaitTime = 5;

    AudioSource? music;
    float times;                                      // the quiet so far

    protected override void OnStart()
    {
        music = Node.Get<AudioSource>();
        music?.Play();
    }

    public void Frame()
    {
        if (music is null or { IsPlaying: true }) return;
        times += App.Time.Delta;
        if (times < WaitTime) return;
        times = 0;
        music.Play();
    }
}
