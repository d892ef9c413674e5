using Engine.Ui;

namespace Kembrel;

/// <summary>Puts a box to a side of the room that its parent gives it, or into a corner.</summary>
public static class RectTransformExtension
{
    public static Box SetAnchorStretchTop(this Box box) => box.PutTo(0.5f, 0, Length.Fill);
    public static Box SetAnchorStretchBottom(this Box box) => box.PutTo(0.5f, 1, Length.Fill);
    public static Box SetAnchorStretchLeft(this Box box) => box.PutTo(0, 0.5f, height: Length.Fill);
    public static Box SetAnchorStretchRight(this Box box) => box.PutTo(1, 0.5f, height: Length.Fill);
    public static Box SetAnchorStretchAll(this Box box) => box.PutTo(box.At.X, box.At.Y, Length.Fill, Length.Fill);

    public static Box SetAnchorPingLeftTop(this Box box) => box.PutTo(0, 0);
    public static Box SetAnchorPingLeftBottom(this Box box) => box.PutTo(0, 1);
    public static Box SetAnchorPingRightTop(this Box box) => box.PutTo(1, 0);
    public static Box SetAnchorPingRightBottom(this Box box) => box.PutTo(1, 1);

    static Box PutTo(this Box box, float x, float y, Length? width = null, Length? height = null)
    {
        box.At = new(x, y);
        box.Width = width ?? box.Width;
        box.Height = height ?? box.Height;
        return box;
    }
}
