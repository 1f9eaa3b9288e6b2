namespace Client;

/// <summary>Plays the skills that the actor casts: has the handles queue their steps, runs them, and takes back what a cast leaves.</summary>
public sealed partial class ActorFightLogicComponent : SceneActorComponent
{
    /// <summary>What carries out each kind of step, in the order of <see cref="BaseEffectInfo.m_type"/>.</summary>
    private static readonly BaseEffectHandle[] m_handles =
    [
        new AttackInfoHandle(), new CFXHandle(), new SoundEffecthandle(), new ShakeCameraHandle(), new TranslateCameraHandle(),
        new ZoomCameraHandle(), new RadialBlurHandle(), new WeaponAnimHandle(), new BulletHandle(), new MeshDisappearHandle(),
        new SceneDisappearHandle(), new BuffTriggerHandle(), new WarningHandle(), new PositionMoveHandle(), new SkillWeaponAnimHandle(),
        new CallEnemyHandle(),
    ];

    /// <summary>The move in progress: where it leads, to whom, and whose target it chases.</summary>
    public Vector3 m_posMoveTargetPos;

    public ActorViewComponent? m_posMoveTarget;
    public ActorAIComponent? m_followHeroCont;

    private readonly List<ActorEffectController> m_currentFX = [];
    private int m_seq;
    private float m_curSkillStartTime;

    /// <summary>The hit that holds the animation, and since when.</summary>
    private CAttackedInfo? m_attakPauseAnimationInfo;

    private float m_pauseAnimationStartTime;

    public override UpdateType m_UpdateType => UpdateType.Normal;

    /// <summary>The skill that the actor cast last, until it is interrupted.</summary>
    public CSkill? CurSkill { get; private set; }

    public SkillEffectHandle skillEffectHandle { get; private set; } = null!;

    /// <summary>The cast releases a charge, of this strength.</summary>
    public bool m_isChargeSkill { get; private set; }

    public float m_chargeDamagePercent { get; private set; } = 1;

    /// <summary>How much faster than in the tables the steps come.</summary>
    public float m_attackTimeAdd => CurSkill is { m_ingoreTimeScala: true } ? 1 : AttackSpeed;

    /// <summary>How much faster than in the tables the steps come of a skill that can be hastened. Only the hero's are.</summary>
    public float AttackSpeed => GetOwner().m_IsHero
        && GetOwner().attributeComponent.creatureData.GetFloatTotal(CreatureAttributeType.AttackSpeedAdd) is > 0 and var speed ? speed : 1;

    public float m_curSkillPlayedTime => GameRoot.m_gameTime - m_curSkillStartTime;

    public Sex m_playerSex => GetOwner().attributeComponent.sex;

    public int skillEffectLayer => GetOwner().viewComponent.layer;

    private AnimationContext Animation => GetOwner().viewComponent.m_AnimationContext;

    public override void Initialize()
    {
        var owner = GetOwner();
        owner.RegisterComponentEvent<PlayAttackEvent>(HandlePlayAttack);
        owner.RegisterComponentEvent<ClearAttackEvent>(HandleClearAttack);
        owner.RegisterComponentEvent<QueueEffectEvent>(HandleQueueEffect);
        owner.RegisterComponentEvent<EffectEvent>(HandleEffect);
        owner.RegisterComponentEvent<ActorDisableEffectEvent>(HandleDisableEffect);
        owner.RegisterComponentEvent<ActorPauseAnimationEvent>(HandlePauseAnimation);
        skillEffectHandle = new(this);
        CurSkill = null;
        m_attakPauseAnimationInfo = null;
        m_hasPeerlessArmor = false;
    }

    public override void UnInitialize()
    {
        GetOwner().RemoveHander(this);
        EventSys.Instance.RemoveHander(this);
    }

    public override void OnActorUnInst(BaseSceneActor actor)
    {
        ClearEffect(-1);
        m_currentFX.Clear();
    }

    public override void Update(float deltaTime)
    {
        skillEffectHandle.Update();
        if (m_attakPauseAnimationInfo is { } hit && GameRoot.m_gameTime - m_pauseAnimationStartTime >= hit.m_attInfo.mPauseFrameTime)
        {
            m_attakPauseAnimationInfo = null;
            ResumeAnimation();
        }
    }

    /// <summary>The number of the next cast, from 1 on.</summary>
    public int GetNextSeq() => ++m_seq;

    public void QueueEffect(BaseEffectInfo data) => skillEffectHandle.QueueEffect(data);

    public void StartExecuteEffect(BaseEffectInfo data) => m_handles[data.m_type].Execute(this, data);

    public void UpdateEffect(BaseEffectInfo data) => m_handles[data.m_type].Update(this, data);

    public void EndExecuteEffect(BaseEffectInfo data, bool isForceStop) => m_handles[data.m_type].EndExecute(this, data, isForceStop);

