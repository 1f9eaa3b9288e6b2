/*
 * Runs a player's cast from the button to the attack event. A SkillEvent is judged by
 * CanEnterSkillState; EnterState then passes it to Take, which starts a step through UpdateSkill
 * or keeps it in m_nextCombo. UpdateSkill sets CurrentCombo and cooldown, and PlaySkill starts the
 * animation and sends PlayAttackEvent. Update counts charges, steers and moves the chain on, and
 * LeaveState clears up. A hero's peerless skill takes a detour: UpdateSkill begins a pause, and
 * UpdatePeerlessSkill plays the step when that is over.
 */
namespace Client;

/// <summary>
/// A player casts a skill. The state plays a step of a chain and hands it to the fight logic, and then decides which buttons count, which are
/// kept for later, and which step follows. Times are those of the animation, so they stretch with the speed of attack.
/// </summary>
public sealed partial class SkillState : ActorState
{
    private const int MaxChargeTimeConstant = 901185;
    private const float None = -1;

    /// <summary>
    /// The number of the last attack handed over, by which it can be cleared later; 0 asks for
    /// nothing to be cleared.
    /// </summary>
    private int m_CurrentSkillSeq;

    /// <summary>The key of a chain that is about to go on by itself.</summary>
    private string m_PressedKey = "";

    /// <summary>Asked for too early; it follows when the hard time is over.</summary>
    private CCombo? m_nextCombo;

    /// <summary>
    /// Written by LetGo just before the blow starts and read by PlaySkill when the charge is
    /// released.
    /// </summary>
    private float m_chargeDamagePercent;

    /// <summary>A charge is held for so long before it lets go.</summary>
    private readonly float MaxChargeTime = ConstantsData.GetValue(MaxChargeTimeConstant);

    /// <summary>The moment before the peerless skill, in which all stands still: how much of it is over, and its length.</summary>
    private float peerlessPauseCount = None, peerlessPauseTime;

    /// <summary>
    /// Kept after the pause until the state is left, as CanEnterDamage needs it during the cast as
    /// well.
    /// </summary>
    private CCombo? peerlessCombo;

    /// <summary>
    /// Whatever is set here must have an m_skill, since Skill reads it unchecked. UpdateSkill and
    /// ReplicateState test for that first.
    /// </summary>
    public CCombo? CurrentCombo { get; private set; }

    /// <summary>For how long the charge has been held; -1 without one.</summary>
    public float ChargeTime { get; private set; } = None;

    /// <summary>
    /// Outside a held charge the limit can't be reached, so IsChargeFull is false then.
    /// </summary>
    public float FullChargeTime => CurrentCombo is { IsCurChargeSkill: true } ? Skill.m_chargetSkillTime : float.MaxValue;

    public bool IsChargeFull => ChargeTime >= FullChargeTime;

    /// <summary>Of the current step. Steps without a skill never become current.</summary>
    private CSkill Skill => CurrentCombo!.m_skill!;

    private ActorViewComponent View => m_Owner.viewComponent;

    private ActorCreatureComponent? Creature => m_Owner.GetActorComponent<ActorCreatureComponent>();

    private float PlayTime => View.m_AnimationContext.m_playAnimTime;

    public override int GetStateType() => ActorStateType.Skill;

    public override void Create()
    {
        // Skill is among its own ways out: a button pressed during a cast enters the state again,
        // and Take compares it with the step still in CurrentCombo.
        StateLeaveTransit(ActorStateType.Skill, CanEnterSkillState);
        StateLeaveTransit(ActorStateType.Move, CanEnterMoveState);
        StateLeaveTransit(ActorStateType.Dead, CanEnterDead);
        StateLeaveTransit(ActorStateType.Damage, CanEnterDamage);
    }

