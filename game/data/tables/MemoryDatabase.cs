using System.Reflection;

namespace Game.Data;

/// <summary>Everything that designers decide: the tables of the master-data file, all of them or none.</summary>
public sealed class MemoryDatabase
{
    public ActGroupInfoTable ActGroupInfoTable { get; private set; }
    public SortedTable<ActInfo> ActInfoTable { get; private set; }
    public SortedTable<ADInfo> ADInfoTable { get; private set; }
    public AIInfoTable AIInfoTable { get; private set; }
    public SortedTable<AIOrderInfo> AIOrderInfoTable { get; private set; }
    public SortedTable<AIPolicyInfo> AIPolicyInfoTable { get; private set; }
    public SortedTable<AnimInfo> AnimInfoTable { get; private set; }
    public AnnounceInfoTable AnnounceInfoTable { get; private set; }
    public SortedTable<AppearanceInfo> AppearanceInfoTable { get; private set; }
    public AshramActInfoTable AshramActInfoTable { get; private set; }
    public SortedTable<AshramActPackInfo> AshramActPackInfoTable { get; private set; }
    public SortedTable<AttributeInfo> AttributeInfoTable { get; private set; }
    public SortedTable<BaseSkillInfo> BaseSkillInfoTable { get; private set; }
    public SortedTable<BaseUpInfo> BaseUpInfoTable { get; private set; }
    public BuildingsInfoTable BuildingsInfoTable { get; private set; }
    public BuildUpgradeInfoTable BuildUpgradeInfoTable { get; private set; }
    public SortedTable<CharacterInfo> CharacterInfoTable { get; private set; }
    public SortedTable<CoinInfo> CoinInfoTable { get; private set; }
    public SortedTable<CommercialActivityInfo> CommercialActivityInfoTable { get; private set; }
    public SortedTable<CommercialFunctionInfo> CommercialFunctionInfoTable { get; private set; }
    public ConfigRoleInitInfoTable ConfigRoleInitInfoTable { get; private set; }
    public CourseInfoTable CourseInfoTable { get; private set; }
    public SortedTable<DemoInfo> DemoInfoTable { get; private set; }
    public DialogInfoTable DialogInfoTable { get; private set; }
    public SortedTable<EffectInfo> EffectInfoTable { get; private set; }
    public SortedTable<EvaluationDesc> EvaluationDescTable { get; private set; }
    public SortedTable<FettersInfo> FettersInfoTable { get; private set; }
    public FightActInfoTable FightActInfoTable { get; private set; }
    public SortedTable<Flushed> FlushedTable { get; private set; }
    public FurnitureUpInfoTable FurnitureUpInfoTable { get; private set; }
    public SortedTable<GachaInfo> GachaInfoTable { get; private set; }
    public SortedTable<Global> GlobalTable { get; private set; }
    public GradeInfoTable GradeInfoTable { get; private set; }
    public SortedTable<GradeLevelInfo> GradeLevelInfoTable { get; private set; }
    public GuideInfoTable GuideInfoTable { get; private set; }
    public HappenInfoTable HappenInfoTable { get; private set; }
    public HonorInfoTable HonorInfoTable { get; private set; }
    public SortedTable<ItemInfo> ItemInfoTable { get; private set; }
    public LanguageTable LanguageTable { get; private set; }
    public MapInfoTable MapInfoTable { get; private set; }
    public MasterInfoTable MasterInfoTable { get; private set; }
    public SortedTable<MasterSkillInfo> MasterSkillInfoTable { get; private set; }
    public MissionInfoTable MissionInfoTable { get; private set; }
    public SortedTable<PriceFixInfo> PriceFixInfoTable { get; private set; }
    public ReactionInfoTable ReactionInfoTable { get; private set; }
    public RechargeInfoTable RechargeInfoTable { get; private set; }
    public SceneInfoTable SceneInfoTable { get; private set; }
    public ShopInfoTable ShopInfoTable { get; private set; }
    public ShopPointActInfoTable ShopPointActInfoTable { get; private set; }
    public SignInfoTable SignInfoTable { get; private set; }
    public SortedTable<SpecialMasterInfo> SpecialMasterInfoTable { get; private set; }
    public StateInfoTable StateInfoTable { get; private set; }
    public StudentInfoTable StudentInfoTable { get; private set; }
    public SortedTable<TestBuild> TestBuildTable { get; private set; }
    public TimelineInfoTable TimelineInfoTable { get; private set; }
    public TitleInfoTable TitleInfoTable { get; private set; }
    public SortedTable<TomorrowInfo> TomorrowInfoTable { get; private set; }
    public UnlockInfoTable UnlockInfoTable { get; private set; }
    public SortedTable<WuGongLevelInfo> WuGongLevelInfoTable { get; private set; }

    /// <summary>The one row of settings.</summary>
    public Global GlobalSetting { get; private set; }

