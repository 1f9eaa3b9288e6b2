/*
 * Exchanges casts with the server. PlaySkill calls SyncSkill for an own step, and ReplicateState
 * rebuilds such a step from its ids, places the actor and runs it through the same PlaySkill,
 * marked as a network event. A replayed step is ended by a newer message or by the one timer
 * behind m_lastTimerSeq. Artifact attacks go past CurrentCombo: they are handed straight to the
 * fight logic, so the owner's own step is not replaced.
 */
namespace Client;

/// <summary>Casts on shared maps: the own are reported, those of others replayed. An artifact's attack travels as its owner's.</summary>
public partial class SkillState
{
    /// <summary>
    /// So long after its animation a replayed step ends, should nothing newer be heard; and so long after its beginning, should its animation
    /// never end, as a new model forgets who waits for it.
    /// </summary>
    private const float Patience = 5, LongPatience = 15;

    /// <summary>
    /// A replayed step with this m_skillID gets no timer and lasts until something else ends it.
    /// </summary>
    private const int LastsUntilTold = 50010;

    /// <summary>
    /// One timer serves the replayed steps; it is removed before another is set, so an old limit
    /// can't cut a newer step short.
    /// </summary>
    private int m_lastTimerSeq;

    private bool IsReported => m_Owner.IsAuthorizedActor && m_Owner.attributeComponent.isSupportNetWork;

    /// <summary>The artifact that is seen beside an actor.</summary>
    public static ShenqiFollowComponent? GetShenqiFollowComponent(SceneActor attack_actor) =>
        ShenqiControlSys.Instance.GetShenqiShowStateByRID(attack_actor.m_SerialID) is { isShow: true }
            ? attack_actor.GetActorComponent<ActorShenqiControllerComponent>()?.m_shenqiFollowComponent
            : null;

    public static void ChangeFabaoToAttackState(SceneActor attack_actor, SceneActor defender_actor)
    {
        if (GetShenqiFollowComponent(attack_actor) is { } artifact)
        {
            // The target is set before the change, so it is in place when the attack state begins.
            artifact.m_defender_actor = defender_actor;
            artifact.m_fsm.ChangeState(ShenqiFollowComponent.ShenqiAttackState.Instance);
        }
    }

    public static void ChangeFabaoForward(SceneActor attack_actor, Vector3 forward)
    {
        if (GetShenqiFollowComponent(attack_actor) is { } artifact)
        {
            artifact.SetFollowerForward(forward);
            artifact.m_fsm.ChangeState(ShenqiFollowComponent.ShenqiAttackState.Instance);
        }
    }

    /// <summary>
    /// The combo travels as m_id, m_comboIndex and m_level, the same three values from which
    /// ReplicateState builds it again. Change both ends together.
    /// </summary>
    public static void SyncSkill(CCombo combo, bool isClearEffect, bool isChargeRelease, Vector3 attackerPosition, Vector3 forword)
    {
        if (!MapMgr.Instance.CurrentMapIsOnlion)
        {
            return;
        }
        CSActivityViewActState report = new()
        {
            stateId = ActorStateType.Skill,
            skill = new()
            {
                comboId = combo.m_id,
                skillId = combo.m_comboIndex,
                skillLevel = combo.m_level,
                isClearEffect = isClearEffect,
                isChargeRelease = isChargeRelease ? 1 : 0,
            },
            damage = new() { posX = attackerPosition.X, posY = attackerPosition.Y, posZ = attackerPosition.Z, dir = TarvoTools.CompressMoveDir(forword) },
        };
        MapNetSys.Instance.SendMsgToPVPSrv(CS_CMD.CS_LOGIC_CMD_ACT_STATE, new() { viewActStateReq = report }, canAbandon: true, needErrowWindow: false);
    }

    public void SendMovePkg(bool isStop)
    {
        if (IsReported)
        {
            // A stop is sent as a move with speed 0 that keeps the present facing.
            m_Owner.m_ActorCommandComponent.SendCommand(isStop ? new SendMoveEvent(View.forward, 0) : new SendMoveEvent(Stick, Skill.m_moveSpeed));
        }
    }

