namespace Game.Data;

/// <summary>Everything that designers decide: the tables of the master-data file, all of them or none.</summary>
public sealed class MemoryDatabase
{
    public ActGroupInfoTable ActGroupInfoTable { get; }
    public SortedTable<ActInfo> ActInfoTable { get; }
    public SortedTable<ADInfo> ADInfoTable { get; }
    public AIInfoTable AIInfoTable { get; }
    public SortedTable<AIOrderInfo> AIOrderInfoTable { get; }
    public SortedTable<AIPolicyInfo> AIPolicyInfoTable { get; }
    public SortedTable<AnimInfo> AnimInfoTable { get; }
    public AnnounceInfoTable AnnounceInfoTable { get; }
    public SortedTable<AppearanceInfo> AppearanceInfoTable { get; }
    public SortedTable<AshramActInfo> AshramActInfoTable { get; }
    public SortedTable<AshramActPackInfo> AshramActPackInfoTable { get; }
    public SortedTable<AttributeInfo> AttributeInfoTable { get; }
    public SortedTable<BaseSkillInfo> BaseSkillInfoTable { get; }
    public SortedTable<BaseUpInfo> BaseUpInfoTable { get; }
    public BuildingsInfoTable BuildingsInfoTable { get; }
    public BuildUpgradeInfoTable BuildUpgradeInfoTable { get; }
    public SortedTable<CharacterInfo> CharacterInfoTable { get; }
    public SortedTable<CoinInfo> CoinInfoTable { get; }
    public SortedTable<CommercialActivityInfo> CommercialActivityInfoTable { get; }
    public SortedTable<CommercialFunctionInfo> CommercialFunctionInfoTable { get; }
    public ConfigRoleInitInfoTable ConfigRoleInitInfoTable { get; }
    public CourseInfoTable CourseInfoTable { get; }
    public SortedTable<DemoInfo> DemoInfoTable { get; }
    public DialogInfoTable DialogInfoTable { get; }
    public SortedTable<EffectInfo> EffectInfoTable { get; }
    public SortedTable<EvaluationDesc> EvaluationDescTable { get; }
    public SortedTable<FettersInfo> FettersInfoTable { get; }
    public SortedTable<FightActInfo> FightActInfoTable { get; }
    public SortedTable<Flushed> FlushedTable { get; }
    public SortedTable<FurnitureUpInfo> FurnitureUpInfoTable { get; }
    public SortedTable<GachaInfo> GachaInfoTable { get; }
    public SortedTable<Global> GlobalTable { get; }
    public GradeInfoTable GradeInfoTable { get; }
    public SortedTable<GradeLevelInfo> GradeLevelInfoTable { get; }
    public GuideInfoTable GuideInfoTable { get; }
    public HappenInfoTable HappenInfoTable { get; }
    public HonorInfoTable HonorInfoTable { get; }
    public SortedTable<ItemInfo> ItemInfoTable { get; }
    public LanguageTable LanguageTable { get; }
    public MapInfoTable MapInfoTable { get; }
    public MasterInfoTable MasterInfoTable { get; }
    public SortedTable<MasterSkillInfo> MasterSkillInfoTable { get; }
    public MissionInfoTable MissionInfoTable { get; }
    public SortedTable<PriceFixInfo> PriceFixInfoTable { get; }
    public ReactionInfoTable ReactionInfoTable { get; }
    public SortedTable<RechargeInfo> RechargeInfoTable { get; }
    public SortedTable<SceneInfo> SceneInfoTable { get; }
    public ShopInfoTable ShopInfoTable { get; }
    public SortedTable<ShopPointActInfo> ShopPointActInfoTable { get; }
    public SignInfoTable SignInfoTable { get; }
    public SortedTable<SpecialMasterInfo> SpecialMasterInfoTable { get; }
    public SortedTable<StateInfo> StateInfoTable { get; }
    public StudentInfoTable StudentInfoTable { get; }
    public SortedTable<TestBuild> TestBuildTable { get; }
    public TimelineInfoTable TimelineInfoTable { get; }
    public SortedTable<TitleInfo> TitleInfoTable { get; }
    public SortedTable<TomorrowInfo> TomorrowInfoTable { get; }
    public UnlockInfoTable UnlockInfoTable { get; }
    public SortedTable<WuGongLevelInfo> WuGongLevelInfoTable { get; }

    /// <summary>The one row of settings.</summary>
    public Global GlobalSetting { get; }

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
        GlobalSetting = GlobalTable.FindByID(1) ?? throw new InvalidDataException("The master data has no global settings.");
    }
}
