using System.Text.RegularExpressions;
using Game.Content;
using Game.Data;

namespace Tests.Data;

public sealed class TableCompilerTests
{
    static List<T> Compile<T>(string text) where T : class, IRow, new()
    {
        var wrong = new List<string>();
        var rows = new TableCompiler<T>(text.Split('\n'), (line, reason) => wrong.Add($"{line}: {reason}")).Rows;
        Assert.Empty(wrong);
        return rows;
    }

    [Fact]
    public void The_nearest_value_wins()
    {
        var rows = Compile<DialogInfo>("""
            # a comment
            Time = 2500
            Rate = 100

            [common]
            GroupID = 2
            Rate    = 20

            [rows]
            TalkID                   Rate  RandomEndTime   # another
            Room # 3 is taken.       -     900
            "  Hush!  "              5

            [common]
            [7]
            TalkID = A long story,
              told on two lines.
            """);
        Assert.Equal(
            ["1 2 2500 20 900 Room # 3 is taken.", "2 2 2500 5 0   Hush!  ", "7 0 2500 100 0 A long story, told on two lines."],
            rows.Select(row => $"{row.ID} {row.GroupID} {row.Time} {row.Rate} {row.RandomEndTime} {row.TalkID}"));
    }

    [Fact]
    public void A_range_makes_a_row_for_each_number_and_curves_fill_them()
    {
        var rows = Compile<BuildUpgradeInfo>("""
            total(level) = round(coin * 1.25 ^ (level - 1))
            ID     = BuildID * 100 + Level
            Price  = if(Level = 1, 1.5k, nice(60 * 1.5 ^ (Level - 2)))
            Gains  = 1: total(Level) - total(Level - 1), 99: pick(Level, 10, 25, 45)
            Skills = 7, 1..Level
            StarUpDetail = 1,10001,`total(Level)`,`coin / 4`,996

            [rows]
            BuildID  Level  coin
            1001     1..3   10
            1002     2      40
            """);
        Assert.Equal(
            [
                "100101 1500 [1, 2][99, 10] 7 1 1,10001,10,2.5,996",
                "100102 60 [1, 3][99, 25] 7 1 2 1,10001,13,2.5,996",
                "100103 90 [1, 3][99, 45] 7 1 2 3 1,10001,16,2.5,996",
                "100202 60 [1, 10][99, 25] 7 1 2 1,10001,50,10,996",
            ],
            rows.Select(row => $"{row.ID} {row.Price} {string.Concat(row.Gains)} {string.Join(' ', row.Skills)} {row.StarUpDetail}"));
    }

    [Theory]
    [InlineData("2 + 3 * 4 ^ 2 / -8", "-4")]
    [InlineData("(1 - 5) % 3 + floor(-0.5) + ceil(0.2) + round(2.5)", "5")]
    [InlineData("nice(17_733, 3) + nice(0.4) + min(4, 2, 3) * max(1, 2)", "17704")]
    [InlineData("round(2 ^ 0.5 * 1000) + 9 ^ 0.5 + 4 ^ -0.5 * 2", "1418")]
    [InlineData("1M * 1M * 1M * 1M * 1M * 1M + 1", "1000000000000000000000000000000000001")]
    [InlineData("if(3 >= 2, 1, 1 / 0)", "1")]
    public void Arithmetic_is_exact(string formula, string result) =>
        Assert.Equal(result, Compile<Flushed>($"[1]\nPrice = {formula}")[0].Price.ToString());

    [Theory]
    [InlineData("Rate = 1.5", "2: Rate: 1.5 is not whole")]
    [InlineData("Rate = 3000000000", "2: Rate: 3000000000 is too large")]
    [InlineData("Rate = 2 +", "2: Rate: a number is missing")]
    [InlineData("Rate = 2 3", "2: Rate: \"3\" was not expected")]
    [InlineData("Rate = Time\nTime = Rate", "3: Time: Rate depends on itself")]
    [InlineData("Rate = f(1)\nf(x) = f(x + 1)", "2: Rate: f goes on for ever")]
    [InlineData("Rate = 10 ^ 99999999999", "2: Rate: a power of 99999999999 is too large")]
    [InlineData("Rate = (10 ^ 3000) ^ -3000", "2: Rate: a power of -3000 is too large")]
    [InlineData("Rate = nice(5, 99999999999)", "2: Rate: 99999999999 is too large")]
    [InlineData("Rate = (…1", "2: Rate: it has more than 1000 parts")]
    [InlineData("Rate = -…1", "2: Rate: it has more than 1000 parts")]
    [InlineData("Rate = 1+…1", "2: Rate: it has more than 1000 parts")]
    [InlineData("GroupID = 1..2000000000", "1: 1..2000000000 holds too many numbers")]
    [InlineData("Rat = 4", "2: Rat is no field of DialogInfo")]
    [InlineData("Rate = 1\nRate = 2", "3: Rate is given twice")]
    [InlineData("TalkID = none", "2: TalkID: it cannot be absent")]
    [InlineData("TalkID = \"Hush!", "2: TalkID: a quote is not closed")]
    [InlineData("[rows]\nID  Rate\n5   1  2", "4: 3 cells for 2 columns")]
    [InlineData("[1]", "2: line 1 has a row with ID 1")]
    [InlineData("What?", "2: \"What?\" is neither")]
    public void Mistakes_are_named_with_their_line(string lines, string mistake)
    {
        var wrong = new List<string>();
        lines = Regex.Replace(lines, "([^ ]+)…", mark => string.Concat(Enumerable.Repeat(mark.Groups[1].Value, 60_000)));
        _ = new TableCompiler<DialogInfo>($"[1]\n{lines}".Split('\n'), (line, reason) => wrong.Add($"{line}: {reason}"));
        Assert.StartsWith(mistake, wrong.FirstOrDefault());
    }

    [Fact]
    public void A_mistake_that_rows_share_is_told_once()
    {
        var wrong = new List<string>();
        _ = new TableCompiler<DialogInfo>("Rate = ID / 2\n[rows]\nID    Time\n1..9  1\n11    0.5".Split('\n'), (line, reason) => wrong.Add($"{line}: {reason}"));
        Assert.Equal(["1: Rate: 0.5 is not whole: say round, floor or ceil, for the row in line 4", "5: Time: 0.5 is not whole: say round, floor or ceil"], wrong);
    }
}
