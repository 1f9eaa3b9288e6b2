namespace Client;

/// <summary>Shows what a camera sees in the picture on its node. Several of them may show the same camera.</summary>
public sealed class UITextureRendererImage : Component
{
    /// <summary>The images that show each camera; the first one's picture is shared.</summary>
    private static readonly Dictionary<Camera, List<UITextureRendererImage>> m_cameras = [];

    /// <summary>None for the main one.</summary>
    public Camera? m_curCamera;

    private TextureView? m_uiTexture;
    private Texture? m_oldTexture;

    /// <summary>The picture that was made for the camera; none when it had one of its own. One of its images keeps it.</summary>
    private RenderTexture? m_renderTexture;

    private bool m_isOnRender;

    public void StartRender()
    {
        m_uiTexture = Node.Get<TextureView>();
        m_curCamera ??= Camera.Main;
        if (m_curCamera == null || m_uiTexture == null)
        {
            return;
        }
        m_isOnRender = true;
        var size = m_curCamera.TargetSize;
        m_curCamera.Target ??= m_renderTexture = new("ui_camera", (int)size.X, (int)size.Y, depthBits: 16);
        if (!m_cameras.TryGetValue(m_curCamera, out var images))
        {
            m_cameras.Add(m_curCamera, images = []);
        }
        images.Add(this);
        m_oldTexture = m_uiTexture.Texture;
        m_uiTexture.Texture = m_curCamera.Target;
    }

    public void EndRedner()
    {
        m_isOnRender = false;
        if (m_uiTexture is { IsDestroyed: false })
        {
            m_uiTexture.Texture = m_oldTexture;
        }
        if (m_curCamera == null || !m_cameras.TryGetValue(m_curCamera, out var images))
        {
            return;
        }
        images.Remove(this);
        if (images.Count > 0)
        {
            images[0].m_renderTexture ??= m_renderTexture;
        }
        else
        {
            m_cameras.Remove(m_curCamera);
            if (m_renderTexture != null)
            {
                m_curCamera.Target = null;
                m_renderTexture.DestroyNow();
            }
        }
        m_renderTexture = null;
    }

    protected override void OnEnabled()
    {
        if (!m_isOnRender)
        {
            StartRender();
        }
    }

    protected override void OnDisabled()
    {
        if (m_isOnRender)
        {
            EndRedner();
        }
    }
}
