using Engine.Render;
using Game.Core;

namespace Game.Courtyard;

/// <summary>Bodies for people who do not all look alike. Everybody looks like their portrait.</summary>
static class Wardrobe
{
    public static Person Pupil(Random random, int kind) =>
        new(TableManager.Instance.DB.StudentInfoTable.All[kind % TableManager.Instance.DB.StudentInfoTable.Count].Icon)
        {
            Time = random.NextSingle() * 5, Lag = random.NextSingle() * 0.15f,
        };

    public static Person Master(int kind) =>
        new(TableManager.Instance.DB.MasterInfoTable.All[kind % TableManager.Instance.DB.MasterInfoTable.Count].Icon);
}
