namespace Client;

/// <summary>A hit throws the actor about, or he has lost control. A hit during a reaction joins it.</summary>
public sealed partial class DamageState : ActorState
{
    /// <summary>How high an actor is thrown: by the first hit, and by one that meets him in the air.</summary>
    public static KeyCurve? m_hitAnimation, m_hit2Animation;

    private const string PeerlessKey = "6";

    /// <summary>Less of a way or a time counts as none.</summary>
    private const float Little = 0.1f;

    /// <summary>In place of a point on the curves.</summary>
    private const float Grounded = -1;

    private static readonly CDamageInfo.CHard CHard_DEFAULT = new();
    private static readonly HashSet<string> m_DamageAnimations =
        ["floatingup", "floatingup_l", "floatingup_r", "floatingloop", "floatingloop_l", "floatingloop_r", "standup", "hitfront", "hitground"];

    private DamageStateType m_damageStateType;
    private DamageAnimType m_damageAnimType;

    /// <summary>In the air it is a speed.</summary>
    private float m_leftMoveDistance;
    private float m_leftRotateTime, m_leftRotateAbsorbDown, m_leftAdsorptionTime, m_leftEffectAdsorptionTime, m_adsorptionTime, m_effectAdsorptionTime;
    private ActorViewComponent? m_effectTrans, m_skillRotateAbsorbCenter, m_targetPlayerTrans, m_skillRotateCenterTransform;
    private Vector3 m_moveDir, m_angleVec, m_attackPos;
    private float m_animationProcess = Grounded, m_oldAnimationProcess = Grounded, m_oldHeight = -1, m_animationScala = 1;
    private float m_moveSpeed, m_height, m_hitGroundTime, m_maxAngle = 40;

    /// <summary>To the right.</summary>
    private bool m_leftOrRight = true;

    /// <summary>Named as their states of animation.</summary>
    public enum DamageAnimType
    {
        None = 0,
        hitfront = 1,
        floatingup = 2,
        floatingloop = 3,
    }

    public bool IsRotate => m_leftRotateTime > Little;

    public bool IsIdleRotate => m_leftRotateAbsorbDown > Little;

    public bool IsInRotateState => IsRotate || IsIdleRotate;

    public bool IsMovingBack => m_leftMoveDistance > Little;

    public bool IsIdleAdsorptionTime => m_leftAdsorptionTime > Little;

    public bool IsIdleEffectAdsorptionTime => m_leftEffectAdsorptionTime > Little;

    private static ActorDamageTest? Trial => ActorManager.Instance.GetHeroActor()?.gameObject?.Get<ActorDamageTest>() is { IsUse: true } test ? test : null;

    private ActorViewComponent m_currentView => m_Owner.viewComponent;

    private ActorAttributeComponent m_attribute => m_Owner.attributeComponent;

    private AnimationContext Animation => m_currentView.m_AnimationContext;

    private bool m_isIgnoreHeight => m_attribute.creatureData is MonsterData { m_isIgnoreHeight: true };

    private bool IsFloating => m_damageAnimType is DamageAnimType.floatingup or DamageAnimType.floatingloop;

    /// <summary>Who is only silenced still flies and gets up.</summary>
    private bool IsHeld => m_attribute.m_damageState is DamageStateType.CGS_Dizziness or DamageStateType.CGS_Frozen;

    public static float GetMoveDistance(float value) => Or(Or(Trial?.MoveDistance, value), 0);

    public static float GetUpSpeed(float value) => Or(Or(Trial?.UpSpeed, value), 0);

    public static float GetTimeScala(float value) => Or(Trial?.m_timeScala, value) is not (-1 or 0) and var pace ? pace : 1;

    public static float GetHardTypeValue(float value, CAttackedInfo? attackedInfo) => value - (attackedInfo?.m_time.X ?? 0);

