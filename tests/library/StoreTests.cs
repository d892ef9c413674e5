using Engine;
using Kembrel;

namespace Tests.Library;

public sealed class StoreTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    public sealed class Purse : SavableObj
    {
        public const int Room = 9;                    // belongs to the type, and is not saved
        public int coins = 3;
        public List<string> notes = [];
    }

    public sealed class Chest : SavableObj { public int coins; }

    [Fact]
    public void A_damaged_file_costs_what_it_held_and_nothing_more()
    {
        using (new App(new() { SaveFolder = folder })) new Purse { coins = 5 }.Save();
        string file = Directory.GetFiles(folder, "keyvalues.json", SearchOption.AllDirectories).Single();
        File.WriteAllText(file, "{");
        using var app = new App(new() { SaveFolder = folder });
        Assert.Equal(3, SavableObj.Get<Purse>().coins);
        new Purse { coins = 6 }.Save();
        Assert.Equal(6, SavableObj.Get<Purse>().coins);
        Assert.Equal("{", File.ReadAllText(file + ".damaged"));
    }

    [Fact]
    public void Objects_are_there_again_the_next_time()
    {
        using (new App(new() { SaveFolder = folder }))
        {
            new Purse { coins = 5, notes = ["\"a\""] }.Save();
            SavableObj.Inst<Purse>("mine")!.coins = 7;
            Assert.Null(SavableObj.Inst<Chest>("mine"));
            SavableObj.SaveAll();
            Assert.Throws<InvalidOperationException>(() => new Chest().Save("mine"));
        }
        using var app = new App(new() { SaveFolder = folder });
        Assert.Equal(5, SavableObj.Get<Purse>().coins);
        Assert.Equal(["\"a\""], SavableObj.Get<Purse>(typeof(Purse).FullName).notes);
        var mine = SavableObj.Inst<Purse>("mine")!;
        Assert.Equal((7, 3), (mine.coins, SavableObj.Get<Purse>("none").coins));

        Assert.False(SavableObj.RemoveInst<Chest>("mine"));
        Assert.True(SavableObj.RemoveInst<Purse>("mine"));
        Assert.False(SavableObj.RemoveInst<Purse>("mine"));
        Assert.Same(mine, SavableObj.Inst<Purse>("mine"));
        Assert.Equal(3, SavableObj.Get<Purse>("mine").coins);
    }

    [Fact]
    public void The_innermost_segment_of_ids_counts()
    {
        // Neighbours on both sides, one inside, and one around two that were there before.
        var ids = new IdsTree(100, 200, typeof(int));
        foreach (var (from, to, type) in new (uint, uint, Type)[]
        {
            (300, 400, typeof(long)), (0, 100, typeof(byte)), (110, 120, typeof(char)), (250, 260, typeof(bool)), (205, 500, typeof(string)),
        })
            ids = ids.Insert(new(from, to, type));
        Assert.Equal(["[0,100):Byte", "[100,200):Int32", "-[110,120):Char", "[205,500):String", "-[250,260):Boolean", "-[300,400):Int64"],
            ids.ToDir().Split(Environment.NewLine, StringSplitOptions.RemoveEmptyEntries));
        Assert.Equal([typeof(char), typeof(int), typeof(byte), null, typeof(string), typeof(long), null],
            new uint[] { 115, 150, 0, 202, 299, 300, 500 }.Map(ids.Find));

        string before = ids.ToDir();
        Assert.Throws<ArgumentException>(() => ids.Insert(new(50, 150, typeof(int))));
        Assert.Equal(before, ids.ToDir());
    }
}
