namespace Client;

public sealed partial class EquipSys
{
    private const string BagDot = "beibao";

    /// <summary>The bag's dot was last lit for a piece of equipment.</summary>
    public bool m_isRedEquipRP { get; private set; }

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
        bool can = CheckCanCompound(debris);
        debris.ForEach(entry => entry.Return());
        return can;
    }

    private void InitRedPoints()
    {
        Bind("dazao", CheckEquipComposeRedPoint, EEventType.BagChange, EEventType.PlayerLevelUp);
        Bind(BagDot, CheckRedPoint, EEventType.BagChange);
        Bind("qianghua", CheckUpgradeRedPoint, EEventType.BagChange);
        Bind("shengxing", CheckAwakeRedPoint, EEventType.BagChange);
        Bind("shiling", CheckPhageRedPoint, EEventType.BagChange);

        static void Bind(string dot, Func<bool> check, params EEventType[] changes)
        {
            RedPointSys.Instance.BindRPNodeFunc(RedPointSys.MainGraph, dot, check);
            Array.ForEach(changes, change => EventSys.Instance.AddHandler(change, (_, _, _) => RedPointSys.Instance.RefreshRedPoint(RedPointSys.MainGraph, dot, check())));
        }
    }
}
