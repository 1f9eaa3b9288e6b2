/*
 * Translates property numbers into attribute types and sorts types into groups. The questions
 * asked by property first go through Property2CreatureAttributeType and then ask the same of the
 * type, so each rule is kept only once. An unknown property answers false to them.
 */
namespace Client;

/// <summary>What is counted of a creature. Generals number the same attributes in another way: their properties.</summary>
public partial class CreatureAttributeType
{
    /// <summary>By property, from 1 on.</summary>
    private static readonly int[] s_ofProperty =
    [
        MaxHP, PhysicalAttack, PhysicalDefense, MagicDefense, Hit, Dodge, Crit, MoveSpeed, Parry, BuffDamageAdd, BuffAttackedDamageAdd,
        CritRate, DodgeRate, CardBuffDamage, PaBodyDamage, BuffAddHitRate, BuffTenacity, CritValueRate, BloodReturnCoef, MoveSpeedAdd,
        AttackSpeedAdd, FightScore, Toughness, Strength, SecretAttack, SecretDefense, metalAttack, metalResist, metalPiercing, woodAttack,
        woodResist, woodPiercing, waterAttack, waterResist, waterPiercing, fireAttack, fireResist, firePiercing, earthAttack, earthResist,
        earthPiercing, magicalPiercing, physicalPiercing, resilience, critResister, critDamageReduce,
    ];

    /// <summary>The type of a property, or false and -1.</summary>
    public static bool Property2CreatureAttributeType(int property, out int type)
    {
        // Properties count from 1 and the table from 0, hence the step back by one. Property 36
        // reads entry 35, fireAttack, while 0 and 47 lie outside and give -1.
        var isKnown = property > 0 && property <= s_ofProperty.Length;
        type = isKnown ? s_ofProperty[property - 1] : -1;
        return isKnown;
    }

    /// <summary>Whether windows show it in thousandths.</summary>
    public static bool IsThousandthByCreatureAttributeType(int type) =>
        type is BuffAttackedDamageAdd or BuffDamageAdd or CritRate or DodgeRate or BuffAddHitRate or CritValueRate or SecretAttack
            or SecretDefense or critResister or critDamageReduce;

    public static bool IsThousandthByProperty(int property) =>
        Property2CreatureAttributeType(property, out var type) && IsThousandthByCreatureAttributeType(type);

    /// <summary>
    /// The range works on types only, where fire comes first and earth last. Properties begin with
    /// metal, so they must be translated before this test.
    /// </summary>
    public static bool IsFiveElementsAttrByCreatureAttributeType(int type) => type is >= fireAttack and <= earthPiercing;

    public static bool IsFiveElementsAttrByProperty(int property) =>
        Property2CreatureAttributeType(property, out var type) && IsFiveElementsAttrByCreatureAttributeType(type);
}
