using Game.Characters;
using Game.Traits;
using Game.World;

namespace Game.Economy;

/// <summary>Whether somebody who passes a shop goes in: luck decides, or a skill has done so already.</summary>
public enum Lure { Luck, Follows, Stays }

/// <summary>
/// Lets a skill act on somebody or something: it changes attributes, and does one of the things that <see cref="SkillEffect"/> names.
/// What it has given is taken back from the same one when it ends.
/// </summary>
static class SkillEffects
{
    /// <summary>Answers whether a shop tempts this one.</summary>
    public static Lure Begin(SkillInfo skill, IAttribute target)
    {
        AttributeMgr.Instance.AddBuff(skill, target);
        if (skill.Record.EffectsID > 0) Shine(skill, target);
        var effect = skill.Record.EffectType;
        if (effect == SkillEffect.Attributes) return Lure.Luck;
        if (target is BaseRole person) return Help(skill, person);
        if (effect == SkillEffect.UpgradePrice && target is BuildingItem building) SetUpgradePrice(skill, building, isCheaper: true);
        return Lure.Luck;
    }

    public static void End(SkillInfo skill, IAttribute target)
    {
        if (!skill.Targets.Contains(target)) return;
        AttributeMgr.Instance.RemoveBuff(skill, target);
        if (skill.Record.EffectsID > 0) Fade(skill, target);
        var effect = skill.Record.EffectType;
        if (effect == SkillEffect.Pace && target is BaseRole person) person.SetPace(1);
        if (effect == SkillEffect.MasterTalents && target is AbilityMaster master) Array.Clear(master.WXSXBuff);
        if (effect == SkillEffect.UpgradePrice && target is BuildingItem building) SetUpgradePrice(skill, building, isCheaper: false);
    }

    static Lure Help(SkillInfo skill, BaseRole person)
    {
        float[] args = skill.Record.EffectArgs;
        switch (skill.Record.EffectType)
        {
            case SkillEffect.Pace: person.SetPace(1 + args[0] / Share); break;
            case SkillEffect.Spending: person.BuffData[BuffType.MoneyFix] = 1 + Between(args); break;
            case SkillEffect.Course:
                person.RoleInfo.CurriculumSub = (int)args[1];
                if (args[0] > 0) person.RoleInfo.Curriculum = (ClassType)args[0];
                break;
            case SkillEffect.Marks:
                for (int i = 0; i + 1 < args.Length; i += 2) person.SetAttribute((Mark)args[i], (Answer)args[i + 1] != Answer.No);
                break;

            case SkillEffect.CallsGraduates: return HasGraduated(person) ? Lure.Follows : Lure.Luck;
            case SkillEffect.CallsLeavers: return person.State == (int)RoleState.leave && !HasGraduated(person) ? Lure.Follows : Lure.Luck;
            case SkillEffect.Mind:
                person.ChangeAI((int)args[0]);
                return Lure.Stays;

            case SkillEffect.RaisesTalents:
                var times = (BigInteger)(1 + Between(args));
                Train(person, person.RoleInfo.TalentCount(), (value, _) => value * times);
                break;
            case SkillEffect.MultipliesTalents: Train(person, args.Length, (value, i) => value * (BigInteger)args[i]); break;
            case SkillEffect.TalentsInShop:
                InShop(skill, person, () => Train(person, args.Length, (value, i) => value + (BigInteger)args[i]));
                break;
            case SkillEffect.TalentSharesInShop:
                InShop(skill, person, () => Train(person, args.Length, (value, i) => value + value * (BigInteger)args[i] / Share), isWhole: true);
                break;
            case SkillEffect.MasterTalents when person is AbilityMaster master:
                for (int i = 0; i < args.Length && i < master.RoleInfo.TalentCount() && i < master.WXSXBuff.Length; i++)
                    master.WXSXBuff[i] = master.RoleInfo.GetTalent(i).Value * (BigInteger)(args[i] / Share);
                break;

            case SkillEffect.CoinsInShop: InShop(skill, person, () => DropCoins(skill, person, args[0])); break;
            case SkillEffect.CoinsNear: Repeat(skill, person, -1, () => DropCoins(skill, person, args[0]), isNear: true); break;
            case SkillEffect.Medals: person.Drop(Currency.Medal, User.EarnedIn(Currency.Medal, (BigInteger)args[0], 60)); break;
        }
        return Lure.Luck;
    }

    const int InCoins = 1, InMedals = 2;              // the first of EffectArgs; 3 is both

    /// <summary>The next level costs less. By how much a neighbour helps is luck.</summary>
    static void SetUpgradePrice(SkillInfo skill, BuildingItem building, bool isCheaper)
    {
        float[] args = skill.Record.EffectArgs;
        int off = !isCheaper ? 0 : skill.CastType == CastType.BuildingsNear ? RandomMgr.Instance.Next(Share) : (int)args[1];
        if (((int)args[0] & InCoins) != 0) building.BuffData[BuffType.BuildLvUpMoneyFix] = Share - off;
        if (((int)args[0] & InMedals) != 0) building.BuffData[BuffType.BuildLvUpMedalFix] = Share - off;
    }