    /// <summary>A step that the tables don't know leaves the state without one, and so it ends.</summary>
    public override void ReplicateState(object? param)
    {
        // Clearing CurrentCombo is enough to end the state, because IsStateEnded answers true
        // without a step unless a peerless pause runs.
        if (param is not SCActivityViewActState { skill: { } told, damage: { } where }
            || new CCombo(told.comboId, told.skillId, 0, told.skillLevel) is not { m_skill: not null } step)
        {
            CurrentCombo = null;
            return;
        }
        CurrentCombo = step;
        Vector3 place = new(where.posX, where.posY, where.posZ);
        // One test covers NaN and infinity in all three coordinates, and also values whose square
        // overflows, such as 2e19. The direction is then left alone as well, and the step plays
        // where the actor stands.
        if (float.IsFinite(place.LengthSquared()))
        {
            View.EulerAngle = TarvoTools.UncompressMovEulerAngel(where.dir);
            View.SetOffsetPos(place - View.position);
        }
        // Needed here too, since a held charge sets no timer of its own that would replace the
        // last one.
        TimerSys.Instance.RemoveTimerEvt(m_lastTimerSeq);
        if (m_Owner is PlayerActor { m_IsHero: false, attributeComponent.IsRideMount: true })
        {
            m_Owner.SendActorComponentEvent(new ChangeMountEvent(null, false, false));
        }
        // A held charge has no known length, so it gets no limit.
        var ends = !step.IsCurChargeSkill && step.m_skillID != LastsUntilTold;
        if (ends)
        {
            // Set before PlaySkill, so that the callback replaces the long limit by the short one
            // and not the other way round. An animation of 2 s gives up after 7 s, one that never
            // reports its end after 15 s.
            GiveUpAfter(LongPatience);
        }
        PlaySkill(step, true, told.isClearEffect, told.isChargeRelease == 1, ends ? () => GiveUpAfter(Patience) : null);
        // A replay doesn't pass through UpdateSkill, where own steps hide the weapon, so it is
        // done here.
        if (step.m_isHideWeapon == 1 && !m_Owner.m_IsHero)
        {
            HideOwnWeapon(true);
        }

        void GiveUpAfter(float seconds)
        {
            TimerSys.Instance.RemoveTimerEvt(m_lastTimerSeq);
            m_lastTimerSeq = TimerSys.Instance.AddTimerEventByLeftTime(GiveUp, seconds);
        }

        void GiveUp()
        {
            // If another step has begun, or the state was left and CurrentCombo is null, this
            // timer no longer concerns anybody.
            if (CurrentCombo == step)
            {
                m_Owner.GoIdle();
            }
        }
    }

    /// <summary>Another player's artifact strikes, whatever he does himself. False when he casts something of his own.</summary>
    public bool ReplayArtifact(SCActivityViewActState state)
    {
        // Everything but an artifact's attack is refused before anything is changed, so the caller
        // can still treat the message as an ordinary cast.
        if (state is not { stateId: ActorStateType.Skill, skill: { } told, damage: { } where }
            || new CCombo(told.comboId, told.skillId, 0, told.skillLevel) is not { m_skillMT: SkillMessageType.FabaoAttack } step
            || m_Owner.GetActorComponent<ActorFightLogicComponent>() is not { } logic)
        {
            return false;
        }
        ChangeFabaoForward(m_Owner, new(where.posX, where.posY, where.posZ));
        StrikeBesideOwner(step, logic);
        return true;
    }

    /// <summary>The owner's artifact strikes, whatever he does himself. False when it can't.</summary>
    public bool PlayHeroFabaoAttack(SceneActor? defender_actor)
    {
        if (m_Owner is not PlayerActor || defender_actor?.viewComponent is not { } defender
            || m_Owner.GetActorComponent<ActorFightLogicComponent>() is not { } logic)
        {
            return false;
        }
        var key = ShenqiControlSys.Instance.GetCurFabaoAttackComboKey();
        // The step is chosen by the artifact's key and by the distance to the defender.
        if (CComboMgr.GetComboByWeaponAndKey(null, 0, key, View.GetDistanceToView(defender, 0), CComboMgr.Self, false) is not { m_skill: { } skill } step)
        {
            return false;
        }
        // Attacker and target must be written into the effects before the step is handed over
        // below; effects without a hit get a target alone.
        foreach (var fx in skill.m_cfx)
        {
            fx.m_target = defender_actor;
            fx.m_hitAttack?.m_attacker = m_Owner.attributeComponent;
            fx.m_hitAttack?.m_DefenserCreatureDataList = [defender];
        }
        ChangeFabaoToAttackState(m_Owner, defender_actor);
        StrikeBesideOwner(step, logic);
        // Rotating the forward axis turns the rotation into the direction that SyncSkill packs.
        // SyncSkill itself sends nothing on a map that isn't shared.
        SyncSkill(step, true, false, View.position, Vector3.Transform(Vector3.UnitZ, GetAttackRotation(View, defender)));
        return true;
    }

    /// <summary>
    /// The strike gets its own sequence number and leaves m_CurrentSkillSeq alone, so clearing the
    /// owner's step by that number doesn't name this strike.
    /// </summary>
    private void StrikeBesideOwner(CCombo step, ActorFightLogicComponent logic) => m_Owner.SendActorComponentEvent(
        new PlayAttackEvent { m_CurrentCombo = step.m_skill!, m_IsNetworkEvent = true, m_SkillSeq = logic.GetNextSeq(), m_isBuff = step.m_isBuff });
}
