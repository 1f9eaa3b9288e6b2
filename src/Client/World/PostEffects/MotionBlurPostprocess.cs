/*
 * Runs a radial blur in steps: SetBlurState starts or releases it, Update moves m_BlurDist each
 * frame, and Render hands that distance to the material. The types enhance and all hold at the
 * peak until another call changes the type, while vary falls by itself. Once the distance has
 * fallen below zero, Update switches the effect off, which also frees the kept texture through
 * OnDisabled.
 */
namespace Client;

/// <summary>Smears the picture away from its middle for a moment, and switches itself off.</summary>
[Postprocess(typeof(MotionBlurPostprocess), false)]
public sealed class MotionBlurPostprocess : PostprocessBase
{
    public Settings m_Settings = DefaultSettings;

    private bool m_IsRadialBlur;
    private bool m_IsIncreasing = true;
    private RenderTexture? m_AccumTexture;
    private RadialBlurType m_RadialBlurType = RadialBlurType.vary;
    private Material? m_MotionBlurMaterial;

    public static Settings DefaultSettings => new() { m_Strength = 6, m_MaxBlurDist = 1 };

    public string? MotionBlurShader => m_Settings.m_MotionBlurShader ??= Dn2Util.FindShader("Tarvo/ImageEffects/RadialBlur");

    public float m_BlurDist { get; private set; }

    public void SetBlurState(RadialBlurType radialBlurType, float maxBlurDist, float durationTime, float strength)
    {
        // Only vary is turned away by a running or held enhance; reduce, all and another enhance
        // go through.
        if (radialBlurType == RadialBlurType.vary && m_RadialBlurType == RadialBlurType.enhance)
        {
            return;
        }
        // For reduce only the type changes, so a blur that is still growing reaches its peak first
        // and then falls. The others start again from 0, with half of durationTime for the rise
        // and half for the fall.
        if ((m_RadialBlurType = radialBlurType) != RadialBlurType.reduce)
        {
            IsEnabled = true;
            m_BlurDist = 0;
            m_IsRadialBlur = true;
            m_IsIncreasing = true;
            (m_Settings.m_DurationTime, m_Settings.m_MaxBlurDist, m_Settings.m_Strength) = (durationTime * 0.5f, maxBlurDist, strength);
        }
    }

    public override void Reset() => m_Settings = DefaultSettings;

    public override void Update()
    {
        if (!m_IsRadialBlur)
        {
            return;
        }
        var most = m_Settings.m_MaxBlurDist;
        // With a peak of 1, m_DurationTime 0.5 and a frame of 0.1 seconds the step is 0.2. Without
        // a duration one step is the whole way.
        var step = m_Settings.m_DurationTime > 0 ? Clock.Delta / m_Settings.m_DurationTime * most : most;
        if (m_IsIncreasing)
        {
            // The test comes before the step, so the distance may end slightly above the peak, and
            // the frame that finds it there only turns the direction.
            m_BlurDist += (m_IsIncreasing = m_BlurDist < most) ? step : 0;
        }
        else if (m_RadialBlurType is RadialBlurType.reduce or RadialBlurType.vary && ((m_BlurDist -= step) < 0 || most <= 0))
        {
            // Only reduce and vary get here; for the other types the condition stops before the
            // subtraction. A peak of 0 makes the step 0, which would never bring the distance
            // below zero, hence the separate test for it.
            m_IsRadialBlur = false;
            IsEnabled = false;
            m_IsIncreasing = true;
            m_BlurDist = 0;
        }
    }

    public override void Render(Camera camera, RenderTexture source, RenderTexture? destination)
    {
        if (!m_IsRadialBlur)
        {
            Graphics.Copy(source, destination);
            return;
        }
        if (m_AccumTexture == null || m_AccumTexture.Width != source.Width || m_AccumTexture.Height != source.Height)
        {
            Free(ref m_AccumTexture);
            // A new texture is filled at once because the extra blur reads it before this frame is
            // drawn into it.
            Graphics.Copy(source, m_AccumTexture = new("radial blur", source.Width, source.Height, depthBits: 0));
        }
        if (m_Settings.m_ExtraBlur)
        {
            var small = Borrow(source.Width / 4, source.Height / 4);
            Graphics.Copy(m_AccumTexture, small);
            Graphics.Copy(small, m_AccumTexture);
            RenderTexture.Return(small);
        }
        m_MotionBlurMaterial!.SetFloat("_fSampleDist", m_BlurDist);
        m_MotionBlurMaterial.SetFloat("_fSampleStrength", m_Settings.m_Strength);
        Graphics.Copy(source, m_AccumTexture, m_MotionBlurMaterial);
        Graphics.Copy(m_AccumTexture, destination);
    }

    protected override bool OnInit() => (m_MotionBlurMaterial = CheckShaderAndCreateMaterial(MotionBlurShader, m_MotionBlurMaterial)) != null;

    protected override void OnDisabled() => Free(ref m_AccumTexture);

    protected override void OnDestroy()
    {
        m_MotionBlurMaterial?.DestroyNow();
        Free(ref m_AccumTexture);
    }

    public struct Settings
    {
        public float m_Strength;

        /// <summary>Seconds in which it grows, and again in which it goes.</summary>
        public float m_DurationTime;
        public float m_MaxBlurDist;
        public string? m_MotionBlurShader;
        public bool m_ExtraBlur;
    }
}
