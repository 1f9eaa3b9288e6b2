namespace Client;

/// <summary>Shows the other one of two sprites at each click.</summary>
public sealed class TarvoSwitchBtnSprite : Component, IPointerTarget
{
    public string m_firstSprite = "";
    public string m_nextSprite = "";
    public bool m_showFlag = true;

    public void OnClick()
    {
        m_showFlag = !m_showFlag;
        TarvoUITools.SetSpriteFromSelfAtlas(Node, m_showFlag ? m_firstSprite : m_nextSprite);
    }
}
