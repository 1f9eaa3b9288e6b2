/*
 * Holds a player's attributes, experience and rage. The totals come from the area server through
 * the SvrTotal slot; on a single map SetBasicAttrForSingleMap fills that slot from the row of the
 * player's level instead. CompareUpdate lists the totals in which two sets of data differ, and
 * DeepClone carries level and totals from one to another. Rage is kept in an object of its own, to
 * which the rage methods pass their calls.
 */
using Slot = Client.CreatureAttributeValueType;
using Type = Client.CreatureAttributeType;

namespace Client;

/// <summary>A player's attributes, experience and rage.</summary>
public class PlayerData : CreatureData
{
    /// <summary>What the area server is told of, under its own names.</summary>
    private static readonly (string Key, int Type)[] s_compared =
    [
        ("m_maxHP", Type.MaxHP), ("m_physicalDefense", Type.PhysicalDefense), ("m_magicDefense", Type.MagicDefense), ("m_dodge", Type.Dodge),
        ("m_parry", Type.Parry), ("m_buffAttackedDamage", Type.BuffAttackedDamageAdd), ("m_critRate", Type.CritRate),
        ("m_dodgeRate", Type.DodgeRate), ("m_paBodyDamage", Type.PaBodyDamage), ("m_shieldValue", Type.ShieldValue),
        ("m_moveSpeedAdd", Type.MoveSpeedAdd), ("m_attackSpeedAdd", Type.AttackSpeedAdd), ("m_physicalAttack", Type.PhysicalAttack),
    ];

    public int m_currentExp;

    /// <summary>What the next level takes.</summary>
    public int m_upgradeExp = 10000;

    public int m_PvpEvilValue;
    public int m_PvpEvilID;
    public PvpModel m_PVPState;

    public PlayerData() => m_shape = 5;

    public PlayerData(string name, int level, bool isSingleMap)
        : this()
    {
        m_name = name;
        m_level = level;
        if (isSingleMap)
        {
            // Runs after the level is set, since the level picks the row.
            SetBasicAttrForSingleMap();
        }
    }

    /// <summary>The factor on gold that falls.</summary>
    public float m_dropGoldCoef { get; private set; } = 1;

    public Rage m_rage { get; } = new();

    public float m_maxAnger => GetFloatTotal(Type.MaxAnger);

    protected override bool IsReckonedByServer => true;

    /// <summary>Without an area server, the level says how strong the player is.</summary>
    public void SetBasicAttrForSingleMap()
    {
        // A level without a row changes nothing, not even the current hit points.
        if (TableLoader.Instance.Find<ResPlayer>(m_level) is not { } row)
        {
            return;
        }
        m_upgradeExp = row.exp;
        // Written as a server total because IsReckonedByServer is true here; the Original slot is
        // what monsters use.
        SetValue(Type.MaxHP, Slot.SvrTotal, row.maxHP);
        SetValue(Type.PhysicalAttack, Slot.SvrTotal, row.attack);
        SetValue(Type.PhysicalDefense, Slot.SvrTotal, row.defense);
        SetValue(Type.MagicDefense, Slot.SvrTotal, row.magicDefense);
        SetValue(Type.Hit, Slot.SvrTotal, row.hit);
        SetValue(Type.Dodge, Slot.SvrTotal, row.dodge);
        SetValue(Type.Crit, Slot.SvrTotal, row.crit);
        m_currentHP = row.maxHP;
        SetValue(Type.MaxAnger, Slot.SvrTotal, row.maxanger);
        // The row holds thousandths: 4500 becomes 4.5. The f keeps the fraction, which a division
        // of whole numbers would cut off.
        SetValue(Type.MoveSpeed, Slot.SvrTotal, row.moveSpeed / 1000f);
        SetValue(Type.BloodReturnCoef, Slot.SvrTotal, 1);
        SetValue(Type.MoveSpeedAdd, Slot.SvrTotal, 1);
        SetValue(Type.AttackSpeedAdd, Slot.SvrTotal, 1);
        SetValue(Type.CritValueRate, Slot.SvrTotal, 1.5);
    }

    /// <summary>
    /// Bonuses multiply: 0.2 and then 0.5 give 1.2 * 1.5 = 1.8, not 1.7. Adding the negative does
    /// not undo one, as 0.5 and then -0.5 leave 0.75.
    /// </summary>
    public void AddDropGoldCoef(float coef) => m_dropGoldCoef *= 1 + coef;

    public void DealRage(CreatureData target, float damage, float critValue) => m_rage.DealRage(target, damage, critValue);

    public void DealRageWhenQte() => m_rage.DealRageWhenQTE();

    public void ClearRage() => m_rage.InitData();

    /// <summary>Writes level and totals into another.</summary>
    public void DeepClone(PlayerData other)
    {
        // Name, current hit points, experience and rage are not carried over.
        other.m_level = m_level;
        for (var type = 0; type < Type.TypeStore; type++)
        {
            other.SetValue(type, Slot.Total, GetDoubleTotal(type));
        }
    }

    /// <summary>What the area server must learn of <paramref name="other"/> when it knows this.</summary>
    public CSAreaUpdateFight CompareUpdate(PlayerData other)
    {
        CSAreaUpdateFight changes = new();
        foreach (var (key, type) in s_compared)
        {
            // Compared exactly, so the smallest difference is reported. Types missing from
            // s_compared are not looked at.
            if (GetDoubleTotal(type) != other.GetDoubleTotal(type))
            {
                changes.keys.Add(key);
                // Keys and values belong together by position. With 1000 hit points here and 1200
                // in the other, "m_maxHP" and 1200 stand at the same index.
                changes.values.Add(other.GetDoubleTotal(type));
            }
        }
        return changes;
    }
}
