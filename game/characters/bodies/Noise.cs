using Engine.Render;

namespace Game.Characters;

/// <summary>What a movement sounds like, and when: shares of its clip.</summary>
public sealed record Noise(string Sound, params float[] Moments)
{
    /// <summary>Seconds until it may be heard again, from whomever: a class that strikes together is heard once.</summary>
    public float Rest { get; init; } = 0.12f;

    /// <summary>By the clip's name; what is not here makes no noise. The moments are those of its poses in art/models/clips.py.</summary>
    public static readonly Dictionary<string, Noise> Of = new()
    {
        ["Punch"] = new("fist", .08f, .33f, .69f),
        ["Kick"] = new("kick", .19f, .69f),
        ["MRZ1"] = new("dummy", .09f, .24f, .39f),
        ["MRZ2"] = new("dummy", .20f, .70f),
        ["Fist1"] = new("fist", .18f, .56f, .93f),
        ["Fist2"] = new("stamp", .81f),
        ["Sword1"] = new("blade", .18f, .56f),
        ["Sword2"] = new("blade", .08f, .33f, .58f, .83f),
        ["Spear1"] = new("shaft", .06f, .31f, .81f),
        ["Spear2"] = new("shaft", .10f, .31f, .52f),
        ["Squat"] = new("stamp", .84f),
        ["Fall"] = new("stamp", .15f),
        ["Board"] = new("board-breaks", .50f),
        ["Cheer"] = new("clap", .50f),
        ["HatToss"] = new("clap", .22f),
        ["Sweep"] = new("broom", .10f),
        ["Eat"] = new("bowl", .48f),
        ["Cook"] = new("pan", .20f),
        ["Pour"] = new("pour", .22f),
        ["Chess"] = new("chess", .52f),
        ["Whistle"] = new("whistle", .05f) { Rest = 60 },
    };

    public bool IsHeard(Person person)
    {
        foreach (float moment in Moments)
            if (person.Reaches(moment)) return true;
        return false;
    }
}
