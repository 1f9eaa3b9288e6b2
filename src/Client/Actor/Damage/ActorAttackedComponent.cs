namespace Client;

/// <summary>Takes hits: reckons, applies and reports their damage.</summary>
[Pending]
public sealed class ActorAttackedComponent : SceneActorComponent
{
    public override UpdateType m_UpdateType => UpdateType.NoUpdate;

    /// <summary>A hit has met the actor; it is reckoned in his next frame.</summary>
    public void PushHurt(CAttackedInfo attInfo) => SendActorComponentEvent(new HitEvent(false, 0, false, attInfo.m_attacker?.GetOwner()));
}
