using Engine;
using Game.Data;

namespace Game.Core;

/// <summary>Holds what the designers wrote. Whoever reads tables does it through here.</summary>
public sealed class TableManager : Mgr<TableManager>
{
    /// <summary>A test may bring its own.</summary>
    public MemoryDatabase DB { get; set; } = null!;

    public override void Init()
    {
        DB ??= new(File.ReadAllBytes(Path.Combine(App.Surroundings.ContentFolder, "tables_En")));
        DB.LanguageTable.KeyMissing = key => DebugMgr.Instance.LogTips("多语言表查找失败 key:" + key);
        App.Templates.Texts = key => DB.LanguageTable.FindByIndex(key)?.Value;
    }
}
