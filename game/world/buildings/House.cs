using Engine.Render;

namespace Game.World;

/// <summary>
/// How a building looks. When it grows it stretches. Each investment brings a thing to one of its spots, and finer ones come with the next
/// star, for which a lantern hangs on the pole beside the door. Above the roof a sign tells that nobody more can queue.
/// </summary>
sealed class House : Component
{
    const float TowardsPlayer = 225;                  // degrees
    const float FirstLantern = 4.84f, NextLantern = 0.9f, Arm = 0.66f, Tilt = -24;
    const float StarSize = 0.72f;                     // small, as many houses have them
    const float Fall = 0.14f, Settling = 0.3f;        // seconds

    const string Lantern = "lantern";                 // a spot at the front desk
    const string Bed = "bed";                         // the last one of the masters' house

    /// <summary>Seconds until a new lantern burns: first the view flies there.</summary>
    public const float Lighting = 1.8f;

    const float Popping = 0.5f, Springing = 0.7f;     // seconds
    const float StarFall = 0.55f, Crouch = 0.14f;     // seconds until a new star is in its lantern, and in which the house gets ready

    static readonly Vector3 besideDoor = new(-2.3f, 0, -0.9f);

    BuildingItem building = null!;
    Node place = null!, roof = null!;
    Node? starPole, fullSign;
    IReadOnlyList<Spot> spots = [];
    Node?[] things = [];
    int beds;

    public Model Model { get; private set; } = null!;

    protected override void OnWake()
    {
        building = Node.GetAbove<BuildingItem>()!;
        place = Node.Find("PointList/Model/Pt1")!;
        roof = Node.Find("PointList/Model/Pt2")!;
        Node.Add<Audio_3DMgr>();
    }

    protected override void OnEnable() => User.News.OnTitleUpdate += Furnish;
    protected override void OnDisable() => User.News.OnTitleUpdate -= Furnish;

    /// <summary>A new level may bring a new look.</summary>
    public void Show(string model, Plan plan)
    {
        foreach (var thing in things) thing?.Remove();
        spots = plan.Spots;
        beds = plan.Seats.Count(seat => seat.Clip == "Sleep");
        things = new Node?[plan.Spots.Count];
        if (place.Children.Count > 0) place.Children[0].Remove();
        Model = new Node(model, place).Add(new Model(model));
    }

    /// <summary>It falls the last bit out of the hand and gives a little.</summary>
    public void Land() => App.Tweens.MoveY(Node, 0, Fall).Then(() =>
    {
        App.Speaker.PlayAt(Node.WorldPosition, "build-place");
        EffectMgr.Instance.ShowEffectById(building.Record.BuildEffect, building.Node, default);
        Node.Scale = new(1.04f, 0.9f, 1.04f);
        App.Tweens.Scale(Node, Vector3.One, Settling).Curve = Ease.OutBack;
    }).Curve = Ease.InQuad;

    /// <summary>A new one stands where the scaffold was.</summary>
    public void SpringUp()
    {
        var model = Model;
        model.Moves = true;
        model.Node.Scale = new(1.06f, 0.3f, 1.06f);
        if (building.Record.TypeFlag == TypeFlag.Decoration)
            EffectMgr.Instance.ShowEffectById(building.Record.BuildEffect, building.Node, default);
        else EffectMgr.Instance.ShowEffect("springs-up", building.Node, default, 1.5f);
        var rise = App.Tweens.Scale(model.Node, Vector3.One, Springing);
        rise.Curve = Ease.OutElastic;
        rise.Then(() => model.Moves = false);
    }

    /// <summary>After the level or the star is in its record.</summary>
    public void Grow(bool isStar)
    {
        var model = Model;
        App.Tweens.StopAll(model.Node);
        model.Moves = true;
        float more = isStar ? 1.3f : 1;
        Tween[] leap =
        [
            Stretch(-0.12f, Crouch, Ease.OutQuad),
            Stretch(0.2f, 0.17f, Ease.OutCubic),
            Stretch(-0.08f, 0.13f, Ease.InQuad),
            Stretch(0, 0.5f, Ease.OutElastic),
        ];
        App.Tweens.Sequence(isStar ? [Stretch(0, StarFall - Crouch, Ease.Linear), .. leap] : leap).Then(() => model.Moves = false);
        EffectMgr.Instance.ShowEffectById(isStar ? building.Record.UPStars : building.Record.LvUpEffect, building.GoCenter, default);
        Node.Get<Audio_3DMgr>()!.PlayAudio(isStar ? "star-up" : "house-grows");
        ShowGrowth(isStar ? building.StarLv : 0);

        Tween Stretch(float high, float seconds, Func<float, float> curve)
        {
            var step = App.Tweens.Scale(model.Node, new(1 - more * high / 2.4f, 1 + more * high, 1 - more * high / 2.4f), seconds);
            step.Curve = curve;
            return step;
        }
    }

