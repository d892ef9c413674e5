using System.Globalization;

namespace Game.Core;

public static class TimeHelper
{
    /// <summary>The whole Unix seconds of a local date.</summary>
    public static int ConvertUTCDateTime(DateTime dateTime) => (int)new DateTimeOffset(dateTime).ToUnixTimeSeconds();

    /// <summary>As everything in the game writes a day outside the school's own calendar.</summary>
    public static string Day(DateTime local) => local.ToString("d MMM", CultureInfo.InvariantCulture);

    public static string DayAndTime(DateTime local) => local.ToString("d MMM, H:mm", CultureInfo.InvariantCulture);
}
