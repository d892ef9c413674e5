using Engine;
using Engine.Ui;
using Game.Characters;
using Game.Core;
using Game.Data;
using Game.Economy;
using Game.Systems;

namespace Tests.Game.Systems;

public sealed class GuestTests : IDisposable
{
    readonly Playthrough game = new();

    static SpecialRoleMgr Guests => SpecialRoleMgr.Instance;
    static CommercialActivityInfo Uncle => DB.CommercialActivityInfoTable.FindByID(1)!;
    static int Nephews => RoleManager.Instance.AllRole.Values.Count(role => role is StudentRole { Info.ID: 4 });

    public void Dispose() => game.Dispose();

    [Fact]
    public void Guests_and_helpers_come_only_to_schools_that_have_invited_them()
    {
        game.PassHours(0.6);
        Assert.False(Guests.IsHere(Uncle));
        Dispatcher.Instance.Dispatch(GameEventDefind.OnTimeBuffRefresh, 1);
        Assert.False(User.AutoState);

        Guests.RegisterClock();
        TimeBuffMgr.Instance.Init();
        game.PassHours(0.6);
        Assert.True(Guests.IsHere(Uncle));
        Dispatcher.Instance.Dispatch(GameEventDefind.OnTimeBuffRefresh, 1);
        Assert.True(User.AutoState);
    }

    [Fact]
    public void Play_testers_call_those_whom_no_school_invites()
    {
        Press("guestBtn");
        Assert.True(Guests.IsHere(Uncle));
        Press("helperBtn");
        game.Pass(1);
        game.Tap("adBtn");
        game.Pass(20);
        Assert.True(User.AutoState);

        static void Press(string button) => App.Templates.Make("screens/gm", App.Interface.Canvases[^1]).FindDeep<Button>(button).Invoke();
    }

    [Theory]
    [InlineData(20, true)]
    [InlineData(2, false)]
    public void A_guest_pays_for_company_to_the_end_of_the_play(int seconds, bool toTheEnd)
    {
        Guests.CreateSpecialRole(SpecialRoleType.VIP);
        Guests.CreateSpecialRole(SpecialRoleType.VIP);               // one is enough
        User.GetMoneySpeed = 10_000_000;
        var coins = User.Coin;
        Assert.Null(Guests.Entertain(Uncle));
        game.Pass(seconds);
        if (!toTheEnd) game.Tap("panel/closeBtn");
        game.Pass(20);
        Assert.Equal(toTheEnd, User.Coin - coins >= 50_000_000);      // five minutes of income
        Assert.Equal(!toTheEnd, Guests.IsHere(Uncle));
        int nephews = Nephews;
        Guests.ShowIn(Uncle);
        Assert.Equal(nephews + (toTheEnd ? 0 : 1), Nephews);
        Assert.False(Guests.IsHere(Uncle));
    }
}
