namespace Client;

/// <summary>A bubble that shows.</summary>
public sealed class ActorBubbleField(SceneActor actor, Node bubbleTrans)
{
    public readonly SceneActor m_SceneActor = actor;
    public readonly Node m_bubbleTrans = bubbleTrans;

    /// <summary>The seconds that are left.</summary>
    public float m_disappearTime;

    /// <summary>A button of the screen lies over it.</summary>
    internal bool IsCovered;

    /// <summary>Actors are reused: the bubble stays with the one who spoke.</summary>
    private readonly long _speaker = actor.m_SerialID;

    /// <summary>And players are heard only near by.</summary>
    public bool IsSpeakerThere => m_SceneActor is { m_IsActive: true, m_IsHide: false } && m_SceneActor.m_SerialID == _speaker
        && (m_SceneActor is not PlayerActor || m_SceneActor.m_DistHeroSq <= ActorBubbleComponent.Earshot * ActorBubbleComponent.Earshot);
}
