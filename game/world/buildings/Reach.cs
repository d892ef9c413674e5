using Engine;
using Engine.Render;
using Game.Core;
using Game.Traits;

namespace Game.World;

/// <summary>Shops tempt students who pass by. The ring on the ground shows how far they reach, and more of it while they are in the hand.</summary>
public sealed class Reach : Component
{
    const byte Faint = 30;

    readonly HashSet<int> tempted = [];               // nobody falls for the same shop twice
    BuildingItem building = null!;
    Trigger trigger = null!;
    Model ring = null!;

    /// <summary>Who is there now.</summary>
    public IReadOnlyCollection<Collider> Inside => trigger.Inside;

    protected override void OnWake()
    {
        building = Node.Get<BuildingItem>()!;
        ring = (Model)new Node("RadiusEffect", building.GoCenter).Add(new Model("reach") { CastsShadow = false });
        trigger = (Trigger)Node.Add(new Trigger { Layers = "Role" });
        trigger.Entered += passer => Dispatcher.Instance.Dispatch(BuildingNews.Neared, (building, passer));
        trigger.Entered += Tempt;
        trigger.Left += passer => Dispatcher.Instance.Dispatch(BuildingNews.Passed, (building, passer));
    }

    /// <summary>In cells. What is drawn on the ground is painted anew, so nothing is written that is so already.</summary>
    public void Show(float radius, bool isFaint)
    {
        trigger.Size = new(2 * radius, 5, 2 * radius);
        if (ring.Node.Scale.X != radius) ring.Node.Scale = new(radius, 1, radius);
        ring.Colour = Colour.White with { A = isFaint ? Faint : byte.MaxValue };
    }

    void Tempt(Collider passer)
    {
        if (building.State != BuildingState.built || passer.Node.Tag != "StudentRole" || passer.Node.Get<IAITarget>() is not { } student) return;
        if (!RandomMgr.Instance.RandomInt(building.GetBuildPullPercent()) || !tempted.Add(student.GetUid())) return;
        student.SetTarget([building]);
        student.ChangeAI(GlobalSetting.StudentPulledByBuildAIState);
    }
}
