/*
 * Reckons one hit from the numbers of both sides and a row of the damage table.
 * CalculateDamageValue runs the whole chain: the roll to hit, armour, base and element damage,
 * critical factor, buffs and shield, then the factors for rage, strength between players, mystery
 * and power. The order counts, since Parry is subtracted and the shield drained partway through.
 * The smaller methods do one step, and some also serve CAttackDamageCaculate. What depends on
 * level comes from OfLevel, and tunable numbers from Value.
 */
using static Client.EnumConstants;
using Type = Client.CreatureAttributeType;

namespace Client;

/// <summary>What one hit takes from whom it strikes. All it changes is his shield.</summary>
public static class DamageCalculate
{
    public const int Miss = -1;

    /// <summary>
    /// Keys for Value, not amounts. LeastCrit and, below, RestraintFactor lead to thousandths,
    /// which are divided by 1000 where they are used.
    /// </summary>
    private const int LeastDefence = 70117, LeastCrit = 70118;
    private const int RestraintFactor = 1210001, ElementLevel = 1210002, MostResistance = 1210008, LeastResistance = 1210009;
    private const int EliteQuality = 3;
    private const int PowerSquare = 70111, PowerLinear = 70112, PowerFixed = 70113, LeastPowerFactor = 70114;

    /// <summary>The damage, or <see cref="Miss"/>; 0 and no number to show when somebody is missing.</summary>
    public static int CalculateDamageValue(CAttackedInfo? attedInfo, ActorAttackedComponent? defenser, out DamagePopupInfo? dp)
    {
        dp = null;
        if (attedInfo?.m_attacker is not { } striker || defenser?.GetOwner().attributeComponent is not { } defender)
        {
            return 0;
        }
        // A general fights with the numbers of his lord.
        var isGeneral = striker.pointType == PointType.PT_CardCreature;
        // striker is who struck, attacker whose numbers count. They differ just for a general with
        // a lord, and later steps compare the two to tell that case.
        var attacker = isGeneral && striker.parent != null ? striker.parent.attributeComponent : striker;
        var (ours, theirs, info) = (attacker.creatureData, defender.creatureData, attedInfo.m_attInfo);
        // If a pet is on either side, its flat odds replace the roll by attributes; an attacking
        // pet's come before a defending one's.
        var isHit = attacker.m_PetData != null || defender.m_PetData != null
            ? PetHasHit(attacker.m_PetData != null)
            : HasHit(Ours(Type.Hit), Theirs(Type.Dodge), theirs.m_level, 0, Theirs(Type.DodgeRate), Ours(Type.BuffAddHitRate));
        if (!isHit)
        {
            dp = Popup(Miss);
            (dp.mIsMonster, dp.mIsCardCreature) = (theirs is MonsterData, defender.pointType == PointType.PT_CardCreature);
            return Miss;
        }

        var off = GetOffDamageCoef(ours, theirs, info.m_type);
        var attack = ours.m_physicalAttack;
        if (attacker != striker && striker.GetActorComponent<ActorCardComponent>() is { } general)
        {
            attack *= general.GetStartAttack() * (1 + general.GetCardWakeRatio());
        }
        var damage = GetBasicDamageValue(info.m_formulaID, attack, off, info.m_basicDamage, info.m_damageCoef, attedInfo.m_stepLevel, info.m_skillLevelCoef);
        // A general's hit has no element damage, even when the lord whose numbers he uses is a
        // player.
        var hasElements = Value((int)EC_WeaponElements) == 1 && attacker == striker && ours is PlayerData && ours.m_level >= Value(ElementLevel);
        if (hasElements)
        {
            damage += GetElementDamageValue(
                attacker, defender, attacker.scenePlayerData?.m_weaponSet ?? 0, attedInfo.m_stepLevel, info.m_skillElememtFixedCoef,
                info.m_skillElememtCoefFactor, 1);
        }
        var crit = GetCrit(
            Ours(Type.Crit), ours.m_level, 0, Ours(Type.CritRate), Ours(Type.CritValueRate), Theirs(Type.resilience), Theirs(Type.critResister),
            Theirs(Type.critDamageReduce));
        // 1000 with a critical factor of 1.5, a spread of 1 and a Parry of 100 gives 1400; buffs
        // of 0.2 against 0.1 then make it 1540. Parry comes off after the critical factor and is
        // not multiplied by it.
        damage = (damage * crit * GetDamageBuf() * GetRandomValue()) - Theirs(Type.Parry);
        damage = Math.Max(0, damage * (1 + Ours(Type.BuffDamageAdd) - Theirs(Type.BuffAttackedDamageAdd)));
        // 0 stands for no such buff and must count as 1, or hits without it would do nothing.
        damage *= Math.Abs(Ours(Type.CardBuffDamage)) > 0.000001f ? Ours(Type.CardBuffDamage) : 1;

        // Asked before Absorb, which may empty the shield; the popup still needs to know.
        var isShielded = Theirs(Type.ShieldValue) > 0;
        var absorbed = isShielded ? Absorb(theirs, damage) : 0;
        // The shield meets the damage before attenuation; what gets through is then weakened.
        damage = Math.Max(damage - absorbed, 0) * Math.Clamp(attedInfo.m_damageAttenuation, 0, 1);
        damage *= attedInfo.m_isChargeSkillDamage ? attedInfo.m_chargeSkillDamagePercent : 1;
        damage *= striker.pointType == PointType.PT_Monster && ours is MonsterData monster ? RageFactor(monster.m_quality, attacker.rageType) : 1;
        if (defender.GetOwner() is PlayerActor && attacker.GetOwner() is PlayerActor)
        {
            damage *= StrengthFactor(ours, theirs) * (attacker.touxianId > defender.touxianId ? 1 + (Value(pvp_touxian_damage_coef) / 1000) : 1);
        }
        var result = Limit(damage * MysteryFactor(striker.GetOwner(), ours, defender.GetOwner()), defender);
        var power = PowerFactor(striker.scenePlayerData, defender.scenePlayerData);
        // While a shield holds, the number shown is what it took: a hit of 500 on a shield of 300
        // shows 300 times the power factor, though 200 went on to the later steps.
        dp = new(
            (int)((isShielded ? (int)absorbed : result) * power), crit > 1, defender.pointType == PointType.PT_Monster,
            defender.isInCollapse || OnlineFubenMap.Instance.isLianzhanRage, isShielded, 0, isGeneral, false, false, false, false, striker.pointType,
            (int)ours.m_physicalAttack, hasElements && CheckWeaponRestraint(attacker, defender) == 1);
        return (int)(result * power);

        float Ours(int type) => ours.GetFloatTotal(type);
        float Theirs(int type) => theirs.GetFloatTotal(type);
    }

