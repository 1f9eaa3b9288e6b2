namespace Client;

/// <summary>
/// Shows a model in a window: it stands on a stage far from everything, whose camera draws into a picture as large as the screen, with its
/// middle at the picture's node. Derived views fill the fields and call <see cref="InitCameraTexture"/>.
/// </summary>
public class Tarvo3DView : Component
{
    /// <summary>The layer of what shadows on a stage fall on.</summary>
    public const int ShadowLayer = 23;

    private const int SlotWidth = 12000, WindowHeight = 8000;

    private static int s_shown;

    protected WindowRoot? m_window;
    protected Node? m_modelTrans;
    protected Camera? m_camera;
    protected TextureView? m_texture;
    protected RenderTexture? m_renderTexture;

    /// <summary>The stages, and the node that they hang on.</summary>
    protected Node? m_rootTrans, m_secondTrans, m_thirdTrans, m_rotationTrans;

    /// <summary>Keeps apart the stages of one window.</summary>
    protected int m_XOffset;

    private bool m_isProccessCamera;

    public Node? ModelTrans => m_modelTrans;

    public TextureView? UITexture { get => m_texture; set => m_texture = value; }

    protected Camera? WindowCamera => m_window?.m_cameraStruct?.m_camera;

    private int WindowMask => 1 << (m_window?.m_cameraStruct?.m_layer ?? LayerConstants.UI);

    /// <summary>Alone in its frame, a figure is as large as all others, unless it keeps its size in the world, and has no dark spot below it.</summary>
    protected static void PutOnStage(Node model, bool keepsSize = false)
    {
        model.FindDeep("plane")?.SetActive(false);
        if (!keepsSize && model.FindDeep("Root_node") is { } body)
        {
            (body.LocalPosition, body.LocalScale) = (body.LocalPosition / body.LocalScale, Vector3.One);
        }
    }

    public static bool Check4_3_Ratio() =>
        TarvoWindowMgr.Instance is { } windows && MathF.Abs(((float)windows.GetScreenWidth() / windows.GetScreenHeight()) - 1.3333334f) <= 0.002f;

    public void InitCameraTexture(bool enablePostprocess)
    {
        if (m_camera == null)
        {
            return;
        }
        Bind();
        Node.FindDeep("ShadowCamera")?.SetActive(false);
        m_camera.LayerMask = WindowMask;
        m_rootTrans?.LocalPosition = new(m_XOffset * SlotWidth, (int)(m_window?.m_currentWindowEnum ?? 0) * -WindowHeight, 0);
        if (m_camera.Node.Parent != Node)
        {
            m_camera.Node.SetParent(Node);
        }
        if (Check4_3_Ratio() && !m_isProccessCamera)
        {
            m_isProccessCamera = true;
            m_camera.FieldOfView += 5;
        }
    }

    /// <summary>Lets the model throw a shadow, on a stage that has the means.</summary>
    public void HandleShadow()
    {
        m_camera?.BackColor = new(18 / 255f, 18 / 255f, 18 / 255f, 0);
        m_camera?.LayerMask |= 1 << ShadowLayer;
        if (Node.FindDeep("ShadowCamera") is not { } rig)
        {
            return;
        }
        rig.SetActive(true);
        rig.GetOrAdd<UIShadowRender>();
        rig.Get<Camera>()?.LayerMask = WindowMask;
        rig.FindDeep("ShadowReceiver")?.Layer = ShadowLayer;
        rig.FindDeep("ShadowProjector")?.Get<Projector>()?.IgnoredLayers = ~(1 << ShadowLayer);
        if (m_camera != null && rig.Parent != m_camera.Node.Parent)
        {
            rig.SetParent(m_camera.Node.Parent);
        }
    }

    protected override void OnEnabled()
    {
        s_shown++;
        QualitySys.Instance.SetAmbientColor(Color.White);
        App.Resized += OnResized;
    }

    protected override void OnDisabled()
    {
        App.Resized -= OnResized;
        Release();
        if (--s_shown == 0)
        {
            QualitySys.Instance.RecoverAmbientColor();
        }
    }

    protected override void OnDestroyed() => Release();

    private void Bind()
    {
        var size = Vector2.Max(App.ScreenSize, Vector2.One);
        if (m_camera!.Target == null)
        {
            m_camera.Target = m_renderTexture ??= RenderTexture.Borrow((int)size.X, (int)size.Y, depthBits: 24);
            (m_camera.Clear, m_camera.BackColor, m_camera.Studio) = (CameraClear.Color, Color.Clear, true);
            m_camera.Node.SetActive(true);
        }
        if (m_texture == null)
        {
            return;
        }
        if (TarvoTools.FindShader("Unlit/Premultiplied Colored") is var shader && m_texture.Shader != shader)
        {
            m_texture.Shader = shader;
        }
        var height = Node.GetAbove<UiRoot>()?.activeHeight ?? m_texture.Height;
        (m_texture.Texture, m_texture.Height, m_texture.Width) = (m_renderTexture, height, (int)MathF.Round(size.X / size.Y * height));
    }

    private void Release()
    {
        if (m_renderTexture is null)
        {
            return;
        }
        m_camera?.Target = null;
        m_camera?.Node.SetActive(false);
        m_texture?.Texture = null;
        RenderTexture.Return(m_renderTexture);
        m_renderTexture = null;
    }

    private void OnResized()
    {
        if (m_renderTexture is not null && m_camera != null)
        {
            m_renderTexture.DestroyNow();
            Release();
            Bind();
        }
    }
}
