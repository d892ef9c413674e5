namespace Game.Core;

// How far the school has come in each course. Course types count from 1.
public sealed partial class UserInfo
{
    public void SetTypeOfWuXueZaoYi(int ID, BigInteger value)
    {
        var all = SceneData.WuXueZaoYiDataList;
        if (ID < 1 || ID > all.Count) DebugMgr.Instance.Log("没找到对应类型");
        else all[ID - 1] = (all[ID - 1].ToBigInteger() + value).ToByteString();
    }

    /// <summary>The level of mastery in a course, and the points behind it.</summary>
    public (int Level, BigInteger Value) GetTypeOfWuXueZaoYi(int type)
    {
        if (type < 1 || type > SceneData.WuXueZaoYiDataList.Count) return (0, 0);
        var value = SceneData.WuXueZaoYiDataList[type - 1].ToBigInteger();
        int level = 0;
        foreach (var row in DB.WuGongLevelInfoTable.All)
            if (row.Exp <= value) level = row.ID;
        return (level, value);
    }

    public int GetAllWuXueZaoYi() => CourseTypes.Sum(type => GetTypeOfWuXueZaoYi(type).Level);
    public int GetHigherWuXueZaoYi() => CourseTypes.MaxBy(type => GetTypeOfWuXueZaoYi(type).Value);
    public int GetLowWuXueZaoYi() => CourseTypes.MinBy(type => GetTypeOfWuXueZaoYi(type).Value);

    IEnumerable<int> CourseTypes => Enumerable.Range(1, SceneData.WuXueZaoYiDataList.Count);
}
