using System.Numerics;

namespace Game.Traits;

/// <summary>The numbers that steer the school.</summary>
public enum AttributeEnum
{
    Coin = 1, Honor, CreateRoleSpeed, Physical, Bone, Power, ShenFa, WorkTime, MasterPhysical, WaitTime, ShoppingMoney, StudyHonor,
    MasterMoney, WorkMoney, SuperArmor, Stilling, Medal, ShoppingTime, ShoppingHonor, FinishMoney = 21, FinishHonor, BuildRadius,
    Evaluation = 99, EnterPercent = 101, AssessmentPercent, ShoppingPercent, MasterPercent, MoveHonor, BuildPullPercent,
    BehaviorInteractive, WX_Base = 1000, WX_Physical = 1100, WX_Physical_Sub1, WX_Physical_Sub2, WX_Physical_Sub3, WX_Weapon = 1200,
    WX_Weapon_Sub1, WX_Weapon_Sub2, WX_Weapon_Sub3, WX_KungFu = 1300, WX_KungFu_Sunb1, WX_KungFu_Sunb2, WX_KungFu_Sunb3, Max,
}

/// <summary>The parts of an attribute; the value is base * (1 + percent) + add. Percentages count in ten-thousandths.</summary>
public enum AttributeDataType { BaseValue, PercentValue, AddValue }

/// <summary>Something whose attributes can be read: a person, a building, or what holds for everybody.</summary>
public interface IAttributes
{
    BigInteger GetAttriButeData(AttributeEnum attribute, AttributeDataType part);
}

/// <summary>Whoever has attributes of its own: people and buildings.</summary>
public interface IAttribute : IAttributes
{
    int GetAttriEntityId();

    /// <summary>Builds them anew from what the holder is.</summary>
    void AttributeInit();

    /// <summary>See <see cref="AttributeData.SetAttriButeData"/>.</summary>
    void SetAttriButeData(int dataEnum, int dataType, int calculateType, BigInteger value);
}
