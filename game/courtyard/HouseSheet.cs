using Engine;
using Engine.Ui;
using Game.Characters;
using Game.UI;
using Game.World;

namespace Game.Courtyard;

/// <summary>Slides up when a house is tapped, and tells who is in.</summary>
sealed class HouseSheet : ViewBase, IFrame
{
    [Bind] readonly Image picture = null!;
    [Bind] readonly Text title = null!, news = null!, count = null!;
    [Bind] readonly Bar seats = null!;

    BuildingItem house = null!;

    public override void Init(object? data)
    {
        house = (BuildingItem)data!;
        title.Words = house.BuildingName;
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
        if (seats.Value == taken && seats.Maximum == all) return;
        (seats.Maximum, seats.Value) = (all, taken);
        count.Words = $"{taken} / {all}";
        news.Words = taken == 0 ? "Nobody here. The mats enjoy the quiet." : taken == all ? "Full house. Mind the elbows." : "There is room for more.";
    }
}
