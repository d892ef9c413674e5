using Engine;
using Game.Core;

namespace Tests.Game.Core;

public class LuckTests
{
    [Fact]
    public void The_next_school_is_as_lucky_whatever_there_was_to_see_in_the_first()
    {
        Assert.Equal(LuckOfSecondSchool(sights: 0), LuckOfSecondSchool(sights: 3));

        static int LuckOfSecondSchool(int sights)
        {
            using var game = new SmallGame();
            for (int i = 0; i < sights; i++) App.Surroundings.Random.Next();
            game.GoTo(1002);
            return RandomMgr.Instance.Next(int.MaxValue);
        }
    }
}
