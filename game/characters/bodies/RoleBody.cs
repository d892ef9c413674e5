using Engine.Render;
using Game.World;

namespace Game.Characters;

/// <summary>Somebody to be seen: stands where its <see cref="BaseRole"/> is, and shows what that does.</summary>
sealed class RoleBody(Role role, Person person) : Component, IBody, IFrame, ITouch
{
    const float Turning = 10;                         // the part of a turn made in a short while, as a rate per second
    const float Yielding = 3;                         // the same for a step aside
    const float Running = 3.01f;                      // cells a second, for somebody of usual swiftness
    const float Fidget = 7;                           // seconds until somebody who waits does something else

    static readonly string[] waiting = ["Wait1", "Idle", "Wait2", "Whistle", "Chat2", "Read"];

    static readonly Colour towel = new(250, 246, 236);
    const float Learning = 1.6f, Tiring = 2;          // seconds

    readonly List<(Node Effect, int Group, bool IsLasting)> effects = [];
    RoleTopUI? top;
    readonly float lane = 0.1f + role.GetUid() % 9 * 0.05f;      // cells to the right
    readonly Vector3 spot = Spot(role.GetUid());
    Vector3 aside, before;
    bool isWalking;
    Routine? talk;
    Node? dust;
    int shownGroup, shownAct;
    string act = "";
    bool isSceneDrawn;                                // the scene in which it plays was drawn as its movement, and ends with that

    /// <summary>Plays in a scene, which moves it.</summary>
    public bool IsOnStage { get; set; }

    static Random Random => App.Surroundings.Random;

    protected override void OnWake()
    {
        role.Body = this;
        bool isStudent = role.RoleType == RoleType.Student;
        Node.Layer = "Role";
        Node.Tag = isStudent ? "StudentRole" : "TeacherRole";
        Node.Scale = new(isStudent ? 1 : 1.35f);
        person.Time = 5 * Random.NextSingle();
        person.Lag = 0.15f * Random.NextSingle();
        Node.Add(person);
        Node.Add(new Collider { Centre = new(0, 0.8f, 0), Size = new(0.8f, 1.6f, 0.8f), IsRound = true });
        Node.WorldPosition = role.Position;
        Node.Yaw = Heading;
    }

    float Heading => MathF.Atan2(role.Forward.X, role.Forward.Z) * 180 / MathF.PI;

    public void Frame()
    {
        ShowEffects(!GameManager.Instance.IsLayoutEditor);
        if (isSceneDrawn && WantsAnother) Node.Get<Director>()!.Stop();
        if (IsOnStage) return;
        KeepRight();
        var now = role.Position;
        isWalking = role.Pace > 0 && now != before;
        before = now;
        var place = before + aside;
        if (Node.WorldPosition != place) Node.WorldPosition = place;
        float turn = Heading - Node.Yaw;
        turn -= 360 * MathF.Round(turn / 360);
        if (MathF.Abs(turn) > 0.1f) Node.Yaw += turn * (1 - MathF.Exp(-Turning * App.Time.Delta));
        person.Robe = role is { SeatClip: "Sit", House.Record.BuildingType: BuildingType.Bathhouse } ? towel : null;
        string clip = Clip();
        if (!IsOnStage) person.Play(clip);            // else a scene has just been drawn
        RaiseDust(person.Clip == "Run");
    }

    /// <summary>Not while the school is rearranged: nobody can be cheered up then.</summary>
    void ShowEffects(bool show)
    {
        foreach (var (effect, _, _) in effects)
            if (effect.Active != show) effect.Active = show;
    }

    /// <summary>At the feet of whoever runs.</summary>
    void RaiseDust(bool runs)
    {
        if (runs == (dust != null)) return;
        if (dust != null) EffectMgr.Instance.Recycle(dust);
        dust = runs ? EffectMgr.Instance.ShowEffect("dust", Node, default, -1) : null;
    }

    /// <summary>Where somebody stands who shares a place with others: one of seven spots on a spiral, which keeps them apart.</summary>
    static Vector3 Spot(int number)
    {
        const int around = 7;
        int seed = number % around;
        var (sin, cos) = MathF.SinCos(seed * 2.4f);
        return new Vector3(sin, 0, cos) * (0.6f * MathF.Sqrt((seed + 0.5f) / around));
    }

    /// <summary>Everybody walks a little beside the way, so that people pass each other and nobody hides in somebody else.</summary>
    void KeepRight()
    {
        var wanted = Vector3.Zero;
        if (role.Pace > 0 && role.House == null)
        {
            var ahead = role.Forward;
            wanted = new Vector3(-ahead.Z, 0, ahead.X) * lane;
        }
        else if (role.SeatClip == "Sleep" && act is not ("Halflie" or "Sleep" or "Eat" or "Chess"))
            wanted = 1.5f * role.Forward - 0.4f * Vector3.UnitY;                       // before the bed, not on it
        else if (role.Seat == null && role.House == null) wanted = spot;
        if (aside != wanted) aside = Vector3.DistanceSquared(aside, wanted) < 0.0001f ? wanted
            : Vector3.Lerp(aside, wanted, 1 - MathF.Exp(-Yielding * App.Time.Delta));
    }

    /// <summary>Its mind wants another movement than the one that was drawn last.</summary>
    bool WantsAnother => role.ActGroup != shownGroup || role.Acts != shownAct;

