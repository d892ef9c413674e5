using Engine.Ui;
using Game.Characters;
using Game.Framework;

namespace Game.UI;

/// <summary>A student in the list of all.</summary>
public sealed class AnnounceViewItem : Component
{
    [Bind] readonly DText roleName = null!, classTypeName = null!;
    [Bind] readonly Node face = null!, talent = null!;
    [Bind] readonly Bar Slider = null!;

    RoleLocalData student = null!;

    protected override void OnWake() => Node.Get<DBtn>()!.Add(() => UIMgr.Instance.OpenUIPage(UIDefined.RoleInformation, student));

    public void Init(StudentRole who)
    {
        student = who.RoleInfo;
        face.Show(who.Info);
        (roleName.Words, classTypeName.Words) = (student.Name, student.Course()?.WuGongDesc ?? "");
        Slider.Value = talent.ShowTalents(student);
    }
}
