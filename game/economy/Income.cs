using Game.Traits;
using Game.World;

namespace Game.Economy;

/// <summary>What comes in each minute, as the screens and the time away reckon it.</summary>
public sealed class Income : SchoolMgr<Income>
{
    const int Tenth = 10;                             // of lessons' honour counts for the rate: else a night would outweigh two good visits

    /// <summary>How many of ten thousand passers-by enrol.</summary>
    public BigInteger RoleEnterPercent => Chance(AttributeEnum.EnterPercent);

    /// <summary>How many of ten thousand students would rather go shopping.</summary>
    public BigInteger ShoppingPrecentNumber => Chance(AttributeEnum.ShoppingPercent);

    /// <summary>How many students the halls could send off in a minute, in ten-thousandths of one.</summary>
    public BigInteger FinishSpeed => BuildingMgr.Instance.GetStudentEfficiency(FunctionType.Graduation);

    /// <summary>What a new student pays.</summary>
    public BigInteger EnrolmentFee { get; private set; }

    /// <summary>Of each minute.</summary>
    public BigInteger HonourOfLessons { get; private set; }

    /// <summary>The school stands. From now on the rates follow its buildings and skills, and what the school and the titles give holds.</summary>
    public void AfterLoading()
    {
        foreach (var (id, value) in SceneMgr.Instance.Row.GlobalData)
            if (DB.AttributeInfoTable.FindByID(id) is { EffectType: AttributeScope.Everybody, ValueType: AttributeDataType.PercentValue })
                AttributeMgr.Instance.CacAttribute(null, id, value);
        for (int title = 1; title <= User.TitleId; title++) UseTitleAttribute(title);
        SkillMgr.Instance.Settled += SetUserInfoData;
        GlobalAttriBute.Instance.OnGlobalDataUpdate += SetUserInfoData;
        SetUserInfoData();
    }

    /// <summary>A title's bonuses hold from now on.</summary>
    public void UseTitleAttribute(int lv)
    {
        foreach (var (id, value) in DB.TitleInfoTable.FindByID(lv)?.Params ?? [])
            if (DB.AttributeInfoTable.FindByID(id) is { } row) GlobalAttriBute.Instance.SetGlobalData(row, value);
    }

    /// <summary>Buildings, skills or recruitment have changed. Without a hall nobody graduates, and the old rates hold.</summary>
    public void SetUserInfoData()
    {
        var buildings = BuildingMgr.Instance;
        if (buildings.GetBuildingsByFuncType(FunctionType.Graduation) is not [var hall, ..])
        {
            DebugMgr.Instance.Log("找不到礼堂");
            return;
        }
        var chance = (float)RoleEnterPercent;
        float born = Recruitment.Instance.RoleBornSecond, arrivals = born * chance / Share;
        var inShares = (BigInteger)(born * chance * Share);           // the same in 1 / 10000²
        var (fees, percent) = GameDataMgr.FeesOfAllClassrooms();
        EnrolmentFee = fees * (Share + percent + ForAll(AttributeEnum.Coin, AttributeDataType.PercentValue)) / Share +
            ForAll(AttributeEnum.Coin, AttributeDataType.AddValue);
        var lessons = HonourOfAllLessons(arrivals);
        HonourOfLessons = lessons / Share;
        User.GetStudentSpeed = arrivals;
        User.GetMoneySpeed = EnrolmentFee * (int)arrivals;
        User.GetHonorSpeed = hall.Base(AttributeEnum.FinishHonor) * inShares +
            (buildings.GetBuildingsByBuildingType(BuildingType.Reception) is [var reception, ..]
                ? reception.Base(AttributeEnum.Honor) * inShares + lessons * Share / Tenth : 0);
        RefreshMedal();
        GameEventMgr.Instance.CallGameEvent(GameEventEnum.BuildLvUp, 1);
    }

    /// <summary>Of a minute, in ten-thousandths: so many students, so many lessons for each, and what a usual one brings.</summary>
    static BigInteger HonourOfAllLessons(float arrivals)
    {
        BigInteger seats = 0, honour = 0;
        foreach (var room in BuildingMgr.Instance.GetBuildingsByFuncType(FunctionType.Teaching))
        {
            seats += room.GetRoomStudentNum();
            honour += room.GetRoomStudentNum() * GameDataMgr.Instance.HonourOfLesson(room);
        }
        var students = MathF.Min(arrivals, (float)Recruitment.Instance.StudentEfficiency / 60);
        return honour * (BigInteger)(students * GameDataMgr.Instance.LessonsToExam * Share) / BigInteger.Max(1, seats);
    }

    /// <summary>What every graduate gets because this is the school that it is.</summary>
    public BigInteger MedalsOfSchool => Medals(SceneMgr.Instance.Row.GlobalData, AttributeScope.Everybody, AttributeDataType.BaseValue);

    /// <summary>What the halls could hand out, if the students were as mixed as those at the gate.</summary>
    void RefreshMedal()
    {
        var school = SceneMgr.Instance.Row;
        BigInteger medals = 0;
        var forAll = MedalsOfSchool + ForAll(AttributeEnum.Medal);

        int weights = school.StudentInformation.Values.Sum();
        foreach (var (kind, weight) in school.StudentInformation)
        {
            if (weights <= 0 || DB.StudentInfoTable.FindByID(kind) is not { } student) continue;
            var own = forAll + Medals(student.Attr, AttributeScope.Owner, AttributeDataType.BaseValue);
            medals += (own * (Share + Medals(student.Attr, AttributeScope.Owner, AttributeDataType.PercentValue)) +
                Medals(student.Attr, AttributeScope.Owner, AttributeDataType.AddValue) * Share) * ((long)weight * Share / weights);
        }
        var graduates = BigInteger.Min(FinishSpeed, (BigInteger)(User.GetStudentSpeed * Share));          // nobody leaves who has not come
        User.GetMedalSpeed = medals * graduates * GlobalSetting.MedalRate;
    }

    static BigInteger Chance(AttributeEnum attribute) => SceneMgr.Instance.Row.GlobalData[(int)attribute] + ForAll(attribute);

    /// <summary>What titles and skills have changed for everybody.</summary>
    static BigInteger ForAll(AttributeEnum attribute, AttributeDataType part = AttributeDataType.BaseValue) =>
        GlobalAttriBute.Instance.GlobalData.GetAttriButeData(attribute, part);

    /// <summary>The medals among some gifts: the owner's or everybody's, and which part of the value.</summary>
    static BigInteger Medals(Dictionary<int, BigInteger> gifts, AttributeScope scope, AttributeDataType part)
    {
        BigInteger sum = 0;
        foreach (var (id, value) in gifts)
            if (DB.AttributeInfoTable.FindByID(id) is { Type: AttributeEnum.Medal } row && row.EffectType == scope && row.ValueType == part)
                sum += value;
        return sum;
    }
}
