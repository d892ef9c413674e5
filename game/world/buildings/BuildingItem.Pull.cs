using System.Numerics;
using Engine;
using Game.Traits;
using Game.Core;

namespace Game.World;

// Shops tempt students who pass by. The rings on the ground show how far they reach.
public sealed partial class BuildingItem
{
    readonly HashSet<int> tempted = [];               // nobody falls for the same shop twice
    Trigger? reach;

    void InitBuildPullRadius()
    {
        if (Record is not { GetRoleRadius: > 0, PullRate: > 0 }) return;
        reach = (Trigger)Node.Add(new Trigger { Layers = "Role" });
        reach.Entered += passer => Dispatcher.Instance.Dispatch(BuildingNews.Neared, (this, passer));
        reach.Entered += Tempt;
        reach.Left += passer => Dispatcher.Instance.Dispatch(BuildingNews.Passed, (this, passer));
    }

    /// <summary>In cells.</summary>
    public float GetBuildRadius() => (float)Total(AttributeEnum.BuildRadius) / Share;

    /// <summary>How many of ten thousand follow.</summary>
    public int GetBuildPullPercent() => (int)(Total(AttributeEnum.BuildPullPercent) / Share);

    public void SetBuildPullRadius()
    {
        float radius = reach != null ? GetBuildRadius() : 0;
        if (reach != null) reach.Size = new(2 * radius, 5, 2 * radius);
        if (fullRing.Scale.X != radius) fullRing.Scale = halfRing.Scale = new(radius, 1, radius);       // what moves is painted anew
    }

    void Tempt(Collider passer)
    {
        if (State != BuildingState.built || passer.Node.Tag != "StudentRole" || passer.Node.Get<IAITarget>() is not { } student) return;
        if (!RandomMgr.Instance.RandomInt(GetBuildPullPercent()) || !tempted.Add(student.GetUid())) return;
        student.SetTarget([this]);
        student.ChangeAI(GlobalSetting.StudentPulledByBuildAIState);
    }
}
