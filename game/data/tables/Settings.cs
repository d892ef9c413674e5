namespace Game.Data;

/// <summary>
/// Every file of the game imports this class, so the settings read as <c>GlobalSetting.LevelLine</c> everywhere.
/// </summary>
public static class Settings
{
    /// <summary>The settings of the master data that was loaded last.</summary>
    public static Global GlobalSetting { get; internal set; } = new();
}
