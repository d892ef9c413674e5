using System.Diagnostics.CodeAnalysis;

namespace Game.Data;

/// <summary>A table of whatever rows.</summary>
public interface ITable
{
    /// <summary>Its name in the master-data file.</summary>
    string Name { get; }

    Type RowType { get; }
    IReadOnlyList<IRow> Rows { get; }

    /// <summary>All keys by which its rows can be found, the ID first.</summary>
    IEnumerable<IIndex> Keys { get; }
    void AppendTo(DatabaseBuilder file);
}

/// <summary>The rows of one table in the order of their IDs. Nothing changes them after loading.</summary>
public class SortedTable<T>(T[] rows) : ITable where T : class, IRow
{
    readonly Index<T, int> byID = new(rows, row => row.ID, isUnique: true);

    public int Count => rows.Length;
    public RowView<T> All => byID.All;

    string ITable.Name => MasterData.NameOf<T>();
    Type ITable.RowType => typeof(T);
    IReadOnlyList<IRow> ITable.Rows => All;
    IEnumerable<IIndex> ITable.Keys => [byID, .. GetType().GetProperties().Select(key => key.GetValue(this)).OfType<IIndex>()];
    void ITable.AppendTo(DatabaseBuilder file) => file.Append(All);

    public T? FindByID(int id) => byID.Find(id);
    public bool TryFindByID(int id, [NotNullWhen(true)] out T? row) => byID.TryFind(id, out row);
    public T? FindClosestByID(int id, bool selectLower) => byID.FindClosest(id, selectLower);
    public RowView<T> FindRangeByID(int min, int max, bool ascendant = true) => byID.FindRange(min, max, ascendant);
}
