/*
 * Gathers attribute numbers from a card, a weapon, a creature or the server's block of attributes
 * into one flat array, Values, on which the named properties from attack to critDamageReduce are
 * views at fixed places. The fifteen elemental numbers live apart, in ElementAttributes, and are
 * reached through Get and Set. The constructors for a card and for CreatureData fill both stores;
 * those for a weapon and for a Property fill the array alone. The s_places table drives the last
 * two sources that need scaling, so an index there must agree with the property that reads the
 * same place.
 */
using Type = Client.CreatureAttributeType;

namespace Client;

/// <summary>Attributes as windows show them: whole numbers, rates in percent.</summary>
[ScriptVisible]
public sealed partial class AttributeSet
{
    /// <summary>
    /// SpeedAdd is the place behind moveSpeedAdd. FirstElement is the key from which elemental
    /// offsets are counted, so offset 0 is the fire attack.
    /// </summary>
    private const int SpeedAdd = 14, FirstElement = (int)AttributeTpye.fireAttack;

    /// <summary>The place of each attribute among the values, and what it is multiplied by.</summary>
    private static readonly (int Index, int Type, int Factor)[] s_places =
    [
        (0, Type.PhysicalAttack, 1), (1, Type.MaxHP, 1), (2, Type.PhysicalDefense, 1), (3, Type.MagicDefense, 1), (4, Type.Hit, 1), (5, Type.Dodge, 1),
        (6, Type.Crit, 1), (7, Type.BuffAddHitRate, 100), (8, Type.DodgeRate, 100), (9, Type.CritRate, 100), (10, Type.CritValueRate, 100),
        (11, Type.BuffDamageAdd, 100), (12, Type.BuffAttackedDamageAdd, 100), (13, Type.AttackSpeedAdd, 100), (SpeedAdd, Type.MoveSpeedAdd, 100),
        (17, Type.Strength, 1), (18, Type.Toughness, 1), (19, Type.SecretAttack, 1), (20, Type.SecretDefense, 1), (36, Type.magicalPiercing, 1),
        (37, Type.physicalPiercing, 1), (38, Type.resilience, 1), (39, Type.critResister, 100), (40, Type.critDamageReduce, 100),
    ];

    public AttributeSet() { }

    /// <summary>
    /// Takes a card's totals scaled by ratio. Attributes that are not assigned here, such as
    /// hitRate or critRate, stay 0.
    /// </summary>
    public AttributeSet(CCardSys.CCard card, float ratio)
    {
        attack = Of(card.m_attack);
        hp = Of(card.m_maxHP);
        defense = Of(card.m_defense);
        magicDefense = Of(card.m_magicDefense);
        hit = Of(card.m_hit);
        dodge = Of(card.m_dodge);
        crit = Of(card.m_crit);
        mysteryAttack = Of(card.m_secret_attack);
        mysteryDefence = Of(card.m_secret_defense);
        (magicalPiercing, physicalPiercing, resilience) = (Of(card.m_magicalPiercing), Of(card.m_physicalPiercing), Of(card.m_resilience));
        (critResister, critDamageReduce) = (Of(card.m_critResister), Of(card.m_critDamageReduce));
        // The order must be that of the AttributeTpye keys from fireAttack to earthPiercing:
        // attack, defence and piercing for fire, water, metal, wood and earth. SetElements pairs
        // them by offset alone, so offset 7 is metal_def and lands in metalResist. A swapped entry
        // would give no error, only a wrong number.
        CCardSys.CCardPP[] elements =
        [
            card.m_fire_atk, card.m_fire_def, card.m_fire_pen, card.m_water_atk, card.m_water_def, card.m_water_pen, card.m_metal_atk, card.m_metal_def,
            card.m_metal_pen, card.m_wood_atk, card.m_wood_def, card.m_wood_pen, card.m_earth_atk, card.m_earth_def, card.m_earth_pen,
        ];
        SetElements(i => Of(elements[i]));

        // The cast cuts the fraction off instead of rounding: a total of 155 at ratio 0.5 is 77.5
        // and becomes 77.
        int Of(CCardSys.CCardPP value) => (int)(value.m_totalValue * ratio);
    }

