using Engine;
using Game.Core;

namespace Tests.Game.Core;

public class ServiceTests : IDisposable
{
    readonly App app = new(new Almanac());

    public void Dispose() => app.Dispose();

    [Fact]
    public void The_spread_visits_every_cell_before_it_begins_again()
    {
        var cells = Enumerable.Range(0, 37).Select(_ => RandomArray.GetMapInfo()).ToArray();
        Assert.Equal([new(2, 5), new(5, 4), new(2, 3)], cells[..3]);
        Assert.Equal(36, cells.Distinct().Count());
        Assert.Equal(cells[0], cells[36]);
    }

    [Fact]
    public void A_local_date_has_its_unix_second() =>
        Assert.Equal(86400, TimeHelper.ConvertUTCDateTime(DateTime.UnixEpoch.AddDays(1).ToLocalTime()));
}
