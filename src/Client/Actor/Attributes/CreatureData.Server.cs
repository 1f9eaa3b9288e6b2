/*
 * Brings server numbers into the client's units and into the SvrTotal slot. Single changes, the
 * block sent on entering the scene and a monster's own totals all pass through
 * FormSvrToLocalTotal. The write goes through SetValue, so the attribute's total is reckoned again
 * each time; the server's number counts in it only where IsReckonedByServer is true.
 */
using Slot = Client.CreatureAttributeValueType;
using Type = Client.CreatureAttributeType;

namespace Client;

/// <summary>Attributes as the server sends them.</summary>
public partial class CreatureData
{
    private static readonly int[] s_ofServerMonsters =
    [
        Type.MaxHP, Type.PhysicalAttack, Type.PhysicalDefense, Type.MagicDefense, Type.Hit, Type.Dodge, Type.Crit, Type.CritValueRate,
        Type.physicalPiercing, Type.magicalPiercing, Type.resilience, Type.critResister, Type.critDamageReduce, Type.BuffDamageAdd,
        Type.BuffAttackedDamageAdd, Type.BuffAddHitRate, Type.DodgeRate, Type.CritRate, .. Enumerable.Range(Type.fireAttack, 15),
    ];

    public void FormSvrToLocalTotal(int type, double value) => SetValue(type, Slot.SvrTotal, value / ConditionAttribute.RateOf(type));

    /// <summary>One attribute has changed on the server.</summary>
    public void SetSvrValueByKey(int key, float value)
    {
        if (key is >= 0 and < Type.TypeStore)
        {
            FormSvrToLocalTotal(key, value);
        }
        // Goes out even when the key was out of range and nothing was written.
        EventSys.Instance.AddEventNow(Event.UI_Msg_OnSvrValueChange);
    }

    /// <summary>All attributes with which a creature enters the scene.</summary>
    public void SetSvrTotalAttribute(AreaObject? areaInfo)
    {
        if (areaInfo == null)
        {
            return;
        }
        // These two come from the object itself, and before the test of the property block, so
        // they arrive even when there is no block.
        FormSvrToLocalTotal(Type.CurrentHP, areaInfo.m_currentHP);
        FormSvrToLocalTotal(Type.ShieldValue, areaInfo.m_shieldValue);
        if (areaInfo.m_property is not { } property)
        {
            return;
        }
        for (var type = 0; type < Type.TypeStore; type++)
        {
            // Rows without a Read are passed over, which keeps the hit points and shield written
            // above.
            if (ConditionAttribute.Rows[type].Read is { } read)
            {
                FormSvrToLocalTotal(type, read(property));
            }
        }
    }

    /// <summary>Gives a monster that the server drives what its tables say.</summary>
    public void SetMonsterSvrTotalAttribute()
    {
        foreach (var type in s_ofServerMonsters)
        {
            FormSvrToLocalTotal(type, GetDoubleTotal(type));
        }
    }
}
