namespace Play;

/// <summary>One player's weeks with the game.</summary>
static class Life
{
    /// <param name="minutes">After so many of play it ends at the latest.</param>
    /// <param name="until">It also ends when this has come: title4, land3, school2, or way2 just before.</param>
    /// <param name="saves">Where the school stays, to be looked at; nowhere if empty. What is there already goes on.</param>
    /// <param name="begin">When the first visit begins; otherwise so that a player whose school stays has only just left.</param>
    public static Chronicle Of(
        Habit habit, int seed, double minutes = double.MaxValue, string until = "", string saves = "", Taste? taste = null,
        DateTime? begin = null)
    {
        var calendar = new Visit.Calendar
        {
            SaveFolder = saves == "" ? Directory.CreateTempSubdirectory("lanterns").FullName : saves, Random = new(seed),
        };
        var chronicle = new Chronicle(habit);
        double last = habit.Starts[^1] * 60 + Math.Min(habit.Minutes, minutes);
        var birth = begin ?? (saves == "" ? calendar.Begin : DateTime.UtcNow.AddMinutes(-last));
        try
        {
            foreach (double start in habit.Starts)
            {
                if (!GoesOn()) break;
                calendar.Begin = birth.AddHours(start);
                chronicle.Day = 1 + (int)(start / 24);
                using var visit = new Visit(calendar);
                taste?.LeavesOut?.Invoke();
                Stay(visit, chronicle.Minute + habit.Minutes);
            }
        }
        finally
        {
            if (saves == "") Directory.Delete(calendar.SaveFolder, true);
        }
        return chronicle;

        bool GoesOn() => chronicle.Minute < minutes && !chronicle.Has(until);

        void Stay(Visit visit, double end)
        {
            chronicle.Arrive();
            var headmaster = new Headmaster(chronicle, taste ?? Taste.All[0], end);
            while (chronicle.Minute < end && GoesOn())
            {
                visit.Pass(Chronicle.Glance);
                chronicle.Look();
                headmaster.Look();
                if (!GoesOn() || !headmaster.Leaves()) continue;
                visit.Arrive();
                chronicle.Arrive();
                headmaster = new(chronicle, taste ?? Taste.All[0], end);
            }
            headmaster.LookBack();
            chronicle.Leave();
        }
    }
}
