using Game.Framework;

namespace Game.World;

/// <summary>
/// A building of the school and its life. Its parts know the rest: the ground under it (<see cref="Footing"/>), how it
/// looks (<see cref="House"/>), whom it tempts (<see cref="Reach"/>), what a tap does with it (<see cref="Toy"/>), and what happens while it is
/// in the player's hand (<see cref="World.InHand"/>).
/// </summary>
public sealed class BuildingItem : BaseBuilding, ITouch
{
    Reach? reach;
    Toy? toy;
    BuildTimeView? timeView;
    Node obstacles = null!;

    /// <summary>"Root/Mesh": turns with the building.</summary>
    public Node GoCenter { get; private set; } = null!;

    /// <summary>What is lifted while the building is in the hand.</summary>
    public Node GoMesh { get; private set; } = null!;

    /// <summary>Of the thing itself, in cells. A bench is smaller than its ground.</summary>
    public float Breadth => MathF.Max(GoMesh.Get<Collider>()!.Size.X, GoMesh.Get<Collider>()!.Size.Z);

    internal House House { get; private set; } = null!;

    /// <summary>Only while it is there.</summary>
    public InHand? InHand { get; private set; }

    /// <summary>It stands on the ground and not in the hand.</summary>
    public bool Landed => State is not (BuildingState.create or BuildingState.editor);

    internal void Init(BuildingsInfo record, BuildingData data, BuildingState state, string model)
    {
        Record = record;
        Data = data;
        State = state;
        Data.Size = new() { X = record.TileX, Y = record.TileZ };
        Footing = new(record) { Cell = new(data.Pos.X, data.Pos.Y), Rotate = data.Rotate };
        GoCenter = Node.Find("Root/Mesh")!;
        GoMesh = GoCenter.Find($"{record.BuildingType}")!;
        obstacles = GoMesh.Find("Obstacles")!;
        House = GoMesh.Add<House>();
        ReplaceModel(model);
        Stand();

        PointHandler = new(GoMesh.Find("PointList")!, this);
        if (record.FunctionType is FunctionType.Reception or FunctionType.Exam or FunctionType.Graduation)
            PointHandler.OnQueueRoleNumberChange += House.ShowFullQueue;
        AttributeInit();
        if (record is { GetRoleRadius: > 0, PullRate: > 0 }) reach = Node.Add<Reach>();
        SetBuildPullRadius();
        toy = Toy.For(record.BuildingType);
        if (toy != null) Node.Add(toy);
    }

    /// <summary>A new level may bring a new look, with other places for its people.</summary>
    public void ReplaceModel(string model)
    {
        var plan = Plan.Of(model);
        BuildingFrame.Fit(GoMesh, plan);
        House.Show(model, plan);
        Data.PrefabStr = model;
    }

    /// <summary>It has to do with people who only pass by.</summary>
    public bool HasReach => reach != null;

    public void SetBuildPullRadius() => reach?.Show(GetBuildRadius(), isFaint: InHand == null);

    /// <summary>How long a class still takes.</summary>
    public void StartCountDown(float time) => (timeView ??= BuildTimeView.Make(this)).InitCountDown(time);
    public void CloseCountDown() => timeView?.CloseCountDown();

    // ---- its life ----

    /// <summary>It was there when the school opened, or came with the land.</summary>
    public void AfterGenerate()
    {
        Join();
        OnCreateBuildDown();
    }

    /// <summary>Into the player's hand.</summary>
    public void OnBuildSelect() => GameManager.Instance.BuildingSelect(this);

    internal void Lift()
    {
        if (State != BuildingState.create)
        {
            SetOccupy(isFree: true);
            State = BuildingState.editor;
        }
        obstacles.Active = false;
        InHand = GoCenter.Add(new InHand(this));
        SetBuildPullRadius();
        Tell(BuildingNews.Lifted);
    }

