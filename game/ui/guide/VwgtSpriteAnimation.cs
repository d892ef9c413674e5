using Game.Framework;

namespace Game.UI;

/// <summary>A picture that moves: one drawing after the other.</summary>
public sealed class VwgtSpriteAnimation : Component, IFrame
{
    string[] frames = [];
    int mCurFrame;
    float mDelta;                                     // seconds for which the drawing has been seen

    /// <summary>Drawings in a second.</summary>
    public float FPS { get; set; } = 5;

    /// <summary>Begins again after the last one, which stays otherwise.</summary>
    public bool Loop { get; set; } = true;

    /// <summary>Others from now on, from the first one on.</summary>
    public string[] SpriteFrames
    {
        set
        {
            frames = value;
            SetSprite(0);
        }
    }

    DImage ImageSource => field ??= Node.Get<DImage>()!;

    public void Frame()
    {
        mDelta += App.Time.Delta;
        if (mDelta * FPS < 1 || frames.Length == 0) return;
        if (mCurFrame + 1 < frames.Length) SetSprite(mCurFrame + 1);
        else if (Loop) SetSprite(0);
    }

    void SetSprite(int frame)
    {
        (mCurFrame, mDelta) = (frame, 0);
        ImageSource.Sprite = frames[frame];
    }
}
