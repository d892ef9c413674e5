using Game.Characters;
using Game.World;

namespace Game.Economy;

// At the farewell: the last gifts, and who would rather stay and teach.
public sealed partial class GameDataMgr
{
    /// <summary>1 if the graduate stays.</summary>
    BigInteger Graduate(BuildingItem building, IReadOnlyList<BaseRole> students, IReadOnlyList<BaseRole>? masters)
    {
        if (students.Count > 1) DebugMgr.Instance.Log("毕业结算学员人数错误");
        var student = (StudentRole)students[0];
        var coins = FarewellGift(student, masters);
        var honour = Reckon(AttributeEnum.FinishHonor, CastTrigger.Finish, students, masters, building, school);
        student.Drop(Currency.Coin, coins, building);
        student.Drop(Currency.Honor, honour, building);
        User.FinishRoleNumber++;
        ManagementDataMgr.Instance.SetData(Figure.Finished, 1);
        GameEventMgr.Instance.CallGameEvent(GameEventEnum.Graduation, 1, student.GetConfigId());
        student.Drop(Currency.Medal, Medals(students, masters), building);
        student.BePulledBuilds.Clear();               // on the last way every shop may tempt once more
        Passers.Instance.Forget(student);
        return Stays(student, masters);
    }

    /// <summary>As much as the enrolment, without what the student brought. Whoever sets off a skill for it counts once more.</summary>
    BigInteger FarewellGift(BaseRole student, IReadOnlyList<BaseRole>? masters)
    {
        BigInteger percent = 0, added = 0;
        Count(student);
        for (int i = 0; i < masters?.Count; i++) Count(masters[i]);
        return Done(Total(FeesOfAllClassrooms().Fees,
            percent + Percent(student, AttributeEnum.FinishMoney) + Percent(school, AttributeEnum.FinishMoney),
            added + Added(student, AttributeEnum.FinishMoney) + Added(school, AttributeEnum.FinishMoney)));

        void Count(BaseRole person)
        {
            foreach (var skill in person.AllSkill)
            {
                if (skill.Record.CastTrigger != CastTrigger.Finish || !SetOff(skill)) continue;
                percent += Percent(person, AttributeEnum.FinishMoney);
                added += Added(person, AttributeEnum.FinishMoney);
            }
        }
    }

    BigInteger Medals(IReadOnlyList<BaseRole> students, IReadOnlyList<BaseRole>? masters)
    {
        SetOff(CastTrigger.Finish, students);
        SetOff(CastTrigger.Finish, masters);
        return Done(Total(Base(students, AttributeEnum.Medal) + Base(school, AttributeEnum.Medal) + Income.Instance.MedalsOfSchool,
            Percent(students, AttributeEnum.Medal) + Percent(masters, AttributeEnum.Medal) + Percent(school, AttributeEnum.Medal),
            Added(students, AttributeEnum.Medal) + Added(masters, AttributeEnum.Medal) + Added(school, AttributeEnum.Medal)));
    }

    BigInteger Stays(StudentRole student, IReadOnlyList<BaseRole>? masters)
    {
        SetOff(CastTrigger.Finish, masters);
        SetOff(CastTrigger.Finish, student);
        var chance = scene.GlobalData[(int)AttributeEnum.MasterPercent] + Base(school, AttributeEnum.MasterPercent) +
            Added(masters, AttributeEnum.MasterPercent) + Added(student, AttributeEnum.MasterPercent);
        Done();
        return Happens(chance) == 1 && AbilityMasterMgr.Instance.GetMaster(student) ? 1 : 0;
    }
}
