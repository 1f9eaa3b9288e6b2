namespace Client;

/// <summary>Shows wings on their own in a window.</summary>
[ScriptVisible]
public sealed class Wing3DView : Tarvo3DView
{
    private const string StageCamera = "cardModelCamera";

    /// <summary>The model that was asked for last.</summary>
    public string m_path { get; private set; } = "";

    public static Wing3DView AddTo(Node trans) => trans.GetOrAdd<Wing3DView>();

    public void InitHolyWing(string wingPath, WindowRoot windowRoot, Node textureTrans, Node? rotationTrans, float scale) =>
        InitWing(wingPath, windowRoot, textureTrans, rotationTrans, scale, default, new(0, 100, 0), "wingRoot", RessType.RT_Wing, false);

    public void InitWing(string wingPath, WindowRoot windowRoot, Node textureTrans, Node? rotationTrans, float scala, Vector3 offset, Vector3 rotate,
        string rootName, RessType ressType, bool enablePostprocess)
    {
        (m_window, m_texture, m_path) = (windowRoot, textureTrans.GetOrAdd<TextureView>(), wingPath);
        m_rotationTrans = rotationTrans ?? m_rotationTrans;
        if (rotationTrans != null && m_rootTrans == null)
        {
            rotationTrans.Parent?.FindDeep(StageCamera)?.DestroyNow();
            m_rootTrans = Make(RessType.RT_Wing, rootName);
            m_rootTrans?.SetParent(rotationTrans, false);
            (rotationTrans.LocalPosition, rotationTrans.LocalScale) = (default, Vector3.One);
        }
        var name = QualitySys.Instance.ModifyUIResourcePathByQualitySet(QualityType.UIQuality, ressType, wingPath, true);
        if (Make(ressType, name) is not { } model)
        {
            Log.Error("monsterModel is null , modifyResName : = " + name);
            return;
        }
        TarvoUITools.InitMonsterAnimator(model, wingPath, PlayerAnimatorType.All);
        if (model.Get<Animator>() is { } animator)
        {
            (animator.Culling, animator.RootMotion) = (AnimatorCulling.Always, false);
        }
        model.FindDeep("wing_MeshRenderer")?.GetOrAdd<ShaderController>();
        model.FindDeep("plane")?.SetActive(false);
        if (m_rootTrans?.FindDeep("cardModelRoot") is not { } spot)
        {
            model.Destroy();
            return;
        }
        Array.ForEach([.. spot.Children], old => old.DestroyNow());
        (m_modelTrans, model.Name) = (model, "CarRealModle");
        model.SetActive(true);
        model.SetParent(spot, false);
        model.SetLocal(offset, Geometry.Rotation(rotate), new(scala));
        m_camera ??= m_rootTrans.FindDeep(StageCamera)?.Get<Camera>();
        WindowRoot.SetLayer(m_rootTrans, windowRoot.Node.Layer);
        InitCameraTexture(enablePostprocess);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        m_path = "";
    }

    /// <summary>Never one that another stage has hidden.</summary>
    private static Node? Make(RessType kind, string name) => ResourceMgr.GetInstantiateAsset(kind, name, RessStorgeType.RST_Never, overrideUseableFunc: _ => false) as Node;
}
