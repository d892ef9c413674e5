using Engine.Ui;
using Game.Framework;

namespace Game.UI;

/// <summary>The kinds of students who come to a school: a card for each, and all about the one that is tapped.</summary>
public sealed class StudentKinds : Component
{
    [Bind] readonly Node roleItem = null!, RoleInfoRoot = null!, mark = null!, kindFace = null!;
    [Bind("kind/plate/title")] readonly DText roleName = null!;
    [Bind] readonly DText RoleRate = null!, medal = null!, honor = null!;
    [Bind] readonly DBtn RoleInfoBtn = null!;

    protected override void OnWake() => RoleInfoBtn.Add(() => RoleInfoRoot.Active = false);

    public void Show(SceneInfo school)
    {
        RoleInfoRoot.Active = false;
        roleItem.Parent!.Get<Box>()!.SetOut(school.StudentInformation.Count);
        roleItem.Fill([.. school.StudentInformation.Keys.Select(DB.StudentInfoTable.FindByID).OfType<StudentInfo>()], (card, kind) =>
        {
            var picture = card.FindDeep("face")!;
            (picture.Get<Image>()!.Sprite, picture.Find<Image>("icon").Sprite) = (kind.SmallBackground, kind.SmallIcon);
            (card.FindDeep<DText>("des").Words, card.FindDeep<DText>("share").Words) = (kind.StudentName, PartOf(school, kind));
            var button = card.Get<DBtn>()!;
            button.RemoveAll();
            button.Add(() => ShowKind(kind, school));
        });
    }

    /// <summary>What a graduate of this kind brings to any school.</summary>
    public static BigInteger OwnMedals(StudentInfo kind) => kind.Attr.GetValueOrDefault((int)AttributeEnum.Medal);

    /// <summary>How many of those who come are of a kind.</summary>
    static string PartOf(SceneInfo school, StudentInfo kind) =>
        $"{100f * school.StudentInformation[kind.ID] / school.StudentInformation.Values.Sum():0}%";

    void ShowKind(StudentInfo kind, SceneInfo school)
    {
        const int honour = (int)AttributeEnum.FinishHonor;
        int moreHonour = AttributeInfo.IdOf(AttributeEnum.FinishHonor, AttributeScope.Owner, AttributeDataType.AddValue);
        int moreMedals = AttributeInfo.IdOf(AttributeEnum.Medal, AttributeScope.Everybody);
        RoleInfoRoot.Active = true;
        kindFace.Show(kind);
        roleName.Words = kind.StudentName;
        RoleRate.Words = Texts.Get("Lottery_9", PartOf(school, kind));
        medal.Words = $"{OwnMedals(kind) + school.GlobalData.GetValueOrDefault(moreMedals)}";
        honor.Words = $"{kind.Attr.GetValueOrDefault(honour) + kind.Attr.GetValueOrDefault(moreHonour)}";
        mark.ShowMarks(kind);
    }
}
