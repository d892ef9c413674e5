using Game.Traits;
using Game.World;

namespace Game.Characters;

/// <summary>A student or a master.</summary>
public abstract class Role(RoleType type, RoleLocalData info) : BaseRole(type, info);

/// <summary>Somebody who came through the gate and perhaps stays to learn.</summary>
public sealed class StudentRole(RoleLocalData info, StudentInfo row) : Role(RoleType.Student, info)
{
    public StudentInfo Info => row;
}

/// <summary>What a master's state number means. In the last state they are on the way between the gate and the school.</summary>
public enum MasterState { idle = 1, prepare, working, endWorking, goReset, reset, free, ready, onGet }

/// <summary>Somebody whom the school pays to teach.</summary>
public sealed class AbilityMaster : Role
{
    public AbilityMaster(RoleLocalData record, MasterInfo row) : base(RoleType.Teacher, record)
    {
        Info = row;
        MaxHP = row.Phy;
        HP = MaxHP;
    }

    public MasterInfo Info { get; }

    /// <summary>What a building adds to each of its talents as long as it is near.</summary>
    public BigInteger[] WXSXBuff { get; } = new BigInteger[6];
    public MasterState GetMasterState() => (MasterState)State;

    /// <summary>Neither at work nor on the way to it, and not let go.</summary>
    internal bool HasTime => !RoleInfo.IsLevel && GetMasterState() is MasterState.idle or MasterState.free;

    /// <summary>The portrait, by which one knows them in the yard as well. Whoever studied here keeps the face.</summary>
    public static string FaceOf(RoleLocalData record) =>
        DB.StudentInfoTable.FindByID(record.StudentKind)?.MasterIcon ?? DB.MasterInfoTable.FindByID((int)record.TableId)!.Icon;

    /// <summary>A minute's pay.</summary>
    public BigInteger GetMasterWages() => WagesOf(Info);

    /// <summary>What somebody of a kind would want in a minute.</summary>
    public static BigInteger WagesOf(MasterInfo kind) =>
        kind.Wage + GlobalAttriBute.Instance.GlobalData.GetAttriButeData(AttributeEnum.MasterMoney, AttributeDataType.AddValue);

    /// <summary>The stamina that a class there takes.</summary>
    internal int CostOf(BuildingItem? building) =>
        (int)RoleManager.Instance.Settlement.Computer(CountType.GetPhy, building, null, me);
}
