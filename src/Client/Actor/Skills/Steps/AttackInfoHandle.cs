namespace Client;

/// <summary>Tests the shape of a hit against the caster's enemies, once, as its time comes, and hands it to those who stand in it.</summary>
public sealed class AttackInfoHandle() : StepHandle<CAttackedInfo>(EffectExecuteType.Always)
{
    /// <summary>Pulls draw to a place so far before the attacker; who is nearly there stays.</summary>
    private const float PullAhead = 2, PulledEnough = 0.5f;

    /// <summary>Queues a hit once for each round of the animation, or else as often as it repeats by itself.</summary>
    public static void ExpansionAttackInfoBeforeQueue(
        CAttackedInfo data, int skillSeq, ActorFightLogicComponent fightLogic, int repeatNum, float interval, bool isChargeSkillDamage,
        float chargePercent)
    {
        if (repeatNum == 1 && data.m_repeatTime != 0)
        {
            (repeatNum, interval) = (data.m_repeatTime, data.Duration / fightLogic.m_attackTimeAdd);
        }
        for (var i = 0; i < repeatNum; i++)
        {
            var hit = data.Clone();
            (hit.m_skillSeq, hit.m_SkillStartPlayTime) = (skillSeq, GameRoot.m_gameTime);
            hit.m_time = (data.m_time / fightLogic.m_attackTimeAdd) + new Vector2(i * interval);
            (hit.m_attacker, hit.m_key) = (fightLogic.GetOwner().attributeComponent, $"{hit.m_skillId}_{hit.m_DamageIndex}_{i}");
            (hit.m_isChargeSkillDamage, hit.m_chargeSkillDamagePercent) = (isChargeSkillDamage, chargePercent);
            fightLogic.QueueEffect(hit);
        }
    }

    public static void UpdateSkillDamage(CAttackedInfo attInfo, ActorFightLogicComponent fightLogic)
    {
        var attacker = fightLogic.GetOwner().viewComponent;
        var (first, second) = (attInfo.m_attInfo.m_damageScopeParam1, attInfo.m_attInfo.m_damageScopeParam2);
        switch (attInfo.Scope)
        {
            case DamageJudgmentType.DJT_Circle:
            case DamageJudgmentType.DJT_HitCircle when attInfo.m_FxShowPosition != default:
                HandleCircleSkillDamage(attacker, first, second, attInfo);
                break;
            case DamageJudgmentType.DJT_Sector:
                HandleSectorSkillDamage(attacker, first, second * 0.5f, attInfo);
                break;
            case DamageJudgmentType.DJT_Rectangle:
                HandleRectangleSkillDamage(attacker, first, second, attInfo);
                break;
        }
    }

    /// <summary>Whom an actor's blows can meet. Only the hero breaks things.</summary>
    public static List<ActorViewComponent> ChooseTargetList(ActorViewComponent attacker) =>
        attacker.GetActorComponent<ActorAIComponent>()?.GetEnemyList(attacker.GetOwner().m_IsHero) ?? [];

    public static void HandleCircleSkillDamage(ActorViewComponent attacker, float radius, float offsetDistance, CAttackedInfo attInfo) =>
        HitAll(attacker, attInfo, enemy => radius > (attInfo.m_FxShowPosition == default
            ? attacker.GetDistanceToView(enemy, offsetDistance)
            : TarvoTools.Get2DDistance(enemy.position, attInfo.m_FxShowPosition, TarvoTools.AxleType.y)));

    /// <summary>The angle is that to either side.</summary>
    public static void HandleSectorSkillDamage(ActorViewComponent attacker, float radius, float angle, CAttackedInfo attInfo) =>
        HitAll(attacker, attInfo, enemy =>
            attacker.GetDistanceToView(enemy, 0) < radius && Geometry.AngleBetween(enemy.position - attacker.position, attacker.forward) < angle);

    public static void HandleRectangleSkillDamage(ActorViewComponent attacker, float width, float length, CAttackedInfo attInfo)
    {
        var (left, right) = (attacker.position - (attacker.right * width / 2), attacker.position + (attacker.right * width / 2));
        HitAll(attacker, attInfo, enemy =>
        {
            var reach = attacker.forward * ((enemy.radius * enemy.localScale.Z) + length);
            return IsInRect(enemy.position, left + reach, right + reach, right, left);
        });
    }

