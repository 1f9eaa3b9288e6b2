/*
 * Puts a weapon model on a stage within a window, under a root node that can be turned.
 * InitHolyWeapon is a shortcut to InitWeapon with fixed settings. InitWeapon settles which model
 * may be used, prepares the root and then lets Stage build the model.
 */
namespace Client;

/// <summary>Shows a weapon on its own in a window.</summary>
[ScriptVisible]
public sealed class Weapon3DView : Piece3DView
{
    public static Weapon3DView AddTo(Node trans) => trans.GetOrAdd<Weapon3DView>();

    public void InitHolyWeapon(string modelName, WindowRoot windowRoot, Node? textureTrans, Node? rotationTrans, float scale) =>
        InitWeapon(modelName, windowRoot, textureTrans, rotationTrans, scale, default, default, "weaponRoot", RessType.RT_Weanpon, false);

    public void InitWeapon(string weaponPath, WindowRoot windowRoot, Node? textureTrans, Node? rotationTrans, float scala, Vector3 offset, Vector3 rotate,
        string rootName, RessType ressType, bool enablePostprocess)
    {
        // The call may change ressType through the ref, and the name it returns replaces
        // weaponPath from here on. If the model is not there, a tip is shown and the work goes on
        // with that name.
        var name = ResourceAccessLimitSys.Instance.GetAccessablePetPrefabName(weaponPath, ref ressType, out var isThere);
        if (!isThere)
        {
            ResourceAccessLimitSys.Instance.TipGeneralCannotAccess();
        }
        (m_window, m_texture, m_path) = (windowRoot, textureTrans?.GetOrAdd<TextureView>(), name);
        if (rotationTrans != null)
        {
            m_rotationTrans = rotationTrans;
            // The root is made once and reused, so a different rootName in a later call has no
            // effect.
            if (m_rootTrans == null)
            {
                m_rootTrans = Make(RessType.RT_UIItem, rootName);
                m_rootTrans?.SetParent(rotationTrans, false);
            }
            (rotationTrans.LocalPosition, rotationTrans.LocalScale) = (default, Vector3.One);
        }
        if (Stage(ressType, name, "MeshRenderer", scala, offset, rotate, enablePostprocess) is not { } model)
        {
            return;
        }
        foreach (var part in model.Children)
        {
            part.GetOrAdd<ShaderController>();
        }
    }
}
