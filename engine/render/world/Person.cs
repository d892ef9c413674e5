using System.Numerics;

namespace Engine.Render;

/// <summary>The colours of one person's clothes, hair and skin.</summary>
public readonly record struct Dyes(Colour Robe, Colour Trim, Colour Hair, Colour Skin, Colour Cloth);

/// <summary>
/// Somebody at the node: a body, its colours and what it does. Clips run by themselves:
/// <code>
/// var master = node.Add(new Person("uncle-bo") { Time = random });
/// master.Holds = "spear";
/// master.Play("Walk");           // fades over from the clip before; the feet keep up with the node
/// </code>
/// On the layer "UnRender" a person lives on unseen.
/// </summary>
public sealed class Person(string body = "topknot") : Component, IFrame
{
    const float FadeTime = .2f;

    const float TurnTime = .12f;

    Vector3 before;
    float lastFade, yawBefore, lastTime;

    public Person() : this("topknot") { }

    /// <summary>A name in content/models/looks.txt, where those with a portrait are called like it.</summary>
    public string Body { get; set; } = body;

    /// <summary>All clothes in one colour. Nothing: those of the look.</summary>
    public Colour? Robe { get; set; }

    /// <summary>What is in the hands, and what is worn besides the usual: parts of people.glb, or nothing.</summary>
    public string Holds { get; set; } = "";
    public string Wears { get; set; } = "";

    public string Clip { get; private set; } = "Idle";

    /// <summary>Seconds within the clip. Start each person at another time, or all breathe as one.</summary>
    public float Time { get; set; }

    /// <summary>1 as recorded. Walking and running keep pace with the node instead.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>Seconds by which this person is behind the others when a class drills together.</summary>
    public float Lag { get; set; }

    /// <summary>How fast the node moves, in cells a second.</summary>
    public float Pace { get; private set; }

    internal string ClipBefore { get; private set; } = "";
    internal float TimeBefore { get; private set; }

    /// <summary>The share that the clip before still has in the pose.</summary>
    internal float Fade => lastFade * lastFade * (3 - 2 * lastFade);

    /// <summary>The node may turn at once, a body takes a moment: so far it is behind, in radians.</summary>
    internal float Turn { get; private set; }

    /// <summary>How the crowd knows the person; nothing without a window.</summary>
    internal Figure? Figure;

    /// <summary>Changes the clip within 0.2 s. The same clip goes on as it was, unless it shall start again.</summary>
    public void Play(string clip, bool again = false)
    {
        if (clip == Clip && !again) return;
        ClipBefore = Clip;
        TimeBefore = Time;
        lastFade = 1;
        Clip = clip;
        Time = 0;
        lastTime = 0;
    }

    /// <summary>The clip came by this share of itself in this frame: the moment at which a fist lands. Never without a window.</summary>
    public bool Reaches(float moment) => App.World.Cast?.LengthOf(Clip) is > 0 and var length &&
        MathF.Floor((Time - Lag) / length - moment) > MathF.Floor((lastTime - Lag) / length - moment);

    public void Frame()
    {
        float passed = App.Time.Delta;
        if (passed <= 0) return;
        var here = Node.WorldPosition;
        float pace = new Vector2(here.X - before.X, here.Z - before.Z).Length() / passed;
        before = here;
        bool jumps = pace >= 20;                      // that is no step
        if (!jumps) Pace += (pace - Pace) * MathF.Min(1, passed * 12);
        float yaw = Yaw;
        Turn = jumps ? 0 : MathF.IEEERemainder(Turn + yawBefore - yaw, MathF.Tau) * MathF.Exp(-passed / TurnTime);
        yawBefore = yaw;
        float natural = App.World.Cast?.PaceOf(Clip) ?? 0;
        lastTime = Time;
        Time += passed * (natural > 0 ? Math.Clamp(Pace / (natural * Node.Scale.Y), .3f, 2.5f) : Speed);
        TimeBefore += passed * Speed;
        lastFade = MathF.Max(0, lastFade - passed / FadeTime);
    }

    float Yaw => MathF.Atan2(Node.World.M31, Node.World.M33);

    protected override void OnEnable()
    {
        before = Node.WorldPosition;
        yawBefore = Yaw;
        Turn = 0;
        App.World.People.Add(this);
    }

    protected override void OnDisable() => App.World.People.Remove(this);
}
