using System.Numerics;
using Engine;
using Engine.Ui;

namespace Tests.Ui;

public sealed class TouchTests : IDisposable
{
    readonly Desk desk = new();
    readonly List<string> heard = [];

    public TouchTests() => App.Gestures.Tapped += _ => heard.Add("world");

    public void Dispose() => desk.Dispose();

    /// <summary>Every button says its name when it is tapped.</summary>
    Node Show(string xml)
    {
        var screen = desk.Show(xml);
        screen.ForAll(node => node.Get<Button>()?.Add(() => heard.Add(node.Name)));
        return screen;
    }

    /// <summary>Who hears a tap at (200, 200). The things shown lie in a frame of 400x400 in the window's corner.</summary>
    [Theory]
    [InlineData("a", "<button id='a' size='400'/>")]
    [InlineData("b", "<button id='a' size='400'/><button id='b' size='400'/>")]
    [InlineData("a", "<button id='a' size='400'/><stack size='400'/>")]
    [InlineData("", "<button id='a' size='400'/><stack size='400' sprite='panel'/>")]
    [InlineData("a", "<button id='a' size='400'/><stack size='400' touch='no'><button id='b' size='400'/></stack>")]
    [InlineData("a", "<button id='a' size='400'><stack size='400' sprite='panel'/></button>")]
    [InlineData("", "<button id='a' size='400' works='no'/>")]
    [InlineData("world", "<button id='a' size='400' active='no'/>")]
    [InlineData("world", "<button id='a' size='400' scale='0'/>")]
    [InlineData("world", "<stack scale='0'><button id='a' size='400'/></stack>")]
    [InlineData("world", "<button id='a' size='400' scale='0.2' move='120 0'/>")]
    [InlineData("a", "<button id='a' size='20 400' angles='0 0 45' move='100 -100'/>")]
    [InlineData("world", "<button id='a' size='20 400' angles='0 0 45' move='100 100'/>")]
    [InlineData("world", "<scroll size='400 100' at='top'><stack h='150'/><button id='a' size='400 100'/></scroll>")]
    [InlineData("world", "<text size='400'>Words</text>")]
    [InlineData("a", "<button id='a' size='400'/><hole><stack size='50'/></hole>")]
    [InlineData("a", "<button id='a' size='400'/><hole><stack size='50' sprite='halo'/></hole>")]
    [InlineData("b", "<button id='a' size='400'/><hole><stack size='50'/><button id='b' size='50'/></hole>")]
    [InlineData("", "<button id='a' size='400'/><hole><stack size='50' move='60 0'/></hole>")]
    [InlineData("", "<button id='a' size='400'/><hole><stack size='50' active='no'/></hole>")]
    public void The_topmost_thing_takes_the_touch(string expected, string things)
    {
        Show($"<stack w='fill' h='fill'><stack size='400' at='left top'>{things}</stack></stack>");
        desk.Tap(new Vector2(200, 200));
        Assert.Equal(expected, string.Join(' ', heard));
    }

    [Fact]
    public void A_tap_ends_where_it_began()
    {
        Show("<row at='top'><button id='a' size='200'/><button id='b' size='200'/></row>");
        var (a, b, world) = (Seen.Place("a"), Seen.Place("b"), new Vector2(540, 1500));
        desk.Drag(a, b);
        desk.Drag(a, world);
        desk.Drag(world, a);
        Assert.Empty(heard);
        desk.Drag(a, a + new Vector2(80, 0));
        Assert.Equal(["a"], heard);
    }

    [Fact]
    public void Dragging_a_list_is_no_tap_and_the_list_comes_to_rest_inside_its_ends()
    {
        var list = Show("""
            <scroll w="fill" h="600" at="top"><button id="a" w="fill" h="500"/><button id="b" w="fill" h="500"/></scroll>
            """).Get<Scroll>()!;
        int changes = 0, drags = 0;
        list.Changed += _ => changes++;
        list.DragBegan += () => drags++;
        list.DragEnded += () => drags++;
        Assert.Equal((400, 1), (list.Reach, list.Position));

        desk.Drag(new(500, 400), new(500, 200));
        Assert.Empty(heard);
        Assert.Equal(2, drags);
        Assert.True(changes > 3);
        float dragged = list.Offset;
        Assert.InRange(dragged, 150, 230);
        desk.Frames(200);
        Assert.InRange(list.Offset, dragged + 1, 400);                // thrown

        list.Offset = 0;
        desk.Drag(new(500, 100), new(500, 590));
        Assert.True(list.Position > 1);
        desk.Frames(100);
        Assert.Equal(0, list.Offset);

        desk.Point(new(500, 300), false, wheel: -3);
        desk.Frames(200);
        Assert.Equal(400, list.Offset);
        desk.Tap(new Vector2(500, 300));
        Assert.Equal(["b"], heard);
    }

