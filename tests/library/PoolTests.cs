using System.Text;
using Engine;
using Kembrel;
using Tests.Ui;

namespace Tests.Library;

public sealed class PoolTests : IDisposable
{
    readonly Desk desk = new();

    public PoolTests()
    {
        string folder = Path.Combine(App.Surroundings.ContentFolder, "Prefabs/Effect");
        Directory.CreateDirectory(folder);
        File.WriteAllText(Path.Combine(folder, "spark.xml"), "<screen><node id='spark'/></screen>");
    }

    public void Dispose() => desk.Dispose();

    static Node Spawn() => EffectPoolManager.Instance.Spawn("spark")!;
    static bool GiveBack(Node node) => node.Get<RecycleNode>()!.Recycle();

    [Fact]
    public void What_comes_back_goes_out_again()
    {
        var (first, second, third) = (Spawn(), Spawn(), Spawn());
        var pool = EffectPoolManager.Instance.GetPool("spark")!;
        Assert.Equal(1, pool.PoolNum);                // it grows by two
        third.Parent = desk.Canvas;
        foreach (var node in new[] { first, third, third }) Assert.True(GiveBack(node));
        Assert.Equal(3, pool.PoolNum);
        Assert.Equal((false, "[PoolRoot]/EffectPoolManager/spark"),
            (third.Active, $"{third.Parent!.Parent!.Parent!.Name}/{third.Parent.Parent.Name}/{third.Parent.Name}"));
        Assert.Same(third, Spawn());
        Assert.True(third.IsLive);

        var words = new StringBuilder("before");
        EffectPoolManager.Instance.ToString(words);
        Assert.Equal("spark: 2", words.ToString().Trim());
        EffectPoolManager.Instance.Clear();
        Assert.True(GiveBack(second));                // the pool is gone, and so is it
        Assert.False(second.Exists);
    }

    [Fact]
    public void Without_a_file_there_is_nothing_to_hand_out()
    {
        for (int i = 0; i < 3; i++) Assert.Null(EffectPoolManager.Instance.Spawn("smoke"));
        Complaints.Expect("Prefabs/Effect/smoke");
    }

    [Fact]
    public void It_goes_back_by_itself_unless_it_has_been_back_meanwhile()
    {
        int told = 0;
        var spark = Spawn();
        spark.Get<RecycleNode>()!.RegisterRecycleAction(2, () => told++);
        desk.Frames(32);
        GiveBack(spark);
        Assert.Same(spark, Spawn());
        desk.Frames(64);
        Assert.Equal((true, 0), (spark.Active, told));

        spark.Get<RecycleNode>()!.RegisterRecycleAction(1, () => told++);
        desk.Frames(40);
        Assert.Equal((false, 1), (spark.Active, told));
    }
}
