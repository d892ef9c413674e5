namespace Game.Economy;

// Special masters are gifts. Each belongs to the player and not to a school, and goes where it is called.
public sealed partial class AbilityMasterMgr
{
    const int Nowhere = -1;

    /// <summary>A special master has been called, or let go.</summary>
    public event Action? SpecialMasterRefrshEvent;

    /// <summary>Those of all schools: first who is elsewhere, the newest of them at the top.</summary>
    public static IEnumerable<RoleLocalData> SpecialMasters => User.UserData.SceneMap.Values.SelectMany(school => school.RoleLocalList)
        .Where(record => record.TchType == TeacherType.SpecialMaster)
        .OrderBy(InCurrScene).ThenByDescending(record => record.CreateTime);

    /// <summary>It teaches where the player is.</summary>
    public static bool InCurrScene(RoleLocalData special) => special.MasterScene == User.ShareData.Scene;

    /// <summary>Gives the player a master (MasterInfo), who begins here.</summary>
    public Refusal? GiveMaster(int id)
    {
        if (MayCome() is { } refusal) return refusal;
        var gift = Join(SetMasterInfo(DB.MasterInfoTable.FindByID(id)!, TeacherType.SpecialMaster));
        gift.RoleInfo.HideNew = false;                // until the player has looked at them
        SpecialMasterRefrshEvent.Tell();
        return null;
    }

    /// <summary>Calls one from wherever it is.</summary>
    public Refusal? HireSpecialMaster(RoleLocalData record)
    {
        if (InCurrScene(record)) return null;
        if (MayCome() is { } refusal) return refusal;
        foreach (var school in User.UserData.SceneMap.Values) school.RoleLocalList.Remove(record);
        Join(record);
        record.State = UnitState.Wait;
        SpecialMasterRefrshEvent.Tell();
        return null;
    }
}
