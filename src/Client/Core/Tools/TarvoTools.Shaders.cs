namespace Client;

public static partial class TarvoTools
{
    /// <summary>Shaders that come as assets, by name. The engine brings its own, so only updates add any.</summary>
    public static readonly Dictionary<string, string> m_shaderDic = [];

    /// <summary>The shader to use for a name: the one that an update brought for it, or the engine's own.</summary>
    public static string FindShader(string shaderName)
    {
        if (m_shaderDic.Count == 0)
        {
            var path = GetJsonTablePath("shader");
            foreach (var row in ParseJson(Files.Read(path), path)?["shaders"]?.AsArray() ?? [])
            {
                if (TryGetJsonString(row, "name", out var name) && TryGetJsonString(row, "path", out var shader))
                {
                    m_shaderDic.TryAdd(name, shader);
                }
            }
        }
        return m_shaderDic.GetValueOrDefault(shaderName, shaderName);
    }
}
