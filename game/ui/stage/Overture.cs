using Engine.Ui;

namespace Game.UI;

/// <summary>Seen alone when the screen opens. What follows it in the file waits until it is over, or until somebody taps.</summary>
public sealed class Overture : Component
{
    const float Fading = 0.2f;

    public float Takes { get; set; } = 1.5f;

    Node Rest => Node.Parent!.Children[Node.Index + 1];

    protected override void OnEnable() => Run(Play());

    protected override void OnDisable()
    {
        App.Tweens.StopAll(this);
        Rest.Active = true;
    }

    IEnumerator<Wait> Play()
    {
        var fade = Node.GetOrAdd<Fade>();
        Node.Scale = Vector3.One;
        fade.Alpha = 1;
        Rest.Active = false;
        for (var turn = new Turn(Takes); !turn.HasCome;) yield return Wait.Frame;
        Rest.Active = true;
        var going = App.Tweens.Fade(fade, 0, Fading);
        going.Owner = this;
        going.Then(() => Node.Scale = default);       // it lives on for the next time
    }
}
