using Engine.Render;
using Engine.Ui;
using Game.Framework;
using Game.World;

namespace Game.UI;

/// <summary>A card about a building that the player can put up. Its button takes one into the hand.</summary>
public abstract class BuildViewItemBase : Component
{
    static readonly Colour full = new(255, 150, 130);

    [Bind] protected readonly DBtn buildBtn = null!;

    protected BuildingsInfo Row { get; private set; } = null!;
    protected Refusal? NoRoom { get; private set; }               // the land stays as it is while one reads

    /// <summary>Only land is missing. The size on the card is red then, and the book says why above them all.</summary>
    public bool LacksRoom => NoRoom != null && Row.MayBuild() == null;

    protected string Ground => LacksRoom ? $"[red]{Row.GroundInWords()}[/]" : Row.GroundInWords();

    protected override void OnWake() => buildBtn.Add(BuildClickHandle);

    public virtual void Init(BuildingsInfo building)
    {
        (Row, NoRoom) = (building, building.MayFit());
        RefreshBtnState();
    }

    /// <summary>What it costs now, and what it waits for.</summary>
    protected abstract void RefreshBtnState();

    /// <summary>Money comes in while one reads, and honour opens what was shut.</summary>
    protected override void OnEnable()
    {
        User.News.CoinUpdate += OnCoins;
        User.News.OnMedalUpdate += OnOthers;
        User.News.OnHonorUpdate += OnOthers;
        if (Row != null) RefreshBtnState();           // it may have been on a hidden page meanwhile
    }

    protected override void OnDisable()
    {
        User.News.CoinUpdate -= OnCoins;
        User.News.OnMedalUpdate -= OnOthers;
        User.News.OnHonorUpdate -= OnOthers;
    }

    void OnCoins(BigInteger now, BigInteger change, bool silent) => RefreshBtnState();
    void OnOthers(BigInteger now) => RefreshBtnState();

    void BuildClickHandle()
    {
        if (UIMgr.Instance.IsDone(GameManager.Instance.TakeNew(Row))) UIMgr.Instance.ShowYard();
    }

    // ---- what cards have in common ----

    /// <summary>How many stand, out of how many that may.</summary>
    protected void ShowCount(DText label, int most)
    {
        int standing = BuildingMgr.Instance.GetBuildingCount(Row.BuildingType);
        (label.Words, label.Tint) = ($"{Texts.Get("Building_Detail_AvailbleNum")}{standing}/{most}", standing < most ? null : full);
    }

    /// <summary>The price on the button, which is grey as long as something is against it, and below what that is.</summary>
    protected void ShowPrice(DText price, DText why, Refusal? refusal)
    {
        price.Words = Row.BuildCost().InWords();
        price.Node.Active = price.Words != "";        // the first of a kind may be free
        why.Words = refusal?.Words ?? "";
        why.Node.Active = refusal != null;
        buildBtn.Paint((refusal ?? NoRoom ?? Row.MayBuy()) == null);
    }

    /// <summary>All that it will ever be able to do. What a level does not know yet is grey; at level 0 nobody owns it.</summary>
    protected void ShowSkills(Node talent, int level)
    {
        int known = DB.BuildUpgradeInfoTable.FindByBuildIDAndLevel(Row.ID, level)?.Skills.Length ?? 0;
        talent.Fill([.. Row.DisplaySkills.Select(DB.BaseSkillInfoTable.FindByID).OfType<BaseSkillInfo>().Index()], (icon, skill) =>
            (icon.Get<Image>()!.Sprite, icon.Get<Image>()!.IsGrey) = (skill.Item.Icon, skill.Index >= known));
    }

    /// <summary>Fills a row for each thing that a first level may bring. What this one lacks is grey, so that cards can be compared.</summary>
    protected void ShowGains(Node gain)
    {
        var first = DB.BuildUpgradeInfoTable.FindByBuildIDAndLevel(Row.ID, 1)!;
        var (coin, pay) = User.GetCoinIcon(first.Gains.GetValueOrDefault((int)AttributeEnum.Coin));
        var room = Row.BuildingType == BuildingType.Lounge ? ("lounge", $"{first.MasterNum}") : ("student", $"{first.Num}");
        var attributes = GlobalSetting.DisplayAttr.Select(DB.AttributeInfoTable.FindByID).OfType<AttributeInfo>()
            .Select(one => (one.SecondIcon,
                Words: first.Gains.GetValueOrDefault(one.ID) is { Sign: > 0 } value ? one.InWords(value, Row.SignOf(one)) : "0"));
        gain.Fill<(string Icon, string Words)>([(coin, pay == "0" ? pay : "+" + pay), room, .. attributes], (chip, one) =>
        {
            var (sign, value) = (chip.Find<Image>("sign"), chip.Find<DText>("value"));
            sign.Sprite = one.Icon;
            sign.IsGrey = one.Words == "0";
            value.Words = one.Words == "0" ? "–" : one.Words;
        });
    }
}
