namespace Client;

/// <summary>
/// All actors of the scene: the registry, their reuse, their models by distance (ActorManager.Streaming.cs) and the end of their lives.
/// The game's own manager, <see cref="GameActorManager"/>, takes the instance's place and says what they are made from.
/// </summary>
[RegisterSystem(typeof(ActorManager), isInitNeed: true)]
public partial class ActorManager : TCoreSystem<ActorManager>, IInitializeable, IUpdateable
{
    public const int PlayerType = 0;

    /// <summary>Everyone and everything else.</summary>
    public const int NPCType = 1;

    private const int AllTypes = -1;

    public readonly FastEvent<Action<BaseSceneActor>> ActorInSightEvent = new();
    public readonly FastEvent<Action<BaseSceneActor>> ActorOutSightEvent = new();
    public readonly FastEvent<Action<BaseSceneActor>> ActorInstEvent = new();
    public readonly FastEvent<Action<BaseSceneActor>> ActorUnInstEvent = new();
    public readonly FastEvent<Action<BaseSceneActor>> ActorCreateEvent = new();
    public readonly FastEvent<Action<BaseSceneActor>> ActorDestroyEvent = new();
    public readonly FastEvent<Action<BaseSceneActor>> BeforeActorChangePrefabEvent = new();
    public readonly FastEvent<Action<BaseSceneActor>> AfterActorChangePrefabEvent = new();

    protected static readonly int[] m_ActorTypes = [PlayerType, NPCType];

    /// <summary>What actors are made with; the game's manager fills it in.</summary>
    protected readonly ObjectPool<BaseSceneActor>[] m_TypedActorPools = new ObjectPool<BaseSceneActor>[2];
    protected readonly IActorBuilder[] m_Builders = new IActorBuilder[2];

    private readonly List<BaseSceneActor>[] m_TypedActors = [[], []];
    private readonly Dictionary<long, BaseSceneActor> m_DictActors = [];
    private readonly List<long> m_willDestroyList = [];
    private readonly Node?[] m_ActorRoot = new Node?[2];
    private bool m_IsInited;

    /// <summary>The pool of models.</summary>
    public InstancePool<ActorInstance> ActorInstancePool { get; } = new();

    public void Init()
    {
        if (!m_IsInited)
        {
            m_IsInited = true;
            OnInitialize();
        }
    }

    public void Release()
    {
        OnUnInitialize();
        m_IsInited = false;
        ActorInstancePool.Clear(true);
    }

    public void Update()
    {
        if (!m_IsInited)
        {
            return;
        }
        OnUpdate();
        if (m_EnableStreamLoading)
        {
            RefreshScene();
        }
        foreach (var actors in m_TypedActors)
        {
            for (var i = 0; i < actors.Count; i++)
            {
                actors[i].Update();
            }
        }
        for (var i = 0; i < m_willDestroyList.Count; i++)
        {
            Destroy(m_willDestroyList[i], true);
        }
        m_willDestroyList.Clear();
    }

    public virtual SceneActor? GetHeroActor() => null;

    public virtual Vector3 GetHeroPos() => default;

    public BaseSceneActor? GetActorByID(long id) => m_DictActors.GetValueOrDefault(id);

    /// <summary>The living actors of a type, the oldest first; null for a type that there isn't.</summary>
    public List<BaseSceneActor>? GetActorByType(int type) => m_TypedActors.ElementAtOrDefault(type);

    public Dictionary<long, BaseSceneActor> GetActorDict() => m_DictActors;

    /// <summary>What the models of a type hang under.</summary>
    public Node? GetActorRoot(int type) => m_ActorRoot.ElementAtOrDefault(type);

    /// <summary>Whose model a node is; -1 looks among all types.</summary>
    public BaseSceneActor? GetActorByModelObject(Node? gobj, int actorType)
    {
        foreach (var type in m_ActorTypes)
        {
            if (gobj != null && (actorType == AllTypes || actorType == type) && m_TypedActors[type].Find(actor => actor.gameObject == gobj) is { } found)
            {
                return found;
            }
        }
        return null;
    }

    /// <summary>The ids of all players, each followed by a comma.</summary>
    public string GetCurrentPlayerIdList(out int count) => GetCurrentTypedActorIdList(PlayerType, out count, null, null);

    public string GetCurrentTypedActorIdList(int actorType, out int count, Func<BaseSceneActor, object?, bool>? filterCallback, object? filterParam)
    {
        var ids = m_TypedActors[actorType].FindAll(actor => filterCallback?.Invoke(actor, filterParam) != false);
        count = ids.Count;
        return string.Concat(ids.Select(actor => $"{actor.m_SerialID},"));
    }

