namespace Client;

/// <summary>The actor's own will: monsters, generals, and the hero who fights by himself.</summary>
public sealed partial class ActorAIComponent : SceneActorComponent
{
    private const float FightSeconds = 10, HuntSeconds = 25, WorkSeconds = 180;
    private const int Walker = 15;

    /// <summary>Agents that are made in one frame think in different ones.</summary>
    private static int m_frameScatter;

    private int m_updateRate = 10;
    private int m_updateCounter;
    private float fightTime = float.NegativeInfinity, _struckAt = float.NegativeInfinity, _fightBegan;

    public override UpdateType m_UpdateType => UpdateType.Normal;

    public bool IsAi => GetOwner().attributeComponent.AIType != AIAgentType.None;

    /// <summary>It acts by itself.</summary>
    public bool EnableAI { get; private set; } = true;

    public BaseActorAIAgent? AiAgent { get; private set; }

    /// <summary>Switched on and in sight.</summary>
    public bool m_isThinking { get; private set; } = true;

    private bool IsWalker => GetOwner().attributeComponent.AIType == AIAgentType.NPCPatrolAIAgent;

    /// <summary>Builds the trees before the first fight needs them.</summary>
    public static void PreloadAITree() => _ = (AIFactory.FindTree("PlayerFubenAIState"), AIFactory.FindTree("MeleeAIState"));

    public override void Initialize()
    {
        var owner = GetOwner();
        owner.RegisterComponentEvent<HitEvent>(HandleAttacked);
        owner.RegisterComponentEvent<ActorAIEvent>(HandleAIEvent);
        owner.RegisterComponentEvent<ActorAIGiveUpTargetEvent>(HandleGiveUpTarget);
        owner.RegisterComponentEvent<MapChangeEvent>(HandleMapChange);
        owner.RegisterComponentEvent<ChangeMountEvent>(HandleChangeMount);
        owner.RegisterComponentEvent<PlayerTeleportEvent>(HandleTeleportEvent);
        owner.RegisterComponentEvent<ActorNavResultEvent>(HandleNavEnd);
        InitializeTargets();
        (AiAgent, fightTime, _struckAt) = (null, float.NegativeInfinity, float.NegativeInfinity);
        m_isThinking = EnableAI = owner is not PlayerActor;
    }

    public override void UnInitialize()
    {
        GetOwner().RemoveHander(this);
        AiAgent?.Release();
    }

    public override void OnActorInst(BaseSceneActor actor)
    {
        if (AiAgent == null)
        {
            InitAIAgent(GetOwner());
        }
    }

    public override void OnActorUnInst(BaseSceneActor actor)
    {
        if (!IsWalker)
        {
            m_isThinking = false;
            AiAgent?.OnStopAI();
            AiAgent = null;
        }
    }

    public override void OnActorInSight(BaseSceneActor actor) => m_isThinking = EnableAI;

    public override void OnActorOutSight(BaseSceneActor actor) => m_isThinking = IsWalker;

    public override void Update(float deltaTime)
    {
        m_frameScatter = 0;
        if (m_updateCounter == 0 && GetOwner().m_animatorReady)
        {
            AiAgent?.BaseUpdate();
        }
        m_updateCounter = (m_updateCounter + 1) % m_updateRate;
    }

