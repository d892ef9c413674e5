using System.Numerics;
using Game.Data;

namespace Game.Core;

// What comes in each minute, as the screens and the time away reckon it.
public sealed partial class UserInfo
{
    /// <summary>Students who arrive in a minute.</summary>
    public float RoleBornSecond { get; private set; }

    public BigInteger GetMoneySpeed
    {
        get => SceneData.GetMoneySpeed.ToBigInteger();
        set { SceneData.GetMoneySpeed = value.ToByteString(); Save(); }
    }

    public BigInteger GetHonorSpeed
    {
        get => SceneData.GetHonorSpeed.ToBigInteger();
        set { SceneData.GetHonorSpeed = value.ToByteString(); Save(); }
    }

    public BigInteger GetMedalSpeed
    {
        get => SceneData.GetMedalSpeed.ToBigInteger();
        set { SceneData.GetMedalSpeed = value.ToByteString(); Save(); }
    }

    public float GetStudentSpeed
    {
        get => SceneData.GetStudentSpeed;
        set { SceneData.GetStudentSpeed = value; Save(); }
    }

    /// <summary>Recruitment has reached a new level.</summary>
    public void SaveUnLockAnnounceInfo()
    {
        Save();
        RefreshAnnounceData();
        OnRoleSpeedUpdate?.Invoke();
    }

    /// <summary>Every recruitment level adds its waves, each of an average size.</summary>
    void RefreshAnnounceData()
    {
        RoleBornSecond = 0;
        foreach (var row in DB.AnnounceInfoTable.All)
        {
            if (row.Level > SceneData.UserAnnounceLv) break;
            int weights = row.WaveNum.Values.Sum(), students = row.WaveNum.Sum(wave => wave.Key * wave.Value);
            if (weights > 0) RoleBornSecond += row.StudentRefresh * students / weights;
        }
    }
}
