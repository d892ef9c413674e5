using System.Numerics;
using Game.Core;
using Game.Data;
using Things = System.Collections.Immutable.ImmutableSortedDictionary<string, System.Numerics.BigInteger>;

namespace Tests.Game.Systems;

/// <summary>All that a player owns, for a second set of books.</summary>
static class Belongings
{
    /// <summary>Nobody comes, nobody is paid: money moves only when something is claimed.</summary>
    public static void Silence(ImmutableBuilder tables)
    {
        var all = tables.Build();
        all.GlobalSetting.ADUpGradeCD = 0;
        foreach (var school in all.SceneInfoTable.All) school.InitStudent = [];
        foreach (var master in all.MasterInfoTable.All) master.Wage = 0;
        foreach (var level in all.AnnounceInfoTable.All) (level.StudentRefresh, level.WaveNum) = (0.001f, new() { [20_000] = 1 });
    }

    /// <summary>What lies in the yards is the player's, and honour that was spent on levels was theirs.</summary>
    public static Things Of(UserData progress)
    {
        var player = progress.ShareData;
        var owned = Things.Empty.With(Currency.Medal, player.Medal.ToBigInteger()).With(Currency.Diamond, player.Diamond.ToBigInteger())
            .With(Currency.Honor, player.Honor.ToBigInteger());
        foreach (var school in progress.SceneMap.Values)
        {
            foreach (var (currency, lying) in school.Yard) owned = owned.With((Currency)currency, lying.ToBigInteger());
            var reached = DB.HonorInfoTable.All.Where(level => level.Scenes == school.Id && level.HonorLevel <= school.HonorLv);
            owned = owned.With(Currency.Coin, school.Coin.ToBigInteger())
                .With(Currency.Honor, reached.Aggregate(BigInteger.Zero, (sum, level) => sum + level.NeedHonor));
            foreach (var master in school.RoleLocalList)
                if (master.TchType == TeacherType.SpecialMaster) owned = owned.With(Master((int)master.TableId), 1);
        }
        foreach (var (item, number) in player.FragmentPack) owned = owned.With(Scraps(item), number);
        foreach (int pack in player.BuffFormShopMap) owned = owned.With(Pack(pack), 1);
        return owned;
    }

    public static Things With(this Things things, Reward gift) =>
        gift.Kind == RewardKind.Master ? things.With(Master(gift.Id), 1) : things.With((Currency)gift.Id, gift.Amount);

    public static Things With(this Things things, string name, BigInteger number) =>
        things.SetItem(name, things.GetValueOrDefault(name) + number);

    public static Things With(this Things things, Currency currency, BigInteger amount) => things.With($"{currency}", amount);

    public static string Scraps(int item) => $"scraps {item}";
    public static string Pack(int id) => $"pack {id}";
    static string Master(int id) => $"master {id}";

    public static string InWords(this Things things) => string.Join(", ", things);
}
