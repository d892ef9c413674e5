using Game.World;
using Google.Protobuf;

namespace Game.Characters;

// What is kept of somebody when the game closes.
public abstract partial class BaseRole
{
    readonly PersonData note = new() { At = new() };

    /// <summary>How it is now. It is always the same note.</summary>
    internal PersonData Note()
    {
        if (RoleType == RoleType.Student) note.Role = RoleInfo;
        var (place, seat) = (Position, Seat);
        note.Id = RoleInfo.Id;
        note.Hp = HP;
        note.Exams = AssessmentTimes;
        note.State = State;
        note.Ai = AIState;
        note.At.X = place.X;
        note.At.Y = place.Z;
        note.OnWay = IsMoving;
        (note.Building, note.Seat, note.Number) = seat is var (building, type)
            ? (building.Uid, (int)type + 1, building.PointHandler.GetIndexOfPoint(type, this))
            : (orderHandler.Building?.Uid ?? 0, 0, 0);
        note.Called.Clear();
        note.Called.Add(BePulledBuilds);
        note.Gifts.Clear();
        note.Coin = CoinData?.Coin.ToByteString() ?? ByteString.Empty;
        note.Honor = CoinData?.Honor.ToByteString() ?? ByteString.Empty;
        return note;
    }

    /// <summary>A shop has given it something that it keeps.</summary>
    internal void NoteGift(BuildingItem shop) => note.Gifts.Add(shop.Uid);
}
