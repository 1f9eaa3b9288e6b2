namespace Client;

/// <summary>Shows wings on their own in a window.</summary>
[ScriptVisible]
public sealed class Wing3DView : Piece3DView
{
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
        Stage(ressType, wingPath, "wing_MeshRenderer", scala, offset, rotate, enablePostprocess);
    }
}
