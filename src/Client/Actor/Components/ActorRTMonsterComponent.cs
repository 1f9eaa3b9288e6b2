namespace Client;

/// <summary>A monster of an open map, driven by the server.</summary>
[Pending]
public sealed class ActorRTMonsterComponent : SceneActorComponent
{
    public override UpdateType m_UpdateType => UpdateType.NoUpdate;

    public RTObjectMainMgr.RTObjectType m_rtType { get; set; } = RTObjectMainMgr.RTObjectType.Monster;
}
