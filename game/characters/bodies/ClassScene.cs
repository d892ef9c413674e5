using Engine.Render;
using Game.Traits;
using Game.World;

namespace Game.Characters;

/// <summary>What is seen of a class: a timeline that everybody there plays, repeated or stretched to the time that it takes.</summary>
sealed class ClassScene(BuildingItem building) : Component
{
    const float Word = 2.2f;                          // seconds for which a bubble stays

    readonly List<RoleBody> players = [];
    readonly List<Node> effects = [];                 // that last as long as the scene
    Director director = null!;

    protected override void OnWake()
    {
        director = Node.Add<Director>();
        director.Stage = building.GoMesh;
        director.Said += said =>
        {
            if (Mood.IsInView(said.Who) && Talk.Instance.HasTheWord(Word)) Mood.Say(said.Who, said.Words, Word);
        };
        director.Stopped += Dismiss;
    }

    /// <summary>A class that was interrupted goes on where it was.</summary>
    public void Begin(float seconds, float left)
    {
        End();
        building.StartCountDown(left);
        var students = building.PointHandler.GetAllRoleData(BuildingPointType.roomStudent);
        var masters = building.PointHandler.GetAllRoleData(BuildingPointType.roomMaster);
        if (Choose(students.Count, masters.Count) is not { } row || DB.ActInfoTable.FindByID(row.ActID) is not { } act) return;
        director.Timeline = Timeline.Find(act.Resource);
        for (int i = 0; i < director.Timeline?.Tracks.Count; i++)
        {
            if (director.Timeline.Tracks[i].Name.Split('_') is not [var kind, var text] || !int.TryParse(text, out int number)) continue;
            if (kind == "Effect" && EffectMgr.Instance.ShowEffectById(number, building.GoCenter, default) is { } effect)
            {
                director.Bind(i, effect);
                if (DB.EffectInfoTable.FindByID(number) is { Lifetime: < 0 }) effects.Add(effect);
            }
            var people = kind switch { "学生" => students, "武师" => masters, _ => [] };
            if (number < 1 || number > people.Count || people[number - 1] is not BaseRole { Body: RoleBody body } role) continue;
            if (role.SeatClip == "Sit" && building.Record.FunctionType == FunctionType.Exam) continue;      // those on the benches watch
            director.Bind(i, body.Node);
            body.IsOnStage = true;
            players.Add(body);
        }
        if (director.Timeline is not { Duration: > 0 } timeline) return;
        director.Loops = row.IsLoop > 0;
        director.Speed = director.Loops ? 1 : timeline.Duration / seconds;
        director.Play(director.Loops ? (seconds - left) % timeline.Duration : timeline.Duration * (1 - left / seconds));
    }

    public void End()
    {
        building.CloseCountDown();
        director.Stop();
    }

    /// <summary>One of the scenes of the building that so many people can play.</summary>
    TimelineInfo? Choose(int students, int masters)
    {
        var rows = DB.TimelineInfoTable.FindByGroupID(building.Record.WorkTimeline).Where(row =>
            students >= row.MinStudentNum && students <= row.MaxStudentNum && masters >= row.MinMasterNum && masters <= row.MaxMasterNum).ToArray();
        int draw = App.Surroundings.Random.Next(Math.Max(1, rows.Sum(row => row.Rate)));
        return Array.Find(rows, row => (draw -= row.Rate) < 0);
    }

    void Dismiss()
    {
        foreach (var body in players)
        {
            body.IsOnStage = false;
            if (body.Node.Get<Person>() is { } person) (person.Holds, person.Speed) = ("", 1);
        }
        players.Clear();
        foreach (var effect in effects) EffectMgr.Instance.Recycle(effect);
        effects.Clear();
    }
}
