using Game.Characters;
using Game.Framework;
using Game.World;

namespace Game.UI;

/// <summary>What happens before or after a step, as GuideInfo writes it: a number for the event, then what it needs.</summary>
static class GuideEvents
{
    const int Bench = 3007;
    const float Yard = 30;                            // cells around a house

    static GameManager Hand => GameManager.Instance;

    /// <param name="house">The one that the lesson is about.</param>
    public static void Do(string text, BuildingItem? house)
    {
        switch (text.Split(','))
        {
            case ["1", _, var x, var y, var turns, ..]: PutInHand(new(int.Parse(x), int.Parse(y)), int.Parse(turns)); break;
            case ["2", var what, var amount, ..]: Give(int.Parse(what), BigInteger.Parse(amount)); break;
            case ["3", "1", ..]: UIMgr.Instance.CloseUIPage(UIDefined.AbilityMasterView); break;
            case ["5", var title, var words, ..]: UIMgr.Instance.ShowConfirmView(new(Words(title), Words(words))); break;
            case ["6", var words, ..]: UIMgr.Instance.ShowMsg(Words(words)); break;
            case ["7", ..] when house is { Node.Exists: true }: CameraController.Instance.OpenBuildLvUpView(house); break;
            case ["9", ..]: ClearScreen(); break;
            case ["10", var kind, ..]: Bring(int.Parse(kind), BuildingMgr.Instance.GetBuildingsByID(Bench).FirstOrDefault()); break;
            case ["12", ..] when house is { Node.Exists: true }: MoneyMgr.Instance.Sweep(house.Node.WorldPosition, Yard); break;
            case ["11", var kind, ..] when house is { Node.Exists: true }: Bring(int.Parse(kind), house); break;
        }
    }

    static string Words(string id) => DB.LanguageTable.FindByID(int.Parse(id))?.Value ?? "";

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

    /// <summary>Whatever the player was doing: nothing is lost by it.</summary>
    static void ClearScreen()
    {
        Hand.PutBack();
        if (Hand.IsLayoutEditor) Hand.GoRunModel();
        foreach (var layer in new[] { UIType.DynamicUI, UIType.Notice })
            foreach (var node in App.Interface.Canvases[1 + (int)layer].Children.ToArray())
                if (node.Get<ViewBase>() is { IsOpen: true } view) view.Leave();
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
