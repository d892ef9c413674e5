using Game.Traits;
using Game.World;

namespace Game.Characters;

/// <summary>
/// The mind of a building, which moves the school: it calls students in, fetches a master, has them learn, and sends everybody on.
/// </summary>
sealed class BuildingAIOrder : BaseAIOrder, IMind
{
    const FunctionType Classroom = FunctionType.Teaching, Exam = FunctionType.Exam;
    const int FromQueue = 1, AMaster = 2, OneFromQueue = 3, Students = 4, Masters = 5, Queue = 6;        // what the order to choose asks for


    readonly BuildingItem building;
    readonly Delay sign, lesson;
    readonly List<IAITarget> me;
    readonly List<BaseRole> students = [], masters = [];
    float rest;                                       // of an interrupted class
    bool hasLasting;                                  // something is shown there until a step ends

    public BuildingAIOrder(BuildingItem building) : base(building)
    {
        this.building = building;
        me = [building];
        sign = new(this);
        lesson = new(this);
    }

    protected override bool GoesOn => true;

    static BuildingMgr Buildings => BuildingMgr.Instance;

    protected override void ParseOrder(OrderData order)
    {
        switch (order.Type)
        {
            case OrderType.createCommonEffect: CreateEffect(order); break;
            case OrderType.setSelfState: building.SetState((int)order[0]); break;
            case OrderType.selectTarget: SelectTarget((int)order[1]); break;
            case OrderType.cancelTarget: Targets.Clear(); break;
            case OrderType.setTargetState: foreach (var target in Targets) target.SetState((int)order[0]); break;
            case OrderType.setTargetAttr:
                foreach (var target in Targets) ChangeTargetAttr(target, (Mark)order[0], (Answer)order[1] != Answer.No);
                break;
            case OrderType.wait: Wait(order); break;
            case OrderType.work: Work(order); break;
            case OrderType.examination: PassExamination(); break;
            case OrderType.changeTargetAI: ChangeTargetAI((int)order[0], (int)order[1]); break;
            case OrderType.SetTargetTargetToSelf: foreach (var target in Targets) target.SetTarget(me); break;
            case OrderType.classOver: ClassOver(); break;
            case OrderType.createSpecialEffect: CreateSpecialEffect(order); break;
        }
    }

    public override void Pause(bool isLifted)
    {
        base.Pause(isLifted);
        sign.Pause(isLifted);
        lesson.Pause(isLifted);
    }

    public override void Clear()
    {
        base.Clear();
        sign.Stop();
        if (!lesson.IsRunning) return;
        lesson.Stop();
        Dispatcher.Instance.Dispatch(RoleNews.LessonEnds, building);
    }

    // ---- whom it is about ----

    void SelectTarget(int whom)
    {
        Targets.Clear();
        var points = building.PointHandler;
        switch (whom)
        {
            case FromQueue:
                var (taken, all) = points.GetCount(BuildingPointType.roomStudent);
                Call(all - taken);
                if (Targets.Count == 0) OnOrderFail();
                break;
            case AMaster: FetchMaster(); break;
            case OneFromQueue:
                Call(building.Record.BuildingType == BuildingType.Reception ? Math.Min(1, Room()) : 1);
                if (Targets.Count == 0 && building.Record.BuildingType != BuildingType.Reception) OnOrderFail();
                break;
            case Students: Targets.AddRange(points.GetAllRoleData(BuildingPointType.roomStudent)); break;
            case Masters: Targets.AddRange(points.GetAllRoleData(BuildingPointType.roomMaster)); break;
            case Queue: Targets.AddRange(points.GetAllRoleData(BuildingPointType.lineUp)); break;
            default: OnOrderFail(); break;
        }
    }

    void Call(int count)
    {
        if (count > 0) Targets.AddRange(building.PointHandler.GetUnitsFromQueue(BuildingPointType.lineUp, count));
    }

    /// <summary>How many more students the classrooms can take.</summary>
    static int Room()
    {
        var (queues, rooms) = (Buildings.GetFuncBuildingLineUpNum(Classroom), Buildings.GetFuncBuildingWorkNum(Classroom));
        int atExams = Buildings.GetFuncBuildingLineUpNum(Exam).Taken + Buildings.GetFuncBuildingWorkNum(Exam).Taken;
        return queues.All + rooms.All + atExams - User.RoleNumber;
    }

