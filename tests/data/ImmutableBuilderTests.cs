using Game.Data;

namespace Tests.Data;

public sealed class ImmutableBuilderTests
{
    readonly MemoryDatabase before = new(new DatabaseBuilder()
        .Append([new Global { ID = 1, LevelLine = 5 }])
        .Append([Price(10), Price(20), Price(30)])
        .Append([new Language { ID = 1, Index = "Name", Value = "Nine Lanterns" }]).Build());

    static Flushed Price(int id, int price = 0) => new() { ID = id, Price = price };

    static string Prices(MemoryDatabase data) => string.Join(' ', data.FlushedTable.All.Select(row => $"{row.ID}:{row.Price}"));

    public static TheoryData<Action<ImmutableBuilder>, string> Changes => new()
    {
        { change => change.ReplaceAll([Price(3), Price(1), Price(2)]), "1:0 2:0 3:0" },
        { change => change.Remove<Flushed>(20, 20, 99), "10:0 30:0" },
        { change => change.Remove<Flushed>(), "10:0 20:0 30:0" },
        { change => change.Diff(Price(40, 4), Price(20, 2), Price(15, 1)), "10:0 15:1 20:2 30:0 40:4" },
        { change => change.Diff(Price(5, 1), Price(5, 1)), "5:1 5:1 10:0 20:0 30:0" },
    };

    [Theory]
    [MemberData(nameof(Changes), DisableDiscoveryEnumeration = true)]
    public void A_change_makes_new_tables_and_leaves_the_old(Action<ImmutableBuilder> change, string expected)
    {
        var builder = before.ToImmutableBuilder();
        change(builder);
        var after = builder.Build();
        Assert.Equal((expected, "10:0 20:0 30:0"), (Prices(after), Prices(before)));
        Assert.Equal(["Flushed"], before.Tables.Except(after.Tables).Select(table => table.RowType.Name));
        Assert.Equal(expected, Prices(new(after.ToDatabaseBuilder().Build())));
    }

    [Fact]
    public void A_table_goes_by_its_name_in_the_file()
    {
        Assert.All(before.Tables, table => Assert.Same(table, before.GetTable(table.Name)));
        Assert.Same(before.GlobalTable, before.GetTable("global"));
        Assert.Null(before.GetTable("Global"));
    }

    [Fact]
    public void A_change_that_fails_changes_nothing()
    {
        var builder = before.ToImmutableBuilder();
        Assert.Throws<ArgumentException>(() => builder.Diff(Price(20, 1), Price(20, 2)));
        Assert.Throws<InvalidDataException>(() => builder.Remove<Global>(1));
        Assert.Throws<InvalidDataException>(() => builder.ReplaceAll<AIInfo>([new() { ID = 1 }, new() { ID = 2 }]));
        Assert.Same(before, builder.Build());

        builder.Diff(new Global { ID = 1, LevelLine = 9 }, new Global { ID = 2 });
        Assert.Equal((9, 5), (builder.Build().GlobalSetting.LevelLine, before.GlobalSetting.LevelLine));
    }
}
