using Game.Core;
using Game.Data;

namespace Game.World;

// What a tap does.
public sealed partial class BuildingItem : ITouch
{
    public void GetTouchOrder(ReactionInfo info)
    {
        var hand = GameManager.Instance;
        if (State != BuildingState.built || hand.BuildingSelected != null) return;
        if (hand.IsLayoutEditor)
        {
            if (Record is { TypeFlag: not 3, BuildingType: not (BuildingType.Arena or BuildingType.Hallbig) }) OnBuildSelect();
            return;
        }
        if (!Use()) CameraController.Instance.OpenBuildLvUpView(this);
    }
}
