using Game.Traits;

namespace Game.Characters;

// Who comes to learn: how many, when, of what kind, and with what name.
public sealed partial class RoleManager
{
    /// <summary>In place of the texts of a name: draw one.</summary>
    public const int RandomName = 99999;

    const int FirstNames = 8001, LastNames = 8501, Names = 29;

    long roleBornClock;

    /// <summary>Recruitment has reached another level: the next wave comes after its time.</summary>
    public void RefreshRoleBorn()
    {
        ClockMgr.Instance.RemoveClock(roleBornClock, ClockType.fixdUpdate);
        float waves = 0;                              // a minute
        foreach (var row in DB.AnnounceInfoTable.All)
            if (row.Level <= User.SceneData.UserAnnounceLv) waves += row.StudentRefresh;
        if (waves > 0) roleBornClock = ClockMgr.Instance.Every(60 / waves, CreatStudent, ClockType.fixdUpdate);
    }

    /// <summary>A wave of students comes through the gate, unless the school has as many as it may.</summary>
    public void CreatStudent()
    {
        if (User.RoleNumber >= Buildings.StudentLimit) return;
        var wave = DB.AnnounceInfoTable.FindByLevel(User.SceneData.UserAnnounceLv)?.WaveNum ?? [];
        for (int left = Random.Draw(wave); left > 0; left--) CreateRole(Random.Draw(Scene.StudentInformation));
    }

    /// <summary>So many of each kind, one every half second, who begin in a state of the AI tables: for whoever wants to see a full yard.</summary>
    public void CreateRoleImmediate(Dictionary<int, int> kinds, int state)
    {
        foreach (var (kind, count) in kinds)
            ClockMgr.Instance.RegisterClock(0.5f, () => CreateRole(kind)?.ChangeAI(state), count - 1, ClockType.updata);
    }

    /// <summary>The students with whom a new school begins.</summary>
    void CreateInitStudents()
    {
        school.InitStudentConfig = true;
        foreach (int[] begin in Scene.InitStudent.Chunk(4))
            if (begin is [var kind, var building, var type, ..] && CreateRole(kind) is { } student)
                BindBuild(student, building, (BuildingPointType)type);
    }

    /// <summary>
    /// Puts somebody into any building of a kind, in the middle of what people do there: the table says what that is. False if there is
    /// no room.
    /// </summary>
    public bool BindBuild(Role role, int kind, BuildingPointType type)
    {
        var free = Buildings.GetBuildingsByID(kind).FindAll(building => building.PointHandler.CanGetPoint(type, role));
        if (free.Count == 0)
        {
            DebugMgr.Instance.Log("没有对应的建筑");
            return false;
        }
        role.orderHandler.LeaveSeat();
        Seat(role, type, [free[Random.Next(free.Count)]]);
        if (DB.ConfigRoleInitInfoTable.FindByBuildingIDAndSceneID(kind, Scene.ID) is not [var row, ..])
        {
            role.ChangeAI(type == BuildingPointType.lineUp ? StudentMind.Queues : StudentMind.Plays);         // a guest, or somebody on a bench
            return true;
        }
        var (marks, state, ai) = type switch
        {
            BuildingPointType.lineUp => (row.LineUpPointAtr, row.LineUpPointState, row.LineUpPointAI),
            BuildingPointType.roomMaster => (row.AbilityPointAtr, row.AbilityPointState, row.AbilityPointAI),
            _ => (row.StudentPointAtr, row.StudentPointState, row.StudentPointAI),
        };
        foreach (var mark in marks) role.SetAttribute(mark, true);
        role.State = state;
        if (role is StudentRole { RoleInfo: { InSchool: true, PassExam: false } }) User.RoleNumber++;
        role.ChangeAI(ai);
        return true;
    }

    // ---- luck ----

    /// <summary>Two texts make a name; 99999 draws it.</summary>
    public string GetRoleName(int id1, int id2) => id1 == RandomName ? DrawName(FirstNames) + DrawName(LastNames)
        : DB.LanguageTable.FindByID(id1)?.Value + DB.LanguageTable.FindByID(id2)?.Value;

    static string DrawName(int first) =>
        DB.LanguageTable.FindRangeByID(first, first + Names - 1) is { Count: > 0 } names ? names[Random.Next(names.Count)].Value : "";

    /// <summary>A number from "least|bound".</summary>
    public static BigInteger Roll(string range)
    {
        int[] bounds = Bounds(range);
        return Random.Next(bounds[0], Math.Max(bounds[1], bounds[0] + 1));
    }

    /// <summary>What such numbers are on average.</summary>
    public static double Usual(string range) => Bounds(range).Average();

    static int[] Bounds(string range) => Array.ConvertAll(range.Split('|', StringSplitOptions.RemoveEmptyEntries), int.Parse);
}