    public static bool HasHit(
        float attackerHit, float defenserDodge, float defenserLv, float levelCorrect, float attackerBuffAddRate, float buffAddHitRate)
    {
        // A base of 0.8, a level share of 0.05 and a dodge rate of 0.1 make 0.75, so a roll of 75
        // or less hits. CalculateDamageValue hands in the dodge rate as attackerBuffAddRate, hence
        // the minus.
        var chance = Value(ET_RoleHitCoef) + OfLevel(defenserLv).HitShare(attackerHit - defenserDodge);
        return (chance + levelCorrect - attackerBuffAddRate + buffAddHitRate) * 100 >= Percent();
    }

    public static bool PetHasHit(bool isAttack) => (isAttack ? PetSys.PetHitValue : 100 - PetSys.PetDodgeValue) >= Percent();

    /// <summary>The share of the damage that armour takes away.</summary>
    public static float GetOffDamageCoef(float defense, float magicDefense, int level, int damageType, float magicalPiercing, float physicalPiercing)
    {
        // Piercing lowers armour of its own kind; a hit of both kinds goes by the mean of the two
        // and ignores piercing.
        var armour = (BuffDamageType)damageType switch
        {
            BuffDamageType.Physical => defense - physicalPiercing,
            BuffDamageType.Magic => magicDefense - magicalPiercing,
            _ => (defense + magicDefense) / 2,
        };
        return Math.Max(Value(LeastDefence), OfLevel(level).ArmourShare(armour));
    }

