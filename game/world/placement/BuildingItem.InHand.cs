using System.Numerics;
using Engine;
using Engine.Render;
using Game.Core;

namespace Game.World;

// What the player sees and hears of a building in the hand.
public sealed partial class BuildingItem
{
    const float Swing = 0.3f, Fall = 0.14f;           // seconds
    const float Floating = 2, Bob = 1;                // cells above its plate, and how much higher it goes

    static readonly Colour free = new(103, 233, 138, 200), taken = new(255, 40, 30, 200), blushing = new(255, 190, 180);

    /// <summary>The buttons over it; there only while it is in the hand.</summary>
    public UIInfo? UiInfo { get; private set; }

    /// <summary>Into the air, where it floats up and down.</summary>
    void Rise()
    {
        AudioMgr.Instance.Play("build-lift");
        App.Tweens.StopAll(GoMesh);
        var rise = App.Tweens.MoveY(GoMesh, Floating, Swing);
        rise.Curve = Ease.OutBack;
        rise.Then(() =>
        {
            var bob = App.Tweens.MoveY(GoMesh, Floating + Bob, 1);
            (bob.Curve, bob.Way, bob.Loops) = (Ease.InOutSine, Tween.Direction.PingPong, 0);
        });
    }

    /// <summary>A building falls the last bit and gives a little when it lands. A new one has yet to be built.</summary>
    void Drop()
    {
        App.Tweens.StopAll(GoMesh);
        if (State == BuildingState.create) GoMesh.Position = default;
        else App.Tweens.MoveY(GoMesh, 0, Fall).Then(Thud).Curve = Ease.InQuad;
    }

    void Thud()
    {
        AudioMgr.Instance.Play("build-place");
        EffectMgr.Instance.ShowEffectById(Record.BuildEffect, Node, default);
        GoMesh.Scale = new(1.04f, 0.9f, 1.04f);
        App.Tweens.Scale(GoMesh, Vector3.One, Swing).Curve = Ease.OutBack;
    }

    void ShowPanel(bool inHand)
    {
        if (inHand)
        {
            UiInfo ??= UIInfo.Open(this);
            CheckLandable();
            return;
        }
        UiInfo?.CloseUIInfo();
        UiInfo = null;
        modelRoot.Children[0].Get<Model>()!.Colour = Colour.White;
    }

    protected override void OnRemove()
    {
        UiInfo?.CloseUIInfo();
        timeView?.Node.Remove();
    }

    /// <summary>One tile for each step, green or red; paler where the queue will stand.</summary>
    void ShowPlate()
    {
        if (GoGrid.Children.Count == 0)
        {
            Lay("Tile", new(0, 0, Record.TileX, Record.TileZ));
            foreach (var strip in StackableList) Lay("Apron", strip.At(1, default));
        }
        var colour = Landable ? free : taken;
        foreach (var tile in GoGrid.Children)
            tile.Get<Model>()!.Colour = tile.Name == "Tile" ? colour : colour with { A = (byte)(colour.A / 3) };
        modelRoot.Children[0].Get<Model>()!.Colour = Landable ? Colour.White : blushing;
    }

    void Lay(string name, Area area)
    {
        for (float x = area.X; x < area.Right; x += Step)
            for (float z = area.Z; z < area.Far; z += Step)
                new Node(name, GoGrid) { Position = new(x + (Step - Record.TileX) / 2f, 0, z + (Step - Record.TileZ) / 2f) }
                    .Add(new Model("plate") { CastsShadow = false });
    }
}
