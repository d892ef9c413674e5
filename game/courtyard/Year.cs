using Engine;
using Engine.Ui;

namespace Game.Courtyard;

/// <summary>The calendar of the interface: days go by, seasons follow each other, and a tap on the seal brings the next at once.</summary>
sealed class Year : Component, IFrame
{
    const int DaysInSeason = 12;
    const float SecondsInDay = 15;

    static readonly (string Name, string Title, string Seal)[] seasons =
        [("spring", "Spring", "春"), ("summer", "Summer", "夏"), ("autumn", "Autumn", "秋"), ("winter", "Winter", "冬")];

    [Bind] readonly Button season = null!;
    [Bind] readonly Text seal = null!, date = null!;
    [Bind] readonly Bar day = null!;

    double time;                                      // in days
    int shown = -1;

    protected override void OnWake() => season.Add(() => time = (Math.Floor(time / DaysInSeason) + 1) * DaysInSeason);

    public void Frame()
    {
        time += App.Time.Delta / SecondsInDay;
        day.Value = (float)(time - Math.Floor(time));
        if (shown == (int)time) return;
        shown = (int)time;
        var (name, title, letter) = seasons[shown / DaysInSeason % seasons.Length];
        App.World.Season = name;
        seal.Words = letter;
        date.Words = $"{title}, day {shown % DaysInSeason + 1}";
    }
}
