using OwnedWeapon = tarvo.LegendWeapon;

namespace Client;

/// <summary>
/// The hero's legend weapons: which he owns, and how they grow. The server tells all of it anew after each request, in fresh records, so that
/// one that was kept shows how things were before.
/// </summary>
[RegisterSystem(typeof(LegendWeaponSys), isInitNeed: false)]
public sealed partial class LegendWeaponSys : TCoreSystem<LegendWeaponSys>, IInitializeable, IUpdateable, IResetable
{
    private const string DevelopRedPoint = "mingbingpeiyang", SkillRedPoint = "jinengjihuo";
    private const int NewSuits = 1073;
    private const int FirstAttributeText = 3350049;

    /// <summary>One for every weapon of the game; its id is 0 while it is not owned.</summary>
    public readonly Dictionary<int, OwnedWeapon> LegendWeaponData = [];

    /// <summary>The row of each weapon's affinities, by type: the level that it has, or the first.</summary>
    public readonly Dictionary<int, Dictionary<int, int>> LegendWeaponQiheData = [];

    private LwTableMgr? lwTableMgr;
    private LwUpgradeTableMgr? lwUpgradeTableMgr;
    private LwSuitTableMgr? lweSuitTableMgr;
    private LwQiheTableMgr? lwQiheTableMgr;
    private List<OwnedWeapon> legendWeaponList = [];

    /// <summary>The weapons as they were before the last request.</summary>
    private OwnedWeapon? currentLegendWeapon, current;

    /// <summary>The place in the list of the weapon that the window shows. It is kept until the hero leaves.</summary>
    public static int CurrentSelectIndex { get; set; }

    /// <summary>The skills that work, by their id.</summary>
    public List<int> LegendWeaponSkillList { get; private set; } = [];

    public LwTableMgr LwTableMgr => lwTableMgr ??= new();

    public LwUpgradeTableMgr LwUpgradeTableMgr => lwUpgradeTableMgr ??= new();

    public LwSuitTableMgr LwSuitTableMgr => lweSuitTableMgr ??= new();

    public LwQiheTableMgr LwQiheTableMgr => lwQiheTableMgr ??= new();

    /// <summary>What several weapons give together grows with their grades.</summary>
    public bool IsNewSuit => ConstantsData.CheckFunctionIsOn(NewSuits);

    public void Init()
    {
        InitLegendWeaponData();
        InitLegendWeapoinQiheData();
        var events = EventSys.Instance;
        events.AddHandler(Event.ChangeWeaponStart, HandleChangeWeaponStart);
        events.AddHandler(Event.ChangeWeaponEnd, HandleChangeWeaponEnd);
        events.AddHandler(Event.ResetLegendWeaponBuff, RenewBuff);
        RedPointSys.Instance.BindRPNodeFunc(RedPointSys.MainGraph, DevelopRedPoint, CheckLegendWeaponCanDevelop);
        RedPointSys.Instance.BindRPNodeFunc(RedPointSys.MainGraph, SkillRedPoint, static () => LegendWeaponSkillSys.Instance.CheckSkillHasCanActive());
    }

    public void Update() { }

    public void Reset()
    {
        LegendWeaponSkillList.Clear();
        legendWeaponList.Clear();
        CurrentSelectIndex = 0;
        SetMogrifyState(false, -1, -1);
    }

    public OwnedWeapon? GetlegendweaponInfo(int weaponId) => LegendWeaponData.GetValueOrDefault(weaponId);

    public bool CheckIsActive(int weaponId) => Owned(weaponId) != null;

    /// <summary>Whether a shard is of a weapon that is whole already.</summary>
    public bool IsJoined(int shard) => WeaponOf(shard) is { } row && CheckIsActive(row.ID);

    /// <summary>How many more shards like this its weapon takes; null for what is no shard.</summary>
    public int? CountLacking(int shard) => WeaponOf(shard) is not { } row ? null
        : CheckIsActive(row.ID) ? 0 : Math.Max(row.condition[1].Param[1] - PackSys.Instance.GetSPItemCountByID(shard), 0);

