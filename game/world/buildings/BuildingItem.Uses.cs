using System.Globalization;
using System.Numerics;
using Engine;
using Game.Characters;
using Game.Core;
using Game.Data;
using Game.Systems;

namespace Game.World;

// Two decorations are there for the player's hand, and need a rest after each use. A shaken wishing tree pays for the time that it
// was left alone. The big drum makes the students before it drop coins.
public sealed partial class BuildingItem
{
    const float DrumAhead = 10, DrumWidth = 20, DrumDepth = 16;       // the ground on which it is heard, in cells

    static readonly string[] listeners = ["", "StudentRole", "Building", "TeacherRole"];        // as TargetAIState counts them

    DateTime lastUseTime;

    static DateTime Now => App.Surroundings.LocalNow;

    string[] Params => DB.BuildUpgradeInfoTable.FindByBuildIDAndLevel(Record.ID, BuildingLv)!.Params.Split(';');

    /// <summary>False if there is nothing to use, or not yet again.</summary>
    bool Use()
    {
        double idle = (Now - lastUseTime).TotalSeconds;
        if (Record.ClickCooldown < 1 || idle <= Record.ClickCooldown / 1000) return false;
        lastUseTime = Now;
        if (Record.BuildingType == BuildingType.InsideObject_1) Shake((BigInteger)idle);
        if (Record.BuildingType == BuildingType.InsideObject_4) Beat();
        GameEventMgr.Instance.CallGameEvent(GameEventEnum.UseBuilding, 1, Record.ID);
        return true;
    }

    void Shake(BigInteger idle)
    {
        var numbers = Array.ConvertAll(Params, BigInteger.Parse);
        var (income, gift, longest, coins) = (numbers[0], numbers[1], numbers[2], numbers[3]);
        var worth = (income * UserInfo.Instance.GetMoneySpeed + gift) * BigInteger.Min(idle, longest) / coins / Share;
        UserInfo.Instance.Coin += coins * worth;
        AudioMgr.Instance.Play("coin");
    }

    void Beat()
    {
        var numbers = Array.ConvertAll(Params, text => float.Parse(text, CultureInfo.InvariantCulture));
        var (coins, least, most) = ((int)numbers[0], numbers[1], numbers[2]);
        Vector3 ahead = GoCenter.Forward, side = new(ahead.Z, 0, ahead.X);
        var heard = new Collider[64];
        int count = App.Space.FindInBox(Node.WorldPosition + DrumAhead * ahead,
            Vector3.Abs(DrumDepth * ahead + DrumWidth * side) with { Y = 6 }, Layers.All, heard);
        foreach (var listener in heard.AsSpan(0, count))
        {
            int kind = Array.IndexOf(listeners, listener.Node.Tag);
            if (kind < 1 || !Record.TargetAIState.TryGetValue(kind, out int state)) continue;
            listener.Node.GetAbove<IAITarget>()?.ChangeAI(state);
            if (kind == 1)
            {
                var worth = UserInfo.Instance.GetMoneySpeed * (int)((least + (most - least) * App.Surroundings.Random.NextSingle()) * Share) / Share;
                UserInfo.Instance.Coin += coins * worth;
            }
            GameEventMgr.Instance.CallGameEvent(GameEventEnum.UsingBuildingEffect, 1, Record.ID);
        }
        AudioMgr.Instance.Play("drum");
    }
}
