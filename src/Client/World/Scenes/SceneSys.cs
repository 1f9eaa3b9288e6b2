namespace Client;

/// <summary>
/// Runs what lives in the scene of the current map: its components, and who stands on which side (SceneSys.Camps.cs). The kinds of map
/// say when a scene is entered and left.
/// </summary>
[RegisterSystem(typeof(SceneSys), isInitNeed: false)]
public sealed partial class SceneSys : TCoreSystem<SceneSys>, IInitializeable, IResetable, IUpdateable, ILateUpdateable
{
    private static int m_serialID = -1;

    private readonly List<ISceneComponent> m_components = [];
    private readonly SceneBaseMonsterComponent m_singleComponent = new SceneSinglePlayerComponent();
    private readonly SceneBaseMonsterComponent m_multiComponent = new SceneMultiPlayerComponent();
    private readonly ScenePowerUpComponent m_powerUpComponent = new();
    private readonly Dictionary<int, List<int>> m_mosnterSerialDic = [];
    private readonly InstancePool<InstanceObject> m_sceneInstancePool = new();

    /// <summary>The rules of the level, or of the shared map; null before the first scene.</summary>
    public SceneBaseMonsterComponent? curSceneController => GetComponents<SceneBaseMonsterComponent>();

    public ScenePropComponent? propManager => GetComponents<ScenePropComponent>();

    public SceneTriggerComponent? sceneTriggerManager => GetComponents<SceneTriggerComponent>();

    public SceneTargetComponent? targetManager => GetComponents<SceneTargetComponent>();

    public ScenePowerUpComponent PowerUpComponent => m_powerUpComponent;

    /// <summary>Used props of the scene.</summary>
    public InstancePool<InstanceObject> ResourcePool => m_sceneInstancePool;

    /// <summary>The bosses whose models are there.</summary>
    public List<SceneActor> m_CurrentBossList { get; } = [];

    public bool enableStreamLoading => false;

    /// <summary>The next scene is the same one once more.</summary>
    public bool enableQuickEnter { get; set; }

    public bool GameIsPause { get; private set; }

    public void Init()
    {
        enableQuickEnter = false;
        ActorManager.Instance.ActorCreateEvent.RegisterHandler(RegisterSceneActor);
        ActorManager.Instance.ActorDestroyEvent.RegisterHandler(UnregisterSceneActor);
        m_components.AddRange(
        [
            m_multiComponent, new ScenePropComponent(), new SceneTriggerComponent(), new SceneNavComponent(), new SceneTargetComponent(),
            m_powerUpComponent,
        ]);
        m_sceneInstancePool.Initialize("Recycled SceneProp", 100, 60, 1, 30, true);
        m_components.ForEach(component => component.Init());
        m_singleComponent.Init();
        EventSys.Instance.AddHandler(Event.GamePause, isPause => GameIsPause = isPause);
    }

    public void Release()
    {
        ActorManager.Instance.ActorCreateEvent.UnRegisterHandler(RegisterSceneActor);
        ActorManager.Instance.ActorDestroyEvent.UnRegisterHandler(UnregisterSceneActor);
    }

    public void Reset() => enableQuickEnter = false;

    public void Update()
    {
        for (var i = 0; i < m_components.Count; i++)
        {
            if (m_components[i].isUpdate)
            {
                m_components[i].Update();
            }
        }
    }

    public void LateUpdate() => m_sceneInstancePool.LateUpdate();

    /// <summary>The first part of a class; null when there is none.</summary>
    public T? GetComponents<T>()
        where T : class, ISceneComponent
    {
        for (var i = 0; i < m_components.Count; i++)
        {
            if (m_components[i] is T found)
            {
                return found;
            }
        }
        return null;
    }

    public void PreEnterScene()
    {
        m_components[0] = MapMgr.Instance.CurrentMapIsOnlion ? m_multiComponent : m_singleComponent;
        m_components.ForEach(component => component.PreEnter());
    }

    public void EnterScene()
    {
        if (GameIsPause)
        {
            EventSys.Instance.AddEventNow(Event.GamePause, false);
        }
        foreach (var component in m_components)
        {
            if (enableQuickEnter)
            {
                component.QuickEnter();
            }
            else
            {
                component.Enter();
            }
        }
        enableQuickEnter = false;
    }

    public void LeaveScene()
    {
        m_components.ForEach(component => component.Leave());
        m_sceneInstancePool.Clear(true);
        m_mosnterSerialDic.Clear();
    }

    public void NextState() => curSceneController?.NextState();

    public void NextPass() => curSceneController?.NextPass();

    /// <summary>An id for an actor that only this client knows.</summary>
    /// <param name="monsterId">Its row, to find it by; below 1 for none.</param>
    public int GetSerailID(int monsterId)
    {
        m_serialID--;
        if (monsterId >= 1)
        {
            if (!m_mosnterSerialDic.TryGetValue(monsterId, out var ids))
            {
                m_mosnterSerialDic.Add(monsterId, ids = []);
            }
            ids.Add(m_serialID);
        }
        return m_serialID;
    }

    public List<int> GetSerialList(int monsterId) => m_mosnterSerialDic.GetValueOrDefault(monsterId) ?? [];

    public void RemoveSerialByID(int monsterId, int id) => m_mosnterSerialDic.GetValueOrDefault(monsterId)?.Remove(id);
}