    string Clip()
    {
        // nobody stands on benches, in tubs or on cushions, whatever else one would do there
        if (role.RoleType == RoleType.Student && role.SeatClip is "Sit" or "Eat") return role.SeatClip;
        if (WantsAnother)
        {
            (shownGroup, shownAct) = (role.ActGroup, role.Acts);
            var drawn = Draw(shownGroup);
            if (drawn is { Categories: 1 }) PlayScene(drawn);
            isSceneDrawn = IsOnStage;
            act = isSceneDrawn ? "" : drawn?.Resource ?? "";
        }
        if (role.SeatClip == "Eat" && act is ("Halflie" or "Sleep")) return "Sit";
        if (act != "") return act;
        if (isWalking) return role.Pace > Running * role.Swiftness ? "Run" : "Walk";
        return waiting[(role.GetUid() + (int)(App.Time.Now / Fidget)) % waiting.Length];
    }

    /// <summary>A movement or a scene out of a group. Some are only for a certain seat.</summary>
    ActInfo? Draw(int group)
    {
        int seat = role.Seat is var (building, type) ? building.PointHandler.GetIndexOfPoint(type, role) : 0;
        var rows = DB.ActGroupInfoTable.FindByGroupID(group);
        int draw = Random.Next(Math.Max(100, rows.Where(Fits).Sum(row => row.Rate)));
        foreach (var row in rows)
            if (Fits(row) && (draw -= row.Rate) < 0) return DB.ActInfoTable.FindByID(row.ActID);
        return null;

        bool Fits(ActGroupInfo row) => row.Point == 0 || row.Point == seat;
    }

    // ---- what its mind tells ----

    public void Say(int dialogGroup)
    {
        talk?.Stop();
        if (dialogGroup > 0 && Talk.Instance.Draw(dialogGroup) is { } line) talk = Run(Later(line));
    }

    IEnumerator<Wait> Later(DialogInfo line)
    {
        yield return Wait.Seconds(Random.Next(line.RandomStartTime, line.RandomEndTime + 1) / 1000f);
        if (Mood.IsInView(Node) && Talk.Instance.HasTheWord(line.Time / 1000f)) Mood.Say(Node, line.TalkID, line.Time / 1000f);
    }

    public void ShowEffect(EffectInfo effect, float seconds, float delay, bool onPerson)
    {
        if (delay > 0)
        {
            ClockMgr.Instance.After(delay, () => { if (Node.Exists) ShowEffect(effect, seconds, 0, onPerson); });
            return;
        }
        if (effect.EffectGroup != 0) PutOut(other => other.Group == effect.EffectGroup);
        var offset = effect.Offset is [var x, var y, var z] ? new Vector3(x, y, z) : default;
        Node shown = null!;
        shown = EffectMgr.Instance.ShowEffect(effect.Resource, onPerson ? Node : Node.Parent!, onPerson ? offset : Node.Position + offset, seconds,
            () => effects.RemoveAll(other => other.Effect == shown));
        effects.Add((shown, effect.EffectGroup, seconds < 0));
        if (effect.ReactionID.Length > 0) shown.GetOrAdd<RoleInteractive>().Role = role;
    }

    /// <summary>From now on it may be somebody else's.</summary>
    public void PutOut(Node effect) => PutOut(other => other.Effect == effect);

    public void ClearEffects() => PutOut(effect => effect.IsLasting);

    void PutOut(Predicate<(Node Effect, int Group, bool IsLasting)> which)
    {
        foreach (var (effect, _, _) in effects.FindAll(which)) EffectMgr.Instance.Recycle(effect);
        effects.RemoveAll(which);
    }

    public void PlayScene(ActInfo scene)
    {
        var director = Node.Get<Director>() ?? AddDirector();
        director.Timeline = Timeline.Find(scene.Resource);
        director.Loops = scene.Lifetime < 0;
        for (int i = 0; i < director.Timeline?.Tracks.Count; i++) director.Bind(i, Node);
        director.Play();
        IsOnStage = director.IsPlaying;
    }

    Director AddDirector()
    {
        var director = Node.Add<Director>();
        director.Stopped += () =>
        {
            IsOnStage = isSceneDrawn = false;
            person.Holds = "";
        };
        return director;
    }

    // ---- over its head ----

    public void ShowExp(BigInteger value, BigInteger gain)
    {
        if (role is not StudentRole { Info.FullParam.Values: var full } || full.Count == 0 || gain <= 0) return;
        float most = (float)full.Max();
        Top().Run("gold", (float)value / most, (float)(value + gain) / most, Learning, (int)BigInteger.Min(gain, int.MaxValue));
    }

    public void ShowCost(int stamina) => ShowStamina(role.HP + stamina, role.HP, Tiring);

    public void ShowRest(int gain, float seconds) => ShowStamina(role.HP, Math.Min(role.HP + gain, role.MaxHP), seconds);

    public void ShowProgress(float seconds, string icon) => Top().Run("blue", 0, 1, seconds, icon: icon);

    public void ShowCountDown(float seconds) =>
        Top().ShowCountDown(seconds, effects.Find(shown => shown.Effect.Get<RoleInteractive>() != null).Effect);

    public void CloseCountDown() => top?.Node.Remove();

    void ShowStamina(int from, int to, float seconds) => Top().Run("green", (float)from / role.MaxHP, (float)to / role.MaxHP, seconds);

    RoleTopUI Top() => top is { Node.Exists: true } ? top : top = RoleTopUI.Over(Node);

    public void GetTouchOrder(ReactionInfo info)
    {
        if (GameManager.Instance.IsLayoutEditor || !info.Commands().Contains("1")) return;
        Mood.Show(Node, "happy", 2);
        Dispatcher.Instance.Dispatch(RoleNews.Tapped, role);
    }

    protected override void OnRemove()
    {
        ClearEffects();
        RaiseDust(false);
        top?.Node.Remove();
    }
}
