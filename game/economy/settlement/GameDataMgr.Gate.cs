using Game.Characters;
using Game.Traits;
using Game.World;

namespace Game.Economy;

// At the gate and on the streets: who comes in, what that brings, and what lies on the way.
public sealed partial class GameDataMgr
{
    BigInteger EnrolmentChance(IReadOnlyList<BaseRole> students) => Chance(AttributeEnum.EnterPercent, CastTrigger.Born, students);

    /// <summary>How many of ten thousand look for a shop and not for a class.</summary>
    BigInteger ShoppingChance(IReadOnlyList<BaseRole> students) => Chance(AttributeEnum.ShoppingPercent, CastTrigger.None, students);

    BigInteger Chance(AttributeEnum what, CastTrigger moment, IReadOnlyList<BaseRole> students)
    {
        SetOff(moment, students);
        return Done(scene.GlobalData[(int)what] + Base(students, what) + Base(school, what));
    }

    BigInteger Enrol(IReadOnlyList<BaseRole> students)
    {
        if (students.Count > 1) DebugMgr.Instance.Log("入学结算学员人数错误");
        var student = students[0];
        User.RoleNumber++;
        User.EnterSchoolNumber++;
        User.ShareData.TotalGoSchoolStudentNum++;
        ManagementDataMgr.Instance.SetData(Figure.Entered, 1);
        var honour = Reckon(AttributeEnum.Honor, CastTrigger.None, students, null, school);
        student.Drop(Currency.Coin, EnrolmentFee(student));
        student.Drop(Currency.Honor, honour);
        GameEventMgr.Instance.CallGameEvent(GameEventEnum.Enrolled, 1);
        return honour;
    }

    /// <summary>A student pays for all classrooms at once, so each new one makes everybody dearer.</summary>
    BigInteger EnrolmentFee(BaseRole student)
    {
        SetOff(CastTrigger.Born, student);
        var (fees, percent) = FeesOfAllClassrooms();
        return Done(Total(fees + Base(student, AttributeEnum.Coin),
            percent + Percent(student, AttributeEnum.Coin) + Percent(school, AttributeEnum.Coin),
            Added(school, AttributeEnum.Coin)));
    }

    internal static (BigInteger Fees, BigInteger Percent) FeesOfAllClassrooms()
    {
        var forEach = Base(GlobalAttriBute.Instance.BuildTypeFlagAttribute(TypeFlag.Classroom), AttributeEnum.Coin);
        BigInteger fees = 0, percent = 0;
        foreach (var room in Classrooms)
        {
            fees += Base(room, AttributeEnum.Coin) + forEach;
            percent += Percent(room, AttributeEnum.Coin);
        }
        return (fees, percent);
    }

    /// <summary>
    /// Who has had a lesson may find honour on the way, and the school gets it twice: at once, and from the ground. Modesty, the only
    /// chance that is better small, makes it walk past.
    /// </summary>
    BigInteger Walk(BuildingItem? building, IReadOnlyList<BaseRole> students)
    {
        if (students is not [{ RoleInfo.IsClass: true } student, ..])
        {
            DebugMgr.Instance.Log("小人参数错误");
            return 0;
        }
        SetOff(CastTrigger.EndWork, student);
        if (building != null) SetOff(CastTrigger.EndWork, building);
        if (DB.HonorInfoTable.FindByScenesAndHonorLevel(scene.ID, User.HonorLv) is { } level)
        {
            int ofLevels = AttributeInfo.IdOf(AttributeEnum.MoveHonor, AttributeScope.Everybody);
            var modesty = scene.GlobalData[(int)AttributeEnum.MoveHonor] + level.addition.GetValueOrDefault(ofLevels) +
                Added(school, AttributeEnum.MoveHonor) + Added(student, AttributeEnum.MoveHonor);
            if (Happens(modesty) == 0)
            {
                if (building != null || Classrooms.Count > 0) student.Drop(Currency.Honor, level.RandomHonor);
                User.Honor += level.RandomHonor;
                Takings.Instance.Book(Currency.Honor, level.RandomHonor, null);
            }
        }
        return Done();
    }

    /// <summary>Gone before the farewell.</summary>
    static BigInteger Leave(BaseRole student)
    {
        if (!student.RoleInfo.PassExam) User.RoleNumber--;            // else the next one has come in for it
        ManagementDataMgr.Instance.SetData(Figure.Left, 1);
        return 0;
    }
}
