using Engine.Ui;

namespace Game.Start;

/// <summary>
/// The player has started the game twice. Two would spoil each other's progress, so this one waits until the other has closed.
/// </summary>
public sealed class SecondGame : Component
{
    public static void Begin()
    {
        App.Log.Info($"Another game plays with the progress in {App.Surroundings.SaveFolder}. This one waits until it ends.");
        TableManager.Instance.Init();
        App.Templates.Make("screens/second", App.Interface.Canvases[^1]);
    }

    protected override void OnStart() => Run(AwaitTurn());

    IEnumerator<Wait> AwaitTurn()
    {
        while (!User.Open()) yield return Wait.Seconds(1);
        if (Obstacle.Find() is { } words)
        {
            Node.FindDeep<Text>("words").Words = words;
            yield break;
        }
        Node.Remove();
        Stages.Begin();
        App.Scenes.FindNode("Launcher")!.Get<Launcher>()!.Focus(true);                // others hear it when the window opens
    }
}
