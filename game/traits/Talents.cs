namespace Game.Traits;

/// <summary>
/// What somebody has learned, up to now or as a master: attributes and how much of each. The save file holds them in turn: an attribute,
/// its value, the next attribute, its value.
/// </summary>
public static class Talents
{
    public static int TalentCount(this RoleLocalData person) => person.WXSXList.Count / 2;

    public static (int Attribute, BigInteger Value) GetTalent(this RoleLocalData person, int index) =>
        ((int)person.WXSXList[2 * index].ToBigInteger(), person.WXSXList[2 * index + 1].ToBigInteger());

    public static IEnumerable<(int Attribute, BigInteger Value)> AllTalents(this RoleLocalData person) =>
        Enumerable.Range(0, person.TalentCount()).Select(person.GetTalent);

    public static void SetTalent(this RoleLocalData person, int index, BigInteger value) =>
        person.WXSXList[2 * index + 1] = value.ToByteString();

    public static void AddTalent(this RoleLocalData person, int attribute, BigInteger value)
    {
        person.WXSXList.Add(new BigInteger(attribute).ToByteString());
        person.WXSXList.Add(value.ToByteString());
    }
}
