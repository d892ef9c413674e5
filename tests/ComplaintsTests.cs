using Engine;
using Xunit.Sdk;

namespace Tests;

public sealed class ComplaintsTests : IDisposable
{
    readonly App app = new();

    public void Dispose() => app.Dispose();

    [Fact]
    public void A_test_fails_when_the_game_complains_unless_it_expects_that()
    {
        var ears = new Complaints();
        App.Log.Info("All is well.");
        ears.After(null!, null!);
        App.Log.Error("There are rats in the kitchen.");
        Assert.ThrowsAny<XunitException>(() => ears.After(null!, null!));
        Complaints.Expect("rats");
        ears.After(null!, null!);
        Assert.ThrowsAny<XunitException>(() => Complaints.Expect("rats"));
    }
}
