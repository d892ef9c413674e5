using Engine.Ui;
using Game.Framework;
using Game.World;

namespace Game.UI;

/// <summary>
/// A special building has a new star: first the house is revealed, then its stars one by one and what it does better, and then the player
/// may go on.
/// </summary>
public sealed class SpecialBuildEffect : ViewBase<int>
{
    const float Reveal = 1, Next = 0.1f, Popping = 0.3f;          // seconds

    [Bind] readonly Image Icon = null!;
    [Bind] readonly Node star = null!;
    [Bind] readonly DText gift = null!;
    [Bind] readonly DBtn OkBtn = null!;
    [Bind] readonly Burst cheer = null!;

    protected override void OnWake() => OkBtn.Add(CloseView);

    public override void Init(int id)
    {
        int level = BuildingMgr.Instance.GetSpecialBuildLevel(id);
        var row = DB.BuildUpgradeInfoTable.FindByBuildIDAndLevel(id, level)!;
        Icon.Sprite = row.Appearance;
        gift.Words = string.Join('\n', DB.BuildingsInfoTable.FindByID(id)!.GetNewSkills(level));
        gift.Node.Active = gift.Words != "";
        List<Node> hidden = [Icon.Node];
        star.Fill([.. Enumerable.Range(0, row.StarLevel)], (copy, _) => hidden.Add(copy));
        hidden.Add(gift.Node);
        foreach (var one in hidden) one.Scale = new(0.01f);       // each keeps its place until it comes
        OkBtn.Node.Active = false;
        Run(ShowSpecialStarUpEffect(hidden));
    }

    IEnumerator<Wait> ShowSpecialStarUpEffect(List<Node> hidden)
    {
        yield return Wait.Seconds(Reveal);
        cheer.Play();
        AudioMgr.Instance.Play("upgrade");
        foreach (var one in hidden)
        {
            App.Tweens.Scale(one, Vector3.One, Popping).Curve = Ease.OutBack;
            AudioMgr.Instance.Play("block");
            yield return Wait.Seconds(Next);
        }
        OkBtn.Node.Active = true;
    }
}
