using Game.Framework;

namespace Game.UI;

/// <summary>Who comes to a school.</summary>
public sealed class RoleInfoUICtrl : ViewBase<SceneInfo>
{
    [Bind("panel/plate/title")] readonly DText title = null!;
    [Bind] readonly DText Des = null!;

    public override void Init(SceneInfo school)
    {
        (title.Words, Des.Words) = (school.BigName, school.LevelProperties);
        Node.Get<StudentKinds>()!.Show(school);
    }
}