    public static bool CheckIsDamageAnimation(AnimatorStatus stateInfo) => m_DamageAnimations.Contains(stateInfo.Name);

    public override void Create()
    {
        StateEnterTransit(ActorStateType.Idle | ActorStateType.Move | ActorStateType.Skill | ActorStateType.Damage, CanEnterDamage);
        StateLeaveTransit(ActorStateType.Idle | ActorStateType.Move, static (_, _) => false);
        StateLeaveTransit(ActorStateType.Skill, CanCastSkill);
    }

    public override int GetStateType() => ActorStateType.Damage;

    public bool CanEnterDamage(ActorState preState, IStateEvent evt)
    {
        if (evt is DamageEvent { damageType: not DamageStateType.CGS_None })
        {
            return true;
        }
        if (m_damageStateType != DamageStateType.CGS_None || (m_Owner is NPCActor && m_attribute.isSupportNetWork)
            || evt is not DamageEvent { attackInfo: { m_attacker: { } attacker } hit })
        {
            return false;
        }
        var isFirm = AreBothPlayers(attacker) ? m_attribute.m_IsPVPSuperArmor : m_attribute.m_isSkillSuperArmor && !m_attribute.isInCollapse;
        return !isFirm && GetDamageHard(hit.m_attInfo, attacker).m_hardType != 0;
    }

    public bool CanCastSkill(ActorState nextState, IStateEvent evt) =>
        evt is SkillEvent { m_Combo.m_triggerKey: PeerlessKey } && m_damageStateType == DamageStateType.CGS_None;

    public CDamageInfo.CHard GetDamageHard(CDamageInfo damageInfo, ActorAttributeComponent? attackerCreature)
    {
        var isAloft = m_damageAnimType == DamageAnimType.floatingloop;
        return attackerCreature == null ? CHard_DEFAULT : AreBothPlayers(attackerCreature) ? damageInfo.m_PVPHard : (CreatuerShape)m_attribute.shape switch
        {
            CreatuerShape.Small or CreatuerShape.Middle when isAloft => damageInfo.m_floatingHard,
            CreatuerShape.Small or CreatuerShape.PlayerModel => damageInfo.m_smallHard,
            CreatuerShape.Middle => damageInfo.m_middleHard,
            CreatuerShape.Large when m_attribute.isInCollapse => isAloft ? damageInfo.m_collapseBossFloatingHard : damageInfo.m_collapseHard,
            CreatuerShape.Large => damageInfo.m_largeHard,
            _ => CHard_DEFAULT,
        };
    }

    public override void EnterState(ActorState? preState, IStateEvent? evt)
    {
        if (evt is DamageEvent { damageType: DamageStateType.CGS_Dizziness or DamageStateType.CGS_Frozen } control)
        {
            m_damageStateType = control.damageType;
            m_Owner.m_ActorController?.ResetHeight();
        }
        else if (evt is DamageEvent { attackInfo: { } hit })
        {
            if (m_Owner is { m_IsHero: true, m_ActorController: { } controller })
            {
                controller.m_disableInput = false;
            }
            var hard = GetDamageHard(hit.m_attInfo, hit.m_attacker);
            m_Owner.SendActorComponentEvent(ClearAttackEvent.Default);
            React(hit, hard);
        }
    }

    public override void LeaveState(ActorState? nextState)
    {
        m_damageStateType = DamageStateType.CGS_None;
        m_animationProcess = Grounded;
        m_height = 0;
        m_attackPos = default;
        m_Owner.m_ActorController?.ResetHeight();
        if (IsFloating)
        {
            // A flight that is cut short must not leave him tilted, nor pass for a flight at the next hit.
            (m_damageAnimType, m_leftMoveDistance, m_oldAnimationProcess) = (DamageAnimType.None, 0, Grounded);
            StandUpright();
        }
    }

