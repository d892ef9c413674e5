using System.Numerics;
using Game.Data;

namespace Game.Content;

partial class DataCheck
{
    void Rewards()
    {
        NeedSteps(data.SignInfoTable.All, "SignIn", 1, day => day.SignIn);
        foreach (var day in data.SignInfoTable.All) Need(day.GroupID == (day.SignIn + 6) / 7, day, "GroupID: each week has seven days");
        NeedIn<SignInfo>(data.SignInfoTable.Count is > 0 and var days && days % 7 == 0, "the last week has seven days, too");
        foreach (var day in data.SignInfoTable.All) Gift(day, day.RewardType, day.RewardID, day.ResourceParam, 1, 2, 17);

        NeedSteps(data.TomorrowInfoTable.All, "ID", 1, row => row.ID);
        foreach (var day in data.TomorrowInfoTable.All) Gift(day, day.RewardType, day.RewardID, day.ResourceParam, 1, 2, 17);

        NeedSteps(data.ADInfoTable.All, "ID", 1, row => row.ID);
        int videos = 0;
        foreach (var step in data.ADInfoTable.All)
        {
            Gift(step, step.RewardType, step.RewardID, step.ResourceParam, 1, 2);
            Need(step.ADQuantity > videos, step, "ADQuantity: it does not rise");
            videos = step.ADQuantity;
        }

        var masters = data.SignInfoTable.All.Select(day => (Row: (IRow)day, day.RewardType, day.RewardID))
            .Concat(data.TomorrowInfoTable.All.Select(day => (Row: (IRow)day, day.RewardType, day.RewardID)))
            .Concat(data.ADInfoTable.All.Select(step => (Row: (IRow)step, step.RewardType, step.RewardID)))
            .Where(gift => gift.RewardType == RewardType.Master);
        foreach (var gift in masters.GroupBy(gift => gift.RewardID).SelectMany(same => same.Skip(1)))
            Wrong(gift.Row, $"RewardID: master {gift.RewardID} is a gift already");

        NeedIn<CommercialActivityInfo>(data.CommercialActivityInfoTable.Count <= 3, "the game knows three guests");
        NeedIn<CommercialFunctionInfo>(data.CommercialFunctionInfoTable.Count <= 2, "the game knows two helpers");
        foreach (var helper in data.CommercialFunctionInfoTable.All)
            foreach (var bonus in Entries(helper, "Params", helper.Params, 2, 2)) NeedRow<AttributeInfo>(helper, "Params", bonus[0]);
        foreach (var card in data.GachaInfoTable.All) Gift(card, card.RewardType, card.RewardID, card.Resource, 1, 2, 17);
        foreach (var (pool, other) in (ReadOnlySpan<(int, int)>)[(1, 1), (1, 2), (2, 1), (2, 2)])
            NeedIn<GachaInfo>(data.GachaInfoTable.All.Any(card => card.GachaPool == pool && card.Type != other && card.Weight[0] > 0),
                $"pool {pool} has nothing for draws without Type {other}");

        foreach (var offer in data.ShopInfoTable.All)
        {
            Need(offer.Price.Count == 1 && offer.Price.All(price => price is { Key: >= 1 and <= 3 } && price.Value > 0), offer,
                "Price: one of 1 francs, 2 medals, 3 diamonds");
            Need(offer.Type != ShopType.Pack || Enum.IsDefined((PackContent)offer.Items), offer, "Items: a pack is 1 to 3");
            if (offer.Type == ShopType.Pack && (PackContent)offer.Items == PackContent.Bonuses)
            {
                var bonuses = Entries(offer, "itemNum", offer.itemNum, 2, 2);
                Need(bonuses.Count > 0, offer, "itemNum: the pack would give nothing");
                foreach (var bonus in bonuses) NeedRow<AttributeInfo>(offer, "itemNum", bonus[0]);
            }
            if (offer.Type != ShopType.Goods) continue;
            NeedRow<ItemInfo>(offer, "Items", offer.Items);
            Need(int.TryParse(offer.itemNum, out int count) && count > 0, offer, "itemNum: how many");
        }
    }

    void Gift(IRow row, RewardType type, int id, BigInteger amount, params int[] money)
    {
        if (type == RewardType.Master) NeedRow<MasterInfo>(row, "RewardID", id);
        else Need(type == RewardType.Money && money.Contains(id) && amount > 0, row,
            $"RewardType, RewardID, ResourceParam: {amount} of {type} {id} is no gift");
    }
}
