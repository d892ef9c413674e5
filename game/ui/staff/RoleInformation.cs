using Engine.Ui;
using Game.Characters;
using Game.Framework;
using Game.World;

namespace Game.UI;

/// <summary>One student: what is learned by now, and what is still missing for the exam.</summary>
public sealed class RoleInformation : ViewBase<RoleLocalData>
{
    [Bind("title")] readonly DText m_name = null!;
    [Bind] readonly DText kind = null!, profession = null!, place = null!;
    [Bind] readonly Node face = null!, where = null!, talent = null!, skillGrid = null!, skillItem = null!;
    [Bind] readonly Bar Slider = null!;
    [Bind] readonly DBtn seekBtn = null!, kindBtn = null!;

    RoleLocalData student = null!;

    protected override void OnWake()
    {
        seekBtn.Add(ShowInYard);
        kindBtn.Add(ShowKind);
    }

    protected override void OnEnable() => EachSecond(ShowProgress);

    public override void Init(RoleLocalData who)
    {
        student = who;
        var row = DB.StudentInfoTable.FindByID((int)who.TableId)!;
        face.Show(row);
        m_name.Words = who.Name;
        kind.Words = row.StudentName;
        profession.Words = who.Course()?.Desc ?? "";
        skillGrid.Active = User.IsOpen(UnlockSystemEnum.FetterState);
        skillItem.Fill(who.Habits(), StaffCells.Show);
        ShowProgress();
    }

    void ShowKind() => UIMgr.Instance.OpenUIPage(UIDefined.AnnounceMsgView, DB.StudentInfoTable.FindByID((int)student.TableId)!);

    /// <summary>The list from which the player may have come would cover them.</summary>
    void ShowInYard()
    {
        CloseView();
        UIMgr.Instance.CloseUIPage(UIDefined.AnnounceView);
        UIMgr.Instance.OpenUIPage(UIDefined.MasterInfomation, student);
    }

    void ShowProgress()
    {
        Slider.Value = talent.ShowTalents(student);
        var target = RoleManager.Instance.GetRole(student.Id)?.GetRelationBuilding().FirstOrDefault();
        place.Words = target is BuildingItem house ? house.BuildingName : "";
        where.Active = place.Words != "";
    }
}