    /// <summary>How many models there are.</summary>
    public int GetActorActiveInstanceCountInSight() => m_TypedActors.Sum(actors => actors.Count(actor => actor.gameObject != null));

    /// <summary>Ends an actor's life, now or at the end of the frame's updates.</summary>
    public void Destroy(long playerID, bool isImmediate)
    {
        var actor = GetActorByID(playerID);
        if (actor != null)
        {
            actor.State = BaseSceneActor.LifeState.Dying;
        }
        if (!isImmediate)
        {
            m_willDestroyList.Add(playerID);
        }
        else if (actor != null)
        {
            OnDestroy(actor);
        }
    }

    /// <summary>Destroys all actors of a type but the hero.</summary>
    public void Clear(int type)
    {
        if (type == AllTypes)
        {
            Log.Error("Must specify the actor type to clear.");
            return;
        }
        foreach (var actor in m_TypedActors[type].ToArray())
        {
            if (!actor.m_IsHero)
            {
                OnDestroy(actor);
            }
        }
    }

    public virtual void ClearAll(bool includeHero)
    {
        foreach (var type in m_ActorTypes)
        {
            Clear(type);
        }
        if (includeHero)
        {
            DestroyHero();
        }
        ActorInstancePool.Clear(false);
        (m_LastTraversEnumIndex, m_LastCurTypeActorIndex) = (0, -1);
    }

    public void DestroyHero()
    {
        if (GetHeroActor() is { } hero)
        {
            Destroy(hero.m_SerialID, true);
        }
    }

    public void DestroyOtherPlayer()
    {
        foreach (var actor in m_TypedActors[PlayerType])
        {
            if (!actor.m_IsHero)
            {
                Destroy(actor.m_SerialID, false);
            }
        }
    }

    /// <summary>Destroys all actors of a type, the hero too.</summary>
    public void DestroyAllActorByType(int type)
    {
        foreach (var actor in GetActorByType(type)?.ToArray() ?? [])
        {
            OnDestroy(actor);
        }
    }

    protected virtual void OnInitialize() { }

    protected virtual void OnUnInitialize() { }

    /// <summary>Each frame, before anything else.</summary>
    protected virtual void OnUpdate() { }

    protected virtual void OnCreateActorRoot(Node root) { }

    protected void CreateActorRoot(int type, string name)
    {
        Node root = new(name);
        root.KeepAcrossScenes();
        m_ActorRoot[type] = root;
        OnCreateActorRoot(root);
    }

    protected static BaseSceneActor CreateActorCallback<T>()
        where T : BaseSceneActor, new()
    {
        T actor = new();
        actor.Init();
        return actor;
    }

    /// <summary>An idle actor with the components that its description asks for; null when there are too many.</summary>
    protected BaseSceneActor? FetchFromPool(int actorType, object data)
    {
        var actor = m_TypedActorPools[actorType].Fetch();
        if (actor == null)
        {
            Log.Error($"No room for another actor of type {actorType}");
            return null;
        }
        m_Builders[actorType].PreBuild(actor, data);
        return actor;
    }

    /// <summary>Begins an actor's life; false, and back into its pool with it, when the id belongs to another.</summary>
    protected bool OnCreate(BaseSceneActor actor, object param)
    {
        var type = actor.GetSceneActorType();
        if (actor.m_SerialID != 0 && !m_DictActors.TryAdd(actor.m_SerialID, actor))
        {
            Log.Error($"Actor Dictionary already contains key :{actor.m_SerialID}");
            m_Builders[type].Destroy(actor);
            m_TypedActorPools[type].Store(actor);
            return false;
        }
        m_TypedActors[type].Add(actor);
        actor.InitializeActorComponents();
        actor.InitData(param);
        actor.NotifyCreate();
        return true;
    }

    private void OnDestroy(BaseSceneActor actor)
    {
        var type = actor.GetSceneActorType();
        actor.ModelRequest = null;
        ActorDestroyEvent.Invoke(actor);
        actor.NotifyDestory();
        actor.UnInitializeActorComponents();
        m_Builders[type].Destroy(actor);
        ReturnModel(actor);
        m_TypedActors[type].RemoveAt(m_TypedActors[type].FindLastIndex(other => ReferenceEquals(other, actor)));
        m_DictActors.Remove(actor.m_SerialID);
        m_TypedActorPools[type].Store(actor);
    }
}
