using System.Numerics;
using Engine;
using Engine.Ui;
using Game.Characters;
using Game.World;

namespace Game.Courtyard;

/// <summary>Slides up when a house is tapped, and tells who is in.</summary>
sealed class HouseSheet : Component, IFrame
{
    const float Slide = 0.4f;
    static readonly Vector3 below = new(0, -1100, 0);

    [Bind] readonly Node sheet = null!;
    [Bind] readonly Button closeMask = null!, closeBtn = null!;
    [Bind] readonly Image picture = null!;
    [Bind] readonly Text title = null!, news = null!, count = null!;
    [Bind] readonly Bar seats = null!;

    BuildingItem? house;

    protected override void OnWake()
    {
        closeMask.Add(Close);
        closeBtn.Add(Close);
    }

    public void Open(BuildingItem building)
    {
        house = building;
        title.Words = building.BuildingName;
        picture.Sprite = building.Record.Icon;
        Node.Active = true;
        Move(below, Vector3.Zero, Ease.OutBack);
        App.Speaker.PlayOnce("panel-open");
    }

    void Close()
    {
        App.Speaker.PlayOnce("panel-close");
        Move(sheet.Position, below, Ease.InQuad).Then(() => Node.Active = false);
    }

    public void Frame()
    {
        if (house == null) return;
        var (taken, all) = house.PointHandler.GetCount(BuildingPointType.roomStudent);
        if (seats.Value == taken && seats.Maximum == all) return;
        (seats.Maximum, seats.Value) = (all, taken);
        count.Words = $"{taken} / {all}";
        news.Words = taken == 0 ? "Nobody here. The mats enjoy the quiet." : taken == all ? "Full house. Mind the elbows." : "There is room for more.";
    }

    Tween Move(Vector3 from, Vector3 to, Func<float, float> curve)
    {
        App.Tweens.StopAll(sheet);
        sheet.Position = from;
        var move = App.Tweens.Move(sheet, to, Slide);
        move.Curve = curve;
        return move;
    }
}
