namespace Client;

/// <summary>Blurs the whole picture behind large windows; it comes and goes in a fifth of a second.</summary>
[Postprocess(typeof(BlurPostprocess), false)]
public sealed class BlurPostprocess : BlurringPostprocess
{
    private const float Done = 2, Speed = 5;

    public Settings m_Settings = DefaultSettings;

    /// <summary>0 to 1 while it comes or goes; 2 at rest.</summary>
    public float m_Process = Done;

    private bool m_IsForward = true;

    public static Settings DefaultSettings => new() { m_Downsample = 2, m_BlurSize = 1, m_BlurIterations = 2 };

    public string? BlurShader => m_Settings.m_BlurShader ??= Dn2Util.FindShader("Hidden/MobileBlur");

    /// <summary>Begins to come (true) or to go; when it has gone it is off.</summary>
    public bool ForwardPlay { set => (m_IsForward, m_Process) = (value, 0); }

    public void ShowFully() => (m_Process, m_Settings.m_Downsample, m_Settings.m_BlurSize) = (Done, 2, 1);

    public override void Reset() => m_Settings = DefaultSettings;

    public override void Update()
    {
        if (m_Process >= Done)
        {
            return;
        }
        if ((m_Process += Clock.Delta * Speed) >= 1)
        {
            ShowFully();
            IsEnabled &= m_IsForward;
        }
        m_Settings.m_BlurSize = m_IsForward ? Geometry.Lerp(0, 1, m_Process) : Geometry.Lerp(1, 0, m_Process);
    }

    public override void Render(Camera camera, RenderTexture source, RenderTexture? destination)
    {
        Blur(source, m_Settings.m_Downsample, m_Settings.m_BlurType, m_Settings.m_BlurSize, m_Settings.m_BlurIterations);
        Graphics.Copy(m_RenderTexture, destination);
    }

    protected override bool OnInit() => (m_BlurMaterial = CheckShaderAndCreateMaterial(BlurShader, m_BlurMaterial)) != null;

    public struct Settings
    {
        /// <summary>How often the picture is halved first.</summary>
        public int m_Downsample;
        public BlurType m_BlurType;
        public float m_BlurSize;
        public int m_BlurIterations;
        public string? m_BlurShader;
    }
}
