using Engine.Ui;
using Game.Framework;
using Game.Systems;
using Game.World;

namespace Game.UI;

/// <summary>The one thing at which a step of a lesson points: a house, a button, or the button that leads to it where its screen is shut.</summary>
sealed class Aim(Spotlight light)
{
    GuideInfo step = null!;
    DBtn? button, tried;                              // the second should have led there
    BuildingItem? building;
    bool isWay;
    int[] card = GuideTargets.FirstCard;              // in the catalogue, from which the lesson builds

    /// <summary>The one that a lesson has brought, or to which it led.</summary>
    public BuildingItem? House { get; set; }

    /// <summary>The thing is still to come: perhaps something else is shown first.</summary>
    public bool IsAwaited => step.GuideMethod is GuideMethod.Button or GuideMethod.Building && button == null && building == null;

    public bool IsReady => button is { IsInteractable: true } || building != null;

    public void Begin(GuideInfo step)
    {
        this.step = step;
        (button, tried, building) = (null, null, null);
        if (step.Parms is [GuideButtons.Catalogue, GuideButtons.Card, ..]) card = step.Parms;
        light.Hide();
    }

    /// <summary>Looks for the thing until it is there, and then goes with it.</summary>
    public void Look()
    {
        if (step.GuideMethod == GuideMethod.Building) building = Building(step.Parms[0]) is { Node.Exists: true } there ? there : null;
        else if (isWay || button is not { IsLive: true })
        {
            (button, isWay) = GuideTargets.Find(step.Parms, card);
            if (isWay && button == tried) button = null;              // it did not lead there
            button?.Node.GetAbove<Scroll>()?.BringIntoView(button.Node);
        }
        if (button != null) light.PointAt(button.Node);
        else if (building != null) light.PointAt(building);
        else light.Hide();
    }

    BuildingItem? Building(int which) => which switch
    {
        0 => House,
        1 => GuideMgr.Instance.TargetBuild,
        _ => BuildingMgr.Instance.GetBuildingsByID(which).FirstOrDefault(),
    };

    /// <summary>
    /// Something else is in front of it, or its turn in a ceremony is still to come. The frame around the school is behind everything, and a
    /// tap on it brings its screen to the front.
    /// </summary>
    public bool IsBehind(ViewBase? front) => button?.Node.GetAbove<ViewBase>() is { } page and not MainUIController &&
        (front != page || button.Node.GetAbove<Fade>() is { Alpha: 0 });

    /// <summary>
    /// Does what a tap on the thing does, and says whether that ends the step. What the player cannot do now, he cannot do here either: the
    /// step waits.
    /// </summary>
    public bool Tap()
    {
        if (button == null)
        {
            building?.GetTouchOrder(DB.ReactionInfoTable.FindByType(TouchTarget.building)!);
            return true;
        }
        if (!button.IsInteractable) return false;
        var hand = GameManager.Instance.BuildingSelected;
        button.Invoke();
        bool isRefused = hand != null && hand == GameManager.Instance.BuildingSelected && button == hand.InHand?.Panel.BtnOK;
        if (isRefused) GameManager.Instance.PutBack();                // it will be refused again: he looks for another one
        if (isWay) tried = button;
        if (isWay || isRefused) return false;
        if (hand != null) House = hand;
        return true;
    }
}
