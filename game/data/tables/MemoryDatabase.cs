using System.Reflection;

namespace Game.Data;

/// <summary>Everything that designers decide: the tables of the master-data file, all of them or none.</summary>
public sealed class MemoryDatabase(MasterDataReader file)
{
    public ActGroupInfoTable ActGroupInfoTable { get; private set; } = new(file.Rows<ActGroupInfo>());
    public SortedTable<ActInfo> ActInfoTable { get; private set; } = new(file.Rows<ActInfo>());
    public SortedTable<ADInfo> ADInfoTable { get; private set; } = new(file.Rows<ADInfo>());
    public AIInfoTable AIInfoTable { get; private set; } = new(file.Rows<AIInfo>());
    public SortedTable<AIOrderInfo> AIOrderInfoTable { get; private set; } = new(file.Rows<AIOrderInfo>());
    public SortedTable<AIPolicyInfo> AIPolicyInfoTable { get; private set; } = new(file.Rows<AIPolicyInfo>());
    public SortedTable<AnimInfo> AnimInfoTable { get; private set; } = new(file.Rows<AnimInfo>());
    public AnnounceInfoTable AnnounceInfoTable { get; private set; } = new(file.Rows<AnnounceInfo>());
    public SortedTable<AppearanceInfo> AppearanceInfoTable { get; private set; } = new(file.Rows<AppearanceInfo>());
    public AshramActInfoTable AshramActInfoTable { get; private set; } = new(file.Rows<AshramActInfo>());
    public SortedTable<AshramActPackInfo> AshramActPackInfoTable { get; private set; } = new(file.Rows<AshramActPackInfo>());
    public SortedTable<AttributeInfo> AttributeInfoTable { get; private set; } = new(file.Rows<AttributeInfo>());
    public SortedTable<BaseSkillInfo> BaseSkillInfoTable { get; private set; } = new(file.Rows<BaseSkillInfo>());
    public SortedTable<BaseUpInfo> BaseUpInfoTable { get; private set; } = new(file.Rows<BaseUpInfo>());
    public BuildingsInfoTable BuildingsInfoTable { get; private set; } = new(file.Rows<BuildingsInfo>());
    public BuildUpgradeInfoTable BuildUpgradeInfoTable { get; private set; } = new(file.Rows<BuildUpgradeInfo>());
    public SortedTable<CharacterInfo> CharacterInfoTable { get; private set; } = new(file.Rows<CharacterInfo>());
    public SortedTable<CoinInfo> CoinInfoTable { get; private set; } = new(file.Rows<CoinInfo>());
    public SortedTable<CommercialActivityInfo> CommercialActivityInfoTable { get; private set; } = new(file.Rows<CommercialActivityInfo>());
    public SortedTable<CommercialFunctionInfo> CommercialFunctionInfoTable { get; private set; } = new(file.Rows<CommercialFunctionInfo>());
    public ConfigRoleInitInfoTable ConfigRoleInitInfoTable { get; private set; } = new(file.Rows<ConfigRoleInitInfo>());
    public CourseInfoTable CourseInfoTable { get; private set; } = new(file.Rows<CourseInfo>());
    public DemoInfoTable DemoInfoTable { get; private set; } = new(file.Rows<DemoInfo>());
    public DialogInfoTable DialogInfoTable { get; private set; } = new(file.Rows<DialogInfo>());
    public SortedTable<EffectInfo> EffectInfoTable { get; private set; } = new(file.Rows<EffectInfo>());
    public SortedTable<EvaluationDesc> EvaluationDescTable { get; private set; } = new(file.Rows<EvaluationDesc>());
    public SortedTable<FettersInfo> FettersInfoTable { get; private set; } = new(file.Rows<FettersInfo>());
    public FightActInfoTable FightActInfoTable { get; private set; } = new(file.Rows<FightActInfo>());
    public SortedTable<Flushed> FlushedTable { get; private set; } = new(file.Rows<Flushed>());
    public FurnitureUpInfoTable FurnitureUpInfoTable { get; private set; } = new(file.Rows<FurnitureUpInfo>());
    public SortedTable<GachaInfo> GachaInfoTable { get; private set; } = new(file.Rows<GachaInfo>());
    public GlobalTable GlobalTable { get; private set; } = new(file.Rows<Global>());
    public GradeInfoTable GradeInfoTable { get; private set; } = new(file.Rows<GradeInfo>());
    public SortedTable<GradeLevelInfo> GradeLevelInfoTable { get; private set; } = new(file.Rows<GradeLevelInfo>());
    public GuideInfoTable GuideInfoTable { get; private set; } = new(file.Rows<GuideInfo>());
    public HappenInfoTable HappenInfoTable { get; private set; } = new(file.Rows<HappenInfo>());
    public HonorInfoTable HonorInfoTable { get; private set; } = new(file.Rows<HonorInfo>());
    public SortedTable<ItemInfo> ItemInfoTable { get; private set; } = new(file.Rows<ItemInfo>());
    public LanguageTable LanguageTable { get; private set; } = new(file.Rows<Language>());
    public MapInfoTable MapInfoTable { get; private set; } = new(file.Rows<MapInfo>());
    public MasterInfoTable MasterInfoTable { get; private set; } = new(file.Rows<MasterInfo>());
    public SortedTable<MasterSkillInfo> MasterSkillInfoTable { get; private set; } = new(file.Rows<MasterSkillInfo>());
    public MissionInfoTable MissionInfoTable { get; private set; } = new(file.Rows<MissionInfo>());
    public SortedTable<PriceFixInfo> PriceFixInfoTable { get; private set; } = new(file.Rows<PriceFixInfo>());
    public ReactionInfoTable ReactionInfoTable { get; private set; } = new(file.Rows<ReactionInfo>());
    public RechargeInfoTable RechargeInfoTable { get; private set; } = new(file.Rows<RechargeInfo>());
    public SceneInfoTable SceneInfoTable { get; private set; } = new(file.Rows<SceneInfo>());
    public ShopInfoTable ShopInfoTable { get; private set; } = new(file.Rows<ShopInfo>());
    public ShopPointActInfoTable ShopPointActInfoTable { get; private set; } = new(file.Rows<ShopPointActInfo>());
    public SignInfoTable SignInfoTable { get; private set; } = new(file.Rows<SignInfo>());
    public SortedTable<SpecialMasterInfo> SpecialMasterInfoTable { get; private set; } = new(file.Rows<SpecialMasterInfo>());
    public StateInfoTable StateInfoTable { get; private set; } = new(file.Rows<StateInfo>());
    public StudentInfoTable StudentInfoTable { get; private set; } = new(file.Rows<StudentInfo>());
    public SortedTable<TestBuild> TestBuildTable { get; private set; } = new(file.Rows<TestBuild>());
    public TimelineInfoTable TimelineInfoTable { get; private set; } = new(file.Rows<TimelineInfo>());
    public TitleInfoTable TitleInfoTable { get; private set; } = new(file.Rows<TitleInfo>());
    public SortedTable<TomorrowInfo> TomorrowInfoTable { get; private set; } = new(file.Rows<TomorrowInfo>());
    public UnlockInfoTable UnlockInfoTable { get; private set; } = new(file.Rows<UnlockInfo>());
    public SortedTable<WuGongLevelInfo> WuGongLevelInfoTable { get; private set; } = new(file.Rows<WuGongLevelInfo>());

    /// <summary>The one row of settings.</summary>
    public Global GlobalSetting => GlobalTable.Settings;

    public MemoryDatabase(ReadOnlyMemory<byte> file) : this(new MasterDataReader(file)) { }

    // What follows is for tools and tests: the game never changes its tables.

    static readonly PropertyInfo[] places =
        [.. typeof(MemoryDatabase).GetProperties().Where(place => place.PropertyType.IsAssignableTo(typeof(ITable)))];

    public IEnumerable<ITable> Tables => places.Select(place => (ITable)place.GetValue(this)!);

    /// <param name="name">As the file has it: "buildingsinfo".</param>
    public ITable? GetTable(string name) => Tables.FirstOrDefault(table => table.Name == name);

    public SortedTable<T> Table<T>() where T : class, IRow => (SortedTable<T>)GetTable(MasterData.NameOf<T>())!;

    /// <summary>Rows that share a value by which the game looks for a single one.</summary>
    public IEnumerable<(IRow Row, string Reason)> Validate() =>
        from table in Tables
        from key in table.Keys
        where key.IsUnique
        from same in key.Repeated
        select (same.Row, $"{key.Name}: another row has {same.Key} already");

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
        return changed;
    }
}
