namespace Client;

/// <summary>Presses a player's buttons for him: the skills as they get ready, plain attacks between.</summary>
public abstract class PlayerAIAgent : BaseActorAIAgent
{
    protected static readonly List<SceneActor> m_targetList = [];

    /// <summary>The middle of what it guards: where it was switched on, or the player last steered to.</summary>
    protected Vector3 m_potrolOrigin;

    private const int ReactableState = ActorStateType.Idle | ActorStateType.Move | ActorStateType.Skill;
    private const int Buttons = 4;
    private const string PlainAttack = "X";
    private const float HoldSeconds = 0.5f, m_SkillInputInterval = 0;

    private static readonly PlayerManualOperation[] ByHand = [PlayerManualOperation.Move, PlayerManualOperation.Cast];

    private readonly float SkillInterval = ConstantsData.GetValue(EnumConstants.PlayerAI_SkillInterval);
    private readonly float TempTakeOverTime = ConstantsData.GetValue(EnumConstants.PlayerAI_TempTakeOverTime) / 1000;
    private int m_curSkillIndex = 1;
    private CCombo? m_curCombo;
    private float m_skillInterval, m_skillAttackDistance, _startTime;

    /// <summary>The player steers.</summary>
    public bool m_manualTakeover { get; private set; }

    private CCombo? RunningCombo => (m_actor.ActiveState as SkillState)?.CurrentCombo;

    public static int TargetHostility(SceneActor actor) => actor.pointType == PointType.PT_Player ? 1000 : 0;

    public override int TargetPriority(SceneActor a, SceneActor b) => TargetHostility(a) - TargetHostility(b);

    public override void OnStartAI() => (m_potrolOrigin, _startTime) = (Place, GameRoot.m_gameTime);

    public override void OnStopAI()
    {
        base.OnStopAI();
        if (RunningCombo is { IsChargeSkill: true } charging)
        {
            Press(charging, true);
        }
    }

    public override void Update(bool enable)
    {
        if (enable && !m_manualTakeover)
        {
            HandleSkillMove();
        }
    }

    public override bool CanBehavior()
    {
        if (!MapMgr.Instance.m_ChangeMapEnd)
        {
            SetIdleState();
            return false;
        }
        // Who switches it on is done with his keys.
        if (m_actor.m_IsHero && FightInput.Instance.HasManualOperation(MathF.Min(TempTakeOverTime, m_curTime - _startTime), ByHand))
        {
            (m_target, m_potrolOrigin, m_manualTakeover) = (null, Place, true);
            return false;
        }
        if (!CanTakeNextMove())
        {
            return false;
        }
        m_manualTakeover = false;
        if ((m_actor.StateType & ReactableState) == 0 || m_actor.m_ActorController is { m_disableInput: true })
        {
            return false;
        }
        RefreshTarget();
        return true;
    }

    public override void RefreshTarget() => GetTarget();

    /// <summary>Players make peace, and their pets with them.</summary>
    public override bool TargetExist() => base.TargetExist() && m_target!.attributeComponent.camp != m_actor.attributeComponent.camp;

    public void SetTarget(SceneActor? actor) => m_target = actor;

    public float GetMaxAttackDistance() => m_skillAttackDistance;

    public override void HandleAttack()
    {
        if (!m_viewComponent.IsPause && m_curCombo != null)
        {
            Press(m_curCombo, false);
        }
    }

    public override void HandleMoveToPos()
    {
        if (m_target != null)
        {
            MoveToDesPos(m_target.viewComponent.position);
        }
    }

    public void MoveToDesPos(Vector3 destination)
    {
        var nav = NavEvent.Default;
        nav.m_desPos = destination;
        nav.m_stopDis = 0.5f;
        nav.m_navType = SceneNavType.AutoFight;
        nav.m_MoveSpeed = float.NaN;
        (nav.m_IsMutiPos, nav.m_desPosList) = (false, null);
        m_actor.SendStateEvent(nav);
    }

