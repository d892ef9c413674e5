using Game.Framework;

namespace Game.UI;

/// <summary>A kind of student, wherever they come from: what an exam asks of them, and what they are worth to a school.</summary>
public sealed class AnnounceMsgView : ViewBase<StudentInfo>
{
    [Bind("title")] readonly DText roleName = null!;
    [Bind] readonly DText madel = null!;
    [Bind] readonly Node face = null!, mark = null!;

    public override void Init(StudentInfo kind)
    {
        face.Show(kind);
        (roleName.Words, madel.Words) = (kind.StudentName, $"{StudentKinds.OwnMedals(kind)}");
        mark.ShowMarks(kind);
    }
}
