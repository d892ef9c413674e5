namespace Game.UI;

/// <summary>How a present is shown, whatever it is.</summary>
static class RewardLook
{
    public static (string Icon, string Name) Look(this Reward gift)
    {
        return gift.Kind switch
        {
            RewardKind.Currency => User.GetCoinIcon((Currency)gift.Id, gift.Amount),
            RewardKind.Master when DB.MasterInfoTable.FindByID(gift.Id) is { } master =>
                (master.Icon, Text(master.FirstName) + Text(master.LastName)),
            RewardKind.Building when DB.BuildingsInfoTable.FindByID(gift.Id) is { } building => (building.Icon, building.Name),
            _ => ("", ""),
        };

        string? Text(int id) => DB.LanguageTable.FindByID(id)?.Value;
    }
}
