using tarvo;
using tarvo_resource;

namespace Client;

/// <summary>The hero's equipment.</summary>
[Pending]
[RegisterSystem(typeof(EquipSys), isInitNeed: false)]
public sealed class EquipSys : TCoreSystem<EquipSys>, IInitializeable, IResetable
{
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
    public int GetCurMainWeaponSet() => 0;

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
}
