using Game.Traits;
using Game.World;

namespace Game.Characters;

// A school that is closed in the middle of everything stands again as it was: people in their seats and queues, lessons under way.
public sealed partial class RoleManager : IDispose
{
    readonly SceneData school = User.SceneData;       // when this one is noted for the last time, User.SceneData is the next one already
    readonly Dictionary<int, PersonData> masterNotes = [];
    readonly Dictionary<int, float> lessons = [];

    /// <summary>The player leaves for another school.</summary>
    public void Dispose() => NoteEverybody();

    void NoteEverybody()
    {
        school.People.Clear();
        school.People.Add(masterNotes.Values);        // those whom nobody has called yet
        foreach (var role in allRole.Values) school.People.Add(role.Note());
        foreach (var building in Buildings.All)
            foreach (var gift in GiftsOf(building))
                foreach (var guest in gift.Targets) ((BaseRole)guest).NoteGift(building);
        school.Lessons.Clear();
        school.Lessons.Add(lessons);
        foreach (var building in Buildings.All)
            if (building.Mind is { LessonLeft: > 0 and var left }) school.Lessons[building.Uid] = left;
    }

    /// <summary>Students come back at once; masters do when their records are called.</summary>
    void BringBack()
    {
        foreach (var (building, left) in school.Lessons) lessons[building] = left;
        int students = 0;
        foreach (var note in school.People.OrderBy(note => note.Number))              // queues in their order
        {
            if (note.Role == null) masterNotes[note.Id] = note;
            else Guard.Call(note, note =>             // whoever cannot come back costs nobody else
            {
                if (MakeStudent(note.Role) is not { } student) return;
                roleId = Math.Max(roleId, student.GetUid());
                student.AssessmentTimes = note.Exams;
                if (student.RoleInfo is { InSchool: true, PassExam: false }) students++;
                GoOn(student, note);
            });
        }
        User.RoleNumber = students;
    }

    /// <summary>Puts somebody back where it was, and lets it go on from there.</summary>
    void GoOn(Role role, PersonData note)
    {
        var building = Buildings.FindBuildByUid(note.Building);
        role.State = note.State;
        role.BePulledBuilds.UnionWith(note.Called);
        foreach (int giver in note.Gifts) GiveAgain(Buildings.FindBuildByUid(giver), role);
        if (building != null) role.SetTarget([building]);
        var seat = building != null && note.Seat > 0 ? (BuildingPointType)(note.Seat - 1) : (BuildingPointType?)null;
        bool isSeated = seat is not (null or BuildingPointType.lineUp) && Seat(role, seat.Value, [building!]) && !note.OnWay;
        if (!isSeated)
        {
            var place = note.At is { } at ? new(at.X, 0, at.Y) : Exit;
            role.PutAt(place, Vector3.UnitZ, Buildings.All.FirstOrDefault(house => house.Footing.Covers(place)));
        }
        Enter(role, role is AbilityMaster ? NextOf(building, seat, isSeated, note) : NextOf((StudentRole)role, building, seat, isSeated, note));
        var (coin, honor) = (note.Coin.ToBigInteger(), note.Honor.ToBigInteger());
        if (coin + honor > 0 && (building ?? Buildings.All.FirstOrDefault()) is { } payer)
        {
            role.CoinData = (payer, coin, honor);
            role.ShowResults();
        }
    }

    static void GiveAgain(BuildingItem? shop, Role guest)
    {
        if (shop == null) return;
        foreach (var gift in GiftsOf(shop))
            if (!gift.Targets.Contains(guest)) AttributeMgr.Instance.AddBuff(gift, guest);
    }

    /// <summary>What its guests keep. Other things happen while they are there, and begin anew with those who are.</summary>
    static IEnumerable<SkillInfo> GiftsOf(BuildingItem shop) =>
        shop.AllSkill.Where(skill => skill is { CastType: CastType.Guest, Record.EffectType: SkillEffect.Attributes });

    /// <summary>Everybody who is still employed here has come back. What is left was about masters who have gone.</summary>
    public void ForgetOthers()
    {
        masterNotes.Clear();
        lessons.Clear();
    }

    static int NextOf(StudentRole student, BuildingItem? building, BuildingPointType? seat, bool isSeated, PersonData note)
    {
        bool isGuest = building?.Record.FunctionType is FunctionType.Special or FunctionType.Playful;
        if (seat == BuildingPointType.roomStudent) return isGuest ? StudentMind.Plays : isSeated ? StudentMind.Sits : StudentMind.CalledIn;
        if (seat == BuildingPointType.lineUp) return StudentMind.Queues;
        if (note.State == (int)RoleState.leave && !student.RoleInfo.IsGraduation) return StudentMind.Leaves;
        if (building == null || student.RoleInfo.IsGraduation) return StudentMind.Hub;
        student.PullTarget = building;
        return GlobalSetting.StudentPulledByBuildAIState;
    }

    static int NextOf(BuildingItem? building, BuildingPointType? seat, bool isSeated, PersonData note)
    {
        if (seat == null) return MasterMind.LooksForBed;
        if (building!.Record.BuildingType == BuildingType.Lounge) return isSeated ? note.Ai : MasterMind.GoesToBed;
        return isSeated ? MasterMind.Teaches : MasterMind.CalledToTeach;
    }

    /// <summary>The class goes on as soon as its master is back.</summary>
    void GoOn(BuildingItem? building)
    {
        if (building == null || building.PointHandler.GetCount(BuildingPointType.roomMaster).Taken < building.GetClassMasterNum()) return;
        if (lessons.Remove(building.Uid, out float left)) building.Mind?.GoOn(left);
    }
}
