using System.Numerics;
using Engine;
using Engine.Ui;
using Game.Core;
using Game.Framework;
using Game.World;

namespace Game.UI;

/// <summary>A special building has a new star. They come out one after the other, and the player may go on when all are there.</summary>
public sealed class SpecialBuildEffect : ViewBase<int>
{
    const float First = 0.6f, Next = 0.15f, Popping = 0.3f;          // seconds

    [Bind] readonly Image Icon = null!;
    [Bind] readonly Node star = null!;
    [Bind] readonly DBtn OkBtn = null!;
    [Bind] readonly Burst cheer = null!;

    protected override void OnWake() => OkBtn.Add(CloseView);

    public override void Init(int id)
    {
        int level = BuildingMgr.Instance.GetSpecialBuildLevel(id);
        var row = DB.BuildUpgradeInfoTable.FindByBuildIDAndLevel(id, level)!;
        Icon.Sprite = row.Appearance;
        var stars = new List<Node>();
        star.Fill([.. Enumerable.Range(0, row.StarLevel)], (copy, _) =>
        {
            copy.Scale = new(0.01f);                  // keeps its place until it comes
            stars.Add(copy);
        });
        OkBtn.Node.Active = false;
        Run(ShowSpecialStarUpEffect(stars));
    }

    IEnumerator<Wait> ShowSpecialStarUpEffect(List<Node> stars)
    {
        yield return Wait.Seconds(First);
        cheer.Play();
        AudioMgr.Instance.Play("upgrade");
        foreach (var one in stars)
        {
            App.Tweens.Scale(one, Vector3.One, Popping).Curve = Ease.OutBack;
            AudioMgr.Instance.Play("block");
            yield return Wait.Seconds(Next);
        }
        OkBtn.Node.Active = true;
    }
}