    /// <summary>Gives the actor the agent of its kind, or of this kind of map.</summary>
    public void InitAIAgent(SceneActor actor)
    {
        var attributes = actor.attributeComponent;
        m_isThinking = EnableAI = actor is not PlayerActor;
        var (kind, tree) = (AIAgentType.BreakImageAIAgent, "BreakImageAIState");
        if (actor is PlayerActor)
        {
            AiAgent = actor.ImageFlag
                ? new BreakImageAIAgent()
                : AIFactory.CreateHeroAIAgent(MapMgr.Instance.CurrentMapType, out kind, out tree, actor.m_IsHero);
            m_updateRate = actor.m_IsHero ? 1 : 3;
            if (actor.m_IsHero)
            {
                EventSys.Instance.AddEvent(Event.ChangeAutoFightAI);
            }
            EnableAI = !actor.m_IsHero && MapMgr.Instance.isSingleJingZhouBattle();
        }
        else
        {
            if (attributes.sceneTableData?.m_sceneNPC?.moveType > 0)
            {
                attributes.UpdateAiTypeValue(Walker);
            }
            AiAgent = AIFactory.CreateMonsterAIAgent(actor, (attributes.creatureData as MonsterData)?.m_aiType ?? 0, out kind, out tree, out m_updateRate);
        }
        if (AiAgent is { } agent)
        {
            attributes.AIType = kind;
            agent.BaseInit(this, tree);
            if (EnableAI)
            {
                agent.OnStartAI();
            }
            m_updateCounter = m_frameScatter++ % m_updateRate;
        }
    }

    /// <summary>It has struck or been struck lately.</summary>
    public bool CheckIsInFight() => GameRoot.m_gameTime - fightTime < FightSeconds;

    /// <summary>As above, or it hunts by itself: the next enemy will soon stand where the last one fell.</summary>
    public bool IsFighting => GameRoot.m_gameTime - fightTime < (EnableAI ? HuntSeconds : FightSeconds);

    /// <summary>It fights, and that will end: who has done nothing else for minutes is at work.</summary>
    public bool IsInShortFight => IsFighting && GameRoot.m_gameTime - _fightBegan < WorkSeconds;

    /// <summary>It has struck lately, and not only been struck.</summary>
    public bool IsStriking => GameRoot.m_gameTime - _struckAt < FightSeconds;

    /// <summary>It has been struck lately, and has not struck back since.</summary>
    public bool IsBeaten => CheckIsInFight() && fightTime > _struckAt;

    public void SetAIEnable(bool enable)
    {
        if (enable != EnableAI)
        {
            EnableAI = enable;
            if (enable)
            {
                AiAgent?.OnStartAI();
            }
            else
            {
                AiAgent?.OnStopAI();
            }
            m_isThinking = enable;
        }
        EventSys.Instance.AddEvent(Event.ChangeAutoFightAI);
    }

    public void GiveUpAIAgentTarget() => AiAgent?.OnGiveUpTarget();

    private void HandleAttacked(HitEvent hit)
    {
        if (hit is { isHitOrHited: false, sceneActor: { } attacker })
        {
            AiAgent?.HandleAttacked(attacker);
        }
        _struckAt = hit.isHitOrHited ? GameRoot.m_gameTime : _struckAt;
        StayInFight();
    }

    /// <summary>Also for who gets up where he fell, among his enemies.</summary>
    public void StayInFight()
    {
        _fightBegan = IsFighting ? _fightBegan : GameRoot.m_gameTime;
        fightTime = GameRoot.m_gameTime;
    }

    private void HandleAIEvent(ActorAIEvent evt) => SetAIEnable(evt.enableAI);

    private void HandleGiveUpTarget(ActorAIGiveUpTargetEvent evt) => GiveUpAIAgentTarget();

    private void HandleMapChange(MapChangeEvent evt)
    {
        if (GetOwner().m_IsHero)
        {
            InitAIAgent(GetOwner());
        }
    }

    private void HandleChangeMount(ChangeMountEvent evt)
    {
        if (evt.newMount != null)
        {
            SetAIEnable(false);
        }
    }

    private void HandleTeleportEvent(PlayerTeleportEvent evt)
    {
        if (evt.teleportFinishCallback != null)
        {
            SetAIEnable(false);
        }
    }

    private void HandleNavEnd(ActorNavResultEvent evt)
    {
        if (evt.hasNav && AiAgent is RobotSingleRideMatchAIAgent rider)
        {
            rider.HandleNavEnd(evt.navResult);
        }
    }
}
