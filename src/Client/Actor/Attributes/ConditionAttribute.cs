/*
 * Ties the numbering of attributes to the server's names, units and fields. A row's position in
 * Rows is its attribute type, so rows can't be reordered, and one inserted in the middle shifts
 * all types after it. The same position feeds svrAttrNameDic, for going from a name to a type, and
 * RateOf, for turning server numbers into client ones. A move_speed of 5000 with rate 1000, for
 * example, is 5 for the client.
 */
namespace Client;

/// <summary>How the server names an attribute, and by how much it counts finer than the client.</summary>
/// <param name="m_ServerProName">The name in pushes.</param>
/// <param name="m_ServerRate">The server's number divided by this is the client's.</param>
/// <param name="Read">Takes it out of the server's block of attributes, when it is there.</param>
public sealed record ConditionAttribute(string m_ServerProName, float m_ServerRate, Func<Property, double>? Read = null)
{
    /// <summary>By <see cref="CreatureAttributeType"/>.</summary>
    public static readonly ConditionAttribute[] Rows =
    [
        new("max_hp", 1, p => p.max_hp),
        new("atk", 1, p => p.atk),
        new("def", 1, p => p.def),
        new("magic_def", 1, p => p.magic_def),
        new("hit", 1, p => p.hit),
        new("dodge", 1, p => p.dodge),
        new("crit", 1, p => p.crit),
        new("move_speed", 1000, p => p.move_speed),
        new("parry", 1, p => p.parry),
        new("blood_ret_mul", 1, p => p.blood_ret_mul),
        new("alldmg_def_mul", 1000, p => p.alldmg_def_mul),
        new("alldmg_add_mul", 1000, p => p.alldmg_add_mul),
        new("crit_rate", 1000, p => p.crit_rate),
        new("dodge_rate", 1000, p => p.dodge_rate),
        new("card_atk_mul", 1000, p => p.card_atk_mul),
        new("pabody_atk_mul", 1000, p => p.pabody_atk_mul),
        new("hit_rate", 1000, p => p.hit_rate),
        new("tenacity_mul", 1000, p => p.tenacity_mul),
        new("critdmg", 1000, p => p.critdmg),
        new("move_speed_mul", 1000, p => p.move_speed_mul),
        new("attack_speed_mul", 1000, p => p.attack_speed_mul),
        new("fight", 1000, p => p.fight),
        new("CurrentHP", 1),
        new("ShieldValue", 1),
        new("MaxAnger", 1),
        new("toughness", 1, p => p.toughness),
        new("strength", 1, p => p.strength),
        new("mysteryhurt", 1000, p => p.mysteryhurt),
        new("mysterydefense", 1000, p => p.mysterydefense),
        new("fire_atk", 1, p => p.fire_atk),
        new("fire_def", 1, p => p.fire_def),
        new("fire_pen", 1, p => p.fire_pen),
        new("water_atk", 1, p => p.water_atk),
        new("water_def", 1, p => p.water_def),
        new("water_pen", 1, p => p.water_pen),
        new("metal_atk", 1, p => p.metal_atk),
        new("metal_def", 1, p => p.metal_def),
        new("metal_pen", 1, p => p.metal_pen),
        new("wood_atk", 1, p => p.wood_atk),
        new("wood_def", 1, p => p.wood_def),
        new("wood_pen", 1, p => p.wood_pen),
        new("earth_atk", 1, p => p.earth_atk),
        new("earth_def", 1, p => p.earth_def),
        new("earth_pen", 1, p => p.earth_pen),
        new("magical_piercing", 1, p => p.magical_piercing),
        new("physical_piercing", 1, p => p.physical_piercing),
        new("resilience", 1, p => p.resilience),
        new("crit_resister", 1000, p => p.crit_resister),
        new("crit_damage_reduce", 1000, p => p.crit_damage_reduce),
        new("TypeStore", 1),
    ];

    /// <summary>
    /// Must stand below Rows, since static fields are initialised in the order of the text and Rows
    /// would still be null. Names must be unique, or ToDictionary throws while the type is
    /// initialised. The closing TypeStore row gets an entry too, so those who walk the dictionary
    /// have to leave it out.
    /// </summary>
    public static readonly Dictionary<string, int> svrAttrNameDic =
        Rows.Select((row, type) => (row.m_ServerProName, type)).ToDictionary(entry => entry.m_ServerProName, entry => entry.type);

    /// <summary>
    /// The type must be a valid position in Rows; -1, which Property2CreatureAttributeType gives
    /// for an unknown property, would throw.
    /// </summary>
    public static float RateOf(int type) => Rows[type].m_ServerRate;
}
