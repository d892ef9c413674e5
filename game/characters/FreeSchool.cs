using System.Numerics;
using Game.Core;
using Game.Data;
using Game.Traits;
using Game.World;

namespace Game.Characters;

/// <summary>A school without money: half of those who come stay, and after three lessons everybody passes the exam.</summary>
public sealed class FreeSchool : ISettlement
{
    const int Lessons = 3;

    readonly Dictionary<BaseRole, int> learnt = [];

    public BigInteger Computer(CountType type, BuildingItem? building, IReadOnlyList<BaseRole>? students, IReadOnlyList<BaseRole>? masters)
    {
        var user = UserInfo.Instance;
        switch (type)
        {
            case CountType.Born: return RandomMgr.Instance.Next(2);
            case CountType.GetBuild: return 2000;
            case CountType.Line: return 60;
            case CountType.Enter: user.RoleNumber++; return 0;
            case CountType.StartWork: return Base(AttributeEnum.WorkTime);
            case CountType.StartShopping: return Base(AttributeEnum.ShoppingTime);
            case CountType.GetPhy or CountType.Rest: return Base(AttributeEnum.MasterPhysical);
            case CountType.EndWork:
                foreach (var student in students!) learnt[student] = learnt.GetValueOrDefault(student) + 1;
                return 0;
            case CountType.GetToAssessmentPrecent: return learnt.GetValueOrDefault(students![0]) >= Lessons ? 1 : 0;
            case CountType.Assessment: user.RoleNumber--; return 1;
            case CountType.Finish: return RandomMgr.Instance.Next(20) == 0 ? 1 : 0;
            case CountType.Out:
                user.RoleNumber--;
                learnt.Remove(students![0]);
                return 0;
            default: return 0;
        }

        BigInteger Base(AttributeEnum attribute) => building?.GetAttriButeData(attribute, AttributeDataType.BaseValue) ?? 0;
    }
}
