using System.Numerics;
using Engine;
using Engine.Ui;
using Game.Characters;
using Game.Core;
using Game.Data;
using Game.Framework;
using Game.Traits;

namespace Game.UI;

/// <summary>A student in the list of all, and what is missing for the exam.</summary>
public sealed class AnnounceViewItem : Component
{
    [Bind] readonly DText roleName = null!, classTypeName = null!;
    [Bind] readonly Node face = null!, talent = null!;
    [Bind] readonly Bar Slider = null!;

    static MemoryDatabase DB => TableManager.Instance.DB;

    public void Init(StudentRole student)
    {
        var (record, kind) = (student.RoleInfo, student.Info);
        (face.Get<Image>()!.Sprite, face.Find("icon")!.Get<Image>()!.Sprite) = (kind.Background, kind.Icon);
        roleName.Words = record.Name;
        classTypeName.Words = DB.CourseInfoTable.FindByCourseTypeAndCourseSubType((int)record.Curriculum, record.CurriculumSub)?.WuGongDesc ?? "";

        BigInteger learned = 0, all = 0;
        talent.Fill([.. Enumerable.Range(0, record.TalentCount()).Select(record.GetTalent)], (cell, one) =>
        {
            var full = kind.FullParam.GetValueOrDefault(one.Attribute);
            (learned, all) = (learned + one.Value, all + full);
            cell.Find("stat")!.Get<DText>()!.Words = DB.AttributeInfoTable.FindByID(one.Attribute)?.AttrName ?? "";
            cell.Find("learned")!.Get<Bar>()!.Value = Share(one.Value, full);
        });
        Slider.Value = Share(learned, all);
    }

    static float Share(BigInteger part, BigInteger whole) => part >= whole ? 1 : (int)(part * 10_000 / whole) / 10_000f;
}
