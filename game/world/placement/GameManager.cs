namespace Game.World;

/// <summary>
/// The player's hand on the buildings: it takes new ones, moves and sells those that stand, and holds one at most. What can be refused
/// says why.
/// </summary>
public sealed class GameManager : SchoolMgr<GameManager>
{
    FreeGround? free;                                 // while the school is rearranged

    /// <summary>The one building in the hand.</summary>
    public BuildingItem? BuildingSelected { get; private set; }

    /// <summary>The school is rearranged: a tap on a building picks it up, instead of telling about it.</summary>
    public bool IsLayoutEditor { get; set; }

    /// <summary>A new building is in the hand while the school is rearranged.</summary>
    public bool IsBuildingNew => IsLayoutEditor && BuildingSelected is { State: BuildingState.create };

    /// <summary>The player needs the whole view for the land, or has put everything down again.</summary>
    public event Action<bool>? LayoutChanged;

    /// <summary>Puts up what stands in the open school. One that cannot stand keeps no other from it.</summary>
    public override void Init()
    {
        foreach (var data in User.SceneData.BuildList)
            Guard.Call(data, static data => Ground.Open.CreateBuild(data, BuildingState.built).AfterGenerate());
    }

    // ---- what the player can do ----

    /// <summary>Takes a new building into the hand, over the best place in view. It is paid when it is put down.</summary>
    public Refusal? TakeNew(BuildingsInfo row)
    {
        if (row.MayBuy() is { } refusal) return refusal;
        Take(row);
        GoLayoutModel();
        return null;
    }

    /// <summary>The same, whatever the rules and the purse say.</summary>
    public void Take(BuildingsInfo row)
    {
        var data = UserInfo.ParseBuildingInfoToData(row);
        if (User.ShareData.SpecialBuildInfo.TryGetValue(row.ID, out var known))
        {
            data.Lv = known.Lv;
            data.StarLv = known.StarLv;
            data.InvestLv = known.InvestLv;
            data.PrefabStr = known.PrefabStr;
        }
        BuildingLandUnselect();
        var building = Ground.Open.CreateBuild(data, BuildingState.create);
        BestPlace.Offer(building);
        BuildingSelect(building);
    }

    /// <summary>Takes a building that stands into the hand.</summary>
    public Refusal? Move(BuildingItem building)
    {
        if (building.MayMove() is { } refusal) return refusal;
        BuildingSelect(building);
        GoLayoutModel();
        return null;
    }

    /// <summary>Puts down what is in the hand; a new building is paid for now. The place and the purse may have changed since it was taken.</summary>
    public Refusal? PutDown()
    {
        if (BuildingSelected is not { } building) return null;
        building.InHand!.CheckLandable();
        if (!building.InHand.Landable) return new(BuildingsInfoExtension.NoRoom);
        if (building.State == BuildingState.create)
        {
            if (User.Pay(building.Record.BuildCost(), BuildingsInfoExtension.NoCoins, BuildingsInfoExtension.NoMedals) is { } lack) return lack;
            User.Honor += building.Standing;
            User.ShareData.FirstBuilding |= !User.IsRehearsal && building.Record.TypeFlag != TypeFlag.Decoration;
        }
        Release().Land();
        return null;
    }

    /// <summary>Back to where it was. A new building was nowhere, and is not paid for.</summary>
    public void PutBack()
    {
        if (BuildingSelected is not { } building) return;
        Release();
        if (building.State == BuildingState.create)
        {
            building.DeleteBuilding();
            return;
        }
        building.InHand!.GoHome();
        building.Land();
    }

    /// <summary>The school parts with a building that it can do without.</summary>
    public Refusal? Sell(BuildingItem building)
    {
        if (building.MaySell() is { } refusal) return refusal;
        if (building.State == BuildingState.create) return null;      // it is not the school's yet
        var (coin, medal, honour) = building.GetBuildSaleMoney();
        if (building == BuildingSelected) Release();
        building.ChangeAI(GlobalSetting.RemoveBuildingAI);
        building.DeleteBuilding();
        User.Coin += coin;
        User.Medal += medal;
        User.Honor -= honour;
        return null;
    }

    // ---- the hand itself ----

    /// <summary>Takes a building into the hand, whatever it is, and puts down what was there.</summary>
    public void BuildingSelect(BuildingItem building)
    {
        if (building == BuildingSelected) return;
        BuildingLandUnselect();
        BuildingSelected = building;
        building.Lift();
    }

    /// <summary>Empties the hand: what stood before lands, and what is not paid for goes.</summary>
    public void BuildingLandUnselect()
    {
        if (BuildingSelected is { State: BuildingState.create }) PutBack();
        else if (BuildingSelected != null) Release().Land();
    }

    BuildingItem Release()
    {
        var building = BuildingSelected!;
        BuildingSelected = null;
        if (!IsLayoutEditor) GoRunModel();
        return building;
    }

    // ---- the view ----

    public void GoLayoutModel()
    {
        if (IsLayoutEditor) free ??= new Node(nameof(FreeGround), Ground.Open.Node).Add<FreeGround>();
        LayoutChanged.Tell(true);
    }

    public void GoRunModel()
    {
        IsLayoutEditor = false;
        free?.Node.Remove();
        free = null;
        LayoutChanged.Tell(false);
    }
}
