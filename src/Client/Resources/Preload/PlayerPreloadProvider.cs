using static Client.PreloadCollector;

namespace Client;

/// <summary>The hero's figure, weapons and the effects of his skills.</summary>
public sealed class PlayerPreloadProvider : PreloadProvider
{
    [Pending]
    public override void Collect(PreloadResourceCollector c, PreloadContext ctx) { }
}
