using System.Runtime.ExceptionServices;

namespace Game.Data;

/// <summary>Everything that designers decide: the tables of the master-data file, all of them or none.</summary>
public sealed class MemoryDatabase
{
    public ActGroupInfoTable ActGroupInfoTable { get; private set; } = null!;
    public SortedTable<ActInfo> ActInfoTable { get; private set; } = null!;
    public SortedTable<ADInfo> ADInfoTable { get; private set; } = null!;
    public AIInfoTable AIInfoTable { get; private set; } = null!;
    public SortedTable<AIOrderInfo> AIOrderInfoTable { get; private set; } = null!;
    public SortedTable<AIPolicyInfo> AIPolicyInfoTable { get; private set; } = null!;
    public SortedTable<AnimInfo> AnimInfoTable { get; private set; } = null!;
    public AnnounceInfoTable AnnounceInfoTable { get; private set; } = null!;
    public SortedTable<AppearanceInfo> AppearanceInfoTable { get; private set; } = null!;
    public SortedTable<AshramActInfo> AshramActInfoTable { get; private set; } = null!;
    public SortedTable<AshramActPackInfo> AshramActPackInfoTable { get; private set; } = null!;
    public SortedTable<AttributeInfo> AttributeInfoTable { get; private set; } = null!;
    public SortedTable<BaseSkillInfo> BaseSkillInfoTable { get; private set; } = null!;
    public SortedTable<BaseUpInfo> BaseUpInfoTable { get; private set; } = null!;
    public BuildingsInfoTable BuildingsInfoTable { get; private set; } = null!;
    public BuildUpgradeInfoTable BuildUpgradeInfoTable { get; private set; } = null!;
    public SortedTable<CharacterInfo> CharacterInfoTable { get; private set; } = null!;
    public SortedTable<CoinInfo> CoinInfoTable { get; private set; } = null!;
    public SortedTable<CommercialActivityInfo> CommercialActivityInfoTable { get; private set; } = null!;
    public SortedTable<CommercialFunctionInfo> CommercialFunctionInfoTable { get; private set; } = null!;
    public ConfigRoleInitInfoTable ConfigRoleInitInfoTable { get; private set; } = null!;
    public CourseInfoTable CourseInfoTable { get; private set; } = null!;
    public SortedTable<DemoInfo> DemoInfoTable { get; private set; } = null!;
    public DialogInfoTable DialogInfoTable { get; private set; } = null!;
    public SortedTable<EffectInfo> EffectInfoTable { get; private set; } = null!;
    public SortedTable<EvaluationDesc> EvaluationDescTable { get; private set; } = null!;
    public SortedTable<FettersInfo> FettersInfoTable { get; private set; } = null!;
    public SortedTable<FightActInfo> FightActInfoTable { get; private set; } = null!;
    public SortedTable<Flushed> FlushedTable { get; private set; } = null!;
    public SortedTable<FurnitureUpInfo> FurnitureUpInfoTable { get; private set; } = null!;
    public SortedTable<GachaInfo> GachaInfoTable { get; private set; } = null!;
    public SortedTable<Global> GlobalTable { get; private set; } = null!;
    public GradeInfoTable GradeInfoTable { get; private set; } = null!;
    public SortedTable<GradeLevelInfo> GradeLevelInfoTable { get; private set; } = null!;
    public GuideInfoTable GuideInfoTable { get; private set; } = null!;
    public HappenInfoTable HappenInfoTable { get; private set; } = null!;
    public HonorInfoTable HonorInfoTable { get; private set; } = null!;
    public SortedTable<ItemInfo> ItemInfoTable { get; private set; } = null!;
    public LanguageTable LanguageTable { get; private set; } = null!;
    public MapInfoTable MapInfoTable { get; private set; } = null!;
    public MasterInfoTable MasterInfoTable { get; private set; } = null!;
    public SortedTable<MasterSkillInfo> MasterSkillInfoTable { get; private set; } = null!;
    public MissionInfoTable MissionInfoTable { get; private set; } = null!;
    public SortedTable<PriceFixInfo> PriceFixInfoTable { get; private set; } = null!;
    public ReactionInfoTable ReactionInfoTable { get; private set; } = null!;
    public SortedTable<RechargeInfo> RechargeInfoTable { get; private set; } = null!;
    public SortedTable<SceneInfo> SceneInfoTable { get; private set; } = null!;
    public ShopInfoTable ShopInfoTable { get; private set; } = null!;
    public SortedTable<ShopPointActInfo> ShopPointActInfoTable { get; private set; } = null!;
    public SignInfoTable SignInfoTable { get; private set; } = null!;
    public SortedTable<SpecialMasterInfo> SpecialMasterInfoTable { get; private set; } = null!;
    public SortedTable<StateInfo> StateInfoTable { get; private set; } = null!;
    public StudentInfoTable StudentInfoTable { get; private set; } = null!;
    public SortedTable<TestBuild> TestBuildTable { get; private set; } = null!;
    public TimelineInfoTable TimelineInfoTable { get; private set; } = null!;
    public SortedTable<TitleInfo> TitleInfoTable { get; private set; } = null!;
    public SortedTable<TomorrowInfo> TomorrowInfoTable { get; private set; } = null!;
    public UnlockInfoTable UnlockInfoTable { get; private set; } = null!;
    public SortedTable<WuGongLevelInfo> WuGongLevelInfoTable { get; private set; } = null!;

