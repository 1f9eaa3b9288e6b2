/*
 * Combines the slots of each attribute into one total. SetValue writes a slot through Write and,
 * unless it was the total itself, calls Refresh, which reckons in double or single as
 * CheckIsDouble says. Getters such as m_hit only read the finished total. Two ways of reckoning
 * exist: by default from the base, the added slots and the scales, or, where a subclass overrides
 * IsReckonedByServer, from the server's number and buffs alone.
 */
using Slot = Client.CreatureAttributeValueType;
using Type = Client.CreatureAttributeType;

namespace Client;

/// <summary>
/// A creature's name, level and attributes. Every source writes a slot of its own (<see cref="CreatureAttributeValueType"/>), and the total
/// of that attribute is reckoned at once. Hit points are kept in double precision, all else in single.
/// </summary>
public partial class CreatureData : ActorAttribute
{
    /// <summary>
    /// Slots that are simply summed on top of the base. A new source of attributes must be listed
    /// here to count in the total; the slots for the base, the scales and the server are left out
    /// because the formula treats them separately.
    /// </summary>
    private static readonly int[] s_added =
    [
        Slot.CardWeaponAttribute, Slot.CardAdvanceAttribute, Slot.CardWakeUpAttribute, Slot.Equip, Slot.WeaponValue, Slot.Constellation,
        Slot.Avatar, Slot.Wing, Slot.GemAdd, Slot.PhalanxAdd, Slot.BuffEffect, Slot.PetAdd, Slot.MountAdd, Slot.FuWenAdd, Slot.TitleAdd,
        Slot.Debug,
    ];

    public string m_name = "";
    public List<PSkillSys.PSkillTree> m_skill_tree_list = [];

    /// <summary>The size class of the body.</summary>
    public int m_shape = 1;

    public CreatureData()
    {
        // TotalScale multiplies the whole sum, so without a 1 here every reckoned total would be
        // 0.
        for (var type = 0; type < Type.TypeStore; type++)
        {
            SetDoubleAttribute(type, Slot.TotalScale, 1);
        }
    }

    public virtual int m_level { get; set; } = 1;

    /// <summary>
    /// Stored as a double and cut to a whole number on reading. Setting it writes the total
    /// directly, so a later change to another slot of MaxHP replaces it with the reckoned value.
    /// </summary>
    public long m_maxHP
    {
        get => (long)GetDoubleTotal(Type.MaxHP);
        set => SetValue(Type.MaxHP, Slot.Total, value);
    }

    public long m_currentHP
    {
        get => (long)GetDoubleTotal(Type.CurrentHP);
        set => SetValue(Type.CurrentHP, Slot.Total, value);
    }

    public float m_physicalAttack
    {
        get => GetFloatTotal(Type.PhysicalAttack);
        set => SetValue(Type.PhysicalAttack, Slot.Total, value);
    }

    public float m_hit
    {
        get => GetFloatTotal(Type.Hit);
        set => SetValue(Type.Hit, Slot.Total, value);
    }

    public float m_armor
    {
        get => GetFloatTotal(Type.PhysicalDefense);
        set => SetValue(Type.PhysicalDefense, Slot.Total, value);
    }

    public float m_resistance
    {
        get => GetFloatTotal(Type.MagicDefense);
        set => SetValue(Type.MagicDefense, Slot.Total, value);
    }

    /// <summary>Metres a second, before <see cref="m_moveSpeedAdd"/>.</summary>
    public float m_moveSpeed
    {
        get => GetFloatTotal(Type.MoveSpeed);
        set => SetValue(Type.MoveSpeed, Slot.Total, value);
    }

    /// <summary>The factor on the speed.</summary>
    public float m_moveSpeedAdd => GetFloatTotal(Type.MoveSpeedAdd);

    public float m_buffTenacity => GetFloatTotal(Type.BuffTenacity);

    /// <summary>
    /// Decides both how a total is reckoned and how a slot is stored, so a type added here changes
    /// precision in both places.
    /// </summary>
    public static bool CheckIsDouble(int type) => type is Type.MaxHP or Type.CurrentHP;

    public double GetDoubleAttributeValue(int type, int valueType) => GetDoubleAttribute(type, valueType);

    public float GetFloatAttributeValue(int type, int valueType) => GetFloatAttribute(type, valueType);

    public double GetDoubleTotal(int type) => GetDoubleAttribute(type, Slot.Total);

    public float GetFloatTotal(int type) => GetFloatAttribute(type, Slot.Total);

    public double GetDoubleSvrTotal(int type) => GetDoubleAttribute(type, Slot.SvrTotal);

    public float GetFloatSvrTotal(int type) => GetFloatAttribute(type, Slot.SvrTotal);

    public double GetDoubleOriginal(int type) => GetDoubleAttribute(type, Slot.Original);

    public float GetFloatOriginal(int type) => GetFloatAttribute(type, Slot.Original);

    /// <summary>Writes a slot. A total that is written holds until another slot of the attribute changes.</summary>
    public void SetValue(int type, int valueType, double value)
    {
        Write(type, valueType, value);
        // Refreshing after a write to the total would overwrite the value just given.
        if (valueType != Slot.Total)
        {
            Refresh(type);
        }
    }

