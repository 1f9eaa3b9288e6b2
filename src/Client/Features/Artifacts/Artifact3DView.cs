/*
 * Keeps one stage with a camera and a spot under which the models hang, and changes artifacts by
 * showing one child of that spot and hiding the others. InitArtifact runs the whole path: it
 * builds the stage if there is none, finds or makes the model, hides the effects left on it, shows
 * the wanted ones through InitFx and sets up the camera's picture last. Stage, models and effects
 * come from Make, whose null result each caller has to handle.
 */
namespace Client;

/// <summary>Shows an artifact in a window. Models and effects that were shown once are kept, and found again by name.</summary>
[ScriptVisible]
public sealed class Artifact3DView : Tarvo3DView
{
    private const string EffectPrefix = "fx_";

    private string m_path = "";

    public void InitArtifact(string artifactName, Node? rotationTrans, RessType ressType, WindowRoot windowRoot, string rootName, string effectName,
        string ballEffectName) =>
        InitArtifact(artifactName, rotationTrans, Vector3.One, ressType, windowRoot, rootName, effectName, ballEffectName);

    public void InitArtifact(
        string artifactName, Node? rotationTrans, Vector3 scale, RessType ressType, WindowRoot windowRoot, string rootName, string effectName,
        string ballEffectName)
    {
        if (rotationTrans == null)
        {
            return;
        }
        var picture = TarvoUITools.GetTrans(rotationTrans, "artifactTexture");
        m_path = artifactName;
        m_window = windowRoot;
        m_texture = picture?.GetOrAdd<TextureView>();
        m_rotationTrans = rotationTrans;
        if (m_rootTrans == null && Make(RessType.RT_UIItem, rootName) is { } stage)
        {
            (m_rootTrans = stage).SetParent(rotationTrans, false);
            (rotationTrans.LocalPosition, rotationTrans.LocalScale) = (default, Vector3.One);
        }
        // Looks for a kept model under the plain name first and loads one, by its quality-adjusted
        // path, only if that fails. Without a spot or a model the method ends here, and the model
        // shown before stays visible.
        if (m_rootTrans?.FindDeep("artifactModelRoot") is not { } spot
            || (spot.Find(m_path) ?? Make(ressType,
                QualitySys.Instance.ModifyUIResourcePathByQualitySet(QualityType.UIQuality, ressType, m_path, true))) is not { } model)
        {
            return;
        }
        var drag = rotationTrans.GetOrAdd<CDragRotate>();
        drag.Enabled = true;
        if (WindowCamera != null)
        {
            drag.Init(model, WindowCamera, false, Sex.None, false, picture, "");
        }
        // The node must bear the plain name, not that of the loaded asset, or the search above
        // would miss it next time and load a second copy.
        model.Name = m_path;
        model.SetParent(spot, false);
        foreach (var child in spot.Children)
        {
            child.SetActive(child == model);
        }
        foreach (var part in model.GetAllBelow<MeshRenderer>(withInactive: true).Where(part => part.Node.Tag == nameof(ShaderController)))
        {
            part.Node.GetOrAdd<ShaderController>();
        }

        // The stage is laid out for this.
        model.SetLocal(Vector3.One, Quaternion.Identity, scale);
        m_modelTrans = model;
        m_camera ??= m_rootTrans.FindDeep("artifactModelCamera")?.Get<Camera>();
        // A kept model still carries the effects of its last showing, so they are hidden before
        // the wanted ones are switched on again.
        ClearFX(model);
        foreach (var effect in ((string[])[effectName, ballEffectName]).Where(name => !string.IsNullOrEmpty(name)))
        {
            InitFx(model, effect, RessType.RT_SkillItem)?.SetParent(model, false);
            model.Find(effect)?.LocalPosition = default;
        }
        WindowRoot.SetLayer(m_rootTrans, windowRoot.Node.Layer);
        // Scales the stage evenly to half the screen height: 720 gives 360 on each axis.
        m_rootTrans.LocalScale = new(TarvoWindowMgr.Instance!.GetScreenHeight() / 2);
        InitCameraTexture(true);
    }

    /// <summary>Hides the effects of what was shown before.</summary>
    public void ClearFX(Node parent)
    {
        foreach (var child in parent.Children.Where(child => child.Name.StartsWith(EffectPrefix, StringComparison.Ordinal)))
        {
            child.SetActive(false);
        }
    }

    /// <summary>
    /// Finds the effect under the parent or makes it, then resets its place and shows it. A new one
    /// is not attached here; the caller must do that, or the next search by name won't find it.
    /// </summary>
    public Node? InitFx(Node parent, string effectName, RessType resourceType)
    {
        var effect = parent.Find(effectName) ?? Make(resourceType, effectName);
        effect?.Name = effectName;
        effect?.SetActive(true);
        effect?.SetLocal(Vector3.One, Quaternion.Identity, Vector3.One);
        return effect;
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        m_path = "";
    }

    private static Node? Make(RessType kind, string path) => ResourceMgr.GetInstantiateAsset(kind, path, RessStorgeType.RST_Never) as Node;
}
