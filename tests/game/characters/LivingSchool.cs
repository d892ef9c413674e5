using Engine;
using Game.Characters;
using Game.Core;
using Game.Data;
using Game.Economy;
using Game.World;

namespace Tests.Game.Characters;

/// <summary>A large school on the land of the first one, with everybody's minds and nobody's body.</summary>
public sealed class LivingSchool : IDisposable
{
    readonly App app;
    bool hasLeft;

    /// <param name="wanted">So many buildings, as long as there is room.</param>
    /// <param name="masters">Hired besides the first two.</param>
    public LivingSchool(int wanted = 30, int masters = 12, int seed = 7, string? folder = null)
    {
        Folder = folder ?? Directory.CreateTempSubdirectory("lanterns").FullName;
        app = new(new Almanac { SaveFolder = Folder, Random = new(seed) });
        Land.PutUp();
        Begin(TableManager.Instance, User);
        var (school, isNew) = (User.SceneData, folder == null);
        if (isNew) (school.GroudLv, school.UserAnnounceLv, User.ShareData.TitleId) = (4, 6, 9);
        Begin(MapMgr.Instance, BuildingSkills.Instance, Newcomers.Instance, BuildingMgr.Instance, GameManager.Instance);
        if (isNew) Build(wanted);
        Begin(GameDataMgr.Instance, ManagementDataMgr.Instance, RoleManager.Instance, AbilityMasterMgr.Instance, MoneyMgr.Instance, Passers.Instance);
        if (isNew)
            for (int i = 0; i < masters; i++) Hire();
    }

    public string Folder { get; }
    public static RoleManager People => RoleManager.Instance;
    public static IReadOnlyList<BuildingItem> Buildings => BuildingMgr.Instance.All;

    static void Begin(params IMgr[] managers)
    {
        foreach (var manager in managers) manager.Init();
    }

    /// <summary>Somebody new comes to teach, if there is a bed.</summary>
    public static void Hire()
    {
        var masters = AbilityMasterMgr.Instance;
        User.Coin = 1_000_000_000;
        TestGame.Unlock(UnlockSystemEnum.MasterSys);
        masters.RefreshMasters();
        if (masters.WaitAMList.FirstOrDefault(record => record.State == UnitState.Free) is { } candidate) masters.HireMaster(candidate);
    }

    static void Build(int wanted)
    {
        var kinds = DB.BuildingsInfoTable.All.Where(row => row.BuildingType == BuildingType.Lounge ||
            row.FunctionType is FunctionType.Teaching or FunctionType.Special or FunctionType.Playful).ToArray();
        for (int i = 0, misses = 0; Buildings.Count < wanted && misses < kinds.Length; i++)
            misses = Put(kinds[i % kinds.Length]) ? 0 : misses + 1;
    }

    public static bool Put(BuildingsInfo row)
    {
        if (FindPlace(new(row)) is not var (x, y, rotate)) return false;
        var data = UserInfo.ParseBuildingInfoToData(row);
        (data.Pos.X, data.Pos.Y, data.Rotate) = (x, y, rotate);
        if (row.BuildingType == BuildingType.Lounge) data.Lv = 4;     // with a bed for everybody
        SaveExtention.CreateBuild(data);
        Ground.Open.CreateBuild(data, BuildingState.built).AfterGenerate();
        return true;
    }

    /// <summary>Somewhere where it may stand, with its door towards the player if that can be.</summary>
    public static (int X, int Y, int Rotate)? FindPlace(Footing footing, int first = 0)
    {
        for (int i = 0; i < 15 * 15 * 4; i++)
        {
            int at = (first + i) % (15 * 15 * 4), x = at / 15 % 15 * Footing.Step, y = at % 15 * Footing.Step, rotate = (at / 225 + 2) % 4 + 1;
            if (footing.IsFreeAt(new(x, y), rotate)) return (x, y, rotate);
        }
        return null;
    }

    public void Pass(double seconds, float frame = 1 / 8f) => app.Pass(seconds, frame);

    /// <summary>The player leaves. What is on disk stays.</summary>
    public void Leave()
    {
        if (hasLeft) return;
        hasLeft = true;
        User.Close();
        app.Dispose();
    }

    public void Dispose()
    {
        Leave();
        Directory.Delete(Folder, true);
    }
}
