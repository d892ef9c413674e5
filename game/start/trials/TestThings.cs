using Game.Characters;
using Game.Framework;
using Game.Traits;
using Game.World;

namespace Game.Start;

/// <summary>Something that takes part in a trial, as the line of the scene's file says. It is made anew for each.</summary>
public abstract class TestThing : Component
{
    public int Uid { get; protected set; }

    protected void Say(string words) => Node.GetBelow<DText>()!.Words = words;
}

public sealed class BuildDataTest : TestThing
{
    public BuildingType BuildingType { get; set; } = BuildingType.BaseClassRoom;
    public int BuildingLv { get; set; } = 1;

    /// <summary>Its first corner.</summary>
    public Vector2 Site { get; set; }

    public BuildingItem? BuildingItem { get; private set; }

    public BuildingItem Init(int id)
    {
        BuildingItem?.DeleteBuilding();
        var row = DB.BuildingsInfoTable.FindByBuildingType(BuildingType)!;
        var data = UserInfo.ParseBuildingInfoToData(row);
        Uid = id;
        data.Id = id;
        data.Lv = BuildingLv;
        data.Pos.X = (int)Site.X;
        data.Pos.Y = (int)Site.Y;
        BuildingItem = Ground.Open.CreateBuild(data, BuildingState.built);
        BuildingItem.AfterGenerate();
        Say($"{row.Name}, level {BuildingLv}");
        return BuildingItem;
    }
}

/// <summary>Somebody who stands there and waits.</summary>
public abstract class PersonDataTest<T> : TestThing where T : Role
{
    T? role;

    public Vector2 Site { get; set; }

    public T Init(int id)
    {
        if (role != null) RoleManager.Instance.Remove(role);
        role = Make(id);
        role.PutAt(new(Site.X, 0, Site.Y), -Vector3.UnitZ);
        Uid = role.GetUid();
        return role;
    }

    protected abstract T Make(int id);
}

public sealed class StudentDataTest : PersonDataTest<StudentRole>
{
    /// <summary>A row of StudentInfo.</summary>
    public int TaleId { get; set; } = 1;

    protected override StudentRole Make(int id)
    {
        var student = RoleManager.Instance.CreateRole(TaleId)!;       // numbers its students itself
        Say(student.Info.StudentName);
        return student;
    }
}

/// <summary>A master who knows every skill that its kind may have.</summary>
public sealed class MasterDataTest : PersonDataTest<AbilityMaster>
{
    /// <summary>A row of MasterInfo. Without one somebody else comes to each trial.</summary>
    public int TableID { get; set; }

    /// <summary>What whoever comes teaches.</summary>
    public ClassType Profession { get; set; } = ClassType.Base;

    /// <summary>Stamina.</summary>
    public int Hp { get; set; } = 100;

    protected override AbilityMaster Make(int id)
    {
        var row = DB.MasterInfoTable.FindByID(TableID) ?? Draw();
        var record = new RoleLocalData
        {
            Id = id, TableId = (uint)row.ID, Quality = (uint)row.Rare, Name = RoleManager.Instance.GetRoleName(row.FirstName, row.LastName),
            SkillList = { row.RandomSkills.Keys },
        };
        foreach (var (talent, range) in row.Random) record.AddTalent(talent, RoleManager.Roll(range));
        var master = RoleManager.Instance.CreateRole(record)!;
        master.HP = Hp;
        Say($"{record.Name}, stamina {Hp}");
        return master;
    }

    /// <summary>Rare ones seldom come. Graduates don't: they have no names of their own.</summary>
    MasterInfo Draw()
    {
        int rarity = RandomMgr.Instance.Draw(GlobalSetting.Rare_Weight);
        MasterInfo[] known = [.. DB.MasterInfoTable.All
            .Where(row => row.Type != MasterPool.Graduate && row.Rare == rarity && row.Profession == Profession)];
        return known[RandomMgr.Instance.Next(known.Length)];
    }
}
