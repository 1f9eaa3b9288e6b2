namespace Client;

/// <summary>Shows a weapon in a window as it grows, on the stage of the artifacts.</summary>
[ScriptVisible]
public sealed class WeaponStar3DPreview : Tarvo3DView
{
    private string m_path = "";

    public static WeaponStar3DPreview AddTo(Node trans) => trans.GetOrAdd<WeaponStar3DPreview>();

    public void InitHolyWeapon(string modelName, WindowRoot windowRoot, Node? textureTrans, Node? rotationTrans, Vector3 offset, Vector3 rotate, float scale) =>
        InitWeapon(modelName, windowRoot, textureTrans, rotationTrans, scale, offset, rotate, "artifactprefabroot", RessType.RT_Weanpon, false);

    /// <param name="scala">Has no effect, and neither has <paramref name="enablePostprocess"/>.</param>
    public void InitWeapon(string weaponPath, WindowRoot windowRoot, Node? textureTrans, Node? rotationTrans, float scala, Vector3 offset, Vector3 rotate,
        string rootName, RessType ressType, bool enablePostprocess)
    {
        (m_window, m_texture, m_path) = (windowRoot, textureTrans?.GetOrAdd<TextureView>(), weaponPath);
        if (rotationTrans != null)
        {
            m_rotationTrans = rotationTrans;
            if (m_rootTrans == null)
            {
                m_rootTrans = Make(RessType.RT_UIItem, rootName);
                m_rootTrans?.SetParent(rotationTrans, false);
            }
            rotationTrans.LocalScale = Vector3.One;
            rotationTrans.Get<CDragRotate>()?.Enabled = false;
        }
        if (m_rootTrans?.FindDeep("artifactModelRoot") is not { } spot || (spot.Find(weaponPath) ?? Make(ressType, weaponPath)) is not { } model)
        {
            return;
        }
        foreach (var old in spot.Children.Where(child => child != model).ToArray())
        {
            old.Destroy();
        }
        (m_modelTrans, model.Name) = (model, weaponPath);
        model.SetActive(true);
        m_camera ??= m_rootTrans.FindDeep("artifactModelCamera")?.Get<Camera>();
        model.SetParent(spot, false);
        model.SetLocal(offset, Geometry.Rotation(rotate), Vector3.One);
        WindowRoot.SetLayer(m_rootTrans, windowRoot.Node.Layer);
        m_rootTrans.LocalScale = new((windowRoot.Node.GetAbove<UiRoot>()?.activeHeight ?? TarvoWindowMgr.Instance!.GetScreenHeight()) / 2);
        InitCameraTexture(true);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        m_path = "";
    }

    private static Node? Make(RessType kind, string name) =>
        ResourceMgr.GetInstantiateAsset(kind, name, RessStorgeType.RST_Never, overrideUseableFunc: _ => false) as Node;
}
