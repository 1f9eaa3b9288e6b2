using System.Runtime.InteropServices;

namespace Client;

/// <summary>
/// A creature of the scene: a bundle of components with an event bus of its own. The object is reused for one creature after another, so
/// keep ids between frames, not references. The model comes and goes with the hero's distance.
/// </summary>
[ScriptVisible]
public abstract partial class BaseSceneActor
{
    /// <summary>0 before the first refresh.</summary>
    public float m_DistHeroSq;

    /// <summary>0 when it is not found by id.</summary>
    public long m_SerialID;

    public bool m_IsHero;

    /// <summary>Gets no model, however near.</summary>
    public bool m_IsHide;

    /// <summary>Its model follows the hero's distance; without this it stays once it is there.</summary>
    public bool m_NeedRefreshScene = true;

    /// <summary>Run just before and just after each model that streaming loads is announced.</summary>
    public Action<BaseSceneActor>? m_createInstanceCallBack, m_createInstanceEndCallBack;

    /// <summary>The models to show, on its way, and in place.</summary>
    public uint m_CurrentPrefabID, m_LoadingPrefabID, m_LoadedPrefabID;

    public ActorInstance? m_ActorInstance;

    protected bool m_IsAuthorizedActor = true;

    private readonly EventRouter m_ActorComponentEventRouter = new();
    private readonly List<ActorComponent> m_ActorComponentList = [];

    public string name { get; set; } = "";

    /// <summary>1 when the hero came closer since the last refresh, -1 when he went away.</summary>
    public int m_DistHeroSign { get; protected set; }

    public bool mIsInSight { get; private set; }

    /// <summary>This client decides what the actor does.</summary>
    public virtual bool IsAuthorizedActor => GetSceneActorType() == ActorManager.PlayerType ? m_IsHero : m_IsAuthorizedActor;

    /// <summary>The model, as long as there is one.</summary>
    public Node? gameObject => m_ActorInstance?.m_GameObject is { IsDestroyed: false } node ? node : null;

    /// <summary>The model is there and shown.</summary>
    public bool m_IsActive => gameObject is { OwnActive: true };

    /// <summary>The class of controller on the model.</summary>
    public abstract Type ControllerType { get; }

    /// <summary>The model on its way; another one that comes is not wanted any more.</summary>
    internal ActorManager.ActorInstanceCallbackParam? ModelRequest { get; set; }

    /// <summary>Seconds towards the next look at its distance.</summary>
    internal float m_LastRefreshSceneTime { get; set; }

    /// <summary><see cref="ActorManager.PlayerType"/> or <see cref="ActorManager.NPCType"/>.</summary>
    public abstract int GetSceneActorType();

    /// <summary>Measures the distance to the hero: 1 when he came closer, -1 when he went away.</summary>
    public virtual int RefreshDistSign(Vector3 heroPos) => 0;

    /// <summary>Adds the components that every actor of the class has. Once per object.</summary>
    public virtual void Init() { }

    /// <summary>Takes a description, at the start of a life and whenever a new one comes for the same id.</summary>
    public virtual void InitData(object param)
    {
        for (var i = 0; i < m_ActorComponentList.Count; i++)
        {
            m_ActorComponentList[i].m_LowFreqCurrentTime = 0;
            m_ActorComponentList[i].InitData(param);
        }
    }

    /// <summary>The template of a model, or null when there is none.</summary>
    /// <param name="id">The model.</param>
    /// <param name="param">What describes the actor, when it isn't known to its components yet.</param>
    /// <param name="needCheckQualtiySet">Take the variant for the quality in force.</param>
    public abstract SceneActorPrefabInfo? GetSceneActorPrefabInfo(uint id, object? param, bool needCheckQualtiySet);

    public SceneActorPrefabInfo? GetCurrentSceneActorPrefabInfo() => GetSceneActorPrefabInfo(m_CurrentPrefabID, null, false);

    public SceneActorPrefabInfo? GetCurrentSceneActorPrefabInfoInQualtiySet() => GetSceneActorPrefabInfo(m_CurrentPrefabID, null, true);

    public virtual void Update()
    {
        // Components added meanwhile begin in the next frame.
        var count = m_ActorComponentList.Count;
        for (var i = 0; i < count && i < m_ActorComponentList.Count; i++)
        {
            var component = m_ActorComponentList[i];
            if (component.m_UpdateType == ActorComponent.UpdateType.Normal
                || (component.m_UpdateType == ActorComponent.UpdateType.Visiable && m_IsActive))
            {
                Update(component);
            }
        }
    }

    public void AddActorComponent(ActorComponent component)
    {
        component.SetBaseOwner(this);
        m_ActorComponentList.Add(component);
    }

    /// <summary>The first component of the class.</summary>
    public T? GetActorComponent<T>()
        where T : class
    {
        foreach (var component in CollectionsMarshal.AsSpan(m_ActorComponentList))
        {
            if (component is T found)
            {
                return found;
            }
        }
        return null;
    }

    /// <summary>Removes the last component of the class.</summary>
    public void RemoveActorComponent<T>()
        where T : class
    {
        var last = m_ActorComponentList.FindLastIndex(component => component is T);
        if (last >= 0)
        {
            m_ActorComponentList.RemoveAt(last);
        }
    }

    public void InitializeActorComponents()
    {
        for (var i = 0; i < m_ActorComponentList.Count; i++)
        {
            m_ActorComponentList[i].Initialize();
        }
    }

    public void UnInitializeActorComponents()
    {
        for (var i = 0; i < m_ActorComponentList.Count; i++)
        {
            m_ActorComponentList[i].UnInitialize();
        }
    }

    public void RegisterComponentEvent<T>(Action<T> action)
        where T : IActorComponentEvent =>
        m_ActorComponentEventRouter.Register(action);

    public void UnRegisterComponentEvent<T>(Action<T> action)
        where T : IActorComponentEvent =>
        m_ActorComponentEventRouter.UnRegister(action);

    /// <summary>Drops all that a component has registered for.</summary>
    public void RemoveHander(object target) => m_ActorComponentEventRouter.RemoveHander(target);

    /// <summary>Reaches the handlers of exactly this class of event before it returns.</summary>
    public void SendActorComponentEvent<T>(T evt)
        where T : IActorComponentEvent =>
        m_ActorComponentEventRouter.Send(evt);

    private void Update(ActorComponent component)
    {
        var interval = component.m_LowFreqDeltaTime;
        if (interval <= 0 || m_IsHero)
        {
            component.Update(Clock.Delta);
            return;
        }
        var passed = component.m_LowFreqCurrentTime + Clock.Delta;
        component.m_LowFreqCurrentTime = passed;
        if (passed > interval)
        {
            component.Update(passed);
            component.m_LowFreqCurrentTime = passed % interval;
        }
    }
}
