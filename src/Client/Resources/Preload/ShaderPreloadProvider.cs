using static Client.PreloadCollector;

namespace Client;

/// <summary>Every shader that was ever looked up by name.</summary>
public sealed class ShaderPreloadProvider : PreloadProvider
{
    public override bool CheckNeedLoadWhenGameStart() => true;

    public override void Collect(PreloadResourceCollector c, PreloadContext ctx)
    {
        foreach (var path in TarvoTools.m_shaderDic.Values)
        {
            c.Collect2PreLoad(path, CacheType.Permanent, false);
        }
    }
}