    /// <summary>
    /// Level 3 with a coefficient of 20 and 1000 from the formula make 1060, of which an armour
    /// share of 0.4 leaves 636.
    /// </summary>
    public static float GetBasicDamageValue(
        int formula, float attackValue, float offDamageCoef, float basicDamageValue, float damageCoef, float skillLevel, float skillCoef) =>
        ((skillLevel * skillCoef) + TarvoTools.CalculateByFormulaID(formula, attackValue, damageCoef, 0)) * (1 - offDamageCoef);

    public static float GetElementDamageValue(
        ActorAttributeComponent attacker, ActorAttributeComponent defencer, int weaponSet, int skillLevel, float skillFixedCoef, float skillCoefFacot,
        int elementFactor)
    {
        const int Attack = 1, Resistance = 2, Piercing = 3;
        if (weaponSet <= 0 || elementFactor == 0 || TableLoader.Instance.Find<ResWeaponSeries>(weaponSet) is not { ID: var element })
        {
            return 0;
        }
        var (ours, theirs) = (attacker.creatureData, defencer.creatureData);
        var resistance = theirs.GetElementAttribute(element, Resistance) - ours.GetElementAttribute(element, Piercing);
        // Piercing may push resistance below 0. The second argument leaves that out, so it does
        // not sink below the level's elementres.
        var off = ResLevelFunctionItem.Share(resistance, Math.Max(resistance, 0) + OfLevel(theirs.m_level).elementres);
        off = Math.Max(Math.Min(off, Value(MostResistance)), Value(LeastResistance));
        var isRestrained = ours is PlayerData && defencer.scenePlayerData is { } other && CheckWeaponRestraint(weaponSet, other.m_weaponSet) == 1;
        return ((skillLevel * skillFixedCoef) + (ours.GetElementAttribute(element, Attack) * skillCoefFacot)) * (1 - off)
            * (isRestrained ? Value(RestraintFactor) / 1000 : 1);
    }

    /// <summary>The factor of a critical hit; 1 when it is none.</summary>
    public static float GetCrit(
        float attackerCrit, float attackerLv, float levelCorrect, float critRate, float critValueRate, float resilience, float critResister,
        float critDamageReduce) =>
        IsCrit(attackerCrit - resilience, attackerLv, levelCorrect + critRate - critResister)
            ? Math.Max(1, Math.Max(critValueRate - critDamageReduce, Value(LeastCrit) / 1000)) : 1;

    public static float GetDamageBuf() => 1;

    /// <summary>
    /// Division by a float keeps the hundredths; by an int it would cut the factor to 0 or 1.
    /// </summary>
    public static float GetRandomValue() => Dice.Shared.Range(95, 106) / 100f;

    /// <summary>1 when both are players and the attacker's weapon beats the other's.</summary>
    public static int CheckWeaponRestraint(ActorAttributeComponent? attacker, ActorAttributeComponent? defender) =>
        attacker?.scenePlayerData is { } one && defender?.scenePlayerData is { } other ? CheckWeaponRestraint(one.m_weaponSet, other.m_weaponSet) : 0;

    public static int CheckWeaponRestraint(int attacker, int defender) =>
        TableLoader.Instance.Find<ResWeaponSeries>(attacker)?.suppress == defender ? 1 : 0;

    internal static float GetOffDamageCoef(CreatureData attacker, CreatureData defender, int damageType) => GetOffDamageCoef(
        defender.m_armor, defender.m_resistance, defender.m_level, damageType, attacker.GetFloatTotal(Type.magicalPiercing),
        attacker.GetFloatTotal(Type.physicalPiercing));

    internal static bool IsCrit(float crit, float level, float addedChance) => (OfLevel(level).CritShare(crit) + addedChance) * 100 > Percent();