    public virtual void RefreshSkill()
    {
        if (m_target == null || m_actor.attributeComponent.creatureData.m_skill_tree_list is not { } trees
            || m_actor.GetActorComponent<ActorPlayerComponent>() is not { } cooldowns
            || m_actor.GetActorComponent<ActorWeaponControllerComponent>()?.CurWeapon?.m_tableData is not { } weapon)
        {
            return;
        }
        // The hero's own shadow knows what he knows.
        var owner = m_actor.m_IsHero || m_actor.ImageFlag ? CComboMgr.Self : $"{m_actor.m_SerialID}";
        for (var tries = 0; tries < Buttons; tries++, m_curSkillIndex = (m_curSkillIndex % Buttons) + 1)
        {
            var key = PSkillSys.index_to_key[m_curSkillIndex];
            if (Find(key) is { } ready && cooldowns.CheckSkillCD(key))
            {
                (m_curCombo, m_skillAttackDistance, m_skillInterval) = (ready, ready.m_skill!.m_skillDistance, CurPostSkillInterval(ready));
                return;
            }
        }
        m_curCombo = Find(PlainAttack);
        if (m_curCombo != null)
        {
            var blow = RunningCombo is { m_nextAttack: { } next } running && running.m_triggerKey == m_curCombo.m_triggerKey ? next : m_curCombo;
            (m_skillAttackDistance, m_skillInterval) = (blow.m_skill!.m_skillDistance, CurPostSkillInterval(m_curCombo));
        }

        CCombo? Find(string key) => CComboMgr.GetComboByWeaponAndKey(trees, weapon.set, key, GetDistanceToTarget(), owner, false);
    }

    /// <summary>The wait after a skill counts from when it could be cut short.</summary>
    public virtual bool CanTakeNextMove()
    {
        if (CanCastNextCombo())
        {
            return m_curTime > m_nextStopBehaviourTime;
        }
        Wait(m_skillInterval);
        return false;
    }

    public bool CanCastNextCombo()
    {
        if (m_actor.ActiveState is not SkillState { CurrentCombo: { } running } casting)
        {
            return true;
        }
        if (m_viewComponent.IsPause)
        {
            return false;
        }
        if (running.IsChargeSkill && casting.ChargeTime - casting.FullChargeTime >= HoldSeconds)
        {
            Press(running, true);
            return false;
        }
        var skill = running.m_skill!;
        return running.m_iscleanKey != 0 && !(m_curCombo?.m_skill?.m_skillPri < skill.m_skillPri)
            && !TarvoTools.IsInTime(m_viewComponent.m_AnimationContext.m_playAnimTime, skill.m_hardTime.X, skill.m_hardTime.Y);
    }

    /// <summary>Holds the stick toward the target during a skill that moves or turns.</summary>
    public void HandleSkillMove()
    {
        if (!TargetExist())
        {
            RefreshTarget();
        }
        if (TargetExist() && m_target != null && RunningCombo?.m_skill is { } skill && m_actor.m_ActorController is { } controller
            && (skill.m_rotateSpeed > 0 || (skill.m_moveSpeed > 0 && GetDistanceToTarget() > m_skillAttackDistance)))
        {
            var way = Flat(m_target.viewComponent.position - Place);
            controller.m_MoveDir = way.LengthSquared() < 0.01f ? default : Unit(way);
        }
    }

    public SceneActor? ClosestTargetToHero() => Choose(Enemies(false), null, false);

    protected static void ChooseSkill(PlayerAIAgent agent) => agent.RefreshSkill();

    protected static bool InRange(PlayerAIAgent agent) => agent.GetDistanceToTarget() <= agent.GetMaxAttackDistance();

    protected static void Pause(PlayerAIAgent agent) => agent.Wait(m_SkillInputInterval);

    protected static bool ClockMoved(PlayerAIAgent agent) => agent.m_curTime > agent.m_nextStopBehaviourTime;

    protected static bool HasRecovered(PlayerAIAgent agent) => agent.CanTakeNextMove();

    protected List<SceneActor> Enemies(bool withDestructible)
    {
        m_targetList.Clear();
        return SceneSys.Instance.GetEnemys(m_actor, m_targetList, withDestructible, false);
    }

    private float CurPostSkillInterval(CCombo combo) => combo.m_triggerKey == PlainAttack ? 0 : SkillInterval;

    private void Press(CCombo combo, bool isRelease)
    {
        var press = SkillEvent.Default;
        (press.m_Combo, press.IsRelease) = (combo, isRelease);
        m_actor.SendStateEvent(press);
    }
}
