namespace Client;

/// <summary>
/// Gives an effect its life: starts it anew each time it is handed out, lets it follow or fly, turns its touches into hits, and ends it when its
/// time is over.
/// </summary>
public sealed class ActorEffectController : Component
{
    /// <summary>The lifetime of an effect that stays until it is told to end.</summary>
    public const float Endless = -1;

    /// <summary>Metres a second for shots without a curve.</summary>
    private const float FlySpeed = 5;

    private const float Reached = 0.5f;

    private readonly List<ParticleSystem> m_particleSystemArray = [];
    private readonly List<Animator> m_animatorArray = [];
    private readonly List<Flourish> m_flourishes = [];
    private readonly List<Tween> m_tweens = [];
    private readonly List<Renderer> _renderers = [];
    private readonly List<TarvoDelayShowFx> m_delayShowFxs = [];
    private readonly List<TarvoDelayDeathFx> m_delayDeathFxs = [];
    private readonly List<int> m_buffList = [];
    private KeyCurve? m_speedCurve;
    private float m_destroyTime = Endless;
    private int m_moveType;
    private bool m_destoryAfterHit;

    /// <summary>Who made it, until he has heard of its end.</summary>
    private ActorComponent? m_fightLocgic;

    private InstanceObject? m_instanceObject;

    /// <summary>The step of a skill whose hit it carries.</summary>
    private CFx? m_fx;

    /// <summary>The id of whom it was sent after; actors are reused.</summary>
    private long? m_targetId;

    private bool m_startTrackTarget;
    private bool m_isAttackFX;
    private bool isHidePeerless;
    private bool m_isDisabling;
    private int m_disableSeq = -1;
    private Action? m_CBWhenDestroy;

    public delegate void EndCallBack(ActorEffectController controller);

    /// <summary>Runs once at its end, however that comes.</summary>
    public EndCallBack? m_endCallBack { get; set; }

    /// <summary>When it began, on the game clock.</summary>
    public float m_startTime { get; set; }

    public int SkillSeq { get; private set; }

    public int Priority { get; private set; }

    public bool m_isPause { get; private set; }

    public bool m_isChargeSkillFx { get; private set; }

    public bool m_isDisapperrAfterDie { get; private set; } = true;

    /// <summary>Its lifetime in seconds; 0 ends it at once.</summary>
    public float destroyTime
    {
        set
        {
            m_destroyTime = value;
            EndIfOver();
        }
    }

    private float Age => GameRoot.m_gameTime - m_startTime;

    private SceneActor? Owner => m_fightLocgic?.GetBaseOwner() as SceneActor;

    /// <param name="fightLogic">Who makes it; null for an effect without an actor.</param>
    /// <param name="instanceObject">Its place in the pool, if it has one.</param>
    /// <param name="isAttackFx">It counts against the limit on effects of attacks.</param>
    /// <param name="priority">That of its skill.</param>
    /// <param name="destoryTime">Seconds, or <see cref="Endless"/>.</param>
    /// <param name="moveType"><see cref="CFx.Follows"/> or <see cref="CFx.Flies"/>; else it stays where it is.</param>
    /// <param name="destoryAfterHit">1 and 2: it ends with its first hit. 3: it outlives its owner.</param>
    /// <param name="isChargeSkillFx">It belongs to a charge.</param>
    /// <param name="skillSeq">The cast that it belongs to.</param>
    /// <param name="buffIdList">The buffs that it belongs to.</param>
    /// <param name="animationSpeed">1 as made.</param>
    /// <param name="fx">Without it, its touches hurt nobody.</param>
    /// <param name="cb">Runs when its time is over.</param>
    /// <param name="initCB">Runs at once.</param>
    public void Init(
        ActorComponent? fightLogic, InstanceObject? instanceObject, bool isAttackFx, int priority, float destoryTime, int moveType = 0,
        int destoryAfterHit = 0, bool isChargeSkillFx = false, int skillSeq = 0, List<int>? buffIdList = null, float animationSpeed = 1,
        CFx? fx = null, Action? cb = null, Action? initCB = null)
    {
        TellCreator();
        if (!IsRunning)
        {
            Collect();
        }
        m_fightLocgic = fightLogic;
        m_instanceObject = instanceObject;
        m_moveType = moveType;
        SkillSeq = skillSeq;
        Priority = priority;
        m_fx = fx;
        m_targetId = fx?.m_target?.m_SerialID;
        m_CBWhenDestroy = cb;
        m_isChargeSkillFx = isChargeSkillFx;
        (m_destoryAfterHit, m_isDisapperrAfterDie) = (destoryAfterHit is 1 or 2, destoryAfterHit != 3);
        (m_destroyTime, m_startTime) = (destoryTime, GameRoot.m_gameTime);
        m_isDisabling = isHidePeerless = m_startTrackTarget = false;
        Node.Tag = "Fx";
        Node.SetLayer(LayerConstants.Fx, true);
        m_buffList.Clear();
        m_buffList.AddRange(buffIdList ?? []);
        Restart(animationSpeed);
        CFXHandle.DecreaseFxCount(m_isAttackFX);
        CFXHandle.IncreaseFxCount(m_isAttackFX = isAttackFx);
        initCB?.Invoke();
    }

