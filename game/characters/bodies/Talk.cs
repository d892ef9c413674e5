using Game.Framework;

namespace Game.Characters;

/// <summary>Draws what people say from the table of lines. Many say nothing: the rates of a group tell how many.</summary>
sealed class Talk : SchoolMgr<Talk>
{
    const double Pause = 0.5;                         // seconds between two speakers
    const int Memory = 20;                            // lines until one may come again

    readonly List<DialogInfo> lines = [];
    readonly Queue<DialogInfo> said = new(Memory + 1);
    double quietFrom;

    /// <summary>
    /// One at a time in the whole view, and nobody during a lesson of Auntie Plum's: two bubbles cannot be read, and hide what there is to see.
    /// </summary>
    public bool HasTheWord(float seconds)
    {
        if (App.Time.Now < quietFrom || UIMgr.Instance.IsOpen(UIDefined.GuideView)) return false;
        quietFrom = App.Time.Now + seconds + Pause;
        return true;
    }

    /// <param name="group">Of DialogInfo; each season and each school adds lines of its own.</param>
    public DialogInfo? Draw(int group)
    {
        lines.Clear();
        Add(group);
        Add(group + 100 * ((int)SceneMgr.Instance.CurrSeasonType + 1));
        Add(group + 1000 * (SceneMgr.Instance.SceneId % 1000));
        int rates = 0;
        foreach (var line in lines) rates += line.Rate;
        int draw = App.Surroundings.Random.Next(Math.Max(rates, 100));
        foreach (var line in lines)
        {
            if ((draw -= line.Rate) >= 0) continue;
            said.Enqueue(line);
            if (said.Count > Memory) said.Dequeue();
            return line;
        }
        return null;
    }

    void Add(int group)
    {
        foreach (var line in DB.DialogInfoTable.FindByGroupID(group))
            if (!said.Contains(line)) lines.Add(line);
    }
}
