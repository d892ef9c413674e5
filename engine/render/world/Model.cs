using System.Numerics;

namespace Engine.Render;

/// <summary>
/// Shows a model of content/models at its node. What stands still belongs to the kept picture and costs nothing;
/// what moves, fades or is about to move is drawn every frame. The change between the two happens by itself:
/// <code>node.Add(new Model("hall"));</code>
/// </summary>
public sealed class Model(string name = "") : Component
{
    public Model() : this("") { }

    /// <summary>The file's name without its ending.</summary>
    public string Name { get; set; } = name;

    /// <summary>Multiplies the model's own colours, of this copy only; its alpha makes it transparent.</summary>
    public Colour Colour { get; set; } = Colour.White;

    public bool CastsShadow { get; set; } = true;

    /// <summary>Set it while the model is dragged or tweened, so that the kept picture is not mended in every pause.</summary>
    public bool Moves { get; set; }

    /// <summary>It is always on its way, like birds and boats, and far from the player's hand: a gliding view may draw it more rarely.</summary>
    public bool Roams { get; set; }

    /// <summary>Seen faintly even through whatever stands before it. It is drawn in every frame, like what moves.</summary>
    public bool ShinesThrough { get; set; }

    /// <summary>How the picture knows it at the moment; nothing without a window.</summary>
    internal Placed? Placed;

    internal bool IsSeen => Node.Layer != Hidden && Colour.A > 0 && Vector3.TransformNormal(Vector3.One, Node.World) != Vector3.Zero;

    internal static readonly Layers Hidden = "UnRender";

    protected override void OnEnable() => App.World.Models.Add(this);

    protected override void OnDisable()
    {
        App.World.Models.Remove(this);
        App.World.ModelLeft?.Invoke(this);
    }
}
