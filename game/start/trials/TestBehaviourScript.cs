using Engine.Render;
using Game.Framework;
using Game.World;

namespace Game.Start;

/// <summary>Whether a ray through the window meets the ground where it should, from every side.</summary>
public sealed class TestBehaviourScript : Component
{
    const float FromLeft = 0.5f, FromTop = 1 / 3f;    // of the window

    [Bind] readonly DText Num = null!;

    /// <summary>What is put there.</summary>
    public string go { get; set; } = "floor-lantern";

    static CameraController Eye => CameraController.Instance;

    protected override void OnStart()
    {
        Num.NumberValue = 0;
        new Node("middle", Ground.Open.Node).Add(new Model(go) { Moves = true }).Node.Add<CenterScreen>();
    }

    void TestOnClick()
    {
        if (App.World.Camera!.Through(App.Screen.Size * new Vector2(FromLeft, FromTop)).AtHeight(0) is { } hit)
            new Node(go, Ground.Open.Node) { Position = hit }.Add(new Model(go));
    }

    void AddOnClick() => Num.NumberValue += 10;
    void SubOnClick() => Num.NumberValue++;
    void RotateRightOnClick() => Eye.Rotate(-1);

    void RotateResetOnClick()
    {
        Eye.ResetRotate();
        Eye.ReturnToGround();
    }
}
