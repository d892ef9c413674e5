using System.Diagnostics.CodeAnalysis;
using Game.Characters;
using Game.Framework;
using Game.World;

namespace Game.UI;

/// <summary>Does what a step wants before it begins or after it (<see cref="StepEvent"/>).</summary>
static class GuideEvents
{
    const int Bench = 3007;
    const float Yard = 30;                            // cells around a house

    static GameManager Hand => GameManager.Instance;

    /// <param name="house">The one that the lesson is about.</param>
    public static void Do(GuideInfo step, string text, BuildingItem? house)
    {
        if (text == "") return;
        var parts = text.Split(',');
        int Number(int place) => int.Parse(parts[place]);
        switch ((StepEvent)Number(0))
        {
            case StepEvent.Place: PutInHand(new(Number(2), Number(3)), Number(4)); break;
            case StepEvent.Give when !User.ShareData.PaidSteps.Contains(step.ID):
                User.ShareData.PaidSteps.Add(step.ID);
                Give(Number(1), BigInteger.Parse(parts[2]));
                break;
            case StepEvent.CloseMasters: UIMgr.Instance.CloseUIPage(UIDefined.AbilityMasterView); break;
            case StepEvent.Ask: UIMgr.Instance.ShowConfirmView(new(Words(Number(1)), Words(Number(2)))); break;
            case StepEvent.Tell: UIMgr.Instance.ShowMsg(Words(Number(1))); break;
            case StepEvent.OpenBuilding when IsThere(house): CameraController.Instance.OpenBuildLvUpView(house); break;
            case StepEvent.ClearScreen: ClearScreen(); break;
            case StepEvent.BringToBench: Bring(Number(1), BuildingMgr.Instance.GetBuildingsByID(Bench).FirstOrDefault()); break;
            case StepEvent.Bring when IsThere(house): Bring(Number(1), house); break;
            case StepEvent.Gather when IsThere(house): MoneyMgr.Instance.Sweep(house.Node.WorldPosition, Yard); break;
        }
    }

    static bool IsThere([NotNullWhen(true)] BuildingItem? house) => house is { Node.Exists: true };

    static string Words(int id) => DB.LanguageTable.FindByID(id)?.Value ?? "";

    /// <summary>Where it cannot stand there, it stays where it was offered.</summary>
    static void PutInHand(Vector2 cell, int turns)
    {
        if (Hand.BuildingSelected is not { InHand: { } hand } building || !building.Footing.IsFreeAt(cell, turns)) return;
        while (building.Footing.Rotate != turns) hand.Rotate();
        hand.SetCell(cell);
    }

    /// <param name="what">A <see cref="Currency"/>, or a row of ItemInfo.</param>
    static void Give(int what, BigInteger amount)
    {
        if (Enum.IsDefined((Currency)what)) User.Give((Currency)what, amount);
        else User.SaveFragmentNumber(what, (int)amount);
    }

    /// <summary>Ends whatever the player was doing.</summary>
    static void ClearScreen()
    {
        Hand.PutBack();
        if (Hand.IsLayoutEditor) Hand.GoRunModel();
        UIMgr.Instance.LeaveAll();
    }

    /// <summary>Somebody stands before a building and wants to go in.</summary>
    static void Bring(int kind, BuildingItem? house)
    {
        if (RoleManager.Instance.CreateRole(kind) is not { } student || house == null) return;
        student.PutAt(house.PointHandler.GetChangeAiPos(student.Position), student.Forward);
        student.SetAttribute(Mark.InSchool, true);
        User.RoleNumber++;
        student.PullTarget = house;
        student.ChangeAI(GlobalSetting.StudentPulledByBuildAIState);
    }
}