    /// <summary>
    /// Without a weapon the set stays all zero, so callers can show or add it without a test of
    /// their own. ElementAttributes stays empty, and the elemental properties then read 0.
    /// </summary>
    public AttributeSet(Weapon? weapon)
    {
        if (weapon != null)
        {
            attack = weapon.attack;
            hp = weapon.hp;
            defense = weapon.defense;
            magicDefense = weapon.magicDefense;
            hit = weapon.hit;
            dodge = weapon.dodge;
            crit = weapon.crit;
            magicalPiercing = weapon.magicalPiercing;
            physicalPiercing = weapon.physicalPiercing;
            resilience = weapon.resilience;
            critResister = weapon.critResister;
        }
    }

    /// <summary>As the server has them, without buffs.</summary>
    public AttributeSet(CreatureData data)
    {
        foreach (var (index, type, factor) in s_places)
        {
            // Adding 0.5 before the cast rounds values from zero up to the nearest whole number. A
            // dodge rate of 0.125 times 100 is 12.5, then 13, and shows as 13 percent. Plain
            // numbers are read in double, which keeps large hit points exact.
            Values[index] = (int)((factor == 1 ? data.GetDoubleSvrTotal(type) : data.GetFloatSvrTotal(type) * factor) + 0.5);
        }
        // Relies on the creature types from fireAttack on having the same order as the
        // AttributeTpye keys, since both are walked with one offset.
        SetElements(i => (int)(data.GetFloatSvrTotal(Type.fireAttack + i) + 0.5f));
        // Replaces what the loop put in place 14 by the speed as a percentage of the level's base
        // speed; without a row for the level the loop's value stays. The lower bound of 10 keeps
        // the divisor at 1 or more. With a speed of 5 and a row of 5000 this is 500.5 / 500 * 100
        // = 100.1, so 100.
        if (TableLoader.Instance.Find<tarvo_resource.Role>(data.m_level) is { moveSpeed: >= 10 } row)
        {
            moveSpeedAdd = (int)(((data.GetFloatSvrTotal(Type.MoveSpeed) * 100) + 0.5f) / (row.moveSpeed / 10) * 100);
        }
    }

    public AttributeSet(Property property, int level)
    {
        foreach (var (index, type, factor) in s_places)
        {
            // Property holds raw server numbers, so rates are divided by their server rate here: a
            // dodge_rate of 125 gives 125 * 100 / 1000 = 12.5 and rounds to 13. A factor of 1
            // leaves the raw number undivided. Each type in s_places must have a Read in its row,
            // or this call throws.
            Values[index] = (int)((ConditionAttribute.Rows[type].Read!(property) * factor / (factor == 1 ? 1 : ConditionAttribute.RateOf(type))) + 0.5);
        }
        // Must follow the loop, which also writes place 14. Both speeds are taken in the same
        // unit, so no server rate is applied: 5500 against 5000 gives 110. The test for more than
        // 0 guards the division.
        if (TableLoader.Instance.Find<tarvo_resource.Role>(level) is { moveSpeed: > 0 } row)
        {
            moveSpeedAdd = (int)(property.move_speed * 100.0 / row.moveSpeed);
        }
    }

    /// <summary>
    /// The length is fixed by AttributeTpye.Count and must exceed 40, the highest place used below.
    /// The array itself is handed out, so a write to it shows at once in the named properties.
    /// </summary>
    public int[] Values { get; } = new int[(int)AttributeTpye.Count];

    /// <summary>By element: 1 fire, 2 water, 3 metal, 4 wood, 5 earth.</summary>
    public Dictionary<int, Dictionary<AttributeTpye, int>> ElementAttributes { get; } = [];

    public int attack { get => Values[0]; set => Values[0] = value; }
    public int hp { get => Values[1]; set => Values[1] = value; }
    public int defense { get => Values[2]; set => Values[2] = value; }
    public int magicDefense { get => Values[3]; set => Values[3] = value; }
    public int hit { get => Values[4]; set => Values[4] = value; }
    public int dodge { get => Values[5]; set => Values[5] = value; }
    public int crit { get => Values[6]; set => Values[6] = value; }
    public int hitRate { get => Values[7]; set => Values[7] = value; }
    public int dodgeRate { get => Values[8]; set => Values[8] = value; }
    public int critRate { get => Values[9]; set => Values[9] = value; }
    public int critValueRate { get => Values[10]; set => Values[10] = value; }
    public int addDamage { get => Values[11]; set => Values[11] = value; }
    public int reduceDamage { get => Values[12]; set => Values[12] = value; }
    public int attackSpeedAdd { get => Values[13]; set => Values[13] = value; }
    public int moveSpeedAdd { get => Values[14]; set => Values[14] = value; }
    public int moveSpeed { get => Values[15]; set => Values[15] = value; }
    public int bloodReturnCoef { get => Values[16]; set => Values[16] = value; }
    public int strength { get => Values[17]; set => Values[17] = value; }
    public int toughness { get => Values[18]; set => Values[18] = value; }
    public int mysteryAttack { get => Values[19]; set => Values[19] = value; }
    public int mysteryDefence { get => Values[20]; set => Values[20] = value; }
    public int magicalPiercing { get => Values[36]; set => Values[36] = value; }
    public int physicalPiercing { get => Values[37]; set => Values[37] = value; }
    public int resilience { get => Values[38]; set => Values[38] = value; }
    public int critResister { get => Values[39]; set => Values[39] = value; }
    public int critDamageReduce { get => Values[40]; set => Values[40] = value; }

