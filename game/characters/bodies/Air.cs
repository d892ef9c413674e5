using Engine.Audio;
using Engine.Render;

namespace Game.Characters;

/// <summary>
/// What one hears while looking at the school: the season's birds or wind, the water or the heights of the place, and what those of its
/// people do who are near the middle of the view. What a loop would repeat until one knows it by heart, birds, leaves and far bells, calls now
/// and then, from anywhere.
/// </summary>
sealed class Air : Component, IFrame
{
    const float Stride = 0.55f;                       // seconds between two steps
    const float Changing = 1.5f;                      // seconds in which one season's air goes, and the next one's comes
    const float Earshot = 9;                          // cells from the middle of the view
    const float Elsewhere = 4;                        // seconds, at most, in which one does not listen to the same
    const float Pause = 6;                            // seconds from one call to the next, up to three times as many

    readonly Dictionary<string, float> quietUntil = [];
    AudioSource season = null!;
    string heard = "";                                // the season in the air
    double nextCall;

    protected override void OnWake()
    {
        season = Loop();
        season.Volume = 0;
        string place = "ambience-" + SceneMgr.Instance.Row.MapRes;
        if (!App.Speaker.Has(place)) return;
        var land = Loop();
        land.Clip = place;
        land.Play();
    }

    AudioSource Loop()
    {
        var source = new Node("Air", Node).Add<AudioSource>();
        source.Loop = true;
        return source;
    }

    public void Frame()
    {
        Change();
        Call();
        if (App.World.Camera is not { } camera || camera.Through(App.Screen.Size / 2).AtHeight(0) is not { } middle) return;
        for (int i = 0; i < Node.Children.Count; i++)
        {
            if (Node.Children[i] is not { } child || child.Get<Person>() is not { } person) continue;
            float near = 1 - Vector3.Distance(child.WorldPosition, middle) / Earshot;
            if (near <= 0) continue;
            if (person.Pace > 0.5f) Hear("step", child.WorldPosition, Stride, 1);
            else if (Noise.Of.GetValueOrDefault(person.Clip) is { } noise && noise.IsHeard(person))
                Hear(noise.Sound, child.WorldPosition, noise.Rest, MathF.Sqrt(near));
        }
    }

    /// <summary>The birds of one season grow quiet before those of the next begin.</summary>
    void Change()
    {
        if (heard == App.World.Season)
        {
            if (season.Volume < 1) season.Volume = MathF.Min(1, season.Volume + App.Time.Delta / Changing);
            return;
        }
        season.Volume = MathF.Max(0, season.Volume - App.Time.Delta / Changing);
        if (season.Volume > 0) return;
        heard = App.World.Season;
        season.Clip = "ambience-" + heard;
        season.Play();
    }

    void Call()
    {
        if (App.Time.Real < nextCall) return;
        var luck = App.Surroundings.Random;
        nextCall = App.Time.Real + Pause * (1 + 2 * luck.NextSingle());
        string voice = "call-" + (luck.Next(2) == 0 ? SceneMgr.Instance.Row.MapRes : heard);
        if (App.Speaker.Has(voice)) App.Speaker.PlayOnce(voice, 0.4f + 0.6f * luck.NextSingle(), 1, 1.6f * luck.NextSingle() - 0.8f);
    }

    void Hear(string sound, Vector3 place, float rest, float volume)
    {
        float now = (float)App.Time.Real;
        if (now < quietUntil.GetValueOrDefault(sound, float.MinValue)) return;
        var luck = App.Surroundings.Random;
        if (luck.Next(3) == 0) rest += Elsewhere * luck.NextSingle();                  // now and then a longer rest,
        quietUntil[sound] = now + rest * (0.6f + luck.NextSingle());                   // and never an even beat
        volume *= 0.6f + 0.4f * luck.NextSingle();
        App.Speaker.PlayAt(place, sound, volume, 0.9f + 0.2f * luck.NextSingle());
    }
}
