namespace Client;

/// <summary>Shows an artifact in a window. Models and effects that were shown once are kept, and found again by name.</summary>
public sealed class Artifact3DView : Tarvo3DView
{
    private string m_path = "";

    public void InitArtifact(string artifactName, Node? rotationTrans, RessType ressType, WindowRoot windowRoot, string rootName, string effectName, string ballEffectName) =>
        InitArtifact(artifactName, rotationTrans, Vector3.One, ressType, windowRoot, rootName, effectName, ballEffectName);

    public void InitArtifact(
        string artifactName, Node? rotationTrans, Vector3 scale, RessType ressType, WindowRoot windowRoot, string rootName, string effectName, string ballEffectName)
    {
        if (rotationTrans == null)
        {
            return;
        }
        var picture = TarvoUITools.GetTrans(rotationTrans, "artifactTexture");
        (m_path, m_window, m_texture, m_rotationTrans) = (artifactName, windowRoot, picture?.GetOrAdd<TextureView>(), rotationTrans);
        if (m_rootTrans == null && Make(RessType.RT_UIItem, rootName) is { } stage)
        {
            (m_rootTrans = stage).SetParent(rotationTrans, false);
            (rotationTrans.LocalPosition, rotationTrans.LocalScale) = (default, Vector3.One);
        }
        if (m_rootTrans?.FindDeep("artifactModelRoot") is not { } spot
            || ShowOnly(spot, m_path, ressType, QualitySys.Instance.ModifyUIResourcePathByQualitySet(QualityType.UIQuality, ressType, m_path, true)) is not { } model)
        {
            return;
        }
        model.SetLocal(default, Quaternion.Identity, scale);
        m_modelTrans = model;
        m_camera ??= m_rootTrans.FindDeep("artifactModelCamera")?.Get<Camera>();
        var drag = rotationTrans.GetOrAdd<CDragRotate>();
        drag.Enabled = true;
        if (WindowCamera != null)
        {
            drag.Init(model, WindowCamera, false, Sex.None, false, picture, "");
        }
        foreach (var (place, effect) in ((string, string)[])[("effect", effectName), ("ball_effect", ballEffectName)])
        {
            ShowOnly(model.Find(place) ?? new Node(place, model), effect, RessType.RT_SkillItem, effect);
        }
        WindowRoot.SetLayer(m_rootTrans, windowRoot.Node.Layer);
        InitCameraTexture(true);
    }

    private static Node? Make(RessType kind, string path) => ResourceMgr.GetInstantiateAsset(kind, path) as Node;

    /// <summary>Shows one child, which is made if it is missing, and hides the others.</summary>
    private static Node? ShowOnly(Node parent, string name, RessType kind, string path)
    {
        var shown = string.IsNullOrEmpty(name) ? null : parent.Find(name) ?? Make(kind, path);
        shown?.Name = name;
        shown?.SetParent(parent, false);
        foreach (var child in parent.Children)
        {
            child.SetActive(child == shown);
        }
        return shown;
    }
}
