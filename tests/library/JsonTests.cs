using Kembrel;

namespace Tests.Library;

public class JsonTests
{
    /// <summary>What is read, and how it is written again; null where nothing could be read.</summary>
    [Theory]
    [InlineData("""{ "a" : [1, 2.5, "x", true, null] }""", """{"a":[1,2.5,"x",true,null]}""")]
    [InlineData("[1 2,,3] and more", "[1,2,3]")]
    [InlineData("""{,"a":1 "b":2,,"a":3}""", """{"a":3,"b":2}""")]
    [InlineData("[1e3, -, 1.5e3, -0.25, 1.5e999, 9223372036854775807, 12345678.5]", "[0,0,1500,-0.25,0,9223372036854775807,12345678]")]
    [InlineData("""["\n\t\"\\\/\u00e9é\q\u007F"]""", """["\n\t\"\\/\u00e9\u00e9\u007f"]""")]
    [InlineData("""{"a" 1} """, null)]
    [InlineData("[1, nonsense]", null)]
    [InlineData("[1, :2]", null)]
    [InlineData("[1 ", null)]
    [InlineData("12", null)]
    public void Text_is_read_leniently_and_written_tersely(string text, string? written) =>
        Assert.Equal(written, KJson.Create(text)?.Serialize());

    [Theory]
    [InlineData("")]
    [InlineData("[1")]
    [InlineData("""["\u12""")]
    [InlineData("""["\u+123"]""")]
    public void A_text_that_breaks_off_says_where_it_came_from(string text)
    {
        var error = Assert.Throws<Exception>(() => KJson.Create(text));
        Assert.StartsWith($"Json Deserialize Error : [{text.Length}| {text}] ", error.Message);
    }

    [Fact]
    public void Nodes_without_end_are_refused_in_both_directions()
    {
        Assert.Throws<Exception>(() => KJson.Create(new string('[', 1_000_000)));
        var ring = KJson.Create();
        ring["self"] = ring;
        Assert.Throws<KJsonException>(ring.Serialize);
    }

    [Fact]
    public void Numbers_take_the_smallest_type_that_holds_them()
    {
        var read = KJson.Create("[2147483646, 2147483647, -2147483648, 1.5, 3.5e38]")!;
        Assert.Equal([2147483646, 2147483647L, -2147483648L, 1.5f, 3.5e38], read.ListData);
    }

    [Fact]
    public void Everything_else_is_written_so_that_it_can_be_read()
    {
        var node = KJson.Create([(byte)7, ulong.MaxValue, 0.1f, 0.1, 1 / 3f, 1e7f, 2.5m, double.NaN, '"', new Version(1, 2)]);
        Assert.Equal("""[7,18446744073709551615,0.1,0.1,0.333333343,1E+07,2.5,null,"\"","1.2"]""", node.ToString());
    }

    [Fact]
    public void Values_are_found_by_path_and_converted()
    {
        var node = KJson.Create("""{"a":[1,2.5,"x",true,null],"big":4294967297,"n":300,"minus":-1.5}""")!;
        Assert.Equal(2.5f, node.Get("a", 1));
        Assert.Equal("2.5", node.GetString("a", 1));
        Assert.Equal((44, 1, 1u, uint.MaxValue), (node.GetByte("n"), node.Int("big"), node.Uint("big"), node.Uint("minus")));
        Assert.Equal("<300>", node.String("n", "<{0}>"));
        Assert.True(node.Null("none") && !node.Null("n") && node.Child("a")!.BoolByIndex(3));

        Says("[Json GetByKey] key(1) is out of range. ", () => node.Get("a", "1"));
        Says("[Json Get] wrong input for key 1 1.5", () => node.Get("a", 1.5));
        Says("[KJsonUtility (Parse)Check] key x not exist ", () => node.Int("x"));
        Says("[KJsonUtility (Parse)Bool] type of mapitem is dismatch  ,300 (Int32)", () => node.Bool("n"));
        Assert.Throws<NullReferenceException>(() => node.Get("n", 0));
    }

    [Fact]
    public void Nodes_are_changed_in_place()
    {
        var map = KJson.Create();
        Assert.False(map.Del("a"));
        map.Add("a", 1).SetValue("a", 2).CreateChild("list", true).Add(1).SetValue(1, 2).CreateListChild().Add("deep", true);
        Assert.Equal("""{"a":2,"list":[1,2,{"deep":true}]}""", map.Serialize());
        Says("[Json Add] the Name (a) is already exist. ", () => map.Add("a", 1));

        var list = map.Child("list")!;
        list.Clone.Add(4);                            // copies of a list share its elements, copies of a map do not
        map.Clone.Del("a");
        Assert.Equal((4, 2), (list.Count, map.Count));
        Says("SetValue Index 5 is Larger than Count 4", () => list.SetValue(5, 0));

        string order = "";
        map.ForEach<object>((value, index) => order += $"{index}:{value} ");
        Assert.Equal("""0:2 1:[1,2,{"deep":true},4] """, order);
        Assert.Throws<InvalidCastException>(() => list.DoList<string>((_, _) => { }));
        Says("[Json DoMap] cannot apply DoMap to a seq json", () => list.DoMap((_, _) => { }));
    }

    static void Says(string message, Action act) => Assert.Equal(message, Assert.Throws<KJsonException>(act).Message);
}