    /// <summary>Ends the steps and effects of a cast; of all casts for a negative number.</summary>
    public void ClearEffect(int clearSeq)
    {
        skillEffectHandle.Clear(clearSeq);
        for (var i = m_currentFX.Count - 1; i >= 0; i = Math.Min(i, m_currentFX.Count) - 1)
        {
            if (m_currentFX[i].IsDestroyed)
            {
                m_currentFX.RemoveAt(i);
            }
            else if (clearSeq < 0 || m_currentFX[i].SkillSeq == clearSeq)
            {
                m_currentFX[i].destroyTime = 0;
            }
        }
    }

    /// <summary>No hit interrupts the skill now.</summary>
    public bool GetSkillSuperArmor() => CurSkill is { } skill && (skill.m_chargeSkillType || IsNow(skill.m_superArmorTime));

    public bool GetPVPSuperArmor() => CurSkill is { m_chargeSkillType: false } skill && IsNow(skill.m_pvpSuperArmorTime);

    public void AddFxComponent(ActorEffectController controller) => m_currentFX.Add(controller);

    public void PlayGameStateSound(string soundName) => AudioSys.Instance.PlayEffect(soundName, GetOwner().viewComponent.position);

    public void PlayGameStateSound(CSound sound)
    {
        if (GetOwner().gameObject != null)
        {
            PlayGameStateSound(m_playerSex == Sex.Female && sound.m_soundNameFemale.Length > 0 ? sound.m_soundNameFemale : sound.m_soundName);
        }
    }

    private bool IsNow(Vector2 window) => TarvoTools.IsInTime(m_curSkillPlayedTime, window.X, window.Y);

    /// <summary>Unless another animation has begun since, at a speed of its own, or frost holds the actor.</summary>
    private void ResumeAnimation()
    {
        if (Animation.GetAnimatorSpeed() == 0 && GetOwner().attributeComponent.m_damageState != DamageStateType.CGS_Frozen)
        {
            Animation.ResumeAnimation();
        }
    }

    private void HandlePlayAttack(PlayAttackEvent evt)
    {
        // An artifact strikes beside what its owner does.
        if (evt.m_CurrentCombo.m_skillMT != SkillMessageType.FabaoAttack)
        {
            (CurSkill, m_chargeDamagePercent, m_isChargeSkill) = (evt.m_CurrentCombo, evt.m_chargePercent, evt.m_isChargeSkill);
            m_curSkillStartTime = GameRoot.m_gameTime;
        }
        ClearEffect(evt.m_ClearSkillSeq);
        InitAttackInfoList(evt.m_CurrentCombo, evt.m_IsNetworkEvent, evt.m_SkillSeq);
        Update(0.001f);
    }

    private void InitAttackInfoList(CSkill skill, bool isNetworkEvent, int skillSeq)
    {
        var repeats = skill.m_duration != 0 && skill.m_animLength > 0 && skill.m_consumeType != CSkill.UsesEnergy;
        var repeatNum = repeats ? (int)(skill.m_duration / skill.m_animLength) : 1;
        var here = isNetworkEvent ? EffectExecuteType.Remote : EffectExecuteType.Local;
        foreach (var handle in m_handles)
        {
            var type = handle.GetEffectExecuteType();
            if (type == EffectExecuteType.Always || type == here || (handle is SoundEffecthandle && skill.m_isMonsterSkill))
            {
                handle.InitByCombo(skill, skillSeq, repeatNum, skill.m_animLength / m_attackTimeAdd, this);
            }
        }
    }

    private void HandleClearAttack(ClearAttackEvent evt)
    {
        CurSkill = null;
        if (GetOwner().m_IsHero)
        {
            EventSys.Instance.AddEventNow(Event.ResetMainCamera, false);
        }
        ClearEffect(evt.m_clearSeq);
        if (evt.m_isForceIdle)
        {
            GetOwner().GoIdle();
        }
    }

    private void HandleQueueEffect(QueueEffectEvent evt)
    {
        if (evt.m_data is CAttackedInfo hit)
        {
            AttackInfoHandle.ExpansionAttackInfoBeforeQueue(hit, hit.m_skillSeq, this, 1, 0, false, 0);
        }
        else
        {
            QueueEffect(evt.m_data);
        }
    }

    private void HandleEffect(EffectEvent evt)
    {
        if (evt.m_isStart)
        {
            evt.m_data.m_curPhase = BaseEffectInfo.Phase.Using;
            StartExecuteEffect(evt.m_data);
        }
        else
        {
            EndExecuteEffect(evt.m_data, evt.m_isForceStop);
        }
    }

    private void HandleDisableEffect(ActorDisableEffectEvent evt)
    {
        if (evt.m_actorComponent == this)
        {
            m_currentFX.Remove(evt.m_effectController);
        }
    }

    private void HandlePauseAnimation(ActorPauseAnimationEvent evt)
    {
        if (m_attakPauseAnimationInfo == null)
        {
            (m_attakPauseAnimationInfo, m_pauseAnimationStartTime) = (evt.m_pauseInfo, GameRoot.m_gameTime);
            Animation.PauseAnimation();
        }
    }
}