    public bool CanEnterSkillState(ActorState nextState, IStateEvent evt)
    {
        if (evt is not SkillEvent { m_Combo: { m_skill: { } skill } wanted } request)
        {
            return false;
        }
        var current = CurrentCombo;
        var isCharging = current is { IsChargeSkill: true };
        var isSameKey = wanted.m_triggerKey == current?.m_triggerKey;
        // The button of a charge may do what no other can: be let go, and count while it cools down.
        if (!(isCharging && isSameKey)
            && (request.IsRelease || Creature?.CheckSkillCD(PSkillSys.SwitchComboKeyToBtnKey(wanted.m_triggerKey, m_Owner)) == false))
        {
            return false;
        }
        // Changing weapons and the peerless skill let no other skill in; without a step everything
        // that got so far may begin.
        if (current == null || current.m_triggerKey is SkillKey.ChangeWeapon1 or SkillKey.Peerless)
        {
            return current == null;
        }
        // With the same key a charge may be let go at any moment; with another key a higher
        // priority cuts in, an equal one doesn't.
        if (isSameKey ? request.IsRelease && wanted.IsChargeSkill : Skill.m_skillPri < skill.m_skillPri)
        {
            return true;
        }
        // Otherwise the input time must have begun: if it starts at 0.3 s, a press at 0.2 s is
        // refused and one at 0.4 s goes on to Take.
        return (isSameKey || current.m_iscleanKey == CCombo.WaitsForKey) && PlayTime >= Skill.m_inputTime.X;
    }

    /// <summary>
    /// Walking must wait for the hard time and for a step that is still to follow, or it would
    /// break the chain.
    /// </summary>
    public bool CanEnterMoveState(ActorState nextState, IStateEvent evt) => CurrentCombo == null
        || (PlayTime >= Skill.m_hardTime.Y && m_PressedKey.Length == 0 && m_nextCombo == null && CurrentCombo.m_triggerKey != SkillKey.Peerless);

    /// <summary>
    /// Hits don't interrupt the peerless skill, neither in its pause nor in its cast.
    /// </summary>
    public bool CanEnterDamage(ActorState nextState, IStateEvent evt) => peerlessCombo == null || CurrentCombo?.m_triggerKey != SkillKey.Peerless;

    /// <summary>The step is dropped as the state is left, with all that it hid or charged.</summary>
    public bool CanEnterDead(ActorState nextState, IStateEvent evt) => true;

    public bool CanEnterNextCombo() =>
        CurrentCombo is { m_nextAttack: not null } && TarvoTools.IsInTime(PlayTime, Skill.m_inputTime.X, Skill.m_inputTime.Y);

    public override void EnterState(ActorState? preState, IStateEvent? evt)
    {
        // When Take answers false it may just have filled m_nextCombo, which must then survive;
        // after a real start the old request is void.
        if (evt is SkillEvent { m_Combo: { m_skill: not null } wanted } request && Take(wanted, request.IsRelease))
        {
            m_Owner.m_ActorController?.m_MoveDir = default;
            m_nextCombo = null;
        }
    }

    public override void LeaveState(ActorState? nextState)
    {
        m_Owner.SendActorComponentEvent(new ChangeLayerEvent(true));
        m_Owner.m_ActorController?.m_IsSkillBlocking = false;
        ChargeTime = None;
        // This and the next check read CurrentCombo, so they have to come before it is cleared.
        if (CurrentCombo is { m_isHideWeapon: 1 })
        {
            HideOwnWeapon(false);
        }
        if (CurrentCombo is { m_triggerKey: SkillKey.Transport or SkillKey.GuildXiwu } or { IsCurChargeSkill: true })
        {
            m_Owner.SendActorComponentEvent(new ClearAttackEvent(false, m_CurrentSkillSeq));
        }
        // On entering itself again the state keeps its step and number, because Take and PlaySkill
        // need to know what came before.
        if (nextState != this)
        {
            (CurrentCombo, m_CurrentSkillSeq) = (null, 0);
        }
        // Remembered before the reset below, which would otherwise hide that a pause was running.
        var wasPausing = peerlessPauseCount != None;
        (peerlessCombo, peerlessPauseCount, m_PressedKey) = (null, None, "");
        if (wasPausing)
        {
            // The skill will never come; all who stand still for it go on.
            EventSys.Instance.AddEventNow(Event.UI_Msg_PeerlessPreEnd);
            EventSys.Instance.AddEventNow(Event.UI_Msg_PeerlessEnd);
        }
        ShowChargeBar(false, 1);
    }

