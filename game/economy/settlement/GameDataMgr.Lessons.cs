using Game.Characters;
using Game.Traits;
using Game.World;

namespace Game.Economy;

// In class: what it costs the master, what it pays, what students learn, and what the school becomes known for.
public sealed partial class GameDataMgr
{
    /// <summary>The stamina that a lesson costs. All masters of a class lose as much as the last of them.</summary>
    BigInteger Effort(IReadOnlyList<BaseRole>? students, IReadOnlyList<BaseRole>? masters, BuildingItem? building)
    {
        BigInteger effort = 0;
        for (int i = 0; i < masters?.Count; i++)
        {
            SetOff(CastTrigger.EndWork, students);
            effort = Done(Total(building == null ? 0 : Base(building, AttributeEnum.MasterPhysical),
                Percent(students, AttributeEnum.MasterPhysical) + Percent(school, AttributeEnum.MasterPhysical),
                Added(students, AttributeEnum.MasterPhysical) + Added(masters[i], AttributeEnum.MasterPhysical) +
                Added(school, AttributeEnum.MasterPhysical)));
        }
        return effort;
    }

    BigInteger EndLesson(BuildingItem building, IReadOnlyList<BaseRole> students, IReadOnlyList<BaseRole> masters)
    {
        for (int i = 0; i < students.Count; i++)
        {
            var student = students[i];
            Learn(student, masters, building);
            var coins = LessonFee(student, masters[0], building);
            var honour = Reckon(AttributeEnum.StudyHonor, CastTrigger.EndWork, students, masters, building, school);
            student.CoinData = DoubleOrNothing(building, coins, honour);
            student.RoleInfo.IsClass = true;
        }
        Teach(building, students, masters);
        return 0;
    }

    /// <summary>Half of those who pay do it twice, the others not at all. On average it comes to the same.</summary>
    static (BuildingItem, BigInteger Coin, BigInteger Honor) DoubleOrNothing(BuildingItem building, BigInteger coins, BigInteger honour)
    {
        int times = Luck.Next(100) >= 50 ? 2 : 0;
        return (building, times * coins, times * honour);
    }

    BigInteger LessonFee(BaseRole student, BaseRole master, BuildingItem building)
    {
        if (building.Record.TypeFlag != TypeFlag.Classroom) return 0;
        SetOff(CastTrigger.EndWork, student);
        SetOff(CastTrigger.EndWork, master);
        SetOff(CastTrigger.EndWork, building);
        return Done(Total(Base(building, AttributeEnum.Coin),
            Percent(student, AttributeEnum.WorkMoney) + Percent(master, AttributeEnum.WorkMoney) + Percent(school, AttributeEnum.WorkMoney),
            Added(student, AttributeEnum.WorkMoney) + Added(master, AttributeEnum.WorkMoney) + Added(building, AttributeEnum.WorkMoney)));
    }

    /// <summary>Students learn what their masters can do, as much of it as all of them together have.</summary>
    void Learn(BaseRole student, IReadOnlyList<BaseRole> masters, BuildingItem building)
    {
        if (building.Record.TypeFlag != TypeFlag.Classroom) return;
        SetOff(CastTrigger.EndWork, student);
        SetOff(CastTrigger.EndWork, masters);
        for (int i = 0; i < student.RoleInfo.TalentCount(); i++)
        {
            var (talent, value) = student.RoleInfo.GetTalent(i);
            var what = (AttributeEnum)talent;
            BigInteger taught = 0, added = 0;
            for (int m = 0; m < masters.Count; m++)
                for (int k = 0; k < masters[m].RoleInfo.TalentCount(); k++)
                {
                    var (other, mastery) = masters[m].RoleInfo.GetTalent(k);
                    if (other != talent) continue;
                    taught += mastery;
                    added += Added(masters[m], what);
                }
            var gain = Total(taught, Percent(student, what) + Percent(building, what) + Percent(school, what),
                added + Added(student, what) + Added(school, what));
            student.RoleInfo.SetTalent(i, value + gain);
            if (i == 0) student.ComputerData = (value, gain);
        }
        Done();
    }

    /// <summary>What a lesson brings for each student, if nobody there has a talent for more.</summary>
    public BigInteger HonourOfLesson(BuildingItem room) => Sum(AttributeEnum.StudyHonor, null, null, room, school);

    /// <summary>How many a student needs before the exam: the better the masters, the fewer. Three are usual where nobody teaches yet.</summary>
    public double LessonsToExam
    {
        get
        {
            var kinds = scene.StudentInformation;
            return AbilityMasterMgr.Instance.AmList.Select(master => kinds.Sum(kind =>
                (double)kind.Value * LessonsWith(master, DB.StudentInfoTable.FindByID(kind.Key)!)) / kinds.Values.Sum()).DefaultIfEmpty(3).Average();
        }
    }

    /// <summary>Whoever knows enough of everything is ready, so it depends on what is learned last.</summary>
    double LessonsWith(AbilityMaster master, StudentInfo kind)
    {
        double lessons = 1;
        foreach (var (talent, mastery) in master.RoleInfo.AllTalents())
        {
            if (!kind.Random.TryGetValue(talent, out string? known)) continue;
            var what = (AttributeEnum)talent;
            var gain = Total(mastery, Percent(school, what), Added(master, what) + Added(school, what));
            double missing = (double)kind.FullParam.GetValueOrDefault(talent) - RoleManager.Usual(known);
            lessons = Math.Max(lessons, Math.Ceiling(missing / (double)BigInteger.Max(gain, 1)));
        }
        return lessons;
    }

    /// <summary>With each lesson the school gets a better name in every course that it has.</summary>
    void Teach(BuildingItem building, IReadOnlyList<BaseRole> students, IReadOnlyList<BaseRole> masters)
    {
        SetOff(CastTrigger.EndWork, building);
        SetOff(CastTrigger.EndWork, students);
        SetOff(CastTrigger.EndWork, masters);
        foreach (var course in DB.CourseInfoTable.All)
        {
            var what = (AttributeEnum)course.CourseID;
            var percent = Percent(students, what) + Percent(masters, what) + Percent(school, what);
            User.SetTypeOfWuXueZaoYi(course.ID, Base(building, what) + Base(school, what) + (Share + percent) / Share +
                Added(students, what) + Added(masters, what) + Added(school, what));
        }
        Done();
    }
}