    public LegendWeaponState GetWeaponState(int weaponId)
    {
        if (!CheckIsActive(weaponId) || GetlegendweaponInfo(weaponId) is not { } weapon)
        {
            return LegendWeaponState.Wait2Active;
        }
        var topStar = LwUpgradeTableMgr.GetMaxStar(weaponId, weapon.grade);
        return weapon.star == topStar ? weapon.grade == LwUpgradeTableMgr.GetMaxGrade(weaponId) ? LegendWeaponState.Max : LegendWeaponState.Wait2UpGrade
            : weapon.exp < StepOf(weapon)?.exp ? LegendWeaponState.Wait2Inject
            : weapon.star < topStar ? LegendWeaponState.Wait2UpStar : LegendWeaponState.Wait2Active;
    }

    /// <summary>The grades of all weapons that are owned.</summary>
    public int GetTotalGrade() => LegendWeaponData.Values.Where(weapon => CheckIsActive(weapon.id)).Sum(weapon => weapon.grade);

    public int GetSkillActiveCompelteNum(int requireGrade) => legendWeaponList.Count(weapon => weapon.grade >= requireGrade);

    /// <summary>Names and values in turn; none for a step that does not exist.</summary>
    public List<string> GetAttributes(int weaponId, int grade, int star) => LwUpgradeTableMgr.GetInfo(weaponId, grade, star) is not { } row ? [] :
    [
        TextData.GetText(EnumText.ET_HealthWord), $"{row.score}",
        .. AttributesOf(row).SelectMany(attribute => (string[])[TextData.GetText(attribute.Text), $"{attribute.Value}"]),
    ];

    public bool IsQiheActive(int weaponId, int type) => Owned(weaponId)?.qihes.Exists(qihe => qihe.type == type) == true;

    public int GetQiheId(int weaponId, int type) => LegendWeaponQiheData.GetValueOrDefault(weaponId)?.GetValueOrDefault(type) ?? 0;

    public QiheState GetQiheState(int weaponId, int type) =>
        !IsQiheActive(weaponId, type) ? QiheState.Active
        : LwQiheTableMgr.GetInfo(GetQiheId(weaponId, type))?.level == LwQiheTableMgr.GetMaxQiheLevel(weaponId, type) ? QiheState.Max : QiheState.Upgrade;

    public List<int> GetQiheList(int weaponId) => Owned(weaponId)?.qihes.ConvertAll(qihe => qihe.qihe) ?? [];

    /// <summary>The names and values of a step, in the order in which they are shown.</summary>
    internal static (int Text, int Value)[] AttributesOf(LegendWeaponUpgrade row) =>
        [.. LegendGifts.Of(row).Select((value, i) => (FirstAttributeText + i, value))];

    private tarvo_resource.LegendWeapon? WeaponOf(int shard) => LwTableMgr.SortedLegendWeaponList.Find(row => row.condition[1].Param[0] == shard);

    private OwnedWeapon? Owned(int weaponId) => legendWeaponList.Find(weapon => weapon.id == weaponId);

    private LegendWeaponUpgrade? StepOf(OwnedWeapon weapon) => LwUpgradeTableMgr.GetInfo(weapon.id, weapon.grade, weapon.star);

    private void InitLegendWeaponData()
    {
        LegendWeaponData.Clear();
        LwTableMgr.SortedLegendWeaponList.ForEach(row => LegendWeaponData.TryAdd(row.ID, new() { grade = 1 }));
    }

    private void InitLegendWeapoinQiheData()
    {
        LegendWeaponQiheData.Clear();
        foreach (var weapon in LwTableMgr.SortedLegendWeaponList)
        {
            LegendWeaponQiheData.TryAdd(weapon.ID, LwQiheTableMgr.GetQiheDic(weapon.ID)?.ToDictionary(type => type.Key, type => type.Value[0].ID) ?? []);
        }
    }
}
