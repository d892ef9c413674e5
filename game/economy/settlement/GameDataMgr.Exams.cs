using Game.Characters;
using Game.Traits;

namespace Game.Economy;

// Who may sit the exam, and who passes.
public sealed partial class GameDataMgr
{
    /// <summary>Ready is who has full marks, or a multiple of them, in what can be taught. A second exam may ask for more.</summary>
    static BigInteger IsReadyForExam(StudentRole student)
    {
        BigInteger marks = 0;
        int talents = 0;
        foreach (var (talent, value) in student.RoleInfo.AllTalents())
        {
            if (!student.Info.FullParam.TryGetValue(talent, out var full) || full.IsZero) continue;
            marks += value / full;
            talents++;
        }
        if (talents == 0) return 0;
        int exam = Math.Clamp(student.AssessmentTimes, 0, student.Info.TestPoint.Count - 1);
        return marks / talents * Share >= student.Info.TestPoint[exam] ? 1 : 0;
    }

    /// <summary>The chance is the share of full marks over everything that is examined. What nobody teaches counts as nothing.</summary>
    BigInteger PassesExam(StudentRole student)
    {
        SetOff(CastTrigger.Assessment, student);
        student.AssessmentTimes++;
        int subjects = 0;
        foreach (var full in student.Info.FullParam.Values)
            if (!full.IsZero) subjects++;
        BigInteger marks = 0;
        foreach (var (talent, value) in student.RoleInfo.AllTalents())
        {
            if (student.Info.FullParam.TryGetValue(talent, out var full) && !full.IsZero) marks += value * Share / full;
            else DebugMgr.Instance.Log($"学员考核通过概率结算错误,属性ID：{talent}");
        }
        var chance = subjects == 0 ? 0 : marks * Share / subjects + Base(school, AttributeEnum.AssessmentPercent) +
            Base(student, AttributeEnum.AssessmentPercent);
        Done();
        if (Happens(chance / Share) == 0) return 0;
        User.RoleNumber--;                            // the next one may come in for it
        return 1;
    }
}
