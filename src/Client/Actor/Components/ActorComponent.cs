namespace Client;

/// <summary>
/// One side of an actor: its looks, its state, its attributes. Components find each other by type and talk through the actor's events;
/// register handlers in <see cref="Initialize"/> and remove them in <see cref="UnInitialize"/>. Actors are reused: what belongs to one life
/// is set in <see cref="InitData"/>.
/// </summary>
public abstract class ActorComponent
{
    private BaseSceneActor m_OwnerActor = null!;

    public enum UpdateType
    {
        Normal = 0,

        /// <summary>Only while the model is there and shown.</summary>
        Visiable = 1,
        NoUpdate = 2,
    }

    public abstract UpdateType m_UpdateType { get; }

    /// <summary>Seconds between updates for actors other than the hero; every frame when it is not above 0.</summary>
    public virtual float m_LowFreqDeltaTime => -1;

    /// <summary>Seconds since the last slow update.</summary>
    internal float m_LowFreqCurrentTime { get; set; }

    public virtual void SetBaseOwner(BaseSceneActor actor) => m_OwnerActor = actor;

    public BaseSceneActor GetBaseOwner() => m_OwnerActor;

    /// <summary>The actor starts a life; all its components are there.</summary>
    public virtual void Initialize() { }

    /// <summary>The life is over.</summary>
    public virtual void UnInitialize() { }

    /// <summary>Takes what describes the actor: a <see cref="CreatePlayerParam"/> or a <see cref="CreateMonsterParam"/>.</summary>
    public virtual void InitData(object data1) { }

    public virtual void Update(float deltaTime) { }

    /// <summary>The model has come.</summary>
    public virtual void OnActorInst(BaseSceneActor actor) { }

    /// <summary>The model goes.</summary>
    public virtual void OnActorUnInst(BaseSceneActor actor) { }

    public virtual void OnActorInSight(BaseSceneActor actor) { }

    public virtual void OnActorOutSight(BaseSceneActor actor) { }

    public virtual void OnActorDestory(BaseSceneActor actor) { }

    public void SendActorComponentEvent<T>(T componentEvent)
        where T : IActorComponentEvent =>
        m_OwnerActor.SendActorComponentEvent(componentEvent);

    public T? GetActorComponent<T>()
        where T : class =>
        m_OwnerActor.GetActorComponent<T>();
}
