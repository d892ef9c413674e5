using Engine;
using Game.Core;
using Game.World;

namespace Tests.Game;

/// <summary>What every school stands on, for tests that bring their own managers: its ways, its ground, and clocks that go.</summary>
static class Land
{
    public static void PutUp()
    {
        new Node("Clocks").Add<Clocks>();
        new Node("Paths") { Position = new(32, 0, 32) }.Add(new PathGrid { Width = 64, Depth = 64, Obstacles = MapMgr.Obstacles });
        new Node("Ground", new("Scene")).Add<Ground>();
    }

    sealed class Clocks : Component, IFrame, IFixedStep
    {
        public void Frame() => ClockMgr.Instance.Update();

        public void FixedStep() => ClockMgr.Instance.FixedUpdate();
    }
}
