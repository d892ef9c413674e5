using Engine.Render;

namespace Game.World;

/// <summary>Where a new building is held out to the player: it may stand there, walls in no door, is seen well, and leaves room for others.</summary>
sealed class BestPlace(BuildingItem building, Camera eye)
{
    const int TowardsPlayer = 3;                      // from this rotation on the player sees the door

    static readonly Layers roofs = "Building" | Scenery.Screens;

    readonly Footing footing = building.Footing;
    readonly Vector3 middle = eye.Through(App.Screen.Size / 2).AtHeight(0) ?? default;           // of the view
    readonly bool hasRoom = building.Footing.HasRoom;
    readonly bool isSmall = !building.Footing.Aprons().Any();  // it needs no queue
    readonly Room room = new(building.Record);
    readonly Collider[] felled = new Collider[1];

    readonly record struct Place(Vector2 Cell, int Rotate, Vector2 Centre);

    /// <summary>Puts the building there. When there is no room in view, the camera is there, too, as soon as the book has closed.</summary>
    public static void Offer(BuildingItem building)
    {
        if (App.World.Camera is not { } eye) return;
        var layer = building.GoMesh.Layer;
        building.GoMesh.Layer = InHand.Layer;         // it does not hide the ground from itself
        var search = new BestPlace(building, eye);
        var best = search.Find();
        search.Hold(best);
        building.GoMesh.Layer = layer;
        if (search.IsAway(best)) CameraController.Instance.JumpBy(building.Footing.Place with { Y = 0 } - search.middle);
    }

    Place Find()
    {
        // Without room it is held where it cannot stand: over free ground that nobody can reach it would seem to be well placed.
        var places = Footing.Everywhere.Where(at => footing.IsFreeAt(at.Cell, at.Rotate) == hasRoom)
            .Select(at => new Place(at.Cell, at.Rotate, footing.CentreAt(at.Cell, at.Rotate)));
        // The first rule in which two places differ decides between them. No comes before yes, and little before much.
        Place[] ranked = [.. places.OrderBy(IsUnplanned).ThenBy(ShowsBack).ThenBy(TakesRoom).ThenBy(IsHidden).ThenBy(IsAway).ThenBy(FellsTree)
            .ThenBy(IsInTheOpen).ThenBy(FromMiddle)];
        // Whether people still find their way takes long to say, so only the best are asked.
        return hasRoom && IsUnplanned(ranked[0]) ? ranked.FirstOrDefault(KeepsWaysOpen, ranked.First(IsReached)) : ranked[0];
    }

    void Hold(Place place) => (footing.Cell, footing.Rotate) = (place.Cell, place.Rotate);

    // ---- the rules ----

    /// <summary>The first house that the player puts up without a lesson has a place of the designer's.</summary>
    bool IsUnplanned(Place place) => isSmall || User.ShareData.FirstBuilding || User.IsRehearsal ||
        GlobalSetting.FirstBuildPos is not [var x, var y, var turns] || (place.Cell, place.Rotate) != (new Vector2(x, y), turns);

    /// <summary>A roof is before the ground in its middle. That counts for a small thing, too: whoever uses it is tapped there.</summary>
    bool IsHidden(Place place)
    {
        if (!hasRoom) return false;
        var from = eye.Node.WorldPosition;
        var at = new Vector3(place.Centre.X, 0, place.Centre.Y);
        return App.Space.Hit(new(from, Vector3.Normalize(at - from)), roofs) != null;
    }

    static bool ShowsBack(Place place) => place.Rotate < TowardsPlayer;

    /// <summary>Where a hall could have stood, there is no room for it any more.</summary>
    int TakesRoom(Place place) => hasRoom ? -room.LeftBeside(footing, place.Cell, place.Rotate) : 0;

    bool IsAway(Place place) => InView.Beyond(eye, place.Centre) != default;

    bool FellsTree(Place place) => isSmall &&
        App.Space.FindInBall(new(place.Centre.X, 0, place.Centre.Y), Footing.Step / 2, MapMgr.Obstacles, felled) > 0;

    /// <summary>Small things go to corners: how many of the eight steps of ground around them are free.</summary>
    int IsInTheOpen(Place place)
    {
        if (!isSmall) return 0;
        const int step = Footing.Step;
        int free = 0;
        for (int x = -step; x <= step; x += step)
            for (int y = -step; y <= step; y += step)
                if ((x != 0 || y != 0) && new CellArea(x, y, step, step).At(place.Cell).MayTake(MapCellState.free)) free++;
        return free;
    }

    float FromMiddle(Place place) => Vector2.Distance(place.Centre, new(middle.X, middle.Z));

    bool IsReached(Place place) => Ways.LeadTo(footing, place.Cell, place.Rotate);

    bool KeepsWaysOpen(Place place)
    {
        Hold(place);
        return Ways.StayOpen(footing);
    }
}
