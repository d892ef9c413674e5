namespace Game.Data;

/// <summary>
/// Changes tables in memory, for tools and tests. Each change makes a new database that shares all other tables with the one
/// before, which stays as it was. A change that fails changes nothing.
/// </summary>
public sealed class ImmutableBuilder(MemoryDatabase database)
{
    public MemoryDatabase Build() => database;

    public void ReplaceAll<T>(IEnumerable<T> rows) where T : class, IRow =>
        database = database.With(rows.OrderBy(row => row.ID).ToArray());

    public void Remove<T>(params int[] ids) where T : class, IRow
    {
        var table = database.Table<T>();
        ReplaceAll(table.All.Except(ids.Select(table.FindByID).OfType<T>()));
    }

    /// <summary>Each row takes the place of the one with its ID, or is added.</summary>
    public void Diff<T>(params T[] rows) where T : class, IRow
    {
        var table = database.Table<T>();
        var replaced = new HashSet<T>();
        foreach (var row in rows)
            if (table.FindByID(row.ID) is { } old && !replaced.Add(old))
                throw new ArgumentException($"Two rows would replace {typeof(T).Name} {row.ID}.");
        ReplaceAll(table.All.Except(replaced).Concat(rows));
    }
}
