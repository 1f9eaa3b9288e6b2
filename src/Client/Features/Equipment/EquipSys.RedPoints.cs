/*
 * Answers whether equipment has something to show the player, and ties these checks to the dots of
 * the main graph. Tests of a single piece run over the worn or spare pieces, small checks are
 * joined into wider ones that stop at the first hit, and InitRedPoints binds them by name so that
 * RedPointSys can call them.
 */
namespace Client;

public sealed partial class EquipSys
{
    private const string BagDot = "beibao";

    /// <summary>The bag's dot was last lit for a piece of equipment.</summary>
    public bool m_isRedEquipRP { get; private set; }

    /// <summary>
    /// The flag takes the equipment result alone: when only PackSys reports something, the method
    /// returns true and m_isRedEquipRP is false.
    /// </summary>
    public bool CheckRedPoint() => (m_isRedEquipRP = CheckUpgradeAndAwakeRedPoint() || CheckBagEquRedPoint()) || PackSys.Instance.CheckRedPoint();

    public bool CheckUpgradeAndAwakeRedPoint() => CheckUpgradeRedPoint() || CheckAwakeRedPoint();

    /// <summary>Something worn can be strengthened, raised by a star, or fed.</summary>
    public bool CheckUpgradeRedPoint() => Worn().Any(CheckIfEnhanceEquip);

    public bool CheckAwakeRedPoint() => Worn().Any(CheckIfStarUpEquip);

    public bool CheckPhageRedPoint() => Worn().Any(CheckCanPhage);

    public bool CheckBagEquRedPoint() => Spare.Exists(CheckBagEqRedPoint);

    public bool CheckBagEqRedPoint(EquipData? piece) => CheckEquipAvailable(piece) && BetterSlot(piece) != EquipPos.None;

    public bool CheckRoleRedPoint() => CheckRedPoint() || WeaponSys.Instance.CheckEquipCanBetter();

    public bool CheckComposeRedPoint()
    {
        List<WeaponBagItem> debris = [];
        GetBagItems(debris, CheckTypeIsDebrisItem);
        var can = CheckCanCompound(debris);
        // Entries go back only after the check has read them.
        debris.ForEach(entry => entry.Return());
        return can;
    }

    private void InitRedPoints()
    {
        Bind("dazao", CheckEquipComposeRedPoint);
        Bind(BagDot, CheckRedPoint);
        Bind("qianghua", CheckUpgradeRedPoint);
        Bind("shengxing", CheckAwakeRedPoint);
        Bind("shiling", CheckPhageRedPoint);

        static void Bind(string dot, Func<bool> check) => RedPointSys.Instance.BindRPNodeFunc(RedPointSys.MainGraph, dot, check);
    }
}