    // ---- what is seen of it ----

    const int OwnLight = 500;                         // EffectsID

    static void Shine(SkillInfo skill, IAttribute target)
    {
        var where = skill.Record.CastTarget;
        if ((where == SkillSight.Owner ? skill.Owner : where == SkillSight.Target ? target : null) is BuildingItem building)
        {
            if (EffectOf(skill, building) is { } effect && building.GoCenter.Find(effect.Resource) == null)
                EffectMgr.Instance.ShowEffectById(effect.ID, building.GoCenter, default);
        }
        else if (where == SkillSight.Target && target is BaseRole { Body: { } body } && Row(skill.Record.EffectsID) is { } shown)
            body.ShowEffect(shown, shown.Lifetime / 1000f, 0, true);
    }

    /// <summary>Puts out its light: at the target at once, at the owner when it helps nobody any more. What people wear ends by itself.</summary>
    static void Fade(SkillInfo skill, IAttribute target)
    {
        var where = skill.Record.CastTarget == SkillSight.Target ? target : skill.Targets.Count == 0 ? skill.Owner : null;
        if (where is BuildingItem { Node.Exists: true } building && EffectOf(skill, building) is { } effect &&
            building.GoCenter.Find(effect.Resource) is { } shown) EffectMgr.Instance.Recycle(shown);
    }

    static EffectInfo? EffectOf(SkillInfo skill, BuildingItem building) =>
        Row(skill.Record.EffectsID == OwnLight ? building.Record.BuildingLight : skill.Record.EffectsID);

    static EffectInfo? Row(int id) => DB.EffectInfoTable.FindByID(id);

    // ---- again and again ----

    /// <summary>As long as the guest is in the shop; once in any case.</summary>
    /// <param name="isWhole">What was begun when the guest leaves does not count.</param>
    static void InShop(SkillInfo skill, BaseRole guest, Action happens, bool isWhole = false)
    {
        float periods = Periods(skill, guest.ShoopingTime);
        Repeat(skill, guest, isWhole ? (int)periods : Begun(periods), happens);
    }

    static float Periods(SkillInfo skill, float seconds) => seconds * 1000 / skill.Record.EffectParam[0];
    static int Begun(float periods) => Math.Max(1, (int)MathF.Ceiling(periods));

    /// <param name="isNear">Only until it has left the building's ring.</param>
    static void Repeat(SkillInfo skill, BaseRole person, int times, Action happens, bool isNear = false)
    {
        long clock = 0;
        clock = ClockMgr.Instance.RegisterClock(skill.Record.EffectParam[0] / 1000f, () =>
        {
            if (person.Living && skill.Targets.Contains(person) && (!isNear || IsNear(skill.Owner, person))) happens();
            else ClockMgr.Instance.RemoveClock(clock, ClockType.updata);
        }, times, ClockType.updata);
    }

    /// <param name="seconds">So much of the school's income.</param>
    static void DropCoins(SkillInfo skill, BaseRole person, float seconds) =>
        person.Drop(Currency.Coin, IncomeOf(seconds), skill.Owner as BuildingItem);

    static BigInteger IncomeOf(float seconds) => User.GetMoneySpeed / 60 * (BigInteger)seconds;

    /// <summary>What a guest drops in a shop during a usual visit, as rich as the school is now.</summary>
    public static BigInteger CoinsOfVisit(BuildingItem shop)
    {
        float visit = (float)shop.Base(AttributeEnum.ShoppingTime);
        BigInteger coins = 0;
        foreach (var skill in shop.AllSkill)
            if (skill.Record is { EffectType: SkillEffect.CoinsInShop, EffectArgs: [var seconds, ..] })
                coins += (1 + Begun(Periods(skill, visit))) * IncomeOf(seconds);      // a clock calls once more than it repeats
        return coins;
    }

    // ---- talents ----

    /// <summary>Changes so many talents, and shows over its head what has come to the first.</summary>
    static void Train(BaseRole person, int count, Func<BigInteger, int, BigInteger> change)
    {
        var info = person.RoleInfo;
        for (int i = 0; i < count && i < info.TalentCount(); i++)
        {
            var value = info.GetTalent(i).Value;
            var changed = change(value, i);
            info.SetTalent(i, changed);
            if (i == 0 && changed != value) person.Body?.ShowExp(value, changed - value);
        }
    }

    static bool IsNear(ISkill owner, BaseRole person) => owner is BuildingItem building &&
        Vector2.Distance(building.Center, new(person.Position.X, person.Position.Z)) <= building.GetBuildRadius();

    static bool HasGraduated(BaseRole person) => person.GetAttribute(Mark.Graduated) == Answer.Yes;

    static float Between(float[] bounds) => float.Lerp(bounds[0], bounds[1], RandomMgr.Instance.NextSingle());
}
