using Game.World;

namespace Game.Characters;

/// <summary>A step on somebody's way of which the school asks a number: a chance, a time, an income.</summary>
public enum CountType
{
    Born, GetBuild, Line, Enter, StartWork, GetPhy, EndWork, StartShopping, Shopping, Assessment, AssessmentUnPass,
    GetToAssessmentPrecent, BeforeAssessment, BeforeFinish, Rest, Finish, Out, MasterWages, Move,
}

/// <summary>
/// Reckons what each step brings, takes and lasts, and books it. People and buildings ask <see cref="RoleManager.Settlement"/>.
/// </summary>
public interface ISettlement
{
    BigInteger Computer(CountType type, BuildingItem? building, IReadOnlyList<BaseRole>? students, IReadOnlyList<BaseRole>? masters);
}
