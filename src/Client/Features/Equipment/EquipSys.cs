using tarvo;
using tarvo_resource;

namespace Client;

/// <summary>The hero's equipment.</summary>
[Pending]
[RegisterSystem(typeof(EquipSys), isInitNeed: false)]
public sealed partial class EquipSys : TCoreSystem<EquipSys>, IInitializeable, IResetable
{
    public int GetCurCombatValue() => 0;

    /// <summary>The weapon of those who have none.</summary>
    public const int FirstWeapon = 891000;

    public void Init() { }

    public void Release() { }

    public void Reset() { }

    /// <summary>What a polish attribute is worth.</summary>
    public static int GetPolishScore(int key, int value) =>
        TableLoader.Instance.Find<ResEquipxilianshuxing>(key) is { } row ? (int)(value * row.proportion) : 0;

    /// <summary>Which of its five looks a weapon has for its stars, from 1.</summary>
    public int getCurWeaponStarSection(int star) => star switch
    {
        >= 0 and <= 3 => 1,
        >= 4 and <= 6 => 2,
        >= 7 and <= 9 => 3,
        >= 10 and <= 12 => 4,
        _ => 5,
    };

    public void OnReqEquipData(SCPackage answer) { }

    /// <summary>The series of the main weapon; 0 without one.</summary>
    public int GetCurMainWeaponSet() => GetMainWeapon(WeaponSwapType.Normal) is var weapon && CheckEquipAvailable(weapon) ? weapon!.m_tableData!.set : 0;

    /// <summary>The same, but the first series without one.</summary>
    public int GetMainWeaponSet() => Math.Max(GetCurMainWeaponSet(), 1);

    public int GetCurSecondaryWeaponSet() =>
        GetSecondaryWeapon(WeaponSwapType.Normal) is var weapon && CheckEquipAvailable(weapon) ? weapon!.m_tableData!.set : 0;

    /// <summary>Something worn can be strengthened, raised by a star, or fed.</summary>
    public bool CheckUpgradeRedPoint() => false;

    public bool CheckAwakeRedPoint() => false;

    public bool CheckPhageRedPoint() => false;

    /// <summary>Puts the buffs of what the hero wears on him.</summary>
    public void RefreshEquipBuff() { }

    /// <summary>The weapon that the hero holds in one of his two outfits.</summary>
    public EquipData? GetMainWeapon(WeaponSwapType type) => CAccMgr.Instance.GetDefaultEquipData();

    /// <summary>The one that he can change to in a fight.</summary>
    public EquipData? GetSecondaryWeapon(WeaponSwapType type) => null;

    /// <summary>The hero may wear a second weapon.</summary>
    public bool CheckCanWearSecondaryWeapon() => false;

    /// <summary>The most stars that all pieces have ever had together.</summary>
    public int historyMaxStarLevel => 0;

    /// <summary>What a set of equipment adds; the hero's own without a record.</summary>
    public ResEquipSuitBuff? GetSelfEquipSuitBuffItem(DetailInfo? info) => null;

    public void ReqSwapWeapon(WeaponSwapType type, NetMsgCallBack? callBack, int changeType) { }

    /// <summary>It is a piece, not an empty slot.</summary>
    public static bool CheckEquipAvailable(EquipData? equipData) => equipData is { m_equipID.equip_id: not 0, m_tableData: not null };

    public bool CheckHasWearSecondaryWeapon(WeaponSwapType type) => CheckEquipAvailable(GetSecondaryWeapon(type));

    /// <summary>A weapon as it is new.</summary>
    public static EquipData GetEquipFromID(int weaponID) => new(new Equip { id = weaponID, pos = (int)EquipPos.MainWeapon });

    /// <summary>What another player wears in a slot; everybody holds some weapon.</summary>
    public static EquipData? GetEquipFromDetailInfo(EquipPos pos, DetailInfo info)
    {
        var piece = info.new_equips.Find(equip => equip.pos == (int)pos) is { } worn ? new EquipData(worn) : null;
        return pos == EquipPos.MainWeapon && !CheckEquipAvailable(piece) ? new(FirstWeapon) : piece;
    }

    /// <summary>Changes weapons at once and tells the server.</summary>
    public void ReqSwapWeapon_noWaitSvr(WeaponSwapType type, Action callBack, int changeType) { }

    public static ResItem? GetEquipConfig(int id) => TableLoader.Instance.Find<ResItem>(id);

    public static EquipUpgrade? GetEquipUpgradeConfig(int level) => TableLoader.Instance.Find<EquipUpgrade>(level);

    public static string GetAttrStrById(int id) => TableLoader.Instance.Find<ResEquipxilianshuxing>(id)?.name ?? "";

    public static string GetAttrIcon(int id) => TableLoader.Instance.Find<ResEquipxilianshuxing>(id)?.icon ?? "";

