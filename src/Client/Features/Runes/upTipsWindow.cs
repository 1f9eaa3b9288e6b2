namespace Client;

/// <summary>Raises an inlaid gem, which is the parameter, level by level.</summary>
public sealed class upTipsWindow : GemComposeWindow
{
    private CFuWenSys.CFuWenData? m_fuwen;

    /// <summary>A gem has just been raised, and the window has not been drawn for the new one.</summary>
    private bool m_isPlayAnimal;

    protected override CFuWenSys.CFuWenData? Gem => m_fuwen;

    public override void InitParams(object? parameters) => m_fuwen = parameters as CFuWenSys.CFuWenData;

    protected override void Opened(int state)
    {
        if (m_fuwen == null)
        {
            Close();
        }
        else
        {
            InitWindowDetail();
        }
    }

    protected override void Closed(int state) => m_fuwen = null;

    protected override void OnGemsChanged()
    {
        if (!m_isPlayAnimal)
        {
            DrawPanel();
        }
    }

    protected override void OnEquipFuWenComposeReqCB(CFuWenSys.CFuWenData old)
    {
        (m_isPlayAnimal, m_fuwen) = (true, NextOf(old));
        OpenWindow(TarvoWindowEnum.Upgrade_tip_ui_window, 0, (List<CFuWenSys.CFuWenData>)[old, m_fuwen]);
        Announce();
        if (m_fuwen.GemLevel < Gems.GetCurMaxEquipRuneLevel() && m_fuwen.m_itemInfo?.equiplevel <= HeroLevel)
        {
            InitWindowDetail();
        }
        else
        {
            Close();
        }
    }

    private void InitWindowDetail()
    {
        Hide(GetTrans("fx_root"), "fx_hechengchenggong");
        m_isPlayAnimal = false;
        DrawPanel();
    }
}
