using Engine.Audio;

namespace Game.Core;

/// <summary>The short sounds that belong to no place: taps, coins, panels.</summary>
public sealed class AudioMgr : Mgr<AudioMgr>
{
    AudioSource? mainSource;

    public void InitData(AudioSource source) => mainSource = source;

    public void Play(string audioName, float volume = 1, float pitch = 1) => mainSource?.PlayOnce(audioName, volume, pitch);
}
