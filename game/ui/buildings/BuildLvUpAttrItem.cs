using Game.Framework;

namespace Game.UI;

/// <summary>
/// What a line of a building's sheet says: now, and with the next step if that changes it. What the house adds to each lesson, or
/// takes, has a sign.
/// </summary>
readonly record struct Gain(string Icon, string Name, string Now, string Next, string Sign = "");

/// <summary>Such a line, in one of its two styles.</summary>
public sealed class BuildLvUpAttrItem : Component
{
    [Bind] readonly DText attrNameType1 = null!, attrValueType1 = null!, attrNameType2 = null!, attrValueType2 = null!, next = null!;
    [Bind] readonly DImage sign = null!;

    internal void Init(Gain gain)
    {
        Show(gain.Sign != "", attrNameType1, gain.Name, attrValueType1, gain.Sign + gain.Now);
        Show(gain.Sign == "", attrNameType2, gain.Name, attrValueType2, gain.Now);
        sign.Sprite = gain.Icon;
        next.Words = gain.Next;
        next.Node.Active = gain.Next != "";
    }

    static void Show(bool isShown, DText name, string words, DText value, string number)
    {
        (name.Words, value.Words) = (words, number);
        name.Node.Active = value.Node.Active = isShown;
    }
}
