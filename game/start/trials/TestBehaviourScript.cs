using Engine.Render;
using Engine.Ui;
using Game.Framework;
using Game.World;

namespace Game.Start;

/// <summary>Whether a ray through the window meets the ground where it should, from every side.</summary>
public sealed class TestBehaviourScript : Component
{
    const float FromLeft = 0.5f, FromTop = 1 / 3f;    // of the window

    [Bind] readonly DText Num = null!;
    [Bind] readonly Button AddBtn = null!, SubBtn = null!, RotateRightBtn = null!, RotateResetBtn = null!, TestBtn = null!;

    /// <summary>What is put there.</summary>
    public string go { get; set; } = "floor-lantern";

    static CameraController Eye => CameraController.Instance;

    protected override void OnStart()
    {
        Num.NumberValue = 0;
        AddBtn.Add(() => Num.NumberValue += 10);
        SubBtn.Add(() => Num.NumberValue++);
        RotateRightBtn.Add(() => Eye.Rotate(-1));
        RotateResetBtn.Add(TurnBack);
        TestBtn.Add(PutDown);
        new Node("middle", Ground.Open.Node).Add(new Model(go) { Moves = true }).Node.Add<CenterScreen>();
    }

    void PutDown()
    {
        if (App.World.Camera!.Through(App.Screen.Size * new Vector2(FromLeft, FromTop)).AtHeight(0) is { } hit)
            new Node(go, Ground.Open.Node) { Position = hit }.Add(new Model(go));
    }

    void TurnBack()
    {
        Eye.ResetRotate();
        Eye.ReturnToGround();
    }
}