    public override bool IsStateEnded()
    {
        // During the pause no animation of the skill plays yet, so the state must not end; without
        // a pause and without a step it is over.
        if (peerlessPauseCount != None || CurrentCombo is not { } current)
        {
            return peerlessPauseCount == None;
        }
        var animation = View.m_AnimationContext;
        var isOver = animation.IsStop(0);
        // The change of weapons has two animations. When the first stops, the second is started
        // and the state goes on; its name no longer matches, so this happens once.
        if (isOver && current.m_triggerKey == SkillKey.ChangeWeapon1 && animation.GetCurrentAnimatorStateInfo().Name?.Contains("huandao01") == true)
        {
            m_Owner.SendActorComponentEvent(new ActorBattleChangeWeaponEvent(false));
            animation.PlayAnimator("huandao02", 1);
            return false;
        }
        // Another player's replayed step doesn't end here on a networked actor but by message or
        // timer. A step that runs on and has a successor isn't over either, as Update still moves
        // it on.
        return isOver && (m_Owner.IsAuthorizedActor || !m_Owner.attributeComponent.isSupportNetWork || m_Owner is not PlayerActor)
            && current is { m_iscleanKey: CCombo.WaitsForKey } or { m_iscleanKey: CCombo.RunsOn, m_nextAttack: null };
    }

    public override void Update(float deltaTime)
    {
        // Comes first, because it is what ends the pause that stops the rest of this method.
        UpdatePeerlessSkill(deltaTime);
        if (CurrentCombo is not { } current)
        {
            return;
        }
        if (current.IsCurChargeSkill)
        {
            ChargeTime += deltaTime;
            // A step without a charge time shows a full bar and avoids dividing by 0.
            ShowChargeBar(true, Skill.m_chargetSkillTime > 0 ? ChargeTime / Skill.m_chargetSkillTime : 1);
        }
        else if (Skill is { m_duration: > 0, m_showProgressBar: true })
        {
            // The bar runs down with the hard time: 0.5 s of 2 s leaves 0.75.
            ShowChargeBar(true, PlayTime < Skill.m_hardTime.Y ? 1 - (PlayTime / Skill.m_hardTime.Y) : 0);
        }
        // Networked actors of others get their steps from ReplicateState, so neither stick nor
        // chain is followed for them.
        if ((!m_Owner.m_IsHero && m_Owner.attributeComponent.isSupportNetWork && !m_Owner.m_IsPreview) || peerlessPauseCount != None)
        {
            return;
        }
        var hasTurned = Steer(deltaTime);
        if (current.m_iscleanKey == CCombo.RunsOn)
        {
            // The key keeps CanEnterMoveState closed until PlaySkill empties it with the next
            // step.
            m_PressedKey = current.m_triggerKey;
            EnterNextCombo(null);
        }
        else if (m_nextCombo is { } next && PlayTime >= Skill.m_hardTime.Y)
        {
            m_nextCombo = null;
            // Going on within the same chain begins no new cooldown; another key, or a chain that
            // starts afresh, does.
            UpdateSkill(next, current.m_nextAttack == null || next.m_triggerKey != current.m_triggerKey, false);
        }
        // Cleared only now, since a step begun above still turns by the stick in HandleLockTarget.
        if (hasTurned)
        {
            m_Owner.m_ActorController?.m_MoveDir = default;
        }
    }

