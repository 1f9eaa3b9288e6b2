namespace Client;

/// <summary>Only the fighters are seen. Its end is the end of the peerless skill.</summary>
public sealed class SceneDisappear(ResSkillSceneDisappear row, int priority) : BaseEffectInfo(row.StartTime, row.EndTime, priority)
{
    public readonly int m_SceneDistype = row.Type;

    public override int m_type => 10;
}