    public bool IsHasBuffById(int id) => m_buffList.Contains(id);

    public bool CheckLegal(Node hitOB) => true;

    /// <summary>Ends it without telling its creator.</summary>
    public void SetUnActiveParticle() => DisableSelf(false);

    public void DisableSelf(bool isNeedNotice)
    {
        if (m_isDisabling || IsDestroyed)
        {
            return;
        }
        m_isDisabling = true;
        m_endCallBack?.Invoke(this);
        (m_endCallBack, m_fx) = (null, null);
        // What has no place in the pool stays where it is, to be found there again.
        if (m_instanceObject != null && Node.Active)
        {
            Node.SetParent(null);
        }
        HandlePause(false);
        if (isNeedNotice)
        {
            TellCreator();
        }
        if (m_instanceObject != null)
        {
            m_instanceObject.Destroy();
        }
        else
        {
            Node.SetActive(false);
        }
        m_isDisabling = false;
    }

    public void ExecuteWhenLifeTimeEnd()
    {
        var ended = m_CBWhenDestroy;
        m_CBWhenDestroy = null;
        ended?.Invoke();
    }

    /// <summary>Its frame: it ends, or moves on.</summary>
    public void DisableWhenTimeEnd()
    {
        if (m_destroyTime == Endless || EndIfOver())
        {
            return;
        }
        if (m_moveType == CFx.Flies && !m_isPause)
        {
            Fly();
        }
        else if (m_moveType == CFx.Follows && Owner is { } owner)
        {
            Node.Position = owner.viewComponent.position;
        }
        else if (m_moveType == CFx.Follows)
        {
            DisableSelf(true);
        }
    }

    /// <summary>One of its colliders touches something.</summary>
    public void HandleAttack(Node hitFxBox, Node hitOB)
    {
        if (m_fx is not { } fx || Owner is not { } owner || hitOB.Get<ActorController>()?.sceneActor is not { } struck)
        {
            return;
        }
        var (own, other) = (owner.attributeComponent.camp, struck.attributeComponent.camp);
        if (own == other || own == CampType.WhiteCamp || other == CampType.WhiteCamp || struck.attributeComponent.IgnoreDamage)
        {
            return;
        }
        var (view, point) = (owner.viewComponent, hitFxBox.Position with { Y = Node.Position.Y });
        if (fx.m_hitFx?.Clone() is { } burst)
        {
            (burst.m_SkillStartPlayTime, burst.m_origin) = (GameRoot.m_gameTime, point);
            burst.m_speedAdd = owner.GetActorComponent<ActorFightLogicComponent>()?.m_attackTimeAdd ?? 1;
            owner.SendActorComponentEvent(new EffectEvent(burst, true, false));
        }
        if (fx.m_hitAttack is { Scope: DamageJudgmentType.DJT_HitCircle })
        {
            var blast = fx.m_hitAttack.Clone();
            blast.m_FxShowPosition = point;
            owner.SendActorComponentEvent(new QueueEffectEvent(blast));
        }
        else if (!AttackInfoHandle.DoSkillDamage(view, struck.viewComponent, view.EulerAngle, view.position, fx.m_hitAttack, SkillSeq))
        {
            return;
        }
        if (m_destoryAfterHit)
        {
            DisableSelf(true);
        }
    }

    public void HandlePause(bool isPause)
    {
        if (IsDestroyed || !Node.Active)
        {
            return;
        }
        foreach (var particles in m_particleSystemArray)
        {
            if (isPause)
            {
                particles.Pause(false);
            }
            else if (m_isPause)
            {
                particles.Play(false);
            }
        }
        foreach (var animator in m_animatorArray)
        {
            animator.Speed = isPause ? 0 : 1;
        }
        m_isPause = isPause;
        m_flourishes.ForEach(part => part.IsPaused = m_isPause);
        m_delayShowFxs.ForEach(part => part.isPause = m_isPause);
        m_delayDeathFxs.ForEach(part => part.isPause = m_isPause);
    }

