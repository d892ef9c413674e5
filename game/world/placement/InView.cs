using System.Numerics;
using Engine;
using Engine.Render;
using Game.Core;

namespace Game.World;

/// <summary>What the player sees of the land while a building is in the hand.</summary>
static class InView
{
    const float Edge = 0.2f, Head = 0.25f;            // of the window: its rim, and what the buttons over a building need
    const float Journey = 0.5f;                       // seconds
    const int TowardsPlayer = 3;                      // from this rotation on the player sees the door

    static readonly Layers buildings = "Building";

    /// <summary>Where a building comes too near to the edge of the window, the camera goes along, a step at a time.</summary>
    public static void Follow(Vector2 place, float seconds)
    {
        if (App.World.Camera is not { } eye) return;
        var (right, ahead) = Beyond(eye, place);
        if (right == 0 && ahead == 0) return;
        var (forward, left) = (eye.Node.Parent!.Forward, Vector3.TransformNormal(Vector3.UnitX, eye.Node.World));
        CameraController.Instance.MoveOffset(Footing.Step * (ahead * forward - right * left), seconds);
    }

    /// <summary>
    /// Puts a new building where it may stand: in nobody's way, behind no roof and in view if that can be, not at the first walls, with its
    /// door towards the player, and near the middle. What needs no queue goes to a corner and leaves the room to houses. When there is no room
    /// in view, the camera goes there. The first house that the player puts up without a lesson has a place of its own, if that is free.
    /// </summary>
    public static void Offer(BuildingItem building)
    {
        if (App.World.Camera is not { } eye) return;
        var footing = building.Footing;
        var layer = building.GoMesh.Layer;
        building.GoMesh.Layer = InHand.Layer;         // it does not hide the ground from itself
        var middle = eye.Through(App.Screen.Size / 2).AtHeight(0) ?? default;
        var best = (footing.Cell, footing.Rotate);
        bool isSmall = !footing.Aprons().Any();
        bool isFirst = !isSmall && !User.ShareData.FirstBuilding && !User.IsRehearsal;
        var least = (Refused: true, Elsewhere: true, InTheWay: true, Hidden: true, Away: true, AtWall: true, Room: int.MaxValue,
            ShowsBack: true, Distance: float.MaxValue);
        foreach (var (cell, rotate) in Footing.Everywhere)
        {
            var centre = footing.CentreAt(cell, rotate);
            bool isFree = footing.IsFreeAt(cell, rotate);
            if (!isFree && !least.Refused) continue;
            var cost = (!isFree, isFirst && !IsForTheFirst(cell, rotate), InTheWay: false,
                isFree && IsHidden(eye, centre, isSmall ? 1 : 0), Beyond(eye, centre) != default,
                !isSmall && (cell.X == 0 || cell.Y == 0), isSmall ? RoomAround(cell) : 0, rotate < TowardsPlayer,
                Vector2.Distance(centre, new(middle.X, middle.Z)));
            if (cost.CompareTo(least) >= 0) continue;
            (footing.Cell, footing.Rotate) = (cell, rotate);
            cost.InTheWay = isFree && !Ways.StayOpen(footing);
            if (cost.CompareTo(least) < 0) (best, least) = ((cell, rotate), cost);
        }
        building.GoMesh.Layer = layer;
        (footing.Cell, footing.Rotate) = best;
        if (least.Away) CameraController.Instance.MoveOffset(footing.Place with { Y = 0 } - middle, Journey);
    }

    /// <summary>The designer's place for the first house.</summary>
    static bool IsForTheFirst(Vector2 cell, int rotate) =>
        GlobalSetting.FirstBuildPos is [var x, var y, var turns] && (cell, rotate) == (new Vector2(x, y), turns);

    /// <summary>How many of the eight steps of ground around a small thing are free.</summary>
    static int RoomAround(Vector2 cell)
    {
        const int step = Footing.Step;
        int free = 0;
        for (int x = -step; x <= step; x += step)
            for (int y = -step; y <= step; y += step)
                if ((x != 0 || y != 0) && new CellArea(x, y, step, step).At(cell).MayTake(MapCellState.free)) free++;
        return free;
    }

    /// <summary>A roof is before a place, or before the ground so far around it. Of a house one sees enough where its middle is in view.</summary>
    static bool IsHidden(Camera eye, Vector2 place, float around)
    {
        var from = eye.Node.WorldPosition;
        for (int corner = 0; corner < 4; corner++)
        {
            var at = new Vector3(place.X + around * (corner % 2 * 2 - 1), 0, place.Y + around * (corner / 2 * 2 - 1));
            if (App.Space.Hit(new(from, Vector3.Normalize(at - from)), buildings) != null) return true;
        }
        return false;
    }

    /// <summary>On which side a place is too far out to be seen well: 1 to the right or ahead, -1 to the left or back, else 0.</summary>
    static (int Right, int Ahead) Beyond(Camera eye, Vector2 place)
    {
        if (eye.ToScreen(new(place.X, 0, place.Y)) is not { } at) return (0, -1);
        var part = at / App.Screen.Size;
        return (part.X > 1 - Edge ? 1 : part.X < Edge ? -1 : 0, part.Y < Head ? 1 : part.Y > 1 - Edge ? -1 : 0);
    }
}
