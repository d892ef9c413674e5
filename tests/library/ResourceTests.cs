using Engine;
using Kembrel;
using Tests.Ui;

namespace Tests.Library;

public sealed class ResourceTests : IDisposable
{
    readonly Desk desk = new();

    public ResourceTests() => desk.Write("lamp", """<screen><node id="lamp" is="Lamp" light="7"/></screen>""");

    public void Dispose() => desk.Dispose();

    public sealed class Lamp : Component { public int Light { get; set; } }

    [Theory]
    [InlineData("abc", "c", "ab")]
    [InlineData("abcd", "cd", "ab")]
    [InlineData("abcdd", "cd", "ab")]
    [InlineData("abcde", "e", "cd")]
    [InlineData("abcdea", "ea", "cd")]
    public void A_cache_keeps_two_pages(string keys, string page1, string page2)
    {
        var cache = new CacheLru<int>(2);
        foreach (char key in keys) cache.Set(key.ToString(), key);
        Assert.Equal((page1, page2), (string.Concat(cache.Cache1.Keys), string.Concat(cache.Cache2!.Keys)));
        Assert.Equal((page2[0], 0), (cache.Get(page2[..1]), cache.Get("x")));
    }

    [Fact]
    public void A_template_rests_and_its_copies_live()
    {
        var template = ResMgr.LazyInst.Load<Lamp>("screens/lamp")!;
        Assert.Same(template, ResMgr.LazyInst.Load<Lamp>("screens/lamp"));
        var copy = ResMgr.LazyInst.Create<Lamp>("screens/lamp")!;
        Assert.Equal((7, true, false), (copy.Light, copy.IsLive, template.IsLive));

        Assert.Null(ResMgr.LazyInst.Load<Lamp>("screens/none"));
        Assert.Throws<FileNotFoundException>(() => ResMgr.LazyInst.Create<Lamp>("screens/none"));
        Complaints.Expect("Create screens/none failed.");

        for (int i = 0; i < 200; i++) ResMgr.LazyInst.Load<Node>($"screens/{i}");        // the lamp is long forgotten
        Assert.NotSame(template, ResMgr.LazyInst.Load<Lamp>("screens/lamp"));
        Assert.False(template.Node.Exists);
    }

    [Fact]
    public void Who_comes_while_a_file_is_loading_gets_the_same()
    {
        var loaded = new List<Lamp?>();
        for (int i = 0; i < 2; i++) ResMgr.LazyInst.LoadAsync<Lamp>("screens/lamp", loaded.Add);
        ResMgr.LazyInst.LoadAsync<Lamp>("screens/lamp").Then(loaded.Add);
        ResMgr.LazyInst.LoadAsync<Lamp>("screens/none", loaded.Add);
        Assert.Empty(loaded);
        desk.Frames(10);
        Assert.Equal(4, loaded.Count);
        Assert.Equal(2, loaded.Distinct().Count());
        Assert.Contains(null, loaded);
        Complaints.Expect("Cannot find asset screens/none of type Lamp");
    }

    [Fact]
    public void Nodes_are_lent_and_come_back()
    {
        var pool = ResPool.LazyInst;
        Assert.Equal("lamp", pool.Bind(5, "screens/lamp")!.Name);
        Assert.Throws<ArgumentException>(() => pool.Bind(5, "screens/lamp"));
        Assert.Throws<ArgumentException>(() => pool.Bind(0, "screens/lamp"));
        Assert.Throws<ArgumentException>(() => pool.Pop(6));

        Node[] lamps = [pool.Pop(5, true), pool.Pop(5, true), pool.Pop(5, true)];
        Assert.Equal(["lamp_1", "lamp_2", "lamp_3"], lamps.Map(lamp => lamp.Name));
        pool.Kill(lamps[0]);
        pool.Kill(lamps[1]);
        Assert.False(lamps[1].Active);
        lamps[1].Remove();                            // somebody else took it away meanwhile
        Assert.Same(lamps[0], pool.Pop(5, true));
        Assert.True(lamps[0].IsLive);

        var stranger = new Node("stranger");
        pool.Kill(stranger);
        Assert.False(stranger.Exists);
        Complaints.Expect("ResPool: gObj stranger with absent hash are killed.");
    }

    [Fact]
    public void Files_are_found_by_number()
    {
        var loader = new CResLoader();
        Assert.Equal(("cr/0/0/5", "cr/3/7/30700042"), (loader.GetPath(5), loader.GetPath(30700042)));
        for (int i = 0; i < 2; i++) Assert.Null(loader.Load(5));
        Complaints.Expect("resource <resId:5> cannot be found", "load cr<5> at cr/0/0/5 failed!", "load cr<5> at cr/0/0/5 failed!");
    }

    public sealed class Manners : Conf<Manners> { public string Greeting { get; set; } = ""; }

    [Fact]
    public void Settings_are_found_by_their_type()
    {
        Assert.Null(DorvekPreferenceStatic.Inst);
        Assert.Throws<InvalidOperationException>(() => Manners.Inst);
        desk.Write("../" + DorvekPreferenceStatic.assetName,
            """<screen><node is="DorvekPreferenceStatic Manners" greeting="Hello!"/></screen>""");
        Assert.Equal(("Hello!", 32), (Manners.Inst.Greeting, DorvekPreferenceStatic.Inst!.defaultFontSize));
        Assert.Same(Manners.Inst, Manners.Inst);
    }
}