    public static string GetAttrValueStr(int id, int value) => IsPerMille(id) ? $"{value / 10f}%" : $"{value}";

    public static string GetAttrDoubleValueStr(int id, double value) => IsPerMille(id) ? $"{value / 10:f2}%" : $"{(long)value}";

    /// <summary>Those values that are above 0, by the ids of their attributes.</summary>
    public static TarvoDictionary<int, int> CalAttrs(
        int hp, int attack, int defense, int magicDefense, int crit, int hit, int dodge, int shuxing8 = 0, int shuing9 = 0, int HitPerc = 0,
        int DodgePerc = 0, int CritPerc = 0, int CritDamage = 0, int EnDmg = 0, int WkDmg = 0, int speed = 0, int move = 0, int shuxing18 = 0,
        int shuxing19 = 0, int pvpAttack = 0, int pvpDef = 0)
    {
        int[] byId = [0, attack, hp, defense, magicDefense, hit, dodge, crit, HitPerc, DodgePerc, CritPerc, CritDamage, EnDmg, WkDmg, speed, 0, move, 0, pvpAttack, pvpDef];
        var attrs = new TarvoDictionary<int, int>();
        foreach (var (id, value) in byId.Index().Where(attr => attr.Item > 0))
        {
            attrs.Add(id, value);
        }
        return attrs;
    }

    public static TarvoDictionary<int, int> CalAttrByItem(EquipData piece)
    {
        var total = piece.m_totalAttr;
        return CalAttrs(total.hp, total.attack, total.defense, total.magicDefense, total.crit, total.hit, total.dodge);
    }

    public static int GetPolishQuality(int equipId, int attrId, int value) => 1;

    public static int CalcSellPrice(EquipData piece, bool configPrice) => piece.m_tableData?.price ?? 0;

    public static bool CheckCanSell(EquipData? piece) => piece is { m_equipID.case_id: not 0 };

    /// <summary>How often the character window was drawn.</summary>
    public int m_clickedUpgrade { get; set; }

    /// <summary>Visits all pieces, worn or not.</summary>
    public void ForeachEquip(Action<EquipData> action) { }

    public EquipData? GetEquipedEquip(EquipPos pos) => null;

    public EquipData? GetEquipedWeaponByType(int weaponType) => null;

    public int GetEquipedMainWeaponStar() => 0;

    public int GetEquipedMinStar(bool exceptWeapon, List<EquipData>? list) => 0;

    public ResEquipSuitBuff GetSuitBuff(int star, int level) => new();

    public int GetSelfEquipSuitBuffEquipCount(int star, int level) => 0;

    public int GetElseEquipSuitBuffEquipCount(List<EquipData> list, int star, int level) => 0;

    public bool CheckCanWearEquip(EquipData piece, EquipPos pos) => true;

    public bool CheckCanWearMainWeapon(EquipData piece) => true;

    public bool CheckCanWearSecondaryWeapon(EquipData piece) => CheckCanWearSecondaryWeapon();

    public bool CheckIsBetter(EquipData piece, EquipPos pos) => false;

    public bool CheckBagEqRedPoint(EquipData piece) => false;

    public bool IsRemindCanEquip(EquipData piece) => false;

    public bool HasEquiped(EquipData piece, EquipPos pos) => false;

    public bool CheckHasUnlockWeapon(int series) => false;

    public bool CheckIfEnhanceEquip(EquipData piece) => false;

    public bool CheckIfStarUpEquip(EquipData piece) => false;

    public bool CheckCanAwakeInConfig(EquipData piece) => CheckEquipAvailable(piece);

    public bool CheckCanPhage(EquipData piece) => false;

    public bool CheckEquipCanPolish(EquipData piece, bool checkDiffPolish) => false;

    public bool CheckHasBetterEquip(bool isCheckLevel) => false;

    public bool CheckCanAddToRemindItems(BagItem item) => false;

    /// <summary>Offers to use what has just come.</summary>
    public void OnGetNewItem(List<BagItem> items) { }

    public void AddNeedRemindItem(BagItem item) { }

    public void CheckHasCanUseItem() { }

    public void ReqWearEquip(EquipData piece, EquipPos pos, NetMsgCallBack? onSend, bool checkInherit) => BaseUI.ShowNotOpenYet();

    public void ReqTakeOffEquip(EquipPos pos, NetMsgCallBack? onSend) => BaseUI.ShowNotOpenYet();

    public void ReqCheckupEquip(EquipData? piece, NetMsgCallBack? onSend, int itemType) => BaseUI.ShowNotOpenYet();

    public void ReqSell(List<EquipData> pieces, NetMsgCallBack? onSend) => BaseUI.ShowNotOpenYet();

    private static bool IsPerMille(int id) => TableLoader.Instance.Find<ResEquipxilianshuxing>(id)?.grade == 2;
}
