namespace Client;

/// <summary>Draws the shadow of the model on a window's stage.</summary>
public sealed class UIShadowRender : ShadowPicture
{
    public string? m_Shader;

    protected override void OnStart()
    {
        Begin(512);
        if ((m_Shader ??= Dn2Util.FindShader(MaskShader)) != null)
        {
            Node.Get<Camera>()?.ReplacementShader = m_Shader!;
        }
    }
}