    /// <summary>Moves the chain on, unless a better step is proposed. False within the hard time and at the chain's end.</summary>
    public bool EnterNextCombo(CCombo? defaultCombo)
    {
        if (CurrentCombo is not { m_nextAttack: { } next } current)
        {
            return false;
        }
        if (TarvoTools.IsInTime(PlayTime, Skill.m_hardTime.X, Skill.m_hardTime.Y))
        {
            // A charge held for too long is let go even within the hard time, though the answer
            // stays false.
            if (current.IsCurChargeSkill && ChargeTime >= MaxChargeTime)
            {
                LetGo(next, next);
            }
            return false;
        }
        // Without a proposal the comparison is false, and the chain goes on as planned.
        if (defaultCombo?.m_priority > next.m_priority)
        {
            UpdateSkill(defaultCombo, false, false);
        }
        else if (current.IsCurChargeSkill && ChargeTime < Skill.m_chargetSkillTime)
        {
            // Not yet full: the holding step plays again. ChargeTime runs on, as UpdateSkill
            // resets it only for the step before the hold.
            UpdateSkill(current, false, true);
        }
        else if (current.IsCurChargeSkill)
        {
            // The blow is next, but the charge time belongs to the step held now, so that one is
            // the measure.
            LetGo(next, current);
        }
        else if (current.IsChargeSkill && m_nextCombo is { } early && early.m_triggerKey == current.m_triggerKey)
        {
            m_nextCombo = null;
            // The button was let go before the hold began. The hold is skipped, and being next in
            // the chain it still serves as the measure.
            LetGo(early, next);
        }
        else
        {
            UpdateSkill(next, false, false);
        }
        return true;
    }

    public void CalculateChargeDamagePercent(CCombo combo)
    {
        var (least, full) = (ConstantsData.GetValue(EnumConstants.EC_ChargeSkillMinDamagePercent), combo.m_skill?.m_chargetSkillTime ?? 0);
        // With a least share of 0.4 and a full time of 2 s, holding for 1 s gives 0.4 + 0.6 * 0.5
        // = 0.7. More than 2 s stays at 1, and a full time under 0.1 s counts as full.
        m_chargeDamagePercent = full < 0.1f ? 1 : Math.Min(least + ((1 - least) * ChargeTime / full), 1);
    }

    /// <summary>Makes a step the current one and starts it.</summary>
    /// <param name="combo">The step.</param>
    /// <param name="isRelease">Its cooldown begins.</param>
    /// <param name="isClearFx">What the step before still does and shows ends.</param>
    public void UpdateSkill(CCombo? combo, bool isRelease, bool isClearFx)
    {
        if (combo?.m_skill is not { } skill)
        {
            return;
        }
        var isPeerless = m_Owner.m_IsHero && combo.m_triggerKey == SkillKey.Peerless;
        if (isPeerless)
        {
            BeginPeerlessPause(combo);
        }
        else if (m_Owner.m_IsHero && combo.m_triggerKey == SkillKey.ChangeWeapon1)
        {
            m_Owner.SendActorComponentEvent(ClearAttackEvent.Default);
            m_Owner.SendActorComponentEvent(new ActorBattleChangeWeaponEvent(true));
            isClearFx = true;
        }
        var before = CurrentCombo;
        // Compared before CurrentCombo is replaced. Without a step before, the event is sent in
        // either case.
        if (before?.m_isHideWeapon != combo.m_isHideWeapon)
        {
            HideOwnWeapon(combo.m_isHideWeapon == 1);
        }
        CurrentCombo = combo;
        if (isRelease)
        {
            StartCooldown(combo, skill);
        }
        // The step that leads into a charge starts the count; the hold itself must not, or
        // replaying it would lose the time held.
        if (combo is { IsChargeSkill: true, IsCurChargeSkill: false })
        {
            ChargeTime = 0;
        }
        // The peerless step is current from now on but is played only when its pause ends.
        if (!isPeerless)
        {
            isClearFx |= m_Owner.m_IsHero && combo.m_isHideWeapon == 1;
            // What has passed of this frame since the last blow's hard time counts for the next: else more frames would bring more blows.
            var late = combo.m_triggerKey == SkillKey.NormalAttack && before?.m_triggerKey == combo.m_triggerKey
                ? Math.Clamp(PlayTime - before.m_skill!.m_hardTime.Y, 0, Clock.Delta) : 0;
            PlaySkill(combo, false, isClearFx, before is { IsChargeSkill: true } && !combo.IsChargeSkill, null);
            // Added after PlaySkill has started the animation, but measured before. With a hard
            // time of 0.5 s, a play time of 0.51 s and a frame of 0.016 s, the blow starts 0.01 s
            // in; after a longer wait, at most 0.016 s.
            View.m_AnimationContext.m_playAnimTime += late;
        }
    }

