using System.Numerics;
using System.Text;
using Raylib_cs;
using static Raylib_cs.Raylib;

namespace Engine;

/// <summary>Reports mouse and keyboard to the game. Without a desktop that tells of each click it looks how things are once a frame.</summary>
sealed class Devices(Desktop? desktop)
{
    bool isHeld;                                      // the left button
    int doubts;                                       // frames in which the window library thinks otherwise

    /// <summary>Before each frame that runs.</summary>
    /// <param name="scale">From the window's own measure to the pixels that are drawn.</param>
    public void Listen(Vector2 scale)
    {
        ListenToMouse(scale);
        App.Keys.Report(key => IsKeyDown((KeyboardKey)key), Typed());
    }

    void ListenToMouse(Vector2 scale)
    {
        bool isDown = IsMouseButtonDown(MouseButton.Left);
        doubts = isDown == isHeld ? 0 : doubts + 1;
        while (desktop != null && desktop.Acts.TryDequeue(out var act))
        {
            App.Pointer.Report(act.At * scale, isHeld = act.Down ?? isHeld, act.Wheel);
            doubts = 0;                               // the library may hear of it a frame later
        }
        // If the library goes on to say so, the system has not told us of a release.
        if (desktop == null || doubts > 1) isHeld = isDown;
        App.Pointer.Report(GetMousePosition() * scale, isHeld, desktop == null ? GetMouseWheelMove() : 0);
    }

    /// <summary>What was typed, in the order of the keys: a \b takes a letter back, and Ctrl+V brings what was copied elsewhere.</summary>
    static string Typed()
    {
        string text = "";
        for (var key = (KeyboardKey)GetKeyPressed(); key != KeyboardKey.Null; key = (KeyboardKey)GetKeyPressed())
        {
            App.Keys.Press((Key)key);
            bool isCommand = IsKeyDown(KeyboardKey.LeftControl) || IsKeyDown(KeyboardKey.RightControl) || IsKeyDown(KeyboardKey.LeftSuper);
            if (key == KeyboardKey.Backspace) text += '\b';
            else if (isCommand) text += key == KeyboardKey.V ? GetClipboardText_() : "";
            else if (key < KeyboardKey.Escape) text += Letter(GetCharPressed());
        }
        for (int letter = GetCharPressed(); letter != 0; letter = GetCharPressed()) text += Letter(letter);
        return IsKeyPressedRepeat(KeyboardKey.Backspace) ? text + '\b' : text;
    }

    /// <summary>Some systems send halves of a letter.</summary>
    static string Letter(int code) => code != 0 && Rune.TryCreate(code, out var letter) ? letter.ToString() : "";
}