    /// <summary>Everything that its levels have brought.</summary>
    /// <param name="fresh">The number of the star that has just been lit; 0 for none.</param>
    public void ShowGrowth(int fresh = 0)
    {
        Furnish();
        if (building.StarLv > 0) ShowStars(fresh);
    }

    void Furnish()
    {
        bool isHome = things.Length > 0 && things[0] != null;         // it was furnished before: whatever comes now is news
        for (int i = 0; i < spots.Count; i++)
        {
            string wanted = ThingAt(i);
            if (wanted == (things[i]?.Name ?? "")) continue;
            things[i]?.Remove();
            things[i] = wanted == "" ? null : isHome && spots[i].Kind == Lantern ? Kindle(wanted, spots[i]) : Pop(wanted, spots[i]);
        }
    }

    /// <summary>At the front desk burn as many lanterns as the player's title has, and nobody sees a bed that is not for use yet.</summary>
    string ThingAt(int spot)
    {
        string kind = spots[spot].Kind;
        if (kind == Lantern) return spot < User.TitleId ? "title-lantern" : "";
        if (kind == Bed) return building.GetRoomMasterNum() >= beds ? Bed : "";
        int grade = building.StarLv + (spot < building.InvestLv ? 1 : 0);
        return grade > 0 ? $"{kind}-{grade}" : "";
    }

    /// <summary>Burns when the view has arrived. Those that burn already flare up with it.</summary>
    Node Kindle(string name, Spot spot)
    {
        foreach (var (other, thing) in spots.Zip(things))
            if (other.Kind == Lantern && thing != null) EffectMgr.Instance.ShowEffect("lantern-answers", Node, other.Place, Lighting + 2);
        EffectMgr.Instance.ShowEffect("lantern-lit", Node, spot.Place, Lighting + 2);
        return Pop(name, spot, Lighting);
    }

    Node Pop(string name, Spot spot, float wait = 0)
    {
        var thing = new Node(name, Node) { Position = spot.Place, Yaw = spot.Yaw, Scale = new(0.01f) };
        var model = thing.Add(new Model(name) { Moves = true });
        var pop = App.Tweens.Scale(thing, Vector3.One, Popping);
        pop.Curve = Ease.OutBack;
        var all = wait > 0 ? App.Tweens.Sequence(App.Tweens.Scale(thing, thing.Scale, wait), pop) : pop;
        all.Then(() => model.Moves = false);
        return thing;
    }

    void ShowStars(int fresh)
    {
        if (starPole == null)
        {
            starPole = new("Stars", Node) { Position = Node.Find("PointList/Judgement")!.Position + besideDoor };
            starPole.Add(new Model("star-pole"));
            starPole.Scale = new(StarSize);
            Face();
        }
        for (int i = starPole.Children.Count; i < building.StarLv; i++)
        {
            var lantern = new Node("Star", starPole) { Position = new(Arm, FirstLantern - i * NextLantern, 0.05f), Angles = new(Tilt, 0, 0) };
            var model = lantern.Add(new Model("star-lantern"));
            if (i + 1 != fresh) continue;
            lantern.Scale = new(0.01f);
            model.Moves = true;
            App.Tweens.Sequence(App.Tweens.Scale(lantern, new(0.01f), StarFall), Swing(lantern)).Then(() => model.Moves = false);
            EffectMgr.Instance.ShowEffect("star-lit", starPole, lantern.Position - 0.46f * Vector3.UnitY, 2);
        }

        static Tween Swing(Node lantern)
        {
            var grow = App.Tweens.Scale(lantern, Vector3.One, 0.9f);
            grow.Curve = Ease.OutElastic;
            return grow;
        }
    }

    /// <summary>The lanterns hang towards the player however the building is turned.</summary>
    public void Face() => starPole?.Yaw = TowardsPlayer - building.GoCenter.Yaw;

    public void ShowFullQueue(int count, int places) =>
        EffectMgr.Show(ref fullSign, places > 0 && count == places, building.Record.Queuing, roof);
}
