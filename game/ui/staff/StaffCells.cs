using Engine.Ui;
using Game.Characters;
using Game.Economy;
using Game.Framework;
using Game.Traits;
using Game.World;

namespace Game.UI;

/// <summary>How masters, students and their skills look wherever they are shown.</summary>
public static class StaffCells
{
    /// <summary>A portrait with a "rarity" on it.</summary>
    public static void Show(this Node portrait, RoleLocalData master)
    {
        var kind = DB.MasterInfoTable.FindByID((int)master.TableId)!;
        portrait.Get<Image>()!.Sprite = kind.RareBack;
        portrait.Find<Image>("icon").Sprite = AbilityMaster.FaceOf(master);
        portrait.Find<Image>("rarity").Sprite = kind.RareICON;
    }

    public static void Show(this Node portrait, StudentInfo kind) =>
        (portrait.Get<Image>()!.Sprite, portrait.Find<Image>("icon").Sprite) = (kind.Background, kind.Icon);

    /// <param name="away">What is shown of it while it is out of reach; without one it is grey then.</param>
    public static void Show(this Image image, string picture, string away, bool isReached) =>
        (image.Sprite, image.IsGrey) = (isReached || away == "" ? picture : away, !isReached && away == "");

    /// <summary>All that somebody can do.</summary>
    public static BigInteger Strength(this RoleLocalData master) =>
        master.AllTalents().Aggregate(BigInteger.Zero, (sum, talent) => sum + talent.Value);

    /// <summary>A chip for each thing that a master is good at.</summary>
    public static void ShowStrengths(this Node chip, RoleLocalData master) => chip.Fill([.. master.AllTalents()], (copy, one) =>
    {
        copy.Find<Image>("sign").Sprite = DB.AttributeInfoTable.FindByID(one.Attribute)?.SecondIcon ?? "";
        copy.Find<DText>("value").Words = $"+{one.Value}";
    });

    /// <summary>What an exam asks of a kind of student.</summary>
    public static void ShowMarks(this Node mark, StudentInfo kind) =>
        mark.Fill([.. kind.FullParam], (line, full) => line.Write(DB.AttributeInfoTable.FindByID(full.Key), $"{full.Value}"));

    public static BaseSkillInfo[] Habits(this RoleLocalData who) => [.. who.SkillList.Select(DB.BaseSkillInfoTable.FindByID).OfType<BaseSkillInfo>()];

    /// <summary>What a student came to learn.</summary>
    public static CourseInfo? Course(this RoleLocalData student) =>
        DB.CourseInfoTable.FindByCourseTypeAndCourseSubType((int)student.Curriculum, student.CurriculumSub);

    /// <summary>A bar for each talent of a student. Answers how much of all that an exam asks is learned.</summary>
    public static float ShowTalents(this Node talent, RoleLocalData student)
    {
        var marks = DB.StudentInfoTable.FindByID((int)student.TableId)!.FullParam;
        BigInteger learned = 0, all = 0;
        talent.Fill([.. student.AllTalents()], (cell, one) =>
        {
            var full = marks.GetValueOrDefault(one.Attribute);
            (learned, all) = (learned + one.Value, all + full);
            cell.Find<DText>("stat").Words = DB.AttributeInfoTable.FindByID(one.Attribute)?.AttrName ?? "";
            cell.Find<Bar>("learned").Value = Part(one.Value, full);
        });
        return Part(learned, all);
    }

    static float Part(BigInteger part, BigInteger whole) => part >= whole ? 1 : (float)(part * Share / whole) / Share;

    /// <summary>A card that says what a skill does.</summary>
    public static void Show(this Node card, BaseSkillInfo skill)
    {
        bool isOfBond = DB.FettersInfoTable.FindByID(skill.FettersID) is { };
        card.Find<Image>("slot").Sprite = isOfBond ? "slot-legend" : "slot-common";
        card.Find<Image>("slot/icon").Sprite = skill.Icon;
        card.Write(skill.Name, isOfBond ? $"{skill.Desc}\n{InWords(skill.FettersID)}" : skill.Desc);
    }

