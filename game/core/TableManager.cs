namespace Game.Core;

/// <summary>Holds what the designers wrote. Everybody reads it as <see cref="Shortcuts.DB"/>.</summary>
public sealed class TableManager : Mgr<TableManager>
{
    Task<MemoryDatabase>? reading;

    /// <summary>A test may bring its own.</summary>
    public MemoryDatabase DB { get; set; } = null!;

    /// <summary>Begins to read the tables, so that they are there when the window has opened.</summary>
    public Task<MemoryDatabase> ReadAhead()
    {
        string file = Path.Combine(App.Surroundings.ContentFolder, "tables_En");
        return reading ??= Task.Run(() => new MemoryDatabase(File.ReadAllBytes(file)));
    }

    public override void Init()
    {
        DB ??= ReadAhead().GetAwaiter().GetResult();
        DB.LanguageTable.KeyMissing = key => DebugMgr.Instance.LogTips("多语言表查找失败 key:" + key);
        App.Templates.Texts = key => DB.LanguageTable.FindByIndex(key)?.Value;
    }
}
