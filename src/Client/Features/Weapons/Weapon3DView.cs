namespace Client;

/// <summary>Shows a weapon on its own in a window.</summary>
[ScriptVisible]
public sealed class Weapon3DView : Tarvo3DView
{
    private const string StageCamera = "cardModelCamera";

    /// <summary>The model that is shown.</summary>
    public string m_path { get; private set; } = "";

    public static Weapon3DView AddTo(Node trans) => trans.GetOrAdd<Weapon3DView>();

    public void InitHolyWeapon(string modelName, WindowRoot windowRoot, Node? textureTrans, Node? rotationTrans, float scale) =>
        InitWeapon(modelName, windowRoot, textureTrans, rotationTrans, scale, default, default, "weaponRoot", RessType.RT_Weanpon, false);

    public void InitWeapon(string weaponPath, WindowRoot windowRoot, Node? textureTrans, Node? rotationTrans, float scala, Vector3 offset, Vector3 rotate,
        string rootName, RessType ressType, bool enablePostprocess)
    {
        var name = ResourceAccessLimitSys.Instance.GetAccessablePetPrefabName(weaponPath, ref ressType, out var isThere);
        if (!isThere)
        {
            ResourceAccessLimitSys.Instance.TipGeneralCannotAccess();
        }
        (m_window, m_texture, m_path) = (windowRoot, textureTrans?.GetOrAdd<TextureView>(), name);
        if (rotationTrans != null)
        {
            m_rotationTrans = rotationTrans;
            if (m_rootTrans == null)
            {
                m_rootTrans = Make(RessType.RT_UIItem, rootName);
                m_rootTrans?.SetParent(rotationTrans, false);
            }
            (rotationTrans.LocalPosition, rotationTrans.LocalScale) = (default, Vector3.One);
        }
        var variant = QualitySys.Instance.ModifyUIResourcePathByQualitySet(QualityType.UIQuality, ressType, name, true);
        if (Make(ressType, variant) is not { } model)
        {
            Log.Error("monsterModel is null , modifyResName : = " + variant);
            return;
        }
        TarvoUITools.InitMonsterAnimator(model, name, PlayerAnimatorType.All);
        if (model.Get<Animator>() is { } animator)
        {
            (animator.Culling, animator.RootMotion) = (AnimatorCulling.Always, false);
        }
        model.FindDeep("MeshRenderer")?.GetOrAdd<ShaderController>();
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
        foreach (var part in model.Children)
        {
            part.GetOrAdd<ShaderController>();
        }
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        m_path = "";
    }

    /// <summary>Never one that another stage has hidden.</summary>
    private static Node? Make(RessType kind, string name) => ResourceMgr.GetInstantiateAsset(kind, name, RessStorgeType.RST_Never, overrideUseableFunc: _ => false) as Node;
}