    public MemoryDatabase(ReadOnlyMemory<byte> file)
    {
        var data = new MasterDataReader(file);
        try
        {
            // A first start spends most of this time compiling the code for each kind of row, and the cores can share that.
            Parallel.Invoke(
                () => ActGroupInfoTable = new(data.Rows<ActGroupInfo>()),
                () => ActInfoTable = new(data.Rows<ActInfo>()),
                () => ADInfoTable = new(data.Rows<ADInfo>()),
                () => AIInfoTable = new(data.Rows<AIInfo>()),
                () => AIOrderInfoTable = new(data.Rows<AIOrderInfo>()),
                () => AIPolicyInfoTable = new(data.Rows<AIPolicyInfo>()),
                () => AnimInfoTable = new(data.Rows<AnimInfo>()),
                () => AnnounceInfoTable = new(data.Rows<AnnounceInfo>()),
                () => AppearanceInfoTable = new(data.Rows<AppearanceInfo>()),
                () => AshramActInfoTable = new(data.Rows<AshramActInfo>()),
                () => AshramActPackInfoTable = new(data.Rows<AshramActPackInfo>()),
                () => AttributeInfoTable = new(data.Rows<AttributeInfo>()),
                () => BaseSkillInfoTable = new(data.Rows<BaseSkillInfo>()),
                () => BaseUpInfoTable = new(data.Rows<BaseUpInfo>()),
                () => BuildingsInfoTable = new(data.Rows<BuildingsInfo>()),
                () => BuildUpgradeInfoTable = new(data.Rows<BuildUpgradeInfo>()),
                () => CharacterInfoTable = new(data.Rows<CharacterInfo>()),
                () => CoinInfoTable = new(data.Rows<CoinInfo>()),
                () => CommercialActivityInfoTable = new(data.Rows<CommercialActivityInfo>()),
                () => CommercialFunctionInfoTable = new(data.Rows<CommercialFunctionInfo>()),
                () => ConfigRoleInitInfoTable = new(data.Rows<ConfigRoleInitInfo>()),
                () => CourseInfoTable = new(data.Rows<CourseInfo>()),
                () => DemoInfoTable = new(data.Rows<DemoInfo>()),
                () => DialogInfoTable = new(data.Rows<DialogInfo>()),
                () => EffectInfoTable = new(data.Rows<EffectInfo>()),
                () => EvaluationDescTable = new(data.Rows<EvaluationDesc>()),
                () => FettersInfoTable = new(data.Rows<FettersInfo>()),
                () => FightActInfoTable = new(data.Rows<FightActInfo>()),
                () => FlushedTable = new(data.Rows<Flushed>()),
                () => FurnitureUpInfoTable = new(data.Rows<FurnitureUpInfo>()),
                () => GachaInfoTable = new(data.Rows<GachaInfo>()),
                () => GlobalTable = new(data.Rows<Global>()),
                () => GradeInfoTable = new(data.Rows<GradeInfo>()),
                () => GradeLevelInfoTable = new(data.Rows<GradeLevelInfo>()),
                () => GuideInfoTable = new(data.Rows<GuideInfo>()),
                () => HappenInfoTable = new(data.Rows<HappenInfo>()),
                () => HonorInfoTable = new(data.Rows<HonorInfo>()),
                () => ItemInfoTable = new(data.Rows<ItemInfo>()),
                () => LanguageTable = new(data.Rows<Language>()),
                () => MapInfoTable = new(data.Rows<MapInfo>()),
                () => MasterInfoTable = new(data.Rows<MasterInfo>()),
                () => MasterSkillInfoTable = new(data.Rows<MasterSkillInfo>()),
                () => MissionInfoTable = new(data.Rows<MissionInfo>()),
                () => PriceFixInfoTable = new(data.Rows<PriceFixInfo>()),
                () => ReactionInfoTable = new(data.Rows<ReactionInfo>()),
                () => RechargeInfoTable = new(data.Rows<RechargeInfo>()),
                () => SceneInfoTable = new(data.Rows<SceneInfo>()),
                () => ShopInfoTable = new(data.Rows<ShopInfo>()),
                () => ShopPointActInfoTable = new(data.Rows<ShopPointActInfo>()),
                () => SignInfoTable = new(data.Rows<SignInfo>()),
                () => SpecialMasterInfoTable = new(data.Rows<SpecialMasterInfo>()),
                () => StateInfoTable = new(data.Rows<StateInfo>()),
                () => StudentInfoTable = new(data.Rows<StudentInfo>()),
                () => TestBuildTable = new(data.Rows<TestBuild>()),
                () => TimelineInfoTable = new(data.Rows<TimelineInfo>()),
                () => TitleInfoTable = new(data.Rows<TitleInfo>()),
                () => TomorrowInfoTable = new(data.Rows<TomorrowInfo>()),
                () => UnlockInfoTable = new(data.Rows<UnlockInfo>()),
                () => WuGongLevelInfoTable = new(data.Rows<WuGongLevelInfo>()));
        }
        catch (AggregateException error)
        {
            ExceptionDispatchInfo.Throw(error.InnerExceptions[0]);
        }
        Settings.GlobalSetting = GlobalTable.FindByID(1) ?? throw new InvalidDataException("The master data has no global settings.");
    }
}
