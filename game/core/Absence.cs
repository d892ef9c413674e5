namespace Game.Core;

/// <summary>What a school earned while the player was away, and who came.</summary>
public sealed record Absence(BigInteger Coin, BigInteger Honor, BigInteger Medal, int Students, TimeSpan Time)
{
    /// <summary>A part of what would have come in. A short absence brings nothing, and a very long one no more than the most that is paid.</summary>
    /// <param name="since">The moment in <see cref="UserInfo.SchoolTime"/> up to which it was paid.</param>
    public static Absence? From(SceneData school, long since)
    {
        var time = new TimeSpan(User.SchoolTime - since);
        if (time.TotalMinutes < GlobalSetting.OfflineMinTime) return null;
        double minutes = Math.Min(time.TotalMinutes, GlobalSetting.OfflineMaxTime);
        var part = (BigInteger)minutes * GlobalSetting.OfflineIncome;
        return new(school.EarnedIn(Currency.Coin, part, Share), school.EarnedIn(Currency.Honor, part, Share),
            school.EarnedIn(Currency.Medal, part, Share),
            (int)(minutes * school.GetStudentSpeed * GlobalSetting.OfflineStudent / Share), time);
    }
}
