namespace Client;

/// <summary>Says that an answer is on its way. It never stays for good.</summary>
public class HandleWaitWindow : WindowRoot
{
    private const double Patience = 20;

    private const int UsualText = 5013, ReconnectingText = 4012900;

    private double m_openTime;

    protected override int SpecialDepth => 1030;

    public override void InitWindow(bool open, int state)
    {
        m_IsTipWindow = true;
        base.InitWindow(open, state);
        if (open)
        {
            m_openTime = Clock.RealTime;
            SetActive("collider", state is >= 1 and <= 5);
            SetActive("cover", state is >= 1 and <= 5);
        }
        if (open && m_currentWindowEnum == TarvoWindowEnum.wait_ui_window)
        {
            SetLabel(GetTrans("label"), TextData.GetText(CNetSys.Instance?.NetStateConnect.IsRetry() == true ? ReconnectingText : UsualText));
        }
    }

    protected override void UpdatePerSecond()
    {
        if (Clock.RealTime - m_openTime >= Patience && m_open)
        {
            CloseSelf();
        }
    }
}
