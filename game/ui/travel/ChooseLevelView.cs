using Game.Framework;
using Game.Systems;

namespace Game.UI;

/// <summary>The player's schools, and the next one.</summary>
public sealed class ChooseLevelView : ViewBase
{
    [Bind] readonly Node dataItemObj = null!;

    public override void Init() => dataItemObj.Fill(Schools.All(), (cell, school) => cell.Get<ChooseLevelItem>()!.Init(school));
}
