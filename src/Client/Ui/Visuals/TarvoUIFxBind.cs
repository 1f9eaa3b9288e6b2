namespace Client;

/// <summary>Puts an effect below its node when that shows for the first time.</summary>
public sealed class TarvoUIFxBind : Component
{
    /// <summary>The template's name; forgotten when there is none of that name.</summary>
    public string m_fxPath = "";

    private Node? m_fxTrans;

    protected override void OnEnabled()
    {
        if (m_fxPath.Length == 0 || m_fxTrans is { IsDestroyed: false } && m_fxTrans.Parent == Node)
        {
            return;
        }
        if (ResourceMgr.GetInstantiateAsset(RessType.RT_UIItem, m_fxPath) is not Node effect)
        {
            m_fxPath = "";
            return;
        }
        m_fxTrans = effect;
        TarvoUITools.SetParent(Node, effect);
        effect.OwnActive = true;
        effect.SetLayer(Node.Layer, true);
    }
}
