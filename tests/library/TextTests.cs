using Engine;
using Engine.Render;
using Kembrel;

namespace Tests.Library;

public class TextTests
{
    [Fact(DisableParallelization = true)]             // all share the pool
    public void Buffers_go_round()
    {
        int inUse = SGen.CountInUse;
        var (first, second) = (SGen.New, SGen.New);
        int id = first.Id;
        Assert.Equal("a1c2.5", first["a"][1]['c'].Append(2.5f).End);
        int inPool = SGen.CountInPool;
        Assert.Equal(inUse + 1, SGen.CountInUse);

        Assert.Equal("", first.Append("late").End);   // released: nothing happens any more
        Assert.Equal((-1, null, -1), (first.Id, first.Get(0, 1), first.EnsureCapacity(9)));
        Assert.Equal(inPool, SGen.CountInPool);
        using var third = SGen.New;
        Assert.Equal((id, 0), (third.Id, third.Length));
        Assert.False(SGen.Collect(-1) || third.Equals(first));
        second.Dispose();
        Assert.Equal(inUse + 1, SGen.CountInUse);
    }

    [Fact]
    public void Texts_are_edited_like_any_buffer()
    {
        using var text = SGen.Start("{0}");
        Assert.Equal("{0}", text.GetStringAndClear());
        Assert.Equal("", text.GetStringAndClear());
        text.Append(['o', 'n']).Insert(0, "-", 2).Replace('n', 'f').Append('!', 2).Insert(2, 7).Remove(0, 1)
            .AppendFormat("{0}{1}", 'x', true);
        Assert.Equal("-7of!!xTrue", text.ToString());
        Assert.Equal("7-8", SGen.Start("{0}-{1}", 7, 8).End);
        Assert.Equal("", SGen.Start(" ", 7).End);
    }

    [Theory]
    [InlineData("lamp007", 0, "lamp008")]
    [InlineData("lamp9", 0, "lamp10")]
    [InlineData("lamp099", 0, "lamp100")]
    [InlineData("199", 0, "1100")]
    [InlineData("7", 2, "700")]
    [InlineData("lamp", 3, "lamp000")]
    [InlineData(null, 1, "0")]
    [InlineData(" ", 0, " ")]
    public void A_number_at_the_end_counts_on(string? text, int zeros, string next) => Assert.Equal(next, text.IncNumberTail(zeros));

    [Theory]
    [InlineData("#0xFF8000", 255, 128, 0, 255)]
    [InlineData("#FF800040", 255, 128, 0, 64)]
    [InlineData("#F81", 240, 128, 16, 255)]
    [InlineData("#F81C", 240, 128, 16, 12)]
    [InlineData("F81", 255, 255, 255, 255)]
    public void Colours_are_read(string hex, byte red, byte green, byte blue, byte alpha) =>
        Assert.Equal(new Colour(red, green, blue, alpha), Colour.Black.FromHex(hex));

    [Fact]
    public void Colours_are_written()
    {
        Assert.Equal(("#0AFF00", "#0AFF0080"), (new Colour(10, 255, 0).ToHex(), new Colour(10, 255, 0, 128).ToHex()));
        Assert.Throws<FormatException>(() => Colour.Black.FromHex("#GG0000"));
    }

    [Fact]
    public void Numbers_have_58_digits()
    {
        using var app = new App();                    // each digit that is read is told to its log
        foreach (var (number, text) in new[] { ("0", "1"), ("57", "z"), ("58", "21"), ("123456789012345678901234567890", null) })
        {
            string digits = EncodeTools.IntToBase58(number)!;
            if (text != null) Assert.Equal(text, digits);
            Assert.Equal(number, EncodeTools.Base58ToBigInteger("1" + digits).ToString());
        }
        Assert.Null(EncodeTools.IntToBase58(-1));
        Assert.Equal(0, EncodeTools.Base58ToBigInteger(""));
        Assert.Throws<KeyNotFoundException>(() => EncodeTools.Base58ToBigInteger("0"));
        Assert.Equal("900150983cd24fb0d6963f7d28e17f72", EncodeTools.HashMd5("abc"));
    }
}
