namespace Engine;

/// <summary>The keys that mean something by themselves. Letters arrive as <see cref="Keys.Typed"/>.</summary>
public enum Key { Escape = 256, Enter, F1 = 290, F11 = 300 }

/// <summary>The keyboard as the window or a test reports it.</summary>
public sealed class Keys
{
    static readonly Key[] all = Enum.GetValues<Key>();

    readonly bool[] down = new bool[512], pressed = new bool[512];

    /// <summary>The text typed since the last frame, with \b for each letter that was taken back.</summary>
    public string Typed { get; private set; } = "";

    public bool IsDown(Key key) => down[(int)key];

    /// <summary>Since the last frame, even if it is up again.</summary>
    public bool WentDown(Key key) => pressed[(int)key];

    /// <summary>Before a frame, for each key that went down.</summary>
    public void Press(Key key) => pressed[(int)key] = true;

    /// <summary>Once a frame, before it.</summary>
    public void Report(Func<Key, bool> isDown, string typed = "")
    {
        foreach (var key in all)
        {
            bool now = isDown(key);
            pressed[(int)key] |= now && !down[(int)key];
            down[(int)key] = now;
        }
        Typed = typed;
    }

    internal void EndFrame()
    {
        Array.Clear(pressed);
        Typed = "";
    }
}