    /// <summary>Plays the current step. Without its animation nothing comes of it.</summary>
    public void PlaySkill(CCombo combo, bool isNetworkEvent, bool isClearFx, bool isChargeRelease, Action? playAnimCB)
    {
        var (skill, animation, logic) = (combo.m_skill!, View.m_AnimationContext, m_Owner.GetActorComponent<ActorFightLogicComponent>());
        animation.AnimatorCullMode = AnimatorCulling.Always;
        // An animation speed of 1.2 and an attack speed of 1.5 give 1.8; without fight logic the
        // attack speed counts as 1.
        var speed = skill.m_ingoreTimeScala ? 1 : skill.m_animSpeed * (logic?.AttackSpeed ?? 1);
        // An artifact's attack moves the artifact, so no animation of the actor is asked for.
        if (combo.m_skillMT != SkillMessageType.FabaoAttack && !animation.PlayAnimator(skill.m_animName, speed, 0, false, playAnimCB))
        {
            return;
        }
        m_PressedKey = "";
        // Replayed players keep the place and facing they were sent. For others the step out comes
        // before the turn, as the direction to the target depends on where the caster stands.
        if (m_Owner.IsAuthorizedActor || Creature is not ActorPlayerComponent)
        {
            if (combo.m_isRoot)
            {
                HandleIngoreBlock(false);
            }
            HandleLockTarget();
        }
        if (m_Owner.attributeComponent.m_PetData == null && IsReported)
        {
            // Reported after the turn, so that others see the final position and facing.
            SyncSkill(combo, isClearFx, isChargeRelease, View.position, View.forward);
            if (skill.m_moveSpeed <= 0)
            {
                SendMovePkg(true);
            }
        }
        PlayAttackEvent attack = new()
        {
            m_CurrentCombo = skill,
            m_IsNetworkEvent = isNetworkEvent,
            m_SkillSeq = logic?.GetNextSeq() ?? m_CurrentSkillSeq + 1,
            m_ClearSkillSeq = isClearFx ? m_CurrentSkillSeq : 0,
            m_isBuff = combo.m_isBuff,
            m_isChargeSkill = isChargeRelease,
            m_chargePercent = isChargeRelease ? m_chargeDamagePercent : 1,
        };
        // Stored only after the event was built, because m_ClearSkillSeq must carry the number of
        // the step before.
        m_CurrentSkillSeq = attack.m_SkillSeq;
        if (!combo.IsCurChargeSkill)
        {
            // A lasting skill begins with a full bar that empties, a charge with an empty one that
            // fills.
            var lasts = !combo.IsChargeSkill && skill is { m_duration: > 0, m_showProgressBar: true };
            ShowChargeBar(lasts || combo.IsChargeSkill, lasts ? 1 : 0);
        }
        if (isChargeRelease)
        {
            ShowChargeBar(false, 1);
        }
        m_Owner.SendActorComponentEvent(attack);
        if (!skill.m_ingoreBlock)
        {
            m_Owner.SendActorComponentEvent(new ChangeLayerEvent(false, LayerConstants.SkillCaster));
        }
        m_Owner.m_ActorController?.m_IsSkillBlocking = !skill.m_ingoreBlock;
    }

    public void HideOwnWeapon(bool hide) => m_Owner.SendActorComponentEvent(new ActorHideWeaponEvent(hide));

    public void UpdatePeerlessSkill(float deltaTime)
    {
        if (peerlessPauseCount == None || peerlessCombo is not { } combo)
        {
            return;
        }
        if (peerlessPauseCount < peerlessPauseTime)
        {
            // A pause of 1 s at 0.25 s a frame is counted up in four updates, and the fifth plays
            // the skill. A length of 0 plays it at the first.
            peerlessPauseCount += deltaTime;
            return;
        }
        EventSys.Instance.AddEvent(Event.UI_Msg_PeerlessPreEnd);
        // Ended before the skill is played, so that the rest of Update and IsStateEnded work
        // again.
        peerlessPauseCount = None;
        EventSys.Instance.AddEventNow(Event.UI_Msg_PeerlessBegin, combo.m_weaponID);
        EventSys.Instance.AddEventNow(Event.ResetMainCamera, false);
        CurrentCombo = combo;
        PlaySkill(combo, false, true, false, null);
    }

