/*
 * Moves an actor through its life and tells of each turn. A method sets the state or the sight
 * flag first and then calls components and listeners, so that they already find the new value.
 * When a model appears, components hear of it before the listeners of its arrival; when it goes,
 * the listeners come first. NotifyDestory runs the steps for leaving sight and losing the model
 * before it ends the life.
 */
namespace Client;

/// <summary>The turns of an actor's life, told to its components, to its own listeners and to those of the manager.</summary>
public partial class BaseSceneActor
{
    public readonly FastEvent<Action> ActorInSightEvent = new();
    public readonly FastEvent<Action> ActorOutSightEvent = new();
    public readonly FastEvent<Action> ActorInstEvent = new();
    public readonly FastEvent<Action> ActorUnInstEvent = new();
    public readonly FastEvent<Action> ActorCreateEvent = new();
    public readonly FastEvent<Action> ActorDestroyEvent = new();
    public readonly FastEvent<Action> BeforeActorChangePrefabEvent = new();
    public readonly FastEvent<Action> AfterActorChangePrefabEvent = new();

    public enum LifeState
    {
        Dying = -1,

        /// <summary>Destroyed, or waiting to be used.</summary>
        None = 0,
        Created = 1,

        /// <summary>Its model is there.</summary>
        Instantiated = 2,
    }

    public LifeState State { get; internal set; }

    public virtual void NotifyCreate()
    {
        State = LifeState.Created;
        ActorCreateEvent.Invoke();
        ActorManager.Instance.ActorCreateEvent.Invoke(this);
    }

    public virtual void NotifyInst()
    {
        State = LifeState.Instantiated;
        // Counted by index, as in the other loops here, because a component may add another while
        // it is being told; a foreach would throw then.
        for (var i = 0; i < m_ActorComponentList.Count; i++)
        {
            m_ActorComponentList[i].OnActorInst(this);
        }
        ActorInstEvent.Invoke();
        ActorManager.Instance.ActorInstEvent.Invoke(this);
    }

    public virtual void NotifyUnInst()
    {
        // Back to Created and not None: only the model goes, and the actor can get another.
        State = LifeState.Created;
        // Listeners hear only of a model that was there, whereas the components are told in any
        // case.
        if (m_ActorInstance != null)
        {
            ActorUnInstEvent.Invoke();
            ActorManager.Instance.ActorUnInstEvent.Invoke(this);
        }
        for (var i = 0; i < m_ActorComponentList.Count; i++)
        {
            m_ActorComponentList[i].OnActorUnInst(this);
        }
    }

    public virtual void NotifyInSight()
    {
        mIsInSight = true;
        // Without a model only the flag and the components learn of it. The model is switched on
        // before the event, so listeners find it shown.
        if (gameObject is { } model)
        {
            model.OwnActive = true;
            ActorInSightEvent.Invoke();
            ActorManager.Instance.ActorInSightEvent.Invoke(this);
        }
        for (var i = 0; i < m_ActorComponentList.Count; i++)
        {
            m_ActorComponentList[i].OnActorInSight(this);
        }
    }

    public virtual void NotifyOutSight()
    {
        mIsInSight = false;
        for (var i = 0; i < m_ActorComponentList.Count; i++)
        {
            m_ActorComponentList[i].OnActorOutSight(this);
        }
        if (gameObject is { } model)
        {
            ActorOutSightEvent.Invoke();
            ActorManager.Instance.ActorOutSightEvent.Invoke(this);
            // Switched off last, so that components and listeners can still work with a model that
            // is shown.
            model.OwnActive = false;
        }
    }

    public virtual void NotifyDestory()
    {
        // Called even when the actor was never in sight, so components must bear being told twice.
        NotifyOutSight();
        NotifyUnInst();
        // The object is reused, and the next creature must not take the old model for its own.
        m_LoadingPrefabID = 0;
        m_LoadedPrefabID = 0;
        ActorDestroyEvent.Invoke();
        for (var i = 0; i < m_ActorComponentList.Count; i++)
        {
            m_ActorComponentList[i].OnActorDestory(this);
        }
        // Must stay at the end, because NotifyUnInst has set the state to Created on the way.
        State = LifeState.None;
    }

    public void NotifyBeforeChangePrefab()
    {
        BeforeActorChangePrefabEvent.Invoke();
        ActorManager.Instance.BeforeActorChangePrefabEvent.Invoke(this);
    }

    public void NotifyAfterChangePrefab()
    {
        AfterActorChangePrefabEvent.Invoke();
        ActorManager.Instance.AfterActorChangePrefabEvent.Invoke(this);
    }
}
