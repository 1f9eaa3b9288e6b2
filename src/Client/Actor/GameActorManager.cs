namespace Client;

/// <summary>
/// The actors of the game proper: what they are made from, the hero, the game clock and its pauses. It takes the place of the first actor
/// manager.
/// </summary>
[RegisterSystem(typeof(GameActorManager), isInitNeed: false)]
public sealed partial class GameActorManager : ActorManager, IResetable
{
    private const int MAX_ACTOR_POOL_CAPACITY = 128;
    private const int MAX_ACTOR_POOL_LIMIT = 4096;
    private const string HeroModels = ResourcePathConst.PLAYER_HERO_PATH;

    private static readonly Event<SceneActor>[] s_notices =
        [Event.ActorInst, Event.ActorUnInst, Event.ActorInSight, Event.ActorOutSight, Event.ActorCreate, Event.ActorDestroy];

    /// <summary>Tell the whole client what the manager's own listeners hear.</summary>
    private readonly Action<BaseSceneActor>[] m_forwards =
        [.. s_notices.Select(notice => (Action<BaseSceneActor>)(actor => EventSys.Instance.AddEventNow(notice, (SceneActor)actor)))];

    private SceneActor? m_Hero;

    public static GameActorManager ThisInstance => (GameActorManager)Instance;

    /// <summary>The pool of everything else that belongs to actors: effects, weapons, marks.</summary>
    public InstancePool<InstanceObject> OtherInstancePool { get; } = new();

    /// <summary>Actors and the game clock stand still.</summary>
    public bool IsPause { get; private set; }

    /// <summary>Shows an effect on the hero for some seconds, with its sound.</summary>
    public static void ShowOnHero(string effect, float seconds, string sound)
    {
        if (ActorManager.Instance?.GetHeroActor() is { } hero)
        {
            hero.SendActorComponentEvent(new AddFxEvent { fxName = effect, lifeTime = seconds, isFollow = true });
            AudioSys.Instance.PlayEffect(sound, default, 1);
        }
    }

    public SceneActor? GetHero() => m_Hero;

    public PlayerActor? GetHeroPlayer() => m_Hero as PlayerActor;

    public override SceneActor? GetHeroActor() => m_Hero;

    public override Vector3 GetHeroPos() => m_Hero?.viewComponent.position ?? default;

    public int GetPlayerActorCount(bool isIncludeSelf) => GetActorByType(PlayerType)!.Count - (isIncludeSelf ? 0 : 1);

    public override void ClearAll(bool includeHero)
    {
        base.ClearAll(includeHero);
        if (includeHero)
        {
            m_Hero = null;
        }
        OtherInstancePool.Clear(false);
    }

    /// <summary>The monsters of open maps forget whom they were after.</summary>
    public void ResetAllRTMonsterHostility()
    {
        foreach (var actor in GetActorByType(NPCType)!)
        {
            if (actor.GetActorComponent<ActorRTMonsterComponent>() is { m_rtType: RTObjectMainMgr.RTObjectType.Monster })
            {
                actor.SendActorComponentEvent(default(ActorAIGiveUpTargetEvent));
            }
        }
    }

    /// <summary>Asks the logic server into the main city, which is for the server to place; the answer tells nothing.</summary>
    public void ReqEnterMainCity() => CNetSys.Instance.SendNetMsg(CS_CMD.CS_AREA_CMD_ENTER, new(), null);

