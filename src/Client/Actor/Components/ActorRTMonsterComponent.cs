namespace Client;

/// <summary>A monster of an open map or of a story.</summary>
public sealed class ActorRTMonsterComponent : ActorRTObjectComponent
{
    public ActorRTMonsterComponent() => m_rtType = RTObjectMainMgr.RTObjectType.Monster;
}
