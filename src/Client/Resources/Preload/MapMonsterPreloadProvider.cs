using tools.MapData;
using static Client.PreloadCollector;

namespace Client;

/// <summary>The monsters of a map and the effects of their skills.</summary>
public sealed class MapMonsterPreloadProvider : PreloadProvider
{
    private ReqMap? m_reqMap;

    /// <summary>The map to be entered; none for maps whose monsters come from the server.</summary>
    public void SetReqMap(ReqMap? m) => m_reqMap = m;

    [Pending]
    public override void Collect(PreloadResourceCollector c, PreloadContext ctx) { }
}