    protected override void OnInitialize()
    {
        ActorInstancePool.Initialize("Recycled Actors", 50, 30, 1, 30, false);
        OtherInstancePool.Initialize("Recycled Others", 100, 30, 1, 30, false);
        m_TypedActorPools[PlayerType] = new(MAX_ACTOR_POOL_CAPACITY, MAX_ACTOR_POOL_LIMIT, CreateActorCallback<PlayerActor>);
        m_TypedActorPools[NPCType] = new(MAX_ACTOR_POOL_CAPACITY, MAX_ACTOR_POOL_LIMIT, CreateActorCallback<NPCActor>);
        m_Builders[PlayerType] = PlayerBuilder.GetInstance();
        m_Builders[NPCType] = NPCBuilder.GetInstance();
        CreateActorRoot(PlayerType, "Player");
        CreateActorRoot(NPCType, "NPC");
        SetPolicy(PlayerType, 25, 35, 50);
        SetPolicy(NPCType, 25, 35, 50);
        SetActorUpdateTime(PlayerType, 0.5f);
        SetActorUpdateTime(NPCType, 0.8f);
        RegisterPlayerModels();
        EventSys.Instance.AddHandler(Event.GamePause, HandleGamePause);
        EventSys.Instance.AddHandler(Event.ActorRest, HandleActorRest);
        for (var i = 0; i < s_notices.Length; i++)
        {
            Notices()[i].RegisterHandler(m_forwards[i]);
        }
        MemoryWarnReporter.Register(OnReceiveMemoryWarning);
    }

    protected override void OnUnInitialize()
    {
        EventSys.Instance.RemoveHander(this);
        for (var i = 0; i < s_notices.Length; i++)
        {
            Notices()[i].UnRegisterHandler(m_forwards[i]);
        }
        MemoryWarnReporter.UnRegister(OnReceiveMemoryWarning);
    }

    protected override void OnCreateActorRoot(Node root) => root.Add<ClickRoot>().CreateUI();

    protected override void OnUpdate()
    {
        if (!IsPause)
        {
            PlayClock.GameTime += Clock.Delta;
        }
        else if (MapMgr.Instance.CurrentMapIsOnlion)
        {
            // What others do goes on.
            IsPause = false;
        }
    }

    private static void RegisterPlayerModels()
    {
        PlayerActor.RegisterPlayerPrefab(1, $"{HeroModels}{GameRoot.Instance!.DefalutClothesName}.prefab");
        PlayerActor.RegisterPlayerPrefab(PlayerActor.NameObjectModel, $"{HeroModels}NameObject.prefab");
        foreach (var looks in TableLoader.Instance.All<ResAvatar>())
        {
            if (looks.is_fashion <= 1)
            {
                PlayerActor.RegisterPlayerPrefab((uint)looks.ID, $"{HeroModels}{looks.prefeb}.prefab");
            }
        }
    }

    private FastEvent<Action<BaseSceneActor>>[] Notices() =>
        [ActorInstEvent, ActorUnInstEvent, ActorInSightEvent, ActorOutSightEvent, ActorCreateEvent, ActorDestroyEvent];

    private void HandleGamePause(bool pauses)
    {
        var map = MapMgr.Instance;
        if (map.CurrentMapIsOnlion && !map.isJingZhouBattle() && map.CurrentMapType != enPworldMapType.enPworldMapType_GuildCityBattle)
        {
            return;
        }
        IsPause = pauses;
        foreach (var actor in GetActorDict().Values)
        {
            actor.SendActorComponentEvent(new ActorPauseEvent(IsPause));
        }
    }

    /// <summary>Between two parts of a level everyone stands idle.</summary>
    private void HandleActorRest()
    {
        if (MapMgr.Instance.CurrentMapIsOnlion)
        {
            return;
        }
        GameState.SetLevelStateType(GameState.ELevelStateType.Level_MonsterStandBy, true);
        if (m_Hero == null)
        {
            return;
        }
        m_Hero.SendActorComponentEvent(new ActorAIEvent(false));
        m_Hero.SendActorComponentEvent(new ClearAttackEvent(true, 0));
        foreach (var enemy in SceneSys.Instance.GetEnemys(m_Hero))
        {
            enemy.SendActorComponentEvent(new ClearAttackEvent(true, 0));
        }
    }

    public void OnReceiveMemoryWarning()
    {
        ActorInstancePool.Clear(true);
        OtherInstancePool.Clear(true);
        ResourceManager.Instance.GetResourceCache()?.Clear();
        GC.Collect();
    }
}
