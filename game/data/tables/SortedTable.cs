namespace Game.Data;

/// <summary>The rows of one table in the order of their IDs. Nothing changes them after loading.</summary>
public class SortedTable<T>(T[] rows) where T : class, IRow
{
    readonly Index<T, int> byID = new(rows, row => row.ID);

    public int Count => rows.Length;
    public RowView<T> All => byID.All;

    public T? FindByID(int id) => byID.Find(id);
    public T? FindClosestByID(int id, bool selectLower) => byID.FindClosest(id, selectLower);
    public RowView<T> FindRangeByID(int min, int max, bool ascendant = true) => byID.FindRange(min, max, ascendant);
}
