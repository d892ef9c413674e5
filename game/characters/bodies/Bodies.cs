using Engine.Render;
using Game.World;

namespace Game.Characters;

/// <summary>Gives everybody in the school a body, and the classes their scenes.</summary>
public sealed class Bodies : Component
{
    public const string Root = "People";

    readonly List<(BuildingItem Building, Node Effect)> lasting = [];

    public static void Begin() => new Node(Root).Add<Bodies>();

    protected override void OnWake()
    {
        Node.Add<Air>();
        foreach (var role in RoleManager.Instance.AllRole.Values) Add(role);
        foreach (var building in BuildingMgr.Instance.All) GoOn(building);            // some classes have begun before anybody could see them
        RoleManager.Instance.Came += Add;
        RoleManager.Instance.Left += role => (role.Body as RoleBody)?.Node.Remove();
        Dispatcher.Instance.AddEventListener(RoleNews.LessonBegins, lesson => Scene(lesson.Building).Begin(lesson.Seconds, lesson.Left));
        Dispatcher.Instance.AddEventListener(RoleNews.LessonEnds, building => Scene(building).End());
        Dispatcher.Instance.AddEventListener(BuildingNews.Lifted, building => Scene(building).End());
        Dispatcher.Instance.AddEventListener(BuildingNews.Landed, GoOn);
        Dispatcher.Instance.AddEventListener(RoleNews.EffectShown, shown => Show(shown.Building, shown.Effect, shown.Seconds));
        Dispatcher.Instance.AddEventListener(RoleNews.SignShown, sign => Show(sign.Building, sign.Sign, sign.Seconds));
        Dispatcher.Instance.AddEventListener(RoleNews.EffectsEnd, PutOut);
        Dispatcher.Instance.AddEventListener(BuildingNews.Gone, PutOut);
    }

    void Add(Role role)
    {
        string look = role switch                     // like their portrait, unless the tables name another figure
        {
            StudentRole { Info.Prefab: not "" and var figure } => figure,
            AbilityMaster { RoleInfo.StudentKind: 0, Info.Prefab: not "" and var figure } => figure,
            StudentRole student => student.Info.Icon,
            _ => AbilityMaster.FaceOf(role.RoleInfo),
        };
        new Node($"[{role.GetUid()}]", Node).Add(new RoleBody(role, new Person(look)));
    }

    /// <summary>Shows a lesson that is under way: its building was in the hand, where it stood still, or nobody could see it yet.</summary>
    static void GoOn(BuildingItem building)
    {
        if (building.Mind is { LessonLeft: > 0 } mind) Scene(building).Begin(mind.LessonTime, mind.LessonLeft);
    }

    static ClassScene Scene(BuildingItem building) => building.Node.Get<ClassScene>() ?? building.Node.Add(new ClassScene(building));

    void Show(BuildingItem building, BuildingSign sign, float seconds)
    {
        var row = building.Record;
        int effect = sign switch
        {
            BuildingSign.Lesson => row.Roomeffect,
            BuildingSign.End => row.EndWorkEffect,
            BuildingSign.NoMaster => row.NeedMasterEffect,
            BuildingSign.NoStudents => row.NeedStudentEffect,
            _ => 0,
        };
        Show(building, effect, seconds);
    }

    void Show(BuildingItem building, int effect, float seconds)
    {
        if (DB.EffectInfoTable.FindByID(effect) is not { } row) return;
        var shown = EffectMgr.Instance.ShowEffect(row.Resource, building.GoCenter, default, seconds);
        if (seconds < 0) lasting.Add((building, shown));
    }

    void PutOut(BuildingItem building)
    {
        foreach (var (where, effect) in lasting)
            if (where == building) EffectMgr.Instance.Recycle(effect);
        lasting.RemoveAll(shown => shown.Building == building);
    }
}
