using System.Numerics;
using Engine;
using Engine.Ui;
using Game.Framework;

namespace Tests.Game;

public sealed class WidgetTests : IDisposable
{
    readonly Room room = new();

    public void Dispose() => room.Dispose();

    [Theory]
    [InlineData(0, "0")]
    [InlineData(5.5, "5.500")]
    [InlineData(999.9, "999.9")]
    [InlineData(1000, "1K")]
    [InlineData(12500, "12.50K")]
    [InlineData(123456, "123.5K")]
    [InlineData(9.9996, "10.00")]
    [InlineData(999.97, "1.000K")]                    // as many digits as fit, and then the letter
    [InlineData(99996, "100.0K")]
    [InlineData(-999960, "-1.000M")]
    [InlineData(-1500, "-1.500K")]
    [InlineData(2e6, "2M")]
    [InlineData(2e24, "2c")]
    [InlineData(float.NaN, "0")]
    public void Large_numbers_are_short(float number, string text)
    {
        var label = Label();
        label.NumberShrink = true;
        label.NumberValue = number;
        Assert.Equal(text, label.Words);
    }

    [Theory]
    [InlineData("N0", 2, false, 12500, "+12,500")]
    [InlineData("N0", 2, false, 0, "0")]              // a pattern gives nothing a sign
    [InlineData("0.0", 0, false, -2.5, "-3.0")]       // without decimals it is a whole number first
    [InlineData("D3", 0, false, 7.5, "+007")]
    [InlineData("", 3, true, 0, "+0")]
    [InlineData("", 3, true, -1500, "-1.500K")]
    [InlineData("", 1, false, 5, "5.0")]              // the plain form never has one
    public void Numbers_tell_that_they_are_a_gain(string format, int digits, bool shrink, float number, string text)
    {
        var label = Label();
        label.NumberShowSign = true;
        label.NumberFormat = format;
        label.NumberDigit = digits;
        label.NumberShrink = shrink;
        label.NumberValue = number;
        Assert.Equal(text, label.Words);
    }

    [Fact]
    public void A_number_rolls_to_its_target_and_rests_there()
    {
        var label = Label();
        label.NumberDigit = 1;
        label.m_prefix = "+";
        label.m_subfix = "%";
        label.NumberValue = 40;
        room.Pass(3);
        Assert.Equal("+40.0%", label.Words);

        label.NumberRotateTo = 100;
        room.Pass(0.3);
        Assert.InRange(label.NumberValue, 50, 99);
        room.Pass(2);
        Assert.Equal("+100.0%", label.Words);

        label.NumberRotateTo = 0;
        label.Words = "Closed";
        room.Pass(1);
        Assert.Equal("Closed", label.Words);

        label.NumberRotateTo = 5;
        label.m_prefix = "";
        room.Pass(3);
        Assert.Equal("5.0%", label.Words);
    }

    [Fact]
    public void Words_too_stand_between_what_comes_before_and_after()
    {
        var (label, whole) = (Label(), Label());
        label.m_prefix = "+";
        label.m_subfix = " coins";
        label.Words = "12";
        whole.Words = "+12 coins";
        Assert.Equal(("12", whole.NaturalWidth), (label.Words, label.NaturalWidth));
        Assert.True(whole.NaturalWidth > 0);
    }

    [Fact]
    public void Two_taps_at_once_are_one_tap()
    {
        int taps = 0;
        foreach (string name in new[] { "first", "second" })
        {
            var button = new Node(name, App.Interface.Canvases[1]).Add<DBtn>();
            button.Box.Size = new(100, 100);
            button.Box.At = new(0.5f, name == "first" ? 0 : 1);
            button.Add(() => taps++);
        }
        room.Tap("first");
        room.Tap("second");
        Assert.Equal(1, taps);
        room.Pass(0.2);
        room.Tap("second");
        Assert.Equal(2, taps);
    }

    /// <summary>Where a button is, and how much of it is seen, while a finger is on it, and afterwards.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(0.1f)]
    public void A_button_gives_way_and_comes_back_to_where_it_was(float seconds)
    {
        var button = new Node("button", App.Interface.Canvases[1]).Add<DBtn>();
        button.Box.Size = new(100, 100);
        button.Fades = true;
        button.transPos = new(0, -9, 0);
        button.P_duartion = seconds;
        button.Node.GetOrAdd<Fade>().Alpha = 0.8f;    // it is a little pale by itself
        room.Pass(0.1);
        button.Node.Position = new(40, 0, 0);         // a list has put it there in the meantime
        var at = Seen.Place("button");
        for (int i = 0; i < 2; i++)
        {
            App.Pointer.Report(at, true);
            room.Pass(0.3);
            Assert.Equal((new(40, -9, 0), 0.5f), (button.Node.Position, button.Node.Get<Fade>()!.Alpha));
            App.Pointer.Report(at, false);
            room.Pass(0.1);
            Assert.Equal((new(40, 0, 0), 0.8f), (button.Node.Position, button.Node.Get<Fade>()!.Alpha));
        }
    }

    /// <summary>Where the middle of the right edge and the upper right corner of a picture of 200 by 100 come to lie, y running down.</summary>
    [Theory]
    [InlineData(Mirror.None, 0, 0, 100, 0, 100, -50)]
    [InlineData(Mirror.Horizontal, 0, 0, -100, 0, -100, -50)]
    [InlineData(Mirror.None, 1, 0, 0, 50, 100, 50)]
    [InlineData(Mirror.None, 3, 0, 0, -50, -100, -50)]
    [InlineData(Mirror.Both, 2, 0, 100, 0, 100, -50)]
    [InlineData(Mirror.Vertical, 0, 10, 100, 0, 90, 50)]
    public void A_picture_takes_another_form(Mirror mirror, int turns, float skew, float x, float y, float cornerX, float cornerY)
    {
        var form = new DImage { Mirror = mirror, Turns = turns, Skew = new(skew, 0) }.Form(new(200, 100));
        Assert.Equal((new(x, y), new(cornerX, cornerY)), (Vector2.Transform(new(100, 0), form), Vector2.Transform(new(100, -50), form)));
    }

    static DText Label() => new Node("label", App.Interface.Canvases[1]).Add<DText>();
}
