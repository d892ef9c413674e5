using Engine;
using Engine.Ui;
using Game.Characters;
using Game.UI;
using Game.World;

namespace Game.Courtyard;

/// <summary>Slides up when a house is tapped, and tells what it is for and how many are there.</summary>
sealed class HouseSheet : ViewBase, IFrame
{
    [Bind] readonly Image picture = null!;
    [Bind] readonly Text title = null!, about = null!, count = null!;
    [Bind] readonly Node room = null!;
    [Bind] readonly Bar seats = null!;

    BuildingItem house = null!;

    public override void Init(object? data)
    {
        house = (BuildingItem)data!;
        (title.Words, about.Words) = (house.BuildingName, house.Record.Description);
        picture.Sprite = house.Record.Icon;
    }

    public override void CloseView()
    {
        base.CloseView();
        CameraController.Instance.CameraReturn();
    }

    void Move()
    {
        CloseView();
        if (house.Record.TypeFlag == 3) UIMgr.Instance.ShowText("Upgrade_Forbid");
        else house.OnBuildSelect();
    }

    void Sell()
    {
        CloseView();
        SaleView.Ask(house);
    }

    public void Frame()
    {
        var (taken, all) = house.PointHandler.GetCount(BuildingPointType.roomStudent);
        if (all == 0) (taken, all) = house.PointHandler.GetCount(BuildingPointType.lineUp);      // at some one only queues
        room.Active = all > 0;
        if (seats.Value == taken && seats.Maximum == all) return;
        (seats.Maximum, seats.Value) = (all, taken);
        count.Words = $"{taken} / {all}";
    }
}
