namespace Client;

public static partial class TarvoTools
{
    /// <summary>Shaders that come as assets, by name. The engine brings its own, so only updates add any.</summary>
    public static readonly Dictionary<string, string> m_shaderDic = [];
}
