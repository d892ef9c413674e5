using Game.Framework;

namespace Game.UI;

/// <summary>A line of a building's sheet, in one of two styles: 1 is what it adds to each lesson, 2 what it is or teaches.</summary>
public sealed class BuildLvUpAttrItem : Component
{
    [Bind] readonly DText attrNameType1 = null!, attrValueType1 = null!, attrNameType2 = null!, attrValueType2 = null!;

    public void Init(int type, string name, string value)
    {
        Show(type == 1, attrNameType1, name, attrValueType1, "+" + value);
        Show(type == 2, attrNameType2, name, attrValueType2, value);
    }

    static void Show(bool isShown, DText name, string words, DText value, string number)
    {
        (name.Words, value.Words) = (words, number);
        name.Node.Active = value.Node.Active = isShown;
    }
}
