using System.Globalization;
using System.Numerics;
using Engine;
using Game.Traits;
using Game.Core;
using Game.Data;
using Game.Framework;

namespace Game.World;

// Two decorations are there for the player's hand, and need a rest after each use. A shaken wishing tree pays for the time that it
// was left alone. The big drum makes the students before it drop coins.
public sealed partial class BuildingItem
{
    const float DrumAhead = 10, DrumWidth = 20, DrumDepth = 16;       // the ground on which it is heard, in cells

    static readonly string[] listeners = ["", "StudentRole", "Building", "TeacherRole"];        // as TargetAIState counts them

    DateTime lastUseTime;
    Node? readyEffect, restingEffect;

    static DateTime Now => App.Surroundings.LocalNow;

    bool IsTree => Record.BuildingType == BuildingType.InsideObject_1;
    bool IsReady => Record.ClickCooldown > 0 && (Now - lastUseTime).TotalMilliseconds > Record.ClickCooldown;
    string[] Params => DB.BuildUpgradeInfoTable.FindByBuildIDAndLevel(Record.ID, BuildingLv)!.Params.Split(';');

    /// <summary>False if there is nothing to use, or not yet again. Shaking the tree counts even if nothing falls.</summary>
    bool Use()
    {
        if (Record.ClickCooldown < 1) return false;
        bool isReady = IsReady;
        if (isReady)
        {
            double idle = (Now - lastUseTime).TotalSeconds;
            lastUseTime = Now;
            if (IsTree) Shake((BigInteger)idle);
            else Beat();
            ShowReadiness();
            ClockMgr.Instance.RegisterTimeClock(Now.AddMilliseconds(Record.ClickCooldown + 1), ShowReadiness);
        }
        else if (IsTree) EffectMgr.Instance.ShowEffectById(151, Node, default);
        if (isReady || IsTree) GameEventMgr.Instance.CallGameEvent(GameEventEnum.UseBuilding, 1, Record.ID);
        return isReady;
    }

    /// <summary>Whoever sees it knows whether a tap is worth while.</summary>
    void ShowReadiness()
    {
        if (Record.ClickCooldown < 1 || !Node.Exists) return;
        Show(ref readyEffect, IsReady, IsTree ? 149 : 95, Node);
        Show(ref restingEffect, !IsReady && !IsTree, 96, Node);
    }

    void Shake(BigInteger idle)
    {
        var numbers = Array.ConvertAll(Params, BigInteger.Parse);
        var (income, gift, longest, coins) = (numbers[0], numbers[1], numbers[2], numbers[3]);
        var worth = (income * UserInfo.Instance.GetMoneySpeed + gift) * BigInteger.Min(idle, longest) / coins / Share;
        EffectMgr.Instance.ShowEffectById(150, Node, default);
        Pay(coins * worth, Node);
    }

    void Beat()
    {
        var numbers = Array.ConvertAll(Params, text => float.Parse(text, CultureInfo.InvariantCulture));
        var (coins, least, most) = ((int)numbers[0], numbers[1], numbers[2]);
        Vector3 ahead = GoCenter.Forward, side = new(ahead.Z, 0, ahead.X);
        var heard = new Collider[64];
        int count = App.Space.FindInBox(Node.WorldPosition + DrumAhead * ahead,
            Vector3.Abs(DrumDepth * ahead + DrumWidth * side) with { Y = 6 }, Layers.All, heard);
        int students = 0;
        foreach (var listener in heard.AsSpan(0, count))
        {
            int kind = Array.IndexOf(listeners, listener.Node.Tag);
            if (kind < 1 || !Record.TargetAIState.TryGetValue(kind, out int state)) continue;
            listener.Node.GetAbove<IAITarget>()?.ChangeAI(state);
            if (kind == 1)
            {
                students++;
                var part = (int)(float.Lerp(least, most, App.Surroundings.Random.NextSingle()) * Share);
                Pay(coins * (UserInfo.Instance.GetMoneySpeed * part / Share), listener.Node);
            }
            GameEventMgr.Instance.CallGameEvent(GameEventEnum.UsingBuildingEffect, 1, Record.ID);
        }
        AudioMgr.Instance.Play("drum");
        EffectMgr.Instance.ShowEffectById(Record.ClickFunctionEffect, GoCenter, default);
        Explain(students > 0);
    }

    /// <summary>Once in a player's life.</summary>
    static void Explain(bool someoneHeard)
    {
        if (UserInfo.Instance.ShareData.InsideObject4) return;
        UIMgr.Instance.ShowText(someoneHeard ? "RibbonMachine_1" : "RibbonMachine_2");
        UserInfo.Instance.ShareData.InsideObject4 = true;
        UserInfo.Instance.Save();
    }

    static void Pay(BigInteger coins, Node place)
    {
        if (coins <= 0) return;
        UserInfo.Instance.Coin += coins;
        UIShowProfit.Show(place, new(0, 2, 0), coins);
        AudioMgr.Instance.Play("coin");
    }
}
