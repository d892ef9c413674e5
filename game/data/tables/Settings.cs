namespace Game.Data;

/// <summary>
/// Every file of the game imports this class, so the settings read as <c>GlobalSetting.LevelLine</c> everywhere.
/// </summary>
public static class Settings
{
    [ThreadStatic] static Global? _loaded; // like the running game, so that tests can play many at once

    /// <summary>The settings of the master data that was loaded last.</summary>
    public static Global GlobalSetting
    {
        get => _loaded ?? throw new InvalidOperationException("No master data was loaded on this thread.");
        internal set => _loaded = value;
    }
}