    /// <summary>Whether a point lies in a rectangle on the level, edges included. The corners go round.</summary>
    public static bool IsInRect(Vector3 point, Vector3 k, Vector3 l, Vector3 m, Vector3 n)
    {
        return Cross(point - l, k - l) * Cross(point - m, n - m) <= 0 && Cross(point - l, m - l) * Cross(point - k, n - k) <= 0;

        static float Cross(Vector3 a, Vector3 b) => (a.X * b.Z) - (b.X * a.Z);
    }

    /// <summary>Strikes one defender; false when the hit passes him by.</summary>
    /// <param name="attacker">Who strikes.</param>
    /// <param name="attacked">Whom.</param>
    /// <param name="rotate">Angles whose yaw is the direction of the blow.</param>
    /// <param name="pos">Where it comes from.</param>
    /// <param name="attInfo">Null for the running hit of the cast that lends itself to effects.</param>
    /// <param name="skillSeq">That cast.</param>
    public static bool DoSkillDamage(
        ActorViewComponent? attacker, ActorViewComponent? attacked, Vector3 rotate, Vector3 pos, CAttackedInfo? attInfo, int skillSeq)
    {
        if (attacker == null || attacked == null || attacked.GetOwner().attributeComponent.IgnoreDamage)
        {
            return false;
        }
        attInfo ??= attacker.GetActorComponent<ActorFightLogicComponent>()?.skillEffectHandle.GetActiveFxHitAttInfo(attacked, skillSeq);
        if (attInfo == null || attInfo.m_DefenserCreatureDataList.Contains(attacked))
        {
            return false;
        }
        attInfo.m_DefenserCreatureDataList.Add(attacked);
        var hit = attInfo.Clone();
        hit.m_damageAttenuation = attInfo.m_damageAttenuation;
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(rotate.Y));
        var way = attacked.position - attacker.position;
        (hit.m_attackDir, hit.m_attaskPos) = (new(sin, 0, cos), attacker.position);
        hit.m_dirFromAttToDefenser = way == default ? default : Vector3.Normalize(way);
        hit.m_attackAngle = Geometry.AngleBetween(hit.m_dirFromAttToDefenser, attacked.forward);
        var pull = pos + (PullAhead * hit.m_attackDir) - attacked.position;
        hit.m_adsorptionDir = pull.Length() < PulledEnough ? default : pull + InUnitCircle();
        attacked.GetActorComponent<ActorAttackedComponent>()?.PushHurt(hit);
        if (hit.m_attInfo.mPauseFrameTime > 0)
        {
            attacker.SendActorComponentEvent(new ActorPauseAnimationEvent(hit));
        }
        return true;
    }

    /// <summary>Any point of the level within a metre, all alike.</summary>
    internal static Vector3 InUnitCircle()
    {
        var (sin, cos) = MathF.SinCos(Dice.Shared.Fraction * MathF.Tau);
        return new Vector3(sin, 0, cos) * MathF.Sqrt(Dice.Shared.Fraction);
    }

    protected override IReadOnlyList<CAttackedInfo> StepsOf(CSkill skill) => skill.m_attckedInfoList;

    protected override void Queue(CAttackedInfo pattern, in Cast cast)
    {
        var isCharged = cast.Skill.m_isChargeSkillDamage && cast.Logic.m_isChargeSkill;
        ExpansionAttackInfoBeforeQueue(
            pattern, cast.Seq, cast.Logic, cast.Rounds, cast.RoundLength, isCharged, isCharged ? cast.Logic.m_chargeDamagePercent : 0);
    }

    protected override void Begin(ActorFightLogicComponent logic, CAttackedInfo step) => UpdateSkillDamage(step, logic);

    private static void HitAll(ActorViewComponent attacker, CAttackedInfo attInfo, Predicate<ActorViewComponent> isInShape)
    {
        foreach (var enemy in ChooseTargetList(attacker))
        {
            if (isInShape(enemy))
            {
                DoSkillDamage(attacker, enemy, attacker.EulerAngle, attacker.position, attInfo, attInfo.m_skillSeq);
            }
        }
    }
}
