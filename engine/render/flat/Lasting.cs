namespace Engine.Render;

/// <summary>Tells what is wanted in many frames running from what only passes by, such as the sizes of a growing picture.</summary>
sealed class Lasting<T> where T : notnull
{
    const int Frames = 6;

    Dictionary<T, int> now = [], before = [];

    public bool Has(T thing)
    {
        int frames = before.GetValueOrDefault(thing) + 1;
        now[thing] = frames;
        return frames > Frames;
    }

    public void NextFrame()
    {
        (now, before) = (before, now);
        now.Clear();
    }
}