    public override bool IsStateEnded()
    {
        if (IsHeld || m_damageStateType != DamageStateType.CGS_None)
        {
            return !IsHeld;
        }
        var playing = Animation.GetCurrentAnimatorStateInfo();
        if (playing is { Name: "standup", Time: > 0.7f } or { Name: "hitfront", Time: > 0.9f })
        {
            m_damageAnimType = DamageAnimType.None;
            return true;
        }
        return !CheckIsDamageAnimation(playing);
    }

    public override void Update(float deltaTime)
    {
        if (m_damageStateType == DamageStateType.CGS_None && !IsHeld && deltaTime > 0)
        {
            HandleHitType(deltaTime);
        }
    }

    public void PlayDamageAnim(DamageAnimType damageAnimType, float proces)
    {
        m_damageAnimType = damageAnimType;
        var isThrown = damageAnimType == DamageAnimType.floatingup;
        m_leftOrRight = isThrown && proces <= 0.3f ? Dice.Shared.Fraction > 0.5f : m_leftOrRight;
        Cry(m_Owner, isThrown ? "hited_2" : "hited_1", m_currentView.position);
        Animation.PlayAnimator(isThrown ? Sided("floatingup") : damageAnimType.ToString(), 1, proces);
    }

    /// <summary>The voice of a man or a woman; monsters have none.</summary>
    internal static void Cry(SceneActor actor, string cry, Vector3 place)
    {
        if ((int)actor.attributeComponent.sex is 1 or 2)
        {
            AudioSys.Instance.PlayEffect((int)actor.attributeComponent.sex == 1 ? $"Voice/Male/s_male_{cry}" : $"Voice/Female/s_female_{cry}", place);
        }
    }

    private static float Or(float? value, float otherwise) => value is null or -1 ? otherwise : value.Value;

    private bool AreBothPlayers(ActorAttributeComponent attacker) => m_Owner is PlayerActor && attacker.GetOwner() is PlayerActor;

    private string Sided(string state) => state + (m_leftOrRight ? "_r" : "_l") is var sided && Animation.HasState(sided) ? sided : state;

