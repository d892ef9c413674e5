using Engine.Audio;

namespace Game.Core;

/// <summary>
/// The music, from the source beside it. A school greets with its own piece; then the season's and the school's two take turns, with a
/// moment of quiet between.
/// </summary>
public sealed class BGMManager : Component, IFrame
{
    const float WaitTime = 5, Farewell = 0.8f;        // seconds

    AudioSource? source;
    string school = "";
    float quiet;                                      // seconds since the last piece
    int played;                                       // pieces, since the school greeted

    protected override void OnStart() => source = Node.Get<AudioSource>();

    public void Frame()
    {
        if (source == null) return;
        if (school != SceneMgr.Instance.Row.MapRes)
        {
            source.Volume -= App.Time.Delta / Farewell;              // nobody breaks off in the middle of a note
            if (source.Volume > 0 && source.IsPlaying) return;
            school = SceneMgr.Instance.Row.MapRes;
            played = 0;
            Play(school);
        }
        else if (!source.IsPlaying)
        {
            quiet += App.Time.Delta;
            if (quiet < WaitTime) return;
            played++;
            Play((played % 4) switch { 0 => school, 2 => $"{school}-2", _ => App.World.Season });
        }
    }

    void Play(string piece)
    {
        quiet = 0;
        source!.Volume = 1;
        source.Clip = "music/" + piece;
        source.Play();
    }
}
