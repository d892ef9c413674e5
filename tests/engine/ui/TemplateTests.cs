using Engine;
using Engine.Ui;

namespace Tests.Ui;

/// <summary>A screen as the game writes them.</summary>
sealed class ShelfView : Component
{
    [Bind] readonly Text title = null!;
    [Bind("Panel/row")] readonly Node row = null!;
    [Bind] readonly Text[] names = null!;
    [Bind] readonly List<Node> picked = null!;

    public string Seen { get; private set; } = "";

    protected override void OnWake() =>
        Seen = $"{title.Words}: {names.Length} names; {string.Join(' ', picked.Select(p => p.Name))}; {(row.Active ? "shown" : "hidden")}";
}

sealed class LostView : Component
{
    [Bind] readonly Image portrait = null!;
    [Bind] readonly Button title = null!;

    protected override void OnWake() => _ = (portrait, title);
}

public sealed class TemplateTests : IDisposable
{
    readonly Desk desk = new();

    public void Dispose() => desk.Dispose();

    [Fact]
    public void A_component_wakes_with_its_fields_filled()
    {
        var view = desk.Show("""
            <col is="ShelfView" picked="b a">
              <text id="title">Shelf</text>
              <col id="Panel"><row id="row" active="no"/></col>
              <row id="names"><text>One</text><text>Two</text><text>Three</text></row>
              <stack id="a"/><stack id="b"/>
            </col>
            """).Get<ShelfView>()!;
        Assert.Equal("Shelf: 3 names; b a; hidden", view.Seen);
    }

    [Fact]
    public void A_template_takes_words_elements_and_attributes_from_its_use()
    {
        desk.Write("plates", """
            <screen>
              <template name="plate" colour="gold" more="">
                <col h="50"><text id="label" tint="{colour}">{text}!</text><stack id="extra" active="{more}"/><content/></col>
              </template>
              <stack><plate id="it" colour="red" w="300" tag="Loud">Words<stack id="inside"/></plate><plate/></stack>
            </screen>
            """);
        var plates = App.Templates.Make("screens/plates", desk.Canvas);
        desk.Frames(1);

        var it = plates.Find("it")!;
        var label = it.Find<Text>("label");
        Assert.Equal(("Words!", App.Interface.Theme.Colours["red"]), (label.Words, label.Tint));
        Assert.Equal(("Loud", new(300, 50)), (it.Tag, it.Get<Box>()!.Size));
        Assert.NotNull(it.Find("inside"));
        Assert.False(it.Find("extra")!.Active);
        Assert.Equal(App.Interface.Theme.Colours["gold"], plates.Children[1].Find<Text>("label").Tint);
    }

    [Fact]
    public void A_copy_is_like_the_file_and_hidden_like_its_template()
    {
        var list = desk.Show("<col><row id='row' active='no' is='Clumsy'><text id='name'>Nobody</text></row></col>");
        var row = list.Find("row")!;
        var copy = row.Copy();
        Assert.False(copy.Active);
        Assert.Equal([row, copy], list.Children);

        row.Active = true;
        row.Find<Text>("name").Words = "Somebody";
        var shown = row.Copy(desk.Canvas);
        Assert.True(shown.IsLive);
        Assert.Equal("Nobody", shown.Find<Text>("name").Words);
        Assert.NotNull(shown.Get<Clumsy>());
    }

    [Fact]
    public void A_broken_file_is_named_once_and_the_game_goes_on()
    {
        desk.Write("cut", "<screen><stack>");
        desk.Write("endless", "<screen><template name='snake'><stack><snake/></stack></template><snake/></screen>");
        foreach (string path in new[] { "screens/cut", "screens/cut", "screens/endless", "screens/never-written" })
            Assert.True(App.Templates.Make(path, desk.Canvas).IsLive);
        desk.Frames(1);
        Complaints.Expect("screens/cut.xml", "screens/endless.xml", "screens/never-written.xml");

        desk.Write("theme", "<theme><style name='body' font='lost'/></theme>");
        App.Templates.Renew();
        desk.Show("<text>Words</text>");
        Assert.Contains("screens/theme.xml:1: there is no font 'lost'", App.Templates.Check().Select(p => p.ToString()));
    }

    [Fact]
    public void All_that_is_wrong_stands_in_one_list_with_its_line()
    {
        desk.Write("broken", """
            <screen>
              <stack is="LostView" colour="red">
                <text id="title" style="shout">[@dragon] [pink]Hello[/]</text>
                <buton/>
                <icon sprite="dragon" size="wide"/>
                <money icon="coin-dragon">12</money>
                <text>#Known</text> <text>#Lost</text>
              </stack>
            </screen>
            """);
        App.Templates.Texts = key => key == "Known" ? "Words" : null;
        string[] expected =
        [
            "screens/broken.xml:2: nothing here knows 'colour'",
            "screens/broken.xml:2: LostView.portrait finds no Image at 'portrait'",
            "screens/broken.xml:2: LostView.title finds no Button at 'title'",
            "screens/broken.xml:3: there is no text style 'shout'",
            "screens/broken.xml:3: there is no sprite 'dragon'",
            "screens/broken.xml:3: there is no colour 'pink'",
            "screens/broken.xml:4: <buton> is neither an element nor a template",
            "screens/broken.xml:5: there is no sprite 'dragon'",
            "screens/broken.xml:5: 'wide' is no number",
            "screens/broken.xml:6: there is no sprite 'coin-dragon'",
            "screens/broken.xml:7: there is no text 'Lost'",
        ];
        Assert.Equal(expected.Order(), App.Templates.Check().Select(p => p.ToString()).Order());
        Complaints.Expect("There is no sprite 'dragon'", "There is no sprite 'coin-dragon'");
    }

    [Fact]
    public void An_edited_file_changes_what_is_on_stage_and_leaves_what_code_has_set()
    {
        var screen = desk.Show("""
            <col gap="5"><text id="title" style="small">Draft</text><row id="row" active="no"><stack id="mark" size="10"/><stack id="other" size="10"/></row></col>
            """);
        var (title, row) = (screen.Find<Text>("title"), screen.Find("row")!);
        title.Words = "Written by code";
        var copy = row.Copy();
        copy.Active = true;

        desk.Write(screen.Name, """
            <screen>
              <col><stack id="new"/><text id="title" style="name">Draft</text><row id="row" active="no">
                <stack id="mark" w="30" h="10"/><stack id="other" size="40 20"/>
              </row></col>
            </screen>
            """);
        App.Templates.Renew();
        desk.Frames(1);

        Assert.Equal(["new", "title", "row", "row"], screen.Children.Select(c => c.Name));
        Assert.Equal(("Written by code", App.Interface.Theme.Style("name")), (title.Words, title.Style));
        Assert.Equal(0, screen.Get<Box>()!.Gap);
        Assert.True(copy.Active);
        Assert.Equal((new(30, 10), new(40, 20)), (copy.Find<Box>("mark").Size, copy.Find<Box>("other").Size));
    }
}
