namespace Game.Core;

/// <summary>What almost every file of the game reads. All of them import these names.</summary>
public static class Shortcuts
{
    /// <summary>What the designers wrote.</summary>
    public static MemoryDatabase DB => TableManager.Instance.DB;

    public static Global GlobalSetting => DB.GlobalSetting;

    /// <summary>Chances and percentages count in ten-thousandths.</summary>
    public const int Share = 10_000;

    /// <summary>The player, and all that is kept of their schools.</summary>
    public static UserInfo User => UserInfo.Instance;
}
