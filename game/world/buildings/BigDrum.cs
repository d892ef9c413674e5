using System.Globalization;
using Game.Framework;
using Game.Traits;

namespace Game.World;

/// <summary>Everybody before it who hears it does something else for a moment, and students drop coins.</summary>
sealed class BigDrum : Toy
{
    const float Ahead = 10, Width = 20, Depth = 16;   // the ground on which it is heard, in cells
    const float Pocket = 2.5f;                        // cells around a student

    protected override (int Ready, int Resting) Signs => (95, 96);

    protected override void OnUse(BigInteger idle)
    {
        var numbers = Array.ConvertAll(Params, text => float.Parse(text, CultureInfo.InvariantCulture));
        var (coins, least, most) = ((int)numbers[0], numbers[1], numbers[2]);
        Vector3 ahead = Building.GoCenter.Forward, side = new(ahead.Z, 0, ahead.X);
        var half = Vector3.Abs(Depth * ahead + Width * side) / 2;
        var middle = Node.WorldPosition + Ahead * ahead;
        int students = 0;
        foreach (var listener in Listeners().ToArray())
        {
            var away = Vector3.Abs(listener.GetStayPos() - middle);
            if (away.X > half.X || away.Z > half.Z || listener.IsPolicyItem()?.GetItemType() is not { } kind) continue;
            if (!Building.Record.TargetAIState.TryGetValue((int)kind, out int state)) continue;
            listener.ChangeAI(state);
            if (kind == AIGroup.Students)
            {
                students++;
                var part = (int)(float.Lerp(least, most, RandomMgr.Instance.NextSingle()) * Share);
                for (int i = 0; i < coins; i++)
                    MoneyMgr.Instance.ComputerEffect(User.GetMoneySpeed * part / Share, Currency.Coin, listener.GetStayPos(), Pocket);
            }
            GameEventMgr.Instance.CallGameEvent(GameEventEnum.UsingBuildingEffect, 1, Building.Record.ID);
        }
        App.Speaker.PlayAt(Node.WorldPosition, "drum");
        EffectMgr.Instance.ShowEffectById(Building.Record.ClickFunctionEffect, Building.GoCenter, default);
        Explain(students > 0);
    }

    static IEnumerable<IAITarget> Listeners() => BuildingMgr.Instance.People().Concat(BuildingMgr.Instance.All);

    /// <summary>Once in a player's life.</summary>
    static void Explain(bool someoneHeard)
    {
        var player = User.ShareData;
        if (player.InsideObject4) return;
        UIMgr.Instance.ShowText(someoneHeard ? "RibbonMachine_1" : "RibbonMachine_2");
        player.InsideObject4 = true;
    }
}
