/*
 * Computes the parts of a hit one by one: armour, base damage, critical factor and a card's
 * strength. The rolls for hitting, critical hits and spread are passed on to DamageCalculate, so
 * both reckonings share them. The single instance is made at the first use of Instance, and its
 * constructor fills the static back attack values; until then both read 0 unless set from outside.
 */
using static Client.EnumConstants;

namespace Client;

/// <summary>A simpler reckoning of hits than <see cref="DamageCalculate"/>, without piercing and resistances.</summary>
public sealed class CAttackDamageCaculate
{
    public static float backAttackAngle, backAttackCoeff;

    private const int GeneralOffset = 50017, GeneralLevelOffset = 50018, GeneralPerStar = 50019;

    private CAttackDamageCaculate() => (backAttackAngle, backAttackCoeff) =
        (ConstantsData.GetValue(BackAttackAngle) / 2, ConstantsData.GetValue(BackAttackCoeff));

    public static CAttackDamageCaculate Instance => field ??= new();

    public bool HasHit(float attackerHit, float defenserDodge, float defenserLv, float levelCorrect, float attackerBuffAddRate, float buffAddHitRate) =>
        DamageCalculate.HasHit(attackerHit, defenserDodge, defenserLv, levelCorrect, attackerBuffAddRate, buffAddHitRate);

    /// <summary>
    /// Three stars or more give the full 1; below that the quotient is held between 0.5 and 1.
    /// </summary>
    public float GetCardCoef(CCardSys.CCard card, int playerLv) => card.m_starLevel > 2 ? 1 : Math.Clamp(
        (ConstantsData.GetValue(GeneralOffset) + (ConstantsData.GetValue(GeneralPerStar) * card.m_starLevel))
            / (playerLv + ConstantsData.GetValue(GeneralLevelOffset)), 0.5f, 1);

    public float GetOffDamageCoef(float defense, float magicDefense, int level, bool isPhysical)
    {
        var armour = isPhysical ? defense : magicDefense;
        // An armour of 300 against 200 from constant and level takes off 300 / 500, or 0.6.
        return armour / (ConstantsData.GetValue(EC_RoleAttackCoef2) + (level * ConstantsData.GetValue(EC_RoleAttackCoef1)) + armour);
    }

    public float GetBasicDamageValue(
        int formula, float attackValue, float offDamageCoef, float basicDamageValue, float damageCoef, float skillLevel, float skillCoef) =>
        (1 - offDamageCoef) * ((skillLevel * skillCoef) + TarvoTools.CalculateByFormulaID(formula, attackValue, damageCoef, basicDamageValue));

    /// <summary>
    /// A critical hit at least doubles the damage, as the rate counts from 1 up.
    /// </summary>
    public float GetCrit(float attackerCrit, float attackerLv, float levelCorrect, float critRate, float critValueRate) =>
        DamageCalculate.IsCrit(attackerCrit, attackerLv, levelCorrect + critRate) ? 2 * Math.Max(critValueRate, 1) : 1;

    public float GetDamageBuf() => 1;

    public float GetRandomValue() => DamageCalculate.GetRandomValue();
}