    /// <summary>The camera of a boss's death shows the true ground.</summary>
    public void HidePeerlessFx(string? targetName)
    {
        if (!isHidePeerless && targetName == "boss_siwang" && Node.Name.Contains("wushuang"))
        {
            isHidePeerless = true;
            Node.FindDeep(ActorFightLogicComponent.FloorPlate)?.SetActive(false);
        }
    }

    protected override void OnEnabled()
    {
        Collect();
        EventSys.Instance?.AddHandler(Event.GamePause, HandlePause);
        EventSys.Instance?.AddHandler(Event.MoveCamera, HidePeerlessFx);
        isHidePeerless = false;
    }

    protected override void OnFrame() => DisableWhenTimeEnd();

    protected override void OnDisabled()
    {
        EventSys.Instance?.RemoveHandleByEventType(Event.GamePause, HandlePause);
        EventSys.Instance?.RemoveHandleByEventType(Event.MoveCamera, HidePeerlessFx);
        CFXHandle.DecreaseFxCount(m_isAttackFX);
        m_isAttackFX = false;
        if (m_fightLocgic != null || m_endCallBack != null)
        {
            m_disableSeq = TimerSys.Instance?.AddTimerEventByLeftTime(EndIfTakenAway, 0) ?? -1;
        }
    }

    protected override void OnDestroyed()
    {
        if (m_disableSeq != -1)
        {
            TimerSys.Instance?.RemoveTimerEvt(m_disableSeq);
        }
    }

    private void EndIfTakenAway()
    {
        if (!IsRunning && m_instanceObject is not { m_eState: InstanceObject.State.Instantiated })
        {
            DisableSelf(true);
        }
    }

    private bool EndIfOver()
    {
        if (m_destroyTime == Endless || Age < m_destroyTime)
        {
            return false;
        }
        DisableSelf(true);
        ExecuteWhenLifeTimeEnd();
        return true;
    }

    private void TellCreator()
    {
        var creator = m_fightLocgic;
        m_fightLocgic = null;
        creator?.SendActorComponentEvent(new ActorDisableEffectEvent(this, creator));
    }

    private void Collect()
    {
        Fill(m_particleSystemArray);
        Fill(m_animatorArray);
        Fill(m_flourishes);
        Fill(m_tweens);
        Fill(_renderers);
        Fill(m_delayShowFxs);
        Fill(m_delayDeathFxs);
        m_speedCurve = Node.Get<TarvoAnimateCurve>()?.m_animationCurve;

        void Fill<T>(List<T> parts)
            where T : class
        {
            parts.Clear();
            Node.GetAllBelow(parts, withInactive: true);
        }
    }

    private void Restart(float speed)
    {
        // The last one that it hung on may have been hidden.
        _renderers.ForEach(renderer => renderer.Enabled = true);
        m_tweens.ForEach(tween => tween.Restart());
        foreach (var particles in m_particleSystemArray)
        {
            particles.Rewind(0, false);
            particles.PlaybackSpeed = speed;
            particles.Play(false);
        }
        foreach (var flourish in m_flourishes)
        {
            (flourish.Speed, flourish.IsPaused) = (speed, false);
            flourish.Restart();
        }
        m_delayShowFxs.ForEach(part => part.m_speed = speed);
        m_delayDeathFxs.ForEach(part => part.m_speed = speed);
        foreach (var animator in m_animatorArray.Where(animator => !animator.Enabled))
        {
            (animator.Speed, animator.Enabled) = (speed, true);
        }
    }

    private void Fly()
    {
        if (Owner?.viewComponent is { } view && m_fx is { m_target: { StateType: not ActorStateType.Dead, State: > 0 } target } fx
            && target.m_SerialID == m_targetId)
        {
            var (goal, forward) = (target.viewComponent, Node.Forward);
            var way = goal.position - Node.Position;
            if (way.LengthSquared() <= Reached * Reached || (m_startTrackTarget && Vector3.Dot(way, forward) < 0))
            {
                AttackInfoHandle.DoSkillDamage(view, goal, goal.EulerAngle, goal.position, fx.m_hitAttack, 0);
                CFXHandle.SplitTrackFX(view, goal, fx, forward);
                DisableSelf(true);
                return;
            }
            (Node.Rotation, m_startTrackTarget) = (Geometry.Look(way), true);
        }
        else if (m_targetId != null)
        {
            DisableSelf(true);
            return;
        }
        Node.Position += Node.Forward * (m_speedCurve?.Evaluate(Age) ?? FlySpeed) * Clock.Delta;
    }
}