    public void AddValue(int type, int valueType, double value)
    {
        SetValue(type, valueType, GetDoubleAttribute(type, valueType) + value);
        Refresh(type);
    }

    /// <summary>Who changes it, and why, makes no difference here.</summary>
    public void SetAttrValue(int type, int valueType, double value, AttrChangeType changeType, int changeID, long attackerRid, long attackedRid) =>
        SetValue(type, valueType, value);

    /// <summary>
    /// The sum goes through SetValue, so an amount added to the total itself stays until another
    /// slot changes.
    /// </summary>
    public void AddAttrValue(int type, int valueType, double value, AttrChangeType changeType, int changeID, long attackerRid, long attackedRid) =>
        SetValue(type, valueType, GetDoubleAttribute(type, valueType) + value);

    public void MinusAttrValue(int type, int valueType, double value, AttrChangeType changeType, int changeID, long attackerRid, long attackedRid) =>
        SetValue(type, valueType, GetDoubleAttribute(type, valueType) - value);

    /// <summary>Reckons the total anew.</summary>
    public void Refresh(int type) => Write(type, Slot.Total, CheckIsDouble(type) ? ReckonDouble(type) : ReckonFloat(type));

    /// <summary>1 fire, 2 water, 3 metal, 4 wood, 5 earth; 1 attack, 2 resistance, 3 piercing.</summary>
    public float GetElementAttribute(int elementType, int attributeType) =>
        ElementAttribute(elementType, attributeType) is { } type ? GetFloatTotal(type) : 0;

    public void SetElementAttribute(int elementType, int attributeType, float value, bool isOriginal)
    {
        if (ElementAttribute(elementType, attributeType) is { } type)
        {
            SetValue(type, isOriginal ? Slot.Original : Slot.Total, value);
        }
    }

    /// <summary>Takes all slots of an attribute over, but what the server said of it.</summary>
    public void CopyData(CreatureData srcData, int type)
    {
        // The total is copied with the rest and no Refresh follows, so a total that was written
        // directly in the source is kept as it stands.
        for (var slot = 0; slot <= Slot.Total; slot++)
        {
            SetDoubleAttribute(type, slot, srcData.GetDoubleAttribute(type, slot));
        }
    }

    /// <summary>Logs what the server says and what counts.</summary>
    public void DebugAttr()
    {
        foreach (var (name, type) in ConditionAttribute.svrAttrNameDic)
        {
            // The dictionary also holds the TypeStore row, which marks the end and is no
            // attribute.
            if (type < Type.TypeStore)
            {
                Log.Info($"{name}---------静态属性：{GetDoubleSvrTotal(type)}---------实际属性：{GetDoubleTotal(type)}");
            }
        }
        Log.Info($"当前血量：{m_currentHP}");
    }

    /// <summary>Players' attributes come from the server, with all that counts; only buffs are added.</summary>
    protected virtual bool IsReckonedByServer => false;

    /// <summary>
    /// Three kinds to an element, with the types starting at 29: fire attack is 3 * 1 + 1 = 4,
    /// giving 29, and earth piercing is 3 * 5 + 3 = 18, giving 43. Other sums give null, which
    /// readers turn into 0 and writers ignore. Only the sum is tested, so kind has to be 1 to 3.
    /// The 25 depends on the order of the types.
    /// </summary>
    private static int? ElementAttribute(int element, int kind) =>
        (3 * element) + kind is >= 4 and <= 18 and var index ? 25 + index : null;

    /// <summary>
    /// Narrowing to float first gives all types but hit points the same precision, whichever method
    /// wrote them.
    /// </summary>
    private void Write(int type, int slot, double value) => SetDoubleAttribute(type, slot, CheckIsDouble(type) ? value : (float)value);

    private double ReckonDouble(int type)
    {
        if (IsReckonedByServer)
        {
            return GetDoubleSvrTotal(type) + GetDoubleAttribute(type, Slot.BuffEffect);
        }
        // CardBroAdd raises the base only, not the added slots, while the two scales act on
        // everything. With a base of 100, CardBroAdd 0.1, equipment 20, TotalScale 1 and
        // TempTotalScale 0.5, the total is (110 + 20) * 1.5 = 195.
        var sum = GetDoubleOriginal(type) * (1 + GetDoubleAttribute(type, Slot.CardBroAdd));
        foreach (var slot in s_added)
        {
            sum += GetDoubleAttribute(type, slot);
        }
        return GetDoubleAttribute(type, Slot.TotalScale) * sum * (1 + GetDoubleAttribute(type, Slot.TempTotalScale));
    }

    /// <summary>
    /// Follows the same formula as ReckonDouble in single precision, so a change to one has to be
    /// made in the other.
    /// </summary>
    private float ReckonFloat(int type)
    {
        if (IsReckonedByServer)
        {
            return GetFloatSvrTotal(type) + GetFloatAttribute(type, Slot.BuffEffect);
        }
        var sum = GetFloatOriginal(type) * (1 + GetFloatAttribute(type, Slot.CardBroAdd));
        foreach (var slot in s_added)
        {
            sum += GetFloatAttribute(type, slot);
        }
        return GetFloatAttribute(type, Slot.TotalScale) * sum * (1 + GetFloatAttribute(type, Slot.TempTotalScale));
    }
}
