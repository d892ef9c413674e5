using Engine;
using Engine.Ui;

namespace Tests.Ui;

public sealed class LayoutTests : IDisposable
{
    readonly Desk desk = new();

    public void Dispose() => desk.Dispose();

    /// <summary>Where the node "it" lies in a frame of 400x300 in the window's upper left corner: x, y, width, height.</summary>
    [Theory]
    [InlineData("in the middle", "<stack size='400 300'><IT w='100' h='50'/></stack>", "150 125 100 50")]
    [InlineData("in a corner, moved", "<stack size='400 300'><IT w='100' h='50' at='right bottom' move='-10 20'/></stack>", "290 230 100 50")]
    [InlineData("filling what padding leaves", "<stack size='400 300' pad='10 20 30 40'><IT w='fill' h='fill'/></stack>", "10 20 360 240")]
    [InlineData("in a box as large as it", "<stack at='left top' pad='5'><IT w='100' h='50'/></stack>", "5 5 100 50")]
    [InlineData("sharing a row", "<row size='400 300' gap='10'><stack w='90'/><stack w='fill'/><IT w='fill' h='20'/></row>", "255 140 145 20")]
    [InlineData("behind one that fills", "<row size='400 300'><stack w='fill'/><IT w='40' h='fill'/></row>", "360 0 40 300")]
    [InlineData("in a column with gaps", "<col size='400 300' gap='10'><stack h='40'/><IT w='fill' h='30'/></col>", "0 50 400 30")]
    [InlineData("after a hidden one", "<col size='400 300' gap='10'><stack h='40' active='no'/><IT w='10' h='30' at='left'/></col>", "0 0 10 30")]
    [InlineData("after one of scale 0", "<col size='400 300' gap='10'><stack h='40' scale='0'/><IT w='10' h='30' at='left'/></col>", "0 0 10 30")]
    [InlineData("in a grid", "<grid size='400 300' cols='3' gap='20'><stack/><stack h='30'/><stack/><stack/><IT w='fill' h='10'/></grid>", "140 50 120 10")]
    [InlineData("in a grid's cell", "<grid size='400 300' cell='50 70'><stack/><stack/><stack/><IT w='fill' h='fill'/></grid>", "50 70 50 70")]
    [InlineData("scaled about its middle", "<stack size='400 300'><IT w='100' h='50' scale='0.5'/></stack>", "175 137.5 50 25")]
    [InlineData("turned about its middle", "<stack size='400 300'><IT w='100' h='50' angles='0 0 90'/></stack>", "175 100 50 100")]
    public void Everything_finds_its_place(string where, string xml, string expected)
    {
        xml = xml.Replace("<IT", "<stack id='it'");
        desk.Show($"<stack w='fill' h='fill'><stack size='400 300' at='left top'>{xml}</stack></stack>");
        Assert.Equal($"{where}: {expected}", $"{where}: {Place(desk.Canvas.FindDeep("it")!)}");
    }

    [Fact]
    public void Code_moves_a_node_from_its_place_and_a_wider_window_shows_more()
    {
        var panel = desk.Show("<stack w='fill' h='fill'><stack id='panel' size='100' at='bottom'/></stack>").Find("panel")!;
        Assert.Equal("490 1820 100 100", Place(panel));

        panel.Position = new(0, -2000, 0);
        Assert.Equal("490 3820 100 100", Place(panel));
        panel.Position = default;

        App.Screen.Size = new(1080, 960);             // half as high, so twice as wide in units
        desk.Frames(1);
        Assert.Equal("1030 1820 100 100", Place(panel));
        Assert.Equal(new(515, 910, 50, 50), panel.Get<Box>()!.Pixels);
    }