    /// <summary>Where somebody teaches or rests, or is about to teach.</summary>
    public static string StateInWords(this AbilityMaster master)
    {
        var house = master.GetRelationBuilding().FirstOrDefault() as BuildingItem;
        string state = master.GetMasterState() == MasterState.working ? $"[green]{Texts.Get("Master_State_Working")}[/]"
            : house == null ? $"[amber]{Texts.Get("Master_State_Rest")}[/]"
            : house.Record.BuildingType == BuildingType.Lounge ? $"[amber]{Texts.Get("Master_Resting")}[/]"
            : $"[blue]{Texts.Get("Master_Going")}[/]";
        return $"{state} {house?.BuildingName}";
    }

    /// <summary>A habit does nothing by itself, so it says what it is good for: "Old Friends 1/2: Lessons pay 80% more."</summary>
    static string InWords(int bond)
    {
        var (mine, all) = FetterMgr.Instance.GetFetterCollectData(bond);
        return $"[amber]{DB.FettersInfoTable.FindByID(bond)!.FettersName} {mine}/{all}:[/] {GiftInWords(bond)}";
    }

    /// <summary>What a bond gives: green while it does. Where only its hall is missing, that is said instead.</summary>
    public static string GiftInWords(int bond)
    {
        if (FetterMgr.Instance.CheckFetter(bond)) return $"[green]{GiftOf(bond)}[/]";
        var (mine, all) = FetterMgr.Instance.GetFetterCollectData(bond);
        return mine == all && User.IsOpen(UnlockSystemEnum.FetterState) ? $"[red]{Texts.Get("Combine_Hall")}[/]" : GiftOf(bond);
    }

    /// <summary>A <see cref="FetterIcon"/> for each bond that a hall of this level can complete.</summary>
    public static void ShowBonds(this Node icon, BuildUpgradeInfo hall) => icon.Fill(
        [.. DB.FettersInfoTable.All.Where(bond => User.IsOpen(UnlockSystemEnum.FetterState) && hall.Skills.Contains(bond.FettersBuild))],
        (slot, bond) => slot.Get<FetterIcon>()!.Init(DB.BaseSkillInfoTable.FindByID(bond.FettersBuild)!));

    /// <summary>Everybody who belongs to a bond, and its hall: in colour whoever is here.</summary>
    public static void ShowMembers(this Node member, FettersInfo bond) => member.Fill([.. bond.GroupID.Distinct()], (slot, id) =>
    {
        if (DB.BaseSkillInfoTable.FindByID(id) is not { } skill) return;
        var (mine, all) = FetterMgr.Instance.GetSkillFetterData(bond, id);
        var (face, isHere) = (slot.Find<Image>("slot/icon"), mine >= all);
        (face.Sprite, face.IsGrey) = (skill.Icon, !isHere);
        slot.Find<Image>("slot").Sprite = isHere ? "slot-legend" : "slot-common";
        slot.FindDeep("house")!.Active = id == bond.FettersBuild;
        slot.Find<DText>("name").Words = skill.Name;
    });

    /// <summary>The bonds that end when skills leave the school and others come instead, and those that never begin.</summary>
    public static void ShowLoss(this DText loss, IReadOnlyCollection<int> leaving, params IReadOnlyCollection<int> coming)
    {
        var bonds = FetterMgr.Instance;
        var missed = bonds.CompletedBy(coming).Except(bonds.CompletedBy(coming, leaving));
        loss.Words = string.Join('\n', [.. bonds.EndedBy(leaving, coming).Select(bond => Texts.Get("Master_Ends", bond.FettersName)),
            .. missed.Select(bond => Texts.Get("Master_OtherHalf", bond.FettersName))]);
        loss.Node.Active = loss.Words != "";
    }

    /// <summary>Somebody has come: a bond that is complete since then is worth more words than a welcome.</summary>
    public static string Welcome(FettersInfo[] before, string otherwise) =>
        FetterMgr.Instance.Complete.Except(before).FirstOrDefault() is { } bond ? $"{bond.FettersName}! {GiftOf(bond.ID)}" : otherwise;

    /// <summary>How many of those who belong together are here: green when it is all of them.</summary>
    public static string CountInWords(int mine, int all) => mine < all ? $"{mine}/{all}" : $"[lime]{mine}/{all}[/]";

    /// <summary>What happens when all of a bond are together.</summary>
    public static string GiftOf(int bond) =>
        DB.BaseSkillInfoTable.All.FirstOrDefault(skill => skill.FettersID == bond && skill.Args.Count > 0)?.Desc ?? "";
}
