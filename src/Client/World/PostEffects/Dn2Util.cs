namespace Client;

/// <summary>How effects find their shaders.</summary>
public static class Dn2Util
{
    /// <summary>Gives the shader that stands for a name.</summary>
    public static Func<string, string>? m_getShaderCb;

    /// <summary>None when the engine has no such shader.</summary>
    public static string? FindShader(string name) => (m_getShaderCb?.Invoke(name) ?? name) is var shader && Shaders.Has(shader) ? shader : null;
}
