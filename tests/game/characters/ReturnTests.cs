using System.Numerics;
using Engine;
using Game.Characters;
using Game.Core;
using Game.Data;
using Game.Traits;
using Game.World;

namespace Tests.Game.Characters;

public class ReturnTests
{
    [Fact]
    public void A_school_that_was_closed_in_the_middle_of_everything_goes_on()
    {
        var school = new LivingSchool(wanted: 20);
        school.Pass(1200);
        string folder = school.Folder;
        for (int visit = 0; visit < 3; visit++)
        {
            while (Lessons().Count < 2) school.Pass(1);
            var (people, lessons, places) = (Everybody(), Lessons(), Places());
            Assert.True(people.Count > 40);
            Assert.Contains(LivingSchool.People.AllRole.Values, role => GiftOfNoodles(role) > 0);
            school.Leave();

            school = new LivingSchool(folder: folder);
            Assert.Equal(people, Everybody());
            Assert.Equal(places, Places());
            foreach (var (building, left) in lessons) Assert.Equal(left, Lessons().GetValueOrDefault(building), 0.5);

            var audit = new Audit();
            for (int i = 0; i < 60; i++)
            {
                school.Pass(10);
                audit.LookAtIdlers();
                if (i % 6 == 0) audit.GoRound();
            }
            Assert.Empty(audit.Slips);
        }
        school.Dispose();
    }

    /// <summary>From the back of a house there may be no way but through its door.</summary>
    [Fact]
    public void Whoever_was_getting_up_when_the_school_closed_still_is_in_the_house()
    {
        var school = new LivingSchool(wanted: 20);
        school.Pass(600);
        while (!LivingSchool.People.AllRole.Values.Any(role => role is { IsMoving: true, House: { } house } && role.Seat?.Building != house))
            school.Pass(0.1);
        school.Leave();

        using var again = new LivingSchool(folder: school.Folder);
        foreach (var role in LivingSchool.People.AllRole.Values.Where(role => role.House == null))
            Assert.DoesNotContain(LivingSchool.Buildings, building => building.Footing.Covers(role.Position));
    }

    [Fact]
    public void Whoever_was_in_the_market_when_the_school_closed_goes_on_dropping_coins()
    {
        var school = new LivingSchool(wanted: 12);
        LivingSchool.Put(DB.BuildingsInfoTable.FindByBuildingType(BuildingType.Market)!);
        bool isOpen = false;
        for (int i = 0; i < 4000 && !isOpen; i++)
        {
            school.Pass(0.5);
            isOpen = LivingSchool.People.AllRole.Values.Any(role =>
                role is { ShoopingTime: > 0, IsMoving: false, House.Record.BuildingType: BuildingType.Market });
        }
        Assert.True(isOpen);
        school.Leave();

        using var again = new LivingSchool(folder: school.Folder);
        User.GetMoneySpeed = 60_000;                  // 1000 in each second
        var market = LivingSchool.Buildings.Single(building => building.Record.BuildingType == BuildingType.Market);
        int dropped = 0, seconds = (int)market.AllSkill.Single(skill => skill.Record.EffectType == SkillEffect.CoinsInShop).Record.EffectArgs[0];
        MoneyMgr.Instance.Earned += (_, amount, where) => dropped += amount == 1000 * seconds && where != null ? 1 : 0;
        again.Pass(5);
        Assert.True(dropped > 0);
    }

    /// <summary>Who is there, and what has come of them.</summary>
    static List<string> Everybody() =>
        [.. LivingSchool.People.AllRole.Values.Select(role => $"{role.RoleInfo} {role.HP} {role.AssessmentTimes} {GiftOfNoodles(role)}").Order()];

    /// <summary>Whoever has eaten learns more in every lesson.</summary>
    static BigInteger GiftOfNoodles(Role role) => role.GetAttriButeData(AttributeEnum.Power, AttributeDataType.PercentValue);

    static Dictionary<int, float> Lessons() => LivingSchool.Buildings.Where(building => building.Mind!.LessonLeft > 0)
        .ToDictionary(building => building.Uid, building => building.Mind!.LessonLeft);

    /// <summary>Who sits or queues where.</summary>
    static List<string> Places() => [.. LivingSchool.People.AllRole.Values
        .Where(role => role.Seat != null).Select(role => $"{role.GetUid()}: {role.Seat!.Value.Building.Uid}, {role.Seat.Value.Type}").Order()];

    [Fact]
    public void A_lesson_that_began_before_anybody_looked_is_seen_from_its_middle_on()
    {
        using var school = new LivingSchool(wanted: 0, masters: 0);
        while (Lessons().Count == 0) school.Pass(1);
        var room = LivingSchool.Buildings.First(building => building.Mind!.LessonLeft > 0);
        Bodies.Begin();
        Assert.True(room.Node.Get<Director>() is { IsPlaying: true });
        school.Pass(room.Mind!.LessonLeft + 1);
        Assert.False(room.Node.Get<Director>()!.IsPlaying);
    }
}
