namespace Server;

/// <summary>The attributes, named as on the wire and numbered as the tables' properties. Rates and factors count in thousandths.</summary>
public enum Stat
{
    max_hp = 1, atk, def, magic_def, hit, dodge, crit, move_speed, parry, alldmg_add_mul, alldmg_def_mul, crit_rate, dodge_rate, card_atk_mul,
    pabody_atk_mul, hit_rate, tenacity_mul, critdmg, blood_ret_mul, move_speed_mul, attack_speed_mul, fight, toughness, strength,
    mysteryhurt, mysterydefense, metal_atk, metal_def, metal_pen, wood_atk, wood_def, wood_pen, water_atk, water_def, water_pen, fire_atk,
    fire_def, fire_pen, earth_atk, earth_def, earth_pen, magical_piercing, physical_piercing, resilience, crit_resister, crit_damage_reduce,
}
