using Game.Characters;
using Game.Traits;
using Game.World;

namespace Game.Economy;

// In tea houses, baths and shops. What holds for all of them is an attribute of their tab in the catalogue.
public sealed partial class GameDataMgr
{
    static AttributeData Shops => GlobalAttriBute.Instance.BuildTypeFlagAttribute(TypeFlag.Special);

    BigInteger Shop(BuildingItem building, IReadOnlyList<BaseRole> students, IReadOnlyList<BaseRole>? masters)
    {
        var guest = students[0];
        var coins = Sales(students, building);
        var honour = Reckon(AttributeEnum.ShoppingHonor, CastTrigger.Shopping, students, masters, school);
        guest.CoinData = DoubleOrNothing(building, coins, honour);
        Enjoy(guest, building);
        foreach (var skill in building.AllSkill)
            if (skill.CastType == CastType.Shopper) SkillMgr.Instance.LauncherAssissSkill(skill, guest);
        return 0;
    }

    BigInteger Sales(IReadOnlyList<BaseRole> students, BuildingItem building)
    {
        SetOff(CastTrigger.Shopping, students);
        SetOff(CastTrigger.Shopping, building);
        return Done(Total(Base(building, AttributeEnum.ShoppingMoney) + Base(Shops, AttributeEnum.ShoppingMoney),
            Percent(building, AttributeEnum.ShoppingMoney) + Percent(Shops, AttributeEnum.ShoppingMoney),
            Added(students, AttributeEnum.ShoppingMoney) + Added(Shops, AttributeEnum.ShoppingMoney)));
    }

    /// <summary>A visit teaches too, and all that the guest can do helps. The greatest gain is shown, the last of equal ones.</summary>
    void Enjoy(BaseRole guest, BuildingItem building)
    {
        foreach (var skill in guest.AllSkill) SetOff(skill);
        var shown = (Value: BigInteger.Zero, Gain: BigInteger.Zero);
        for (int i = 0; i < guest.RoleInfo.TalentCount(); i++)
        {
            var (talent, value) = guest.RoleInfo.GetTalent(i);
            var what = (AttributeEnum)talent;
            var gain = Total(Base(building, what), Percent(building, what) + Percent(Shops, what), Added(guest, what) + Added(Shops, what));
            guest.RoleInfo.SetTalent(i, value + gain);
            if (gain >= shown.Gain) shown = (value + gain, gain);
        }
        guest.ComputerData = shown;
        Done();
    }
}