    /// <summary>
    /// The elemental properties go through the dictionary and not through Values, so a loop over
    /// Values does not see what is set here.
    /// </summary>
    public int fireAttack { get => Get(AttributeTpye.fireAttack); set => Set(AttributeTpye.fireAttack, value); }
    public int fireResist { get => Get(AttributeTpye.fireResist); set => Set(AttributeTpye.fireResist, value); }
    public int firePiercing { get => Get(AttributeTpye.firePiercing); set => Set(AttributeTpye.firePiercing, value); }
    public int waterAttack { get => Get(AttributeTpye.waterAttack); set => Set(AttributeTpye.waterAttack, value); }
    public int waterResist { get => Get(AttributeTpye.waterResist); set => Set(AttributeTpye.waterResist, value); }
    public int waterPiercing { get => Get(AttributeTpye.waterPiercing); set => Set(AttributeTpye.waterPiercing, value); }
    public int metalAttack { get => Get(AttributeTpye.metalAttack); set => Set(AttributeTpye.metalAttack, value); }
    public int metalResist { get => Get(AttributeTpye.metalResist); set => Set(AttributeTpye.metalResist, value); }
    public int metalPiercing { get => Get(AttributeTpye.metalPiercing); set => Set(AttributeTpye.metalPiercing, value); }
    public int woodAttack { get => Get(AttributeTpye.woodAttack); set => Set(AttributeTpye.woodAttack, value); }
    public int woodResist { get => Get(AttributeTpye.woodResist); set => Set(AttributeTpye.woodResist, value); }
    public int woodPiercing { get => Get(AttributeTpye.woodPiercing); set => Set(AttributeTpye.woodPiercing, value); }
    public int earthAttack { get => Get(AttributeTpye.earthAttack); set => Set(AttributeTpye.earthAttack, value); }
    public int earthResist { get => Get(AttributeTpye.earthResist); set => Set(AttributeTpye.earthResist, value); }
    public int earthPiercing { get => Get(AttributeTpye.earthPiercing); set => Set(AttributeTpye.earthPiercing, value); }

    /// <summary>Leaves the elements out.</summary>
    public void Add(AttributeSet set)
    {
        for (var i = 0; i < Values.Length; i++)
        {
            Add(i, set.Values[i]);
        }
    }

    /// <summary>
    /// A negative num subtracts. An index outside Values throws.
    /// </summary>
    public void Add(int index, int num) => Values[index] += num;

    /// <summary>Leaves the elements as they are.</summary>
    public void Clear() => Array.Clear(Values);

    /// <summary>
    /// Three keys in a row belong to one element: metalResist has offset 7, and 7 / 3 + 1 is 3,
    /// metal. This holds only while the keys stay contiguous and in threes.
    /// </summary>
    private static int ElementOf(AttributeTpye key) => (((int)key - FirstElement) / 3) + 1;

    /// <summary>
    /// Reading an element that was never set gives 0 and adds no entry to the dictionary.
    /// </summary>
    private int Get(AttributeTpye key) => ElementAttributes.GetValueOrDefault(ElementOf(key))?.GetValueOrDefault(key) ?? 0;

    private void Set(AttributeTpye key, int value)
    {
        // Makes the inner dictionary at the first write to an element; when there is one already,
        // TryAdd leaves it and its other keys alone.
        ElementAttributes.TryAdd(ElementOf(key), []);
        ElementAttributes[ElementOf(key)][key] = value;
    }

    private void SetElements(Func<int, int> value)
    {
        // Both ends are included, so value is asked for offsets 0 to 14, and every element has its
        // three keys afterwards.
        for (var key = AttributeTpye.fireAttack; key <= AttributeTpye.earthPiercing; key++)
        {
            Set(key, value((int)key - FirstElement));
        }
    }
}