    /// <summary>The wheel over a thing on each canvas: whether the world hears of it.</summary>
    [Theory]
    [InlineData(0, "<button size='400'/>", true)]
    [InlineData(1, "<button size='400'/>", true)]
    [InlineData(1, "<scroll size='400'><stack h='900'/></scroll>", false)]
    [InlineData(2, "<button size='400'/>", false)]
    [InlineData(2, "<stack size='50'/>", true)]
    public void The_wheel_reaches_the_world_past_signs_and_the_main_screen(int canvas, string thing, bool expected)
    {
        bool heard = false;
        App.Gestures.Pinched += _ => heard = true;
        desk.Show(thing).Parent = App.Interface.Canvases[canvas];
        desk.Frames(1);
        desk.Point(new(540, 960), false, wheel: 1);
        Assert.Equal(expected, heard);
    }

    [Fact]
    public void A_strip_in_a_page_takes_the_drags_across()
    {
        var page = Show("""
            <scroll w="fill" h="600" at="top">
              <scroll id="strip" flow="row" w="fill" h="200"><stack size="1500 200"/><text w="fill">A long line that needs no break</text></scroll>
              <stack h="1000"/>
            </scroll>
            """);
        var (down, across) = (page.Get<Scroll>()!, page.Find<Scroll>("strip"));
        Assert.Equal((600, 0), (down.Reach, across.Position));
        Assert.True(across.Reach > 500);

        desk.Drag(new(800, 100), new(500, 110));
        Assert.True(across.Offset > 200);
        Assert.Equal(0, down.Offset);
        desk.Drag(new(500, 190), new(510, 20));
        Assert.True(down.Offset > 100);
    }

    [Fact]
    public void Handlers_may_change_their_list_while_they_run()
    {
        var button = desk.Show("<button id='it' size='100' is='Button'/>").Get<Button>()!;
        Action second = () => heard.Add("second");
        button.Add(() =>
        {
            heard.Add("first");
            button.RemoveAll();
            button.Add(second);
        });
        button.Add(() => throw new InvalidOperationException("This one always fails."));
        button.Add(second);

        desk.Tap("it");
        Assert.Equal(["first", "second"], heard);
        Complaints.Expect("This one always fails.");
        desk.Tap("it");
        Assert.Equal(["first", "second", "second"], heard);
    }

    [Fact]
    public void Who_fails_under_the_finger_does_not_stop_the_game()
    {
        var page = desk.Show("<scroll w='fill' h='300' at='top'><stack size='200 400' is='Clumsy'/></scroll>");
        var list = page.Get<Scroll>()!;
        list.Changed += _ => throw new InvalidOperationException();
        list.Changed += _ => heard.Add("moved");
        desk.Drag(new(540, 200), new(540, 100));
        desk.Frames(100);
        desk.Tap(new Vector2(540, 200));
        Assert.Contains("moved", heard);
        Complaints.Expect("<Who_fails_under_the_finger_does_not_stop_the_game>", "Clumsy.Press", "Clumsy.Tap");
    }

    [Fact]
    public void Screens_outlive_the_scene_behind_them()
    {
        Show("<button id='it' size='100'/>");
        App.Scenes.Define("next", () => _ = new Node("ground"));
        App.Scenes.Load("next");
        desk.Frames(2);
        desk.Tap("it");
        Assert.Equal(["it"], heard);
    }

    [Fact]
    public void What_the_player_types_lands_in_the_field_that_was_touched()
    {
        var field = desk.Show("<field id='name' size='400 60'/>").Get<Field>()!;
        string? written = null;
        field.Written += words => written = words;
        Type("lost");
        desk.Tap("name");
        Type("Wenn");
        Type("\b");
        desk.Tap(new Vector2(10, 1900));
        Type("late");
        Assert.Equal(("Wen", "Wen"), (written, field.Words));
    }

    /// <summary>What is typed or pasted at once, and what then stands in a field for eight letters.</summary>
    [Theory]
    [InlineData("xy\bz", "xz")]
    [InlineData("\b\ba", "a")]
    [InlineData("Auntie Plum", "Auntie P")]
    [InlineData("a\U0001F3EE\b\U0001F3EEb", "a\U0001F3EEb")]
    [InlineData("e\u0301e\u0301\b", "e\u0301")]
    [InlineData("\U0001F469\u200D\U0001F373c\b\b", "")]
    [InlineData("half \ud83c letter", "half  le")]
    [InlineData("two\r\nlines\t", "twolines")]
    [InlineData("[red]<\\n", "redn")]
    public void A_name_is_whole_letters_only(string typed, string expected)
    {
        var field = desk.Show("<field id='name' letters='8' size='400 60'/>").Get<Field>()!;
        desk.Tap("name");
        Type(typed);
        Assert.Equal(expected, field.Words);
        Assert.Equal(field.Words, System.Text.Encoding.UTF8.GetString(System.Text.Encoding.UTF8.GetBytes(field.Words)));
    }

    void Type(string text)
    {
        App.Keys.Report(_ => false, text);
        desk.Frames(1);
    }
}

sealed class Clumsy : Button
{
    protected override void Press(bool down) => throw new InvalidOperationException();
    protected override void Tap() => throw new InvalidOperationException();
}
