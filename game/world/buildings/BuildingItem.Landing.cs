using System.Numerics;
using Engine;
using Engine.Render;
using Game.Core;
using Game.Data;
using Game.Traits;

namespace Game.World;

// From the ground into the player's hand and back, and the time until a new building stands.
public sealed partial class BuildingItem
{
    /// <summary>The player picks it up.</summary>
    public void OnBuildSelect()
    {
        RememberPlace();
        GameManager.Instance.BuildingSelect(this);
        Rise();
        ShowInHand(true);
        Tell(BuildingNews.Lifted);
    }

    /// <summary>It is no longer in the hand; <see cref="Land"/> says where it goes.</summary>
    public void OnBuildUnSelect()
    {
        Drop();
        ShowInHand(false);
    }

    /// <summary>
    /// Puts it down. Where it may not stand, or when the player gives up, it goes back to where it was. A new building was nowhere
    /// and stays in the hand then.
    /// </summary>
    public void Land(bool isGiveUp = false)
    {
        if (Landed) return;
        CheckLandable();
        if (isGiveUp || !Landable)
        {
            if (State == BuildingState.create) return;
            SetRotate(OldRotation + 1);
            SetCell(OldCell);
            AfterBuildRotate();
        }
        SetOccupy(false);
        if (State == BuildingState.create)
        {
            Build();
            return;
        }
        if (BuildingPos != OldCell) ChangeAI(GlobalSetting.MoveBuildingAI);
        State = BuildingState.built;
        UserInfo.Instance.Save();
        CreateBuildingOp();
        Tell(BuildingNews.Landed);
    }

    /// <summary>It was there when the school opened, or came with the land.</summary>
    public void AfterGenerate()
    {
        State = BuildingState.built;
        SetOccupy(false);
        ShowStars();
        CreateBuildingOp();
        Tell(BuildingNews.Stands);
    }

    /// <summary>Leaves the school for good.</summary>
    public void DeleteBuilding()
    {
        if (Landed) SetOccupy(true);
        BuildingMgr.Instance.BuildingRemove(this);
        Tell(BuildingNews.Gone);
        SaveExtention.RemoveBuild(Data);
        Node.Remove();
        if (OldCell.X >= 0) UpdateGraphs(OldCell + GetRotatedSize() / 2);
    }

    /// <summary>From now on it belongs to the school, but for some seconds there is only a scaffold.</summary>
    void Build()
    {
        GroupId = BuildingMgr.Instance.GetBuildGroupId(Record.BuildingGroup);
        BuildingMgr.Instance.AddTypeToDict(this);
        SaveExtention.CreateBuild(Data);
        UpjustYByState();
        Node.Active = false;

        string model = $"scaffold-{Record.TileX}x{Record.TileZ}";
        var scaffold = new Node(model, Node.Parent) { Position = Node.Position, Yaw = GoCenter.Yaw };
        scaffold.Add(new Model(model));
        EffectMgr.Instance.ShowEffectById(Record.BuildEffect, scaffold, default);
        AudioMgr.Instance.Play("build-place");
        ClockMgr.Instance.RegisterClock(GlobalSetting.Building_Title_Jiazao, () =>
        {
            scaffold.Remove();
            OnCreateBuildDown();
        }, 0, ClockType.fixdUpdate);
    }

    void OnCreateBuildDown()
    {
        State = BuildingState.built;
        Node.Active = true;
        ChangeAI(0);
        CreateBuildingOp();
        Tell(BuildingNews.Stands);
        AudioMgr.Instance.Play("build-finish");
        GameEventMgr.Instance.CallGameEvent(GameEventEnum.BuildBuilding, 1);
    }

    void Tell(News<BuildingItem> news) => Dispatcher.Instance.Dispatch(news, this);

    void CreateBuildingOp()
    {
        UpjustYByState();
        ShowInHand(false);
        UpdateGraphs(Center);
        if (OldCell.X >= 0) UpdateGraphs(OldCell + GetRotatedSize() / 2);
    }

    /// <summary>Where a building came or went, people find new ways.</summary>
    void UpdateGraphs(Vector2 center)
    {
        float size = 2 * MathF.Max(BuildingSize.X, BuildingSize.Y);
        App.Space.Paths?.Update(new(center.X, 0, center.Y), new(size));
    }

    void ShowInHand(bool inHand)
    {
        ShowPanel(inHand);
        ShowApron(inHand);
        if (Landed) ShowReadiness();
        GoGrid.Active = inHand;
        fullRing.Active = inHand;
        halfRing.Active = !inHand;
        obstacles.Active = !inHand;
        modelRoot.Children[0].Get<Model>()!.Moves = inHand;
    }
}
