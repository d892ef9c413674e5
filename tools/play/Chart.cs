using System.Globalization;
using System.Text;

namespace Play;

/// <summary>Draws what each school earned while the player was there, and when lanterns and schools came: a lane for each player.</summary>
static class Chart
{
    const int Left = 130, Width = 900, Lane = 250, Height = 190, Top = 60;
    const double Lowest = 2, Highest = 12;            // powers of ten

    static readonly string[] colours = ["#b8651b", "#1f77b4", "#c2185b"];

    public static string Of(IReadOnlyList<Chronicle> players)
    {
        var svg = new StringBuilder();
        int height = Top + players.Count * Lane;
        svg.Append("<svg xmlns='http://www.w3.org/2000/svg' font-family='sans-serif' font-size='12' " +
            $"viewBox='0 0 {Left + Width + 40} {height}'>\n" +
            "<rect width='100%' height='100%' fill='#fffdf8'/>\n" +
            $"<text x='{Left}' y='24' font-size='17'>Coins a minute in each school, by hours of play; circles are lanterns</text>\n");
        for (int i = 0; i < players.Count; i++) Draw(svg, players[i], Top + i * Lane);
        return svg.Append("</svg>\n").ToString();
    }

    static void Draw(StringBuilder svg, Chronicle player, int top)
    {
        double X(double minute) => Left + Width * minute / player.Minute;
        double Y(double coins) => top + Height * (1 - (Math.Log10(Math.Max(coins, 100)) - Lowest) / (Highest - Lowest));
        void Text(double x, double y, string text, string style = "") =>
            svg.Append(CultureInfo.InvariantCulture, $"<text x='{x:0}' y='{y:0}' {style}>{text}</text>\n");

        Text(10, top + 20, player.Habit.Name, "font-weight='bold'");
        foreach (int power in (int[])[3, 6, 9, 12])
        {
            double y = Y(Math.Pow(10, power));
            svg.Append(CultureInfo.InvariantCulture, $"<path d='M{Left} {y:0}h{Width}' stroke='#e4dccf'/>\n");
            Text(Left - 8, y + 4, "1 " + " kMBT"[power / 3], "text-anchor='end'");
        }
        double step = player.Minute > 30 * 60 ? 240 : 120;
        for (double minute = 0; minute <= player.Minute; minute += step)
            Text(X(minute), top + Height + 16, $"{minute / 60:0} h", "text-anchor='middle'");

        foreach (var (school, incomes) in player.Incomes)
        {
            string colour = colours[(school - 1001) % colours.Length];
            var line = new StringBuilder();
            double last = -10;
            foreach (var (minute, coins) in incomes)
            {
                line.Append(CultureInfo.InvariantCulture, $"{(minute - last > 5 ? 'M' : 'L')}{X(minute):0.0} {Y(coins):0.0}");
                last = minute;
            }
            svg.Append($"<path d='{line}' fill='none' stroke='{colour}' stroke-width='2'/>\n");
            if (player.When($"school{school % 1000}") is { } opening && opening.Minute > 1)
            {
                int y = top + Height - 6 - 15 * (school - 1002);          // two may open soon after each other
                svg.Append(CultureInfo.InvariantCulture,
                    $"<path d='M{X(opening.Minute):0} {top}V{y + 4}' stroke='{colour}' stroke-dasharray='3'/>\n");
                Text(X(opening.Minute) + 3, y, opening.What, $"fill='{colour}'");
            }
        }
        for (int lantern = 2; lantern <= 9; lantern++)
        {
            if (player.When($"title{lantern}") is not { } lit) continue;
            svg.Append(CultureInfo.InvariantCulture, $"<circle cx='{X(lit.Minute):0}' cy='{top - 6}' r='8' fill='#f2b134'/>\n");
            Text(X(lit.Minute), top - 2, $"{lantern}", "text-anchor='middle'");
        }
    }
}
