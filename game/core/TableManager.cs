using Engine;
using Game.Data;

namespace Game.Core;

/// <summary>Holds what the designers wrote. Whoever reads tables does it through here.</summary>
public sealed class TableManager : Mgr<TableManager>
{
    public MemoryDatabase DB { get; private set; } = null!;

    public override void Init() => DB = new(File.ReadAllBytes(Path.Combine(App.Surroundings.ContentFolder, "tables_En")));
}