    /// <summary>Between players, strength stands against toughness.</summary>
    internal static float StrengthFactor(CreatureData attacker, CreatureData defender) => 1 + OfLevel(defender.m_level).StrengthShare(
        attacker.GetFloatTotal(Type.Strength) - defender.GetFloatTotal(Type.Toughness), Value(Dam_PVP_Coef_1), Value(Dam_PVP_Coef_2));

    /// <summary>
    /// Just the hero's own values count, on whichever side he stands: a secret attack of 0.3 makes
    /// 1.3, a secret defence of 0.1 makes 0.9.
    /// </summary>
    internal static float MysteryFactor(SceneActor attacker, CreatureData numbers, SceneActor defender) => !MapMgr.Instance.isMystery() ? 1
        : 1 + (attacker.m_IsHero ? numbers.GetFloatTotal(Type.SecretAttack) : 0)
            - (defender.m_IsHero ? defender.attributeComponent.creatureData.GetFloatTotal(Type.SecretDefense) : 0);

    /// <summary>
    /// A limit under 1 is a share of full health: 0.2 of 10000 caps the hit at 2000. From 1 up
    /// there is no cap.
    /// </summary>
    internal static int Limit(float damage, ActorAttributeComponent defender) =>
        (int)Math.Max(0, defender.m_MaxDamgeLimit < 1 ? Math.Min(damage, defender.creatureData.m_maxHP * defender.m_MaxDamgeLimit) : damage);

    /// <summary>A number with nothing special about it.</summary>
    internal static DamagePopupInfo Popup(int damage) =>
        new(damage, false, false, false, false, 0, false, false, false, false, false, PointType.PT_NONE, 0, false);

    /// <summary>
    /// Drains the shield and returns what it took. A shield of 300, all of it from buffs, keeps 180
    /// and returns 120 when struck for 120; struck for 500 it goes to 0 and returns 300.
    /// </summary>
    private static float Absorb(CreatureData defender, float damage)
    {
        var shield = defender.GetFloatTotal(Type.ShieldValue);
        var slot = defender.GetFloatAttribute(Type.ShieldValue, CreatureAttributeValueType.BuffEffect);
        defender.SetValue(Type.ShieldValue, CreatureAttributeValueType.BuffEffect, shield > damage ? slot - damage : 0);
        return Math.Min(shield, damage);
    }

    /// <summary>
    /// Bosses have two stages of rage that count, other monsters one; whatever else comes in gives
    /// 1.
    /// </summary>
    private static float RageFactor(int quality, int rage) => (quality >= Constants.BOSS_MIN_QUALITY, rage) switch
    {
        (false, 1) => Value(quality >= EliteQuality ? EC_JingYinRageAttAdv : EC_MonsterRageAttAdv),
        (true, 1) => Value(EC_BossRageAttAdv1),
        (true, 2) => Value(EC_BossRageAttAdv2),
        _ => 1,
    };

    private static float PowerFactor(ScenePlayerData? attacker, ScenePlayerData? defender)
    {
        // The factor applies when the attacker's m_fight is the greater. Asking for a defender's
        // above 0 also guards the division below.
        if (attacker == null || defender is not { m_fight: > 0 } || attacker.m_fight <= defender.m_fight)
        {
            return 1;
        }
        // The cast keeps the fraction: 1500 against 1000 is 1.5, not 1.
        var ratio = (float)attacker.m_fight / defender.m_fight;
        return Math.Max(Value(LeastPowerFactor), Value(PowerFixed) + (Value(PowerSquare) * ratio * ratio) + (Value(PowerLinear) * ratio));
    }

    private static int Percent() => Dice.Shared.Range(1, 101);

    private static float Value(int constant) => ConstantsData.GetValue(constant);

    private static float Value(EnumConstants constant) => ConstantsData.GetValue(constant);

    /// <summary>
    /// A level without a row gets an empty one, so callers need no test for null.
    /// </summary>
    private static ResLevelFunctionItem OfLevel(float level) => TableLoader.Instance.Find<ResLevelFunctionItem>((int)level) ?? new();
}