    /// <summary>Acts on a button. False when that only leaves something for later.</summary>
    private bool Take(CCombo wanted, bool isRelease)
    {
        if (CurrentCombo is not { m_nextAttack: var next } current)
        {
            // The cooldown of a charge waits until LetGo, while other skills begin theirs at once.
            UpdateSkill(wanted, !wanted.IsChargeSkill, false);
            return true;
        }
        var isSameKey = wanted.m_triggerKey == current.m_triggerKey;
        if (isRelease && isSameKey && current.IsChargeSkill && wanted.IsChargeSkill)
        {
            if (!current.IsCurChargeSkill)
            {
                // The chain runs from this step over the hold to the blow, so the blow is the step
                // after next. It is kept until this step's hard time is over.
                m_nextCombo = next!.m_nextAttack ?? m_nextCombo;
                return false;
            }
            EnterNextCombo(next);
            return next != null;
        }
        var cutsIn = wanted.m_skill!.m_skillPri > Skill.m_skillPri;
        if (!cutsIn && PlayTime <= Skill.m_hardTime.Y)
        {
            // The same key asks for the next step of the chain, another key for its own skill. A
            // charge is not kept for later, and an earlier request then stays.
            m_nextCombo = isSameKey && next != null ? next : wanted.IsChargeSkill ? m_nextCombo : wanted;
            return false;
        }
        if (isSameKey && next != null)
        {
            // The wanted step is just a proposal here: it replaces the next one only with a higher
            // priority.
            EnterNextCombo(wanted);
        }
        else
        {
            UpdateSkill(wanted, !wanted.IsChargeSkill, cutsIn);
        }
        return true;
    }

    private void LetGo(CCombo blow, CCombo measure)
    {
        // The share must be ready before the blow starts, as PlaySkill copies it into the attack
        // event.
        CalculateChargeDamagePercent(measure);
        UpdateSkill(blow, true, true);
    }

    private void StartCooldown(CCombo combo, CSkill skill)
    {
        // Steps with a condition use the shared assault cooldown in place of their button's.
        if (combo.m_conditonValue != default)
        {
            Creature?.HandleAttack(PSkillSys.ASSAULTCDKEY, ConstantsData.GetValue(EnumConstants.AssaultAttackCD), combo.m_totalTime, 0, 0);
            return;
        }
        // Skills that use no energy report a cost of 0; fractions are cut off, so 12.7 counts as
        // 12.
        var (cost, most) = skill.m_consumeType == CSkill.UsesEnergy ? ((int)skill.m_consumeValue, (int)skill.m_consumeTotalValue) : (0, 0);
        Creature?.HandleAttack(PSkillSys.SwitchComboKeyToBtnKey(combo.m_triggerKey, m_Owner), skill.m_coolDownTime, combo.m_totalTime, cost, most);
    }

    private void BeginPeerlessPause(CCombo combo)
    {
        (peerlessPauseCount, peerlessCombo) = (0, combo);
        m_Owner.SendActorComponentEvent(ClearAttackEvent.Default);
        EventSys.Instance.AddEventNow(Event.UI_Msg_PeerlessPreBegin);
        var series = PSkillSys.GetSkillWeaponSeries(combo.m_weaponID);
        // An unknown weapon series gives no delay, so the skill follows at the next Update and the
        // effect is left out.
        peerlessPauseTime = (series?.delay ?? 0) * Constants.TIME_RATIO;
        if (series != null)
        {
            EventSys.Instance.AddEventNow(Event.UI_Msg_PrimaryFX, series.prefab, peerlessPauseTime);
        }
    }

    private void ShowChargeBar(bool isShown, float share)
    {
        // The bar belongs to the hero's screen; steps of other actors come through here too and
        // must not touch it.
        if (m_Owner.m_IsHero)
        {
            EventSys.Instance.AddEvent(Event.ChargeUIEvent, isShown, share);
        }
    }
}