    private void React(CAttackedInfo hit, CDamageInfo.CHard hard)
    {
        var (kind, dice) = ((HitType)hard.m_hardType, Dice.Shared);
        if (kind == HitType.HT_None)
        {
            return;
        }
        ReportFloatInPvp(hit, kind);
        var distance = GetMoveDistance(hard.m_hardValue) * (0.6f + dice.Range(0, 0.4f));
        var height = GetUpSpeed(hard.m_hardYSpeed) * (0.8f + dice.Range(0, 0.4f));
        var pace = GetTimeScala(hard.m_hardRSpeed) * (0.9f + dice.Range(0, 0.2f));
        var (tilt, start, seconds) = (dice.Range(0, 3f), dice.Range(0, 0.3f), GetHardTypeValue(distance, hit));
        switch (kind)
        {
            case HitType.HT_ShowAttackedAnim when !IsInRotateState && m_damageAnimType != DamageAnimType.floatingloop:
                Flinch();
                break;
            case HitType.HT_BeatBack or HitType.HT_BeatFloating or HitType.HT_Adsorption or HitType.HT_BossBeatBack or HitType.HT_BossBeatFloating
                or HitType.HT_NewAdsorption when IsInRotateState:
                m_leftMoveDistance = 0;
                break;
            case HitType.HT_BeatBack:
                Push(hard.m_hardValue, hit.m_attackDir);
                break;
            case HitType.HT_BossBeatBack:
                Push(distance, hit.m_dirFromAttToDefenser);
                break;
            case HitType.HT_NewAdsorption:
                Push(hard.m_hardValue, -hit.m_dirFromAttToDefenser);
                m_attackPos = hit.m_attaskPos;
                break;
            case HitType.HT_BeatFloating:
                m_leftMoveDistance = distance;
                m_moveDir = hit.m_attackDir with { Y = 0 };
                m_moveSpeed = 3;
                m_animationScala = pace;
                Throw(IsFloating, start);
                break;
            case HitType.HT_Adsorption or HitType.HT_BossBeatFloating:
                m_moveDir = (kind == HitType.HT_Adsorption ? hit.m_adsorptionDir : hit.m_dirFromAttToDefenser) with { Y = 0 };
                (m_leftMoveDistance, m_animationScala) = (distance, pace);
                Throw(IsFloating, 0);
                break;
            case HitType.HT_Rotate:
                (m_leftRotateTime, m_skillRotateCenterTransform) = (seconds, hit.m_rotationTrans);
                Throw(IsFloating || m_animationProcess != Grounded, 0);
                break;
            case HitType.HT_RotateMoveDown when IsIdleRotate:
                m_leftRotateAbsorbDown = 0;
                break;
            case HitType.HT_RotateMoveDown:
                m_leftRotateAbsorbDown = seconds;
                Flinch();
                break;
            case HitType.HT_AdsorptionTime when IsIdleRotate:
                m_leftAdsorptionTime = 0;
                break;
            case HitType.HT_AdsorptionTime:
                (m_adsorptionTime, m_leftAdsorptionTime, m_targetPlayerTrans) = (distance, seconds, hit.m_attacker!.GetOwner().viewComponent);
                m_skillRotateAbsorbCenter = hit.m_rotationTrans ?? m_skillRotateAbsorbCenter;
                Flinch();
                break;
            case HitType.HT_AdsorptionEffectTime when IsIdleRotate:
                m_leftEffectAdsorptionTime = 0;
                break;
            case HitType.HT_AdsorptionEffectTime:
                (m_effectAdsorptionTime, m_leftEffectAdsorptionTime, m_effectTrans) = (distance, seconds, hit.m_rotationTrans ?? m_effectTrans);
                Flinch();
                break;
        }

        void Flinch() => PlayDamageAnim(DamageAnimType.hitfront, 0);

        void Push(float way, Vector3 direction)
        {
            (m_leftMoveDistance, m_moveDir, m_moveSpeed, m_attackPos) = (way, direction, 10, default);
            if (!IsFloating)
            {
                Flinch();
            }
        }

        void Throw(bool isAgain, float from)
        {
            (m_oldAnimationProcess, m_oldHeight) = (m_animationProcess, m_height);
            m_angleVec = new(tilt, 0, 0);
            m_height = height;
            m_maxAngle = dice.Next(30);
            m_animationProcess = isAgain ? 1 : 0;
            PlayDamageAnim(DamageAnimType.floatingup, isAgain ? 0.4f : from);
            if (!isAgain)
            {
                m_currentView.LookAt(m_currentView.position - hit.m_attackDir);
            }
        }
    }

    /// <summary>Where players meet in battle, no hit should throw the hero up.</summary>
    private void ReportFloatInPvp(CAttackedInfo hit, HitType kind)
    {
        if (kind is HitType.HT_BeatFloating or HitType.HT_BossBeatFloating && m_Owner.m_IsHero && hit.m_attacker?.GetOwner() is { } attacker
            && MapMgr.Instance is var maps && (maps.IsWeaponKing() || maps.IsGuildCityBattle() || maps.CurrentMapType
                is enPworldMapType.enPworldMapType_PVP or enPworldMapType.enPworldMapType_JingzhouWaiting or enPworldMapType.enPworldMapType_Jingzhou))
        {
            WrapSys.Crashlog_SendExeption(
                $"A float hit between players\nHero RID : {m_Owner.m_SerialID}\nCurMapType : {maps.GetNowMapStringName()}\n"
                + $"HitType : {kind.ToString()[3..]}\nAttack RID : {attacker.m_SerialID}\n"
                + $"Attack Actor Type : {(attacker is PlayerActor ? "Player" : "NPC")}\nAttack Skill ID : {hit.m_skillId}\n");
        }
    }
}
