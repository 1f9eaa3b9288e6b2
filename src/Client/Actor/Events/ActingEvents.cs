namespace Client;

// What an actor is told to do, and what comes of it.

/// <summary>Asks the state machine for a state. Use <see cref="SceneActor.SendStateEvent"/>.</summary>
public record struct ActorComponentToStateEvent(IStateEvent m_stateEvent) : IActorComponentEvent;

/// <summary>Actors stand still while the game is paused.</summary>
public record struct ActorPauseEvent(bool m_isPause) : IActorComponentEvent;

/// <summary>A touch or click on the model.</summary>
public record struct ActorClickEvent : IActorComponentEvent;

/// <summary>An NPC is the goal of the way or has been reached.</summary>
public record struct NPCSelectedEvent(bool m_Selected) : IActorComponentEvent;

/// <summary>How a walk to a destination ended.</summary>
public record struct ActorNavResultEvent(bool navResult, bool hasNav) : IActorComponentEvent;

/// <summary>Shows, points or removes the arrow that guides the hero.</summary>
public record struct ArrowEvent(bool m_DestroyArrow, PointType m_CurrentDesType, Vector3 m_DesPos) : IActorComponentEvent;

/// <summary>The hero casts a teleport; without a callback, a running one is called off.</summary>
public record struct PlayerTeleportEvent(Action<bool>? teleportFinishCallback) : IActorComponentEvent
{
    /// <summary>Nobody travels while he reads a window that he has opened meanwhile.</summary>
    public bool WaitsForReader { get; init; }
}

/// <summary>Mounts, or dismounts without a mount.</summary>
public record struct ChangeMountEvent(viewModelMount? newMount, bool playFx, bool updateFollower) : IActorComponentEvent;

public record struct SightseeingAccelerateEvent : IActorComponentEvent;

/// <summary>Switches the actor's own will on or off.</summary>
public record struct ActorAIEvent(bool enableAI) : IActorComponentEvent;

public record struct ActorAIGiveUpTargetEvent : IActorComponentEvent;

/// <summary>A general enters the fight at the hero's side.</summary>
public record struct ActorFollowerEvent(int m_type, CCardSys.CCard? m_currentCard, SceneActor? m_sceneActor, float m_lifeTime) : IActorComponentEvent;

public record struct DestoryFollowerEvent : IActorComponentEvent;

/// <summary>A skill has summoned a monster.</summary>
public record struct CallMonsterEvent(SceneActor m_callActor, CallEnemy m_callEnemy) : IActorComponentEvent;

public record struct UpdateCollectionStateEvent(ActorCollectionState state) : IActorComponentEvent;

public record struct ActorUpdateGuildEvent(string m_StrGuildName, int m_GuildID) : IActorComponentEvent;
