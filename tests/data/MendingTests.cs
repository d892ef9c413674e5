using System.Numerics;
using Game.Data;
using Google.Protobuf;

namespace Tests.Data;

public sealed class MendingTests
{
    static readonly MemoryDatabase tables = ContentTests.Data;
    static readonly DateTime today = new(2026, 3, 2);

    /// <summary>What a slip of the disk or of a hand may leave in a save, and what becomes of it.</summary>
    public static TheoryData<Action<SceneData, ShareData>, Action<SceneData, ShareData>> Slips => new()
    {
        { (school, _) => school.HonorLv = 1_000_000, (school, _) => school.HonorLv = tables.GlobalSetting.LevelLine },
        { (school, _) => school.CoinLv = 0, (school, _) => school.CoinLv = 1 },
        { (school, _) => school.UntoldCoins = 1_000_000, (school, _) => school.UntoldCoins = school.CoinLv - 1 },
        { (school, _) => school.GroudLv = -3, (school, _) => school.GroudLv = 1 },
        { (school, _) => school.Coin = new BigInteger(-5).ToByteString(), (school, _) => school.Coin = ByteString.Empty },
        { (school, _) => school.Coin = BigInteger.Pow(2, 8_000_000).ToByteString(), (school, _) => school.Coin = BigInteger.Pow(2, 792).ToByteString() },
        { (school, _) => school.GetStudentSpeed = float.NaN, (school, _) => school.GetStudentSpeed = 0 },
        { (school, _) => school.LastLoginOutTicks = long.MaxValue, (school, _) => school.LastLoginOutTicks = today.Ticks },
        { (school, _) => school.BuildList[1].Lv = 5000, (school, _) => school.BuildList[1].Lv = 20 },
        { (school, _) => school.BuildList[1].Rotate = 0, (school, _) => school.BuildList[1].Rotate = 1 },
        { (school, _) => school.BuildList[0].Pos = null, (school, _) => school.BuildList[0].Pos = new() },
        { (school, _) => school.BuildList[1].PrefabStr = "castle", (school, _) => school.BuildList[1].PrefabStr = "" },
        { (school, _) => school.BuildList[1].Id = 1772352000, (school, _) => school.BuildList[1].Id = 1772352001 },
        { (school, _) => school.RoleLocalList[0].TableId = 0, (school, _) => school.RoleLocalList.RemoveAt(0) },
        { (school, _) => school.MainTaskMap[0].Id = 1, (school, _) => school.MainTaskMap.Clear() },
        { (school, _) => school.People[0].Seat = 9, (school, _) => school.People[0].Seat = 3 },
        { (school, _) => school.People[0].At.X = float.NaN, (school, _) => school.People[0].At = new() },
        { (_, player) => player.Scene = 4711, (_, player) => player.Scene = 1001 },
        { (_, player) => player.TitleId = 0, (_, player) => player.TitleId = 1 },
        { (_, player) => player.GameTime = 9999 * 365, (_, player) => player.GameTime = 8999 * 365 },
        { (_, player) => player.LastLoginTicks = -1, (_, player) => player.LastLoginTicks = today.Ticks },
    };

    [Theory]
    [MemberData(nameof(Slips), DisableDiscoveryEnumeration = true)]
    public void One_slip_costs_nothing_else(Action<SceneData, ShareData> slip, Action<SceneData, ShareData> result)
    {
        var (progress, expected) = (SaveTextTests.Open("version-1.json"), SaveTextTests.Open("version-1.json"));
        slip(progress.SceneMap[1001], progress.ShareData);
        result(expected.SceneMap[1001], expected.ShareData);
        Assert.Single(new Mending(progress, tables, today).Found);
        Assert.Equal(expected, progress);
        Assert.Empty(new Mending(progress, tables, today).Found);
    }

    [Fact]
    public void An_unknown_school_goes_and_the_player_comes_home()
    {
        var progress = SaveTextTests.Open("version-1.json");
        progress.SceneMap[2001] = progress.SceneMap[1002].Clone();
        progress.ShareData.Scene = 2001;
        Assert.Equal(2, new Mending(progress, tables, today).Found.Count);
        Assert.Equal(SaveTextTests.Open("version-1.json"), progress);
    }
}
