using MessagePack;

namespace Game.Data;

// Tables that the master-data file may hold and that nothing in the game reads yet.

public enum AnimType { None, WalkAlone, Walk, Line, LineAlone, Max }

[MessagePackObject(true)]
public sealed class AnimInfo : ISpareRow
{
    public int ID { get; set; }
    public AnimType AnimType { get; set; }
    public int IsWalking { get; set; }
    public string ActFile { get; set; } = "";
    public string EffectFile { get; set; } = "";
}

[MessagePackObject(true)]
public sealed class AppearanceInfo : ISpareRow
{
    public int ID { get; set; }
    public int Sex { get; set; }
    public string Icon { get; set; } = "";
    public string Color { get; set; } = "";
    public string Hair { get; set; } = "";
    public string NormalClothes { get; set; } = "";
    public string StudyClothes { get; set; } = "";
    public string WorkClothes { get; set; } = "";
    public string MasterClothes { get; set; } = "";
}

[MessagePackObject(true)]
public sealed class AshramActInfo : ISpareRow
{
    public int ID { get; set; }
    public int BuildID { get; set; }
    public int PointID { get; set; }
    public string MasterActFile { get; set; } = "";
    public string MasterEffectFile { get; set; } = "";
    public int StudentActPack { get; set; }
    public int Time { get; set; }
    public int Weight { get; set; }
}

[MessagePackObject(true)]
public sealed class AshramActPackInfo : ISpareRow
{
    public int ID { get; set; }
    public int BuildID { get; set; }
    public string StudentActFile1 { get; set; } = "";
    public string StudentEffectFile1 { get; set; } = "";
    public string StudentActFile2 { get; set; } = "";
    public string StudentEffectFile2 { get; set; } = "";
    public string StudentActFile3 { get; set; } = "";
    public string StudentEffectFile3 { get; set; } = "";
    public string StudentActFile4 { get; set; } = "";
    public string StudentEffectFile4 { get; set; } = "";
    public string StudentActFile5 { get; set; } = "";
    public string StudentEffectFile5 { get; set; } = "";
    public string StudentActFile6 { get; set; } = "";
    public string StudentEffectFile6 { get; set; } = "";
    public string StudentActFile7 { get; set; } = "";
    public string StudentEffectFile7 { get; set; } = "";
    public string StudentActFile8 { get; set; } = "";
    public string StudentEffectFile8 { get; set; } = "";
    public string StudentActFile9 { get; set; } = "";
    public string StudentEffectFile9 { get; set; } = "";
    public string StudentActFile10 { get; set; } = "";
    public string StudentEffectFile10 { get; set; } = "";
}

[MessagePackObject(true)]
public sealed class BaseUpInfo : ISpareRow
{
    public int ID { get; set; }
    public int Price { get; set; }
    public int NeedEvaluation { get; set; }
    public int Evaluation { get; set; }
    public float TestParam1 { get; set; }
    public float TestParam2 { get; set; }
    public int TestMinExp { get; set; }
    public int TestMaxExp { get; set; }
    public int[] InitWuGongExp { get; set; } = [];
}

[MessagePackObject(true)]
public sealed class CharacterInfo : ISpareRow
{
    public int ID { get; set; }
    public int Type { get; set; }
    public string Resource { get; set; } = "";
    public int ReactionID { get; set; }
}

public enum Quality { None, Green, Red, Max }

[MessagePackObject(true)]
public sealed class DemoInfo : ISpareRow
{
    public int ID { get; set; }
    public int Type { get; set; }
    public string Name { get; set; } = "";
    public float Price { get; set; }
    public int Level { get; set; }
    public int Num { get; set; }
    public Quality Quality { get; set; }
    public Dictionary<int, string> Content1 { get; set; } = [];
    public int[] Content2 { get; set; } = [];
}

[MessagePackObject(true)]
public sealed class EvaluationDesc : ISpareRow
{
    public int ID { get; set; }
    public int Evaluation { get; set; }
    public string Desc { get; set; } = "";
}

[MessagePackObject(true)]
public sealed class FightActInfo : ISpareRow
{
    public int ID { get; set; }
    public int BuildID { get; set; }
    public string LeftActFile { get; set; } = "";
    public string LeftEffectFile { get; set; } = "";
    public string RightActFile { get; set; } = "";
    public string RightEffectFile { get; set; } = "";
}

[MessagePackObject(true)]
public sealed class MasterSkillInfo : ISpareRow
{
    public int ID { get; set; }
    public int Rare { get; set; }
    public int Weight { get; set; }
    public int SkillId { get; set; }
}

[MessagePackObject(true)]
public sealed class ShopPointActInfo : ISpareRow
{
    public int ID { get; set; }
    public int Type { get; set; }
    public int BuildID { get; set; }
    public int PointID { get; set; }
    public string ActFile { get; set; } = "";
    public string EffectFile { get; set; } = "";
}

[MessagePackObject(true)]
public sealed class SpecialMasterInfo : ISpareRow
{
    public int ID { get; set; }
    public int Type { get; set; }
    public string FirstName { get; set; } = "";
    public string LastName { get; set; } = "";
    public int Rare { get; set; }
    public int[] Skill { get; set; } = [];
    public int NeedEvaluation { get; set; }
    public int Profession { get; set; }
    public int SubProfession { get; set; }
    public int Rate { get; set; }
}

[MessagePackObject(true)]
public sealed class StateInfo : ISpareRow
{
    public int ID { get; set; }
    public int State1 { get; set; }
    public int State2 { get; set; }
    public int State3 { get; set; }
    public int State4 { get; set; }
    public string Desc { get; set; } = "";
}
