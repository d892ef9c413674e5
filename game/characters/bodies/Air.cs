using System.Numerics;
using Engine;
using Engine.Audio;
using Engine.Render;

namespace Game.Characters;

/// <summary>What one hears while looking at the school: the season's birds or wind, and the steps of those among its people who are near.</summary>
sealed class Air : Component, IFrame
{
    const float Stride = 0.55f;                       // seconds between two steps
    const float Earshot = 9;                          // cells from the middle of the view

    AudioSource source = null!;
    string season = "";
    float sinceStep;
    int foot;

    protected override void OnWake()
    {
        source = Node.Add<AudioSource>();
        source.Loop = true;
    }

    public void Frame()
    {
        if (season != App.World.Season)
        {
            season = App.World.Season;
            source.Clip = "ambience-" + season;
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
        if (App.World.Camera?.Through(App.Screen.Size / 2).AtHeight(0) is not { } middle) return false;
        for (int i = 0; i < Node.Children.Count; i++)
            if (Node.Children[i] is var child && child.Get<Person>() is { Pace: > 0.5f } && Vector3.Distance(child.WorldPosition, middle) < Earshot)
                return true;
        return false;
    }
}
