using System.Numerics;
using Engine;
using Engine.Audio;
using Engine.Render;

namespace Game.Courtyard;

/// <summary>What one hears while looking at the school: the season's birds or wind, and the steps of whoever is near.</summary>
sealed class Air : Component, IFrame
{
    const float Stride = 0.55f;                       // seconds between two steps
    const float Earshot = 9;                          // cells from the middle of the view

    AudioSource source = null!;
    float sinceStep;
    int foot;

    protected override void OnWake()
    {
        source = Node.Add<AudioSource>();
        source.Loop = true;
    }

    public void Frame()
    {
        string season = "ambience-" + App.World.Season;
        if (source.Clip != season)
        {
            source.Clip = season;
            source.Play();
        }
        sinceStep += App.Time.Delta;
        if (sinceStep < Stride || !SomebodyWalksNear()) return;
        sinceStep = 0;
        App.Speaker.PlayOnce(foot == 0 ? "step-1" : foot == 1 ? "step-2" : "step-3");
        foot = (foot + 1) % 3;
    }

    bool SomebodyWalksNear()
    {
        if (App.World.Eye?.Through(App.Screen.Size / 2).AtHeight(0) is not { } middle) return false;
        foreach (var child in Node.Parent!.Children)
            if (child.Get<Person>() is { Pace: > 0.5f } && Vector3.Distance(child.WorldPosition, middle) < Earshot) return true;
        return false;
    }
}
