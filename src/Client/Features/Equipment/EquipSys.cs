using tarvo_resource;

namespace Client;

/// <summary>The hero's equipment.</summary>
[Pending]
[RegisterSystem(typeof(EquipSys), isInitNeed: false)]
public sealed class EquipSys : TCoreSystem<EquipSys>, IInitializeable, IResetable
{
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

    /// <summary>Changes weapons at once and tells the server.</summary>
    public void ReqSwapWeapon_noWaitSvr(WeaponSwapType type, Action callBack, int changeType) { }
}
