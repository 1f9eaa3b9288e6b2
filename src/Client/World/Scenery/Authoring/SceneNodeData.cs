namespace Client;

/// <summary>How far one group of the scenery is drawn at each quality.</summary>
[Stored]
public sealed class SceneNodeData(string nodeName, int hdistance, int mdistance, int ldistance)
{
    public const int MAX_DISTANCE = 240;

    public string m_nodename = nodeName;
    public int m_hDistance = hdistance, m_mDistance = mdistance, m_lDistance = ldistance;

    public SceneNodeData() : this("", MAX_DISTANCE, MAX_DISTANCE, MAX_DISTANCE) { }

    public int GetDistance(LODQuality quality) =>
        quality switch { LODQuality.High => m_hDistance, LODQuality.Mid => m_mDistance, LODQuality.Low => m_lDistance, _ => MAX_DISTANCE };
}
