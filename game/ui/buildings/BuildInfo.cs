using Engine;
using Game.Data;
using Game.Framework;

namespace Game.UI;

/// <summary>All that a new building of the book gives.</summary>
public sealed class BuildInfo : ViewBase<BuildingsInfo>
{
    [Bind] readonly DText title = null!;
    [Bind] readonly Node line = null!;

    public override void Init(BuildingsInfo row)
    {
        title.Words = row.Name;
        line.Fill([.. DB.BuildUpgradeInfoTable.FindByBuildIDAndLevel(row.ID, 1)!.Gains], (cell, gain) =>
        {
            var attribute = DB.AttributeInfoTable.FindByID(gain.Key)!;
            cell.Write(attribute, attribute.InWords(gain.Value, "+"));
        });
    }
}
