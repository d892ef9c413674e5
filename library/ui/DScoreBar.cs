using Engine;
using Engine.Ui;

namespace Kembrel;

/// <summary>A level, and how far the next one is.</summary>
public sealed class DScoreBar : BetterBehavior, IFrame
{
    public enum ScoreShowMode { CurrentLevel, Total }

    [Bind] public Bar? scoreProgress;
    [Bind] public Text? aLevel, aScore, aScoreRequirement;

    /// <summary>For whoever wants to answer taps on the bar, or on its icon.</summary>
    [Bind] public Button? btnBar, btnIcon;

    Figure levelFigure, scoreFigure, requirementFigure;

    /// <summary>Levels count from 0, and players from 1.</summary>
    public uint levelShowOffset { get; set; } = 1;

    /// <summary>Whoever writes the score goes by it: points since the last level, or all of them.</summary>
    public ScoreShowMode scoreShowMode { get; set; }
    public float score { get; set; }
    public float scoreRequirement { get; set; }
    public uint level { get; set; }

    public void Frame()
    {
        levelFigure.Show(aLevel, levelShowOffset + level);
        scoreFigure.Show(aScore, score);
        requirementFigure.Show(aScoreRequirement, scoreRequirement);
        if (scoreProgress == null) return;
        scoreProgress.Maximum = 1;
        scoreProgress.Value = MathF.Abs(scoreRequirement) < 1e-7f ? 0 : Math.Clamp(score / scoreRequirement, 0, 1);
    }
}