    [Fact]
    public void Whatever_changes_the_layout_is_seen_in_the_same_frame()
    {
        var list = desk.Show("""
            <col at="left top" w="300"><text id="text" w="fill">One line</text><stack id="below" size="100 10" at="left"/></col>
            """);
        var (text, below) = (list.Find<Text>("text"), list.Find("below")!);
        float line = text.WordsSize.Y;

        text.Words = "Many words that need more than one line, whoever writes them and however wide the letters may be";
        desk.Frames(1);
        Assert.True(text.WordsSize.Y >= 3 * line);
        Assert.Equal(text.WordsSize.Y, below.Get<Box>()!.Place.Y, 0.01);

        below.Index = 0;
        desk.Frames(1);
        Assert.Equal("0 0 100 10", Place(below));

        list.Find("text")!.Remove();
        new Node("new", list).Add<Box>().Size = new(20, 30);
        App.Interface.Layout();
        Assert.Equal("140 10 20 30", Place(list.Find("new")!));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(400)]
    public void However_long_the_words_the_buttons_stay_in_the_window(int words)
    {
        desk.Show($"""
            <stack w="fill" h="fill" pad="0 150">
              <window title="Long" w="880">
                <text>First</text>
                <scroll w="fill"><text id="words">{string.Concat(Enumerable.Repeat("words ", words))}</text></scroll>
                <action id="it">Ok</action>
              </window>
            </stack>
            """);
        var (panel, button) = (desk.Canvas.FindDeep<Box>("panel").Place, desk.Canvas.FindDeep<Box>("it").Place);
        Assert.True(panel.Y >= 0 && panel.Bottom <= 1920 && button.Bottom < panel.Bottom);
        var list = desk.Canvas.FindDeep("words")!.Parent!;
        Assert.Equal(words > 100, list.Get<Scroll>()!.Reach > 0);
        Assert.True(list.Get<Box>()!.Place.Bottom < button.Y);
    }

    [Fact]
    public void Letters_grow_in_a_small_window_as_far_as_they_have_room()
    {
        var screen = desk.Show("""
            <col w="fill" h="fill">
              <text id="free" style="small">Words</text>
              <text id="tight" style="small" w="60" h="30">Words</text>
            </col>
            """);
        var (free, tight) = (screen.Find<Text>("free"), screen.Find<Text>("tight"));
        float usual = free.WordsSize.Y;
        App.Screen.Size = new(324, 576);
        desk.Frames(1);
        Assert.InRange(free.WordsSize.Y / usual, 1.35f, 1.45f);
        Assert.InRange(tight.WordsSize.X, 50, 60.5f);
        App.Screen.Size = new(1080, 1920);
        desk.Frames(1);
        Assert.Equal(usual, free.WordsSize.Y);
    }

    [Fact]
    public void A_node_stays_where_it_is_when_it_moves_to_another_parent()
    {
        var screen = desk.Show("""
            <stack w="fill" h="fill">
              <stack id="coin" size="50" at="right top"/>
              <row id="purse" at="left bottom" size="500 80"><stack w="30"/></row>
            </stack>
            """);
        var coin = screen.Find("coin")!;
        string before = Place(coin);
        coin.MoveTo(screen.Find("purse"));
        desk.Frames(1);
        Assert.Equal(before, Place(coin));
    }

    [Fact]
    public void A_calm_screen_takes_no_memory()
    {
        var screen = desk.Show("""
            <col w="fill" h="fill">
              <window title="Calm" w="fill" h="900"><text w="fill">Words</text><scroll h="fill"><stack h="2000"/></scroll></window>
              <action>Go</action>
            </col>
            """);
        desk.Frames(50);
        Assert.Equal(0, Memory.TakenBy(() =>
        {
            for (int i = 0; i < 100; i++)
            {
                screen.Children[1].Position = new(0, i, 0);           // moving is no change of the layout
                desk.Frames(1);
            }
        }));
    }

    static string Place(Node node)
    {
        var r = node.Get<Box>()!.Place;
        return string.Join(' ', new[] { r.X, r.Y, r.Width, r.Height }.Select(n => MathF.Round(n, 2) + 0f));
    }
}
