using Game.Core;
using Game.Data;
using Game.Framework;

namespace Game.World;

// What a tap does.
public sealed partial class BuildingItem : ITouch
{
    const int Playful = 8;                            // FunctionType of what students use by themselves

    public void GetTouchOrder(ReactionInfo info)
    {
        var hand = GameManager.Instance;
        if (State != BuildingState.built || hand.BuildingSelected != null) return;
        if (Record.FunctionType == Playful) TouchMgr.Instance.GetTouchTarget(Node.WorldPosition, "Effect", "EffectPickUp");
        if (!hand.IsLayoutEditor)
        {
            if (!Use()) CameraController.Instance.OpenBuildLvUpView(this);
        }
        else if (Record is { TypeFlag: not 3, BuildingType: not (BuildingType.Arena or BuildingType.Hallbig) }) OnBuildSelect();
        else UIMgr.Instance.ShowText("Upgrade_Forbid");
    }
}
