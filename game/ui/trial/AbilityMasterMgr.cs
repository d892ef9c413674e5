// A stand-in for the masters, just enough to lay out their screens.
using System.Numerics;
using Engine;
using Game.Core;
using Game.Data;

namespace Game.Economy;

public sealed class Candidate
{
    public required MasterInfo Row;
    public required TeacherType Kind;
    public required int[] Gains, Skills;
    public required string Name;
    public bool Hired;
    public int Stamina = 100;
    public string Place = "";
}

public sealed class AbilityMasterMgr : Mgr<AbilityMasterMgr>
{
    public readonly List<Candidate> Waiting = [], Hired = [];
    public int MaxCount = 8;
    public event Action? Changed;

    public void Hire(Candidate who)
    {
        who.Hired = true;
        who.Place = $"[green]{DB.LanguageTable.GetLangText("Master_State_Working")}[/] Hall of First Steps";
        who.Stamina = 100 - 13 * Hired.Count;
        Hired.Add(who);
    }

    public void Fire(Candidate who)
    {
        Hired.Remove(who);
        Changed?.Invoke();
    }

    static MemoryDatabase DB => TableManager.Instance.DB;

    public Candidate Roll(MasterInfo row, TeacherType kind)
    {
        var random = App.Surroundings.Random;
        string Text(int id) => DB.LanguageTable.FindByID(id)?.Value ?? "";
        return new()
        {
            Row = row, Kind = kind,
            Gains = row.Random.Count == 0 ? [41, 38, 44] : [.. row.Random.OrderBy(r => r.Key).Select(r => random.Next(int.Parse(r.Value.Split('|')[0]), int.Parse(r.Value.Split('|')[1])))],
            Skills = [.. row.RandomSkills.Keys.OrderBy(_ => random.Next()).Take(row.SkillNum)],
            Name = kind == TeacherType.StudentToMaster ? "Bai Lotus" : Text(row.FirstName) + Text(row.LastName),
        };
    }

    public void Draw(TeacherType kind, int type, int count)
    {
        var rows = DB.MasterInfoTable.All.Where(r => r.Type == type).OrderBy(_ => App.Surroundings.Random.Next()).Take(count);
        foreach (var row in rows) Waiting.Add(Roll(row, kind));
    }

    public void DrawAll()
    {
        Waiting.Clear();
        Draw(TeacherType.StudentToMaster, 3, 1);
        Draw(TeacherType.NormalMaster, 2, 3);
        Draw(TeacherType.DefaultMaster, 1, 1);
    }
}
