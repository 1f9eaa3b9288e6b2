using static Client.PreloadCollector;

namespace Client;

/// <summary>Knows some of what a scene will need.</summary>
public abstract class PreloadProvider
{
    public abstract void Collect(PreloadResourceCollector c, PreloadContext ctx);

    /// <summary>Takes part when a map is entered.</summary>
    public virtual bool IsEnable(PreloadContext ctx) => ctx.mapType != enPworldMapType.enPworldMapType_SinglePlot;

    /// <summary>Takes part when the game starts.</summary>
    public virtual bool CheckNeedLoadWhenGameStart() => false;
}
