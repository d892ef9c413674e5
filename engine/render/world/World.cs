using System.Numerics;

namespace Engine.Render;

/// <summary>What there is to see in the world, whether or not a window shows it. Components enter themselves.</summary>
public sealed class World
{
    internal readonly List<Model> Models = [];
    internal readonly List<Person> People = [];
    internal readonly List<Particles> Particles = [];

    /// <summary>Tells the picture that a model is gone; without a window nobody listens.</summary>
    internal Action<Model>? ModelLeft;

    /// <summary>What knows the shapes and clips of people, if a window draws them.</summary>
    internal Cast? Cast { get; set; }

    public Camera? Camera { get; internal set; }
    public Earth? Earth { get; internal set; }

    /// <summary>"spring", "summer", "autumn" or "winter". A change fades over one second.</summary>
    public string Season { get; set; } = "spring";

    /// <summary>
    /// A folder of content/maps with what this place has for its own: a palette with the colours that differ, and models instead of the
    /// usual ones. It need not exist.
    /// </summary>
    public string Place { get; set; } = "";

    /// <summary>Colours the sun's light; what lies in shade keeps its colour. Free to change every frame.</summary>
    public Colour Sunlight { get; set; } = Colour.White;

    /// <summary>What such a colour leaves of the sun's light.</summary>
    internal static Vector3 Tint(Colour sunlight) =>
        new Vector3(sunlight.R * sunlight.R, sunlight.G * sunlight.G, sunlight.B * sunlight.B) / 65025;

    /// <summary>
    /// From 1 to 2: how much finer than the window people and all else that lives are drawn, before they are reduced. That smooths their
    /// outlines, and takes its time.
    /// </summary>
    public float RenderScale { get; set; } = 1.5f;

    /// <summary>It is being put up behind a screen that hides it, and is painted all the same, so that it is there when it is revealed.</summary>
    public bool IsComing { get; set; }

    /// <summary>
    /// The next frame shows everything as it stands, instead of painting bit by bit and fading over: for the moment in which
    /// the world comes into sight.
    /// </summary>
    public void Reveal() => (IsComing, IsRevealed) = (false, true);
    internal bool IsRevealed { get; set; }

    /// <summary>Where the sun stands, seen from anywhere.</summary>
    internal static readonly Vector3 ToSun = Vector3.Normalize(new(.75f, 1.05f, -.42f));
}