    /// <summary>One who has time: the first of the nearest house, unless another is fresher or knows the course.</summary>
    void FetchMaster()
    {
        var lounges = Buildings.GetBuildingsByBuildingType(BuildingType.Lounge).ToArray();
        Array.Sort(lounges, (a, b) => Distance(a).CompareTo(Distance(b)));
        AbilityMaster? best = null;
        foreach (var lounge in lounges)
            foreach (var unit in lounge.PointHandler.GetAllRoleData(BuildingPointType.roomMaster))
            {
                if (unit is not AbilityMaster { HasTime: true } master) continue;
                if (best == null || master.HP > best.HP || Teaches(master)) best = master;
            }
        if (best != null) Targets.Add(best);
        else DebugMgr.Instance.LogError("没找到武师");

        float Distance(BuildingItem lounge) => (lounge.Center - building.Center).LengthSquared();
        bool Teaches(AbilityMaster master) => building.Record is { FunctionType: Classroom, CourseType: [var course, ..] } &&
            (int)master.RoleInfo.Curriculum == course;
    }

    /// <summary>Enrols or graduates somebody, or sets another mark.</summary>
    void ChangeTargetAttr(IAITarget target, Mark mark, bool isSo)
    {
        if (target is BaseRole role && isSo)
        {
            if (mark == Mark.InSchool) role.Settle(CountType.Enter, building);
            if (mark == Mark.Graduated && Settle(CountType.Finish, [role], People(BuildingPointType.roomMaster, masters)) > 0)
            {
                role.SetAttribute(Mark.MayTeach, true);
                role.State = (int)RoleState.studentToTeacher;
            }
        }
        target.SetAttribute(mark, isSo);
    }

    // ---- a lesson, an exam or a farewell ----

    public float LessonLeft => lesson.Left;

    public float LessonTime { get; private set; }

    public void GoOn(float seconds)
    {
        rest = seconds;
        ChangeAIState(BuildingMind.Teaches);
        rest = 0;
    }

    void Work(OrderData order)
    {
        People(BuildingPointType.roomStudent, students);
        People(BuildingPointType.roomMaster, masters);
        LessonTime = (float)Settle(CountType.StartWork, students, masters);
        float left = rest > 0 ? rest : LessonTime;
        LessonTime = MathF.Max(LessonTime, left);     // skills may have made the first one longer
        rest = 0;
        lesson.Begin(order, left);
        Dispatcher.Instance.Dispatch(RoleNews.LessonBegins, (building, LessonTime, left));
    }

    void ClassOver()
    {
        Dispatcher.Instance.Dispatch(RoleNews.LessonEnds, building);
        People(BuildingPointType.roomStudent, students);
        People(BuildingPointType.roomMaster, masters);
        if (students.Count > 0 && masters.Count > 0) Settle(CountType.EndWork, students, masters);
        int cost = (int)Settle(CountType.GetPhy, students, masters);
        foreach (var master in masters)
        {
            master.HP -= cost;
            master.Body?.ShowCost(cost);
        }
        foreach (var student in students) student.ShowResults();
        GameEventMgr.Instance.CallGameEvent(GameEventEnum.BuildWorkOver, 1, building.Record.ID);
    }

    void PassExamination()
    {
        foreach (var student in People(BuildingPointType.roomStudent, students))
            if (student.Settle(CountType.Assessment) > 0) student.SetAttribute(Mark.PassedExam, true);
    }

    void CreateEffect(OrderData order)
    {
        if (order.OccupyTime) sign.Begin(order, order[1]);
        hasLasting |= order[1] < 0;
        Dispatcher.Instance.Dispatch(RoleNews.EffectShown, (building, (int)order[0], order[1]));
    }

    void CreateSpecialEffect(OrderData order)
    {
        sign.Begin(order, order[1]);
        hasLasting |= order[1] < 0;
        Dispatcher.Instance.Dispatch(RoleNews.SignShown, (building, (BuildingSign)(int)order[0], order[1]));
    }

    /// <summary>What is shown lasts through an interruption: only the end of a step takes it away.</summary>
    protected override void ClearEffect()
    {
        if (!hasLasting) return;
        hasLasting = false;
        Dispatcher.Instance.Dispatch(RoleNews.EffectsEnd, building);
    }

    BigInteger Settle(CountType type, List<BaseRole> students, List<BaseRole> masters) =>
        RoleManager.Instance.Settlement.Computer(type, building, students, masters);

    /// <summary>Fills a list with those who sit here.</summary>
    List<BaseRole> People(BuildingPointType type, List<BaseRole> people)
    {
        people.Clear();
        foreach (var unit in building.PointHandler.GetAllRoleData(type))
            if (unit is BaseRole role) people.Add(role);
        return people;
    }
}
