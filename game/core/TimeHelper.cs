namespace Game.Core;

public static class TimeHelper
{
    /// <summary>The whole Unix seconds of a local date.</summary>
    public static int ConvertUTCDateTime(DateTime dateTime) => (int)new DateTimeOffset(dateTime).ToUnixTimeSeconds();
}
