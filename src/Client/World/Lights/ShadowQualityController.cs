namespace Client;

/// <summary>Switches the hero's true shadow: it is on where the quality asks for one and the sun doesn't draw it already.</summary>
public sealed class ShadowQualityController : Component
{
    public const string NodeName = "ShadowRenderCameraSetup";

    public Camera? m_ShadowCamera
    {
        get
        {
            field ??= Node.Get<Camera>();
            field?.LayerMask = 1 << LayerConstants.SafeArea;
            return field;
        }
    }

    public void ReloadShadow()
    {
        if (Node.Find("ShadowProjector") is not { } projector)
        {
            return;
        }
        var isOn = QualitySys.Instance.GetShadowCondition() == ShadowCondition.RealTimeShadow && !Graphics.FigureShadows;
        m_ShadowCamera?.Enabled = isOn;
        Node.Get<ShadowRender>()?.Enabled = isOn;
        Node.Get<FollowPlayerOffset>()?.Enabled = isOn;
        projector.SetActive(isOn);
        Node.Find("ShadowReceiver")?.SetActive(isOn);
    }

    protected override void OnStart() => ReloadShadow();
}