    /// <summary>
    /// Out of the hand: to where it is if it may stand there, else to where it came from. A new one is the school's from now on, but for
    /// some seconds there is only a scaffold.
    /// </summary>
    internal void Land()
    {
        var home = InHand!.Home;
        if (!Footing.IsFree) InHand.GoHome();
        LetGo();
        if (State == BuildingState.create)
        {
            Join();
            SaveExtention.CreateBuild(Data);
            float height = GoMesh.Position.Y;         // it floated in the hand
            GoMesh.Position = GoMesh.Position with { Y = 0 };
            Settle();
            Node.Active = false;
            Scaffold.PutUp(this, height);
            Tell(BuildingNews.Begun);
            return;
        }
        SetOccupy(isFree: false);
        State = BuildingState.built;
        if (home != (BuildingPos, BuildingRotate)) ChangeAI(GlobalSetting.MoveBuildingAI);
        Settle();
        FindNewWays(Footing.CentreAt(home.Cell, home.Rotate));
        House.Land();
        Tell(BuildingNews.Landed);
    }

    /// <summary>From now on it stands.</summary>
    internal void OnCreateBuildDown()
    {
        State = BuildingState.built;
        Settle();
        House.ShowGrowth();
        toy?.ShowReadiness();
        Tell(BuildingNews.Stands);
    }

    /// <summary>Leaves the school for good: it was sold, or put back before it was paid for.</summary>
    public void DeleteBuilding()
    {
        if (InHand != null) LetGo();
        else SetOccupy(isFree: true);
        BuildingMgr.Instance.BuildingRemove(this);
        obstacles.Active = false;
        FindNewWays(new Vector2(Data.Pos.X, Data.Pos.Y) + Footing.Size / 2);
        SaveExtention.RemoveBuild(Data);
        Tell(BuildingNews.Gone);
        Node.Remove();
    }

    void Join()
    {
        BuildingMgr.Instance.AddTypeToDict(this);
        SetOccupy(isFree: false);
    }

    void LetGo()
    {
        InHand!.Remove();
        InHand = null;
        SetBuildPullRadius();
    }

    /// <summary>On its ground, where nobody walks through it.</summary>
    void Settle()
    {
        Stand();
        obstacles.Active = true;
        FindNewWays(Center);
    }

    void Stand()
    {
        Node.WorldPosition = Footing.Place;
        Face();
    }

    /// <summary>The model looks where its footing says.</summary>
    internal void Face()
    {
        GoCenter.Yaw = Footing.Yaw;
        House.Face();
    }

    /// <summary>Takes the ground under it, or gives it back. Only ground that is taken gets into the save.</summary>
    void SetOccupy(bool isFree)
    {
        Footing.SetOccupy(isFree);
        if (isFree) return;
        Data.Pos = new() { X = BuildingPos.X, Y = BuildingPos.Y };
        Data.Rotate = BuildingRotate;
    }

    /// <summary>Where a building came or went, people find new ways.</summary>
    void FindNewWays(Vector2 centre)
    {
        float size = 2 * MathF.Max(Record.TileX, Record.TileZ);
        App.Space.Paths?.Update(new(centre.X, 0, centre.Y), new(size));
    }

    void Tell(News<BuildingItem> news) => Dispatcher.Instance.Dispatch(news, this);

    protected override void OnRemove() => timeView?.Node.Remove();

    // ---- a tap ----

    public void GetTouchOrder(ReactionInfo info)
    {
        var hand = GameManager.Instance;
        if (State != BuildingState.built || hand.BuildingSelected != null) return;
        if (BuildingMgr.Instance.IsGuideWaiting())
        {
            MoneyMgr.Instance.GetAllProfit();         // a page would be in the way of what comes next
            return;
        }
        if (Record.FunctionType == FunctionType.Playful) TouchMgr.Instance.GetTouchTarget(Node.WorldPosition, "Effect", "EffectPickUp");
        if (hand.IsLayoutEditor) UIMgr.Instance.IsDone(hand.Move(this));
        else if (Record.BuildingType == BuildingType.Reception)
        {
            if (UIMgr.Instance.IsDone(User.MayUse(UnlockSystemEnum.StudentSys))) UIMgr.Instance.OpenUIPage(UIDefined.AnnounceView);
        }
        else if (toy?.Use() != true) CameraController.Instance.OpenBuildLvUpView(this);
    }
}
