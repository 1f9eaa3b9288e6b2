namespace Client;

/// <summary>Lets a figure appear.</summary>
public sealed class FadeIn : FigureFade
{
    private Action? OnFadeIn;
    private string m_shader = "";

    /// <summary>Begins; the figure gets the named shader at the end.</summary>
    public void Init(Action? OnFadeInEnd, string shader)
    {
        (OnFadeIn, m_shader) = (OnFadeInEnd, shader);
        Begin(0);
    }

    protected override void OnFrame()
    {
        if (m_needUpdate && Alpha <= 1)
        {
            Alpha += Clock.Delta / Seconds;
        }
        else if (m_needUpdate)
        {
            (m_needUpdate, Alpha) = (false, 1);
            m_material?.Shader = TarvoTools.FindShader(m_shader);
            OnFadeIn?.Invoke();
        }
    }
}