    public MemoryDatabase(ReadOnlyMemory<byte> file)
    {
        var data = new MasterDataReader(file);
        ActGroupInfoTable = new(data.Rows<ActGroupInfo>());
        ActInfoTable = new(data.Rows<ActInfo>());
        ADInfoTable = new(data.Rows<ADInfo>());
        AIInfoTable = new(data.Rows<AIInfo>());
        AIOrderInfoTable = new(data.Rows<AIOrderInfo>());
        AIPolicyInfoTable = new(data.Rows<AIPolicyInfo>());
        AnimInfoTable = new(data.Rows<AnimInfo>());
        AnnounceInfoTable = new(data.Rows<AnnounceInfo>());
        AppearanceInfoTable = new(data.Rows<AppearanceInfo>());
        AshramActInfoTable = new(data.Rows<AshramActInfo>());
        AshramActPackInfoTable = new(data.Rows<AshramActPackInfo>());
        AttributeInfoTable = new(data.Rows<AttributeInfo>());
        BaseSkillInfoTable = new(data.Rows<BaseSkillInfo>());
        BaseUpInfoTable = new(data.Rows<BaseUpInfo>());
        BuildingsInfoTable = new(data.Rows<BuildingsInfo>());
        BuildUpgradeInfoTable = new(data.Rows<BuildUpgradeInfo>());
        CharacterInfoTable = new(data.Rows<CharacterInfo>());
        CoinInfoTable = new(data.Rows<CoinInfo>());
        CommercialActivityInfoTable = new(data.Rows<CommercialActivityInfo>());
        CommercialFunctionInfoTable = new(data.Rows<CommercialFunctionInfo>());
        ConfigRoleInitInfoTable = new(data.Rows<ConfigRoleInitInfo>());
        CourseInfoTable = new(data.Rows<CourseInfo>());
        DemoInfoTable = new(data.Rows<DemoInfo>());
        DialogInfoTable = new(data.Rows<DialogInfo>());
        EffectInfoTable = new(data.Rows<EffectInfo>());
        EvaluationDescTable = new(data.Rows<EvaluationDesc>());
        FettersInfoTable = new(data.Rows<FettersInfo>());
        FightActInfoTable = new(data.Rows<FightActInfo>());
        FlushedTable = new(data.Rows<Flushed>());
        FurnitureUpInfoTable = new(data.Rows<FurnitureUpInfo>());
        GachaInfoTable = new(data.Rows<GachaInfo>());
        GlobalTable = new(data.Rows<Global>());
        GradeInfoTable = new(data.Rows<GradeInfo>());
        GradeLevelInfoTable = new(data.Rows<GradeLevelInfo>());
        GuideInfoTable = new(data.Rows<GuideInfo>());
        HappenInfoTable = new(data.Rows<HappenInfo>());
        HonorInfoTable = new(data.Rows<HonorInfo>());
        ItemInfoTable = new(data.Rows<ItemInfo>());
        LanguageTable = new(data.Rows<Language>());
        MapInfoTable = new(data.Rows<MapInfo>());
        MasterInfoTable = new(data.Rows<MasterInfo>());
        MasterSkillInfoTable = new(data.Rows<MasterSkillInfo>());
        MissionInfoTable = new(data.Rows<MissionInfo>());
        PriceFixInfoTable = new(data.Rows<PriceFixInfo>());
        ReactionInfoTable = new(data.Rows<ReactionInfo>());
        RechargeInfoTable = new(data.Rows<RechargeInfo>());
        SceneInfoTable = new(data.Rows<SceneInfo>());
        ShopInfoTable = new(data.Rows<ShopInfo>());
        ShopPointActInfoTable = new(data.Rows<ShopPointActInfo>());
        SignInfoTable = new(data.Rows<SignInfo>());
        SpecialMasterInfoTable = new(data.Rows<SpecialMasterInfo>());
        StateInfoTable = new(data.Rows<StateInfo>());
        StudentInfoTable = new(data.Rows<StudentInfo>());
        TestBuildTable = new(data.Rows<TestBuild>());
        TimelineInfoTable = new(data.Rows<TimelineInfo>());
        TitleInfoTable = new(data.Rows<TitleInfo>());
        TomorrowInfoTable = new(data.Rows<TomorrowInfo>());
        UnlockInfoTable = new(data.Rows<UnlockInfo>());
        WuGongLevelInfoTable = new(data.Rows<WuGongLevelInfo>());
        GlobalSetting = FindSettings();
    }

    Global FindSettings() => GlobalTable.FindByID(1) ?? throw new InvalidDataException("The master data has no global settings.");

    // What follows is for tools and tests: the game never changes its tables.

    static readonly PropertyInfo[] places =
        [.. typeof(MemoryDatabase).GetProperties().Where(place => place.PropertyType.IsAssignableTo(typeof(ITable)))];

    public IEnumerable<ITable> Tables => places.Select(place => (ITable)place.GetValue(this)!);

    public SortedTable<T> Table<T>() where T : class, IRow => Tables.OfType<SortedTable<T>>().Single();

    public ImmutableBuilder ToImmutableBuilder() => new(this);

    /// <summary>Ready to write all tables into a file.</summary>
    public DatabaseBuilder ToDatabaseBuilder()
    {
        var builder = new DatabaseBuilder();
        foreach (var table in Tables) table.AppendTo(builder);
        return builder;
    }

    /// <summary>The same tables but for one, which has these rows.</summary>
    internal MemoryDatabase With<T>(T[] rows) where T : class, IRow
    {
        var changed = (MemoryDatabase)MemberwiseClone();
        var place = Array.Find(places, place => place.PropertyType.IsAssignableTo(typeof(SortedTable<T>)))!;
        place.SetValue(changed, Activator.CreateInstance(place.PropertyType, BindingFlags.DoNotWrapExceptions, null, [rows], null));
        changed.GlobalSetting = changed.FindSettings();
        return changed;
    }
}
