using Game.Data;

namespace Tests.Data;

public sealed class LookupTests
{
    static SortedTable<Flushed> Table(params int[] ids) => new([.. ids.Select(id => new Flushed { ID = id })]);

    [Theory]
    [InlineData(20, 20, 20)]
    [InlineData(15, 10, 20)]
    [InlineData(5, null, 10)]
    [InlineData(35, 30, null)]
    public void The_nearest_row_stands_in_for_a_missing_one(int id, int? below, int? above)
    {
        var table = Table(10, 20, 30);
        Assert.Equal(below, table.FindClosestByID(id, selectLower: true)?.ID);
        Assert.Equal(above, table.FindClosestByID(id, selectLower: false)?.ID);
        Assert.Equal(below == above ? id : null, table.FindByID(id)?.ID);
        Assert.Null(Table().FindClosestByID(id, true));
    }

    [Theory]
    [InlineData(15, 30, "20 30")]
    [InlineData(0, 100, "10 20 30")]
    [InlineData(30, 15, "")]
    [InlineData(31, 40, "")]
    [InlineData(0, 5, "")]
    public void A_range_holds_both_its_ends_and_reads_either_way(int min, int max, string expected)
    {
        var table = Table(10, 20, 30);
        var range = table.FindRangeByID(min, max);
        Assert.Equal(expected, string.Join(" ", range.Select(row => row.ID)));
        Assert.Equal(Enumerable.Reverse(range), range.Reverse());
        Assert.Equal(range.Reverse(), table.FindRangeByID(min, max, ascendant: false));
        Assert.Throws<ArgumentOutOfRangeException>(() => range[range.Count]);
        Assert.Throws<ArgumentOutOfRangeException>(() => range[-1]);
    }

    [Theory]
    [InlineData(2, "1 3 5")]
    [InlineData(1, "2 4")]
    [InlineData(3, "")]
    public void Rows_of_a_group_keep_their_order(int group, string ids)
    {
        int[] groups = [5, 2, 1, 2, 1, 2];
        var table = new DialogInfoTable([.. groups.Select((group, id) => new DialogInfo { ID = id, GroupID = group })]);
        Assert.Equal(ids, string.Join(" ", table.FindByGroupID(group).Select(row => row.ID)));
    }

    /// <summary>Rows 0 to 5 have the levels 2, 1, 2, 1, 2 and 5 of their buildings.</summary>
    [Theory]
    [InlineData(2, "0 2 4", "0 2 4")]
    [InlineData(3, "0 2 4", "5")]
    [InlineData(0, "", "1 3")]
    [InlineData(6, "5", "")]
    public void The_nearest_group_stands_in_for_a_missing_one(int level, string below, string above)
    {
        int[] levels = [2, 1, 2, 1, 2, 5];
        var key = new Index<BuildUpgradeInfo, int>([.. levels.Select((level, id) => new BuildUpgradeInfo { ID = id, Level = level })],
            row => row.Level, isUnique: true);
        Assert.Equal((below, above), (Ids(key.FindClosestGroup(level, true)), Ids(key.FindClosestGroup(level, false))));
        Assert.Equal(below == above, key.TryFind(level, out var row));
        Assert.Equal(key.Find(level), row);
        Assert.Equal("1 3 0 2 4 5", Ids(key.All));
        Assert.Equal(("Level", "3 2 4"), (key.Name, string.Join(" ", key.Repeated.Select(again => again.Row.ID))));

        static string Ids(RowView<BuildUpgradeInfo> rows) => string.Join(" ", rows.Select(row => row.ID));
    }

    [Fact]
    public void A_table_knows_its_keys()
    {
        var table = new BuildUpgradeInfoTable([new() { ID = 1, BuildID = 2, Level = 0 }, new() { ID = 2, BuildID = 1, Level = 9 }]);
        Assert.Equal(["ID", "(BuildID, Level)", "(StarLevel, Invest)"], ((ITable)table).Keys.Select(key => key.Name));
        Assert.Equal([2, 1], table.ByBuildIDAndLevel.All.Select(row => row.ID));
    }

    [Fact]
    public void Texts_compare_by_their_characters()
    {
        var table = new LanguageTable([new() { ID = 1, Index = "a" }, new() { ID = 2, Index = "B" }]);
        Assert.Equal(2, table.FindByIndex("B")?.ID);
        Assert.Null(table.FindByIndex("A"));

        string? missing = null;
        table.KeyMissing = key => missing = key;
        Assert.Equal("Error", table.GetLangText("A"));
        Assert.Equal("A", missing);
    }
}
