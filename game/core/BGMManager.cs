using Engine.Audio;
using Engine.Resources;

namespace Game.Core;

/// <summary>
/// The music. A school greets with its own piece; then the season's and the school's two take turns, with a moment of quiet between.
/// A piece would tire if it were always the same: its sections come in another order each time, and some are left out (sounds/music/forms.txt).
/// </summary>
public sealed class BGMManager : Component, IFrame
{
    const float WaitTime = 5, Breath = 1;             // seconds between two pieces, and before a school greets
    const float Ringing = 4.23f;                      // seconds at a section's end in which the next one begins (art/sound/concert.py), and a frame

    readonly AudioSource[] hands = new AudioSource[2];                // while one still rings the other plays on
    readonly Dictionary<string, List<string[]>> forms = [];
    readonly Dictionary<string, int> heard = [];      // how often, by piece
    readonly Queue<string> sections = [];             // of this piece, still to come
    string school = "";
    int hand;
    float quiet;                                      // seconds since the last piece
    int played;                                       // pieces, not counting the greeting

    AudioSource Playing => hands[hand];

    protected override void OnWake()
    {
        for (int i = 0; i < hands.Length; i++) hands[i] = new Node("Hand", Node).Add<AudioSource>();
        WordFile.Read(Path.Combine(App.Surroundings.ContentFolder, "sounds", "music", "forms.txt"), words =>
        {
            if (!forms.TryGetValue(words[0], out var known)) forms[words[0]] = known = [];
            known.Add(words[1..]);
        });
    }

    public void Frame()
    {
        if (school != SceneMgr.Instance.Row.MapRes)
        {
            foreach (var source in hands) source.Clip = "";
            sections.Clear();
            (school, played, quiet) = (SceneMgr.Instance.Row.MapRes, -1, WaitTime - Breath);
        }
        else if (sections.Count > 0)
        {
            if (!Playing.IsPlaying || Playing.Left < Ringing) PlayOn();
        }
        else if (!Playing.IsPlaying)
        {
            quiet += App.Time.Delta;
            if (quiet < WaitTime) return;
            played++;
            Begin((played % 4) switch { 0 => school, 2 => $"{school}-2", _ => App.World.Season });
        }
    }

    void Begin(string piece)
    {
        quiet = 0;
        int time = heard[piece] = heard.GetValueOrDefault(piece) + 1;
        if (!forms.TryGetValue(piece, out var orders)) return;
        foreach (string section in orders[(time - 1) % orders.Count]) sections.Enqueue($"music/{piece}/{section}");
        PlayOn();
    }

    void PlayOn()
    {
        hand = 1 - hand;
        Playing.Clip = sections.Dequeue();
        Playing.Play();
    }
}
