using Game.Framework;
using Game.World;

namespace Game.UI;

/// <summary>All that a new building of the book gives.</summary>
public sealed class BuildInfo : ViewBase<BuildingsInfo>
{
    [Bind] readonly DText title = null!, skill = null!;
    [Bind] readonly Node line = null!;

    public override void Init(BuildingsInfo row)
    {
        title.Words = row.Name;
        line.Fill([.. DB.BuildUpgradeInfoTable.FindByBuildIDAndLevel(row.ID, 1)!.Gains.Where(gain => gain.Value > 0)], (cell, gain) =>
        {
            var attribute = DB.AttributeInfoTable.FindByID(gain.Key)!;
            cell.Write(attribute, attribute.InWords(gain.Value, row.SignOf(attribute)));
        });
        skill.Words = row.GetSkillDesc(1);
        skill.Node.Active = skill.Words != "";
    }
}
