using Game.Data;
using Game.World;

namespace Tests.Game.World.Buildings;

public sealed class HouseTests : IDisposable
{
    readonly FirstSchool school = new();

    public void Dispose() => school.Dispose();

    static string At(BuildingItem building) =>
        string.Join(' ', building.GoMesh.Children.Select(thing => thing.Name).Where(name => name == "title-lantern" || char.IsDigit(name[^1])).Order());

    [Fact]
    public void Each_investment_adds_to_a_house_and_after_a_star_renews_it()
    {
        TestGame.Unlock(UnlockSystemEnum.BuildLvUpSys);
        User.TitleId = 9;
        User.Coin = 1_000_000_000;
        User.Medal = 1_000_000;
        var room = school.Build(BuildingType.BaseClassRoom, 0, 0);
        string[] seen = [.. Enumerable.Range(0, 7).Select(_ =>
        {
            Assert.Null(room.LvUp());
            return At(room);
        })];
        Assert.Equal("jar-1", seen[0]);
        Assert.Equal("jar-1 lamp-1 pennant-1 plant-1", seen[3]);
        Assert.Equal(seen[3], seen[4]);               // the star, which hangs on its pole
        Assert.Equal("jar-2 lamp-1 pennant-1 plant-2", seen[6]);
    }

    [Fact]
    public void As_many_lanterns_burn_over_the_Front_Desk_as_the_title_has()
    {
        var desk = FirstSchool.Buildings.GetBuildingsByBuildingType(BuildingType.Reception)[0];
        foreach (int title in new[] { 1, 4, 9 })
        {
            User.TitleId = title;
            Assert.Equal(title, At(desk).Split(' ').Length);
        }
    }
}
