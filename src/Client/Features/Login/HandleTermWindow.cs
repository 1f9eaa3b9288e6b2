/*
 * Keeps one tick for the terms and one for the policy, and goes on to the sign-in only when both
 * are set. Click changes the ticks and has RefreshCheckBox redraw them, while Commit checks them,
 * stores the consent and queues the event for the login window. Read shows the documents on a web
 * page or in the built-in window, depending on the edition.
 */
namespace Client;

/// <summary>Asks for consent to the terms and to the privacy policy before the first sign-in.</summary>
public sealed class HandleTermWindow : WindowRoot
{
    /// <summary>The setting that remembers the consent.</summary>
    public const string Accepted = "IsFirstTimeEnterGame";

    private const int ThanksText = 7910001;
    private const int BothText = 7910002;
    private const int WebPage = 2;

    private bool m_termAgree;
    private bool m_policyAgree;

    protected override void Opened(int state) => RefreshCheckBox();

    public void RefreshCheckBox()
    {
        SetActive(GetTrans("termCheckBox", "icon"), m_termAgree);
        SetActive(GetTrans("policyCheckBox", "icon"), m_policyAgree);
        // Runs on every refresh, so the thanks appear whenever a click leaves both boxes ticked.
        if (m_termAgree && m_policyAgree)
        {
            ShowTips(ThanksText);
        }
    }

    public override void Click(Node obj)
    {
        var version = Version.Instance;
        switch (obj.Name)
        {
            case "termBtn":
                // 0 means that the edition has no web page, which makes Read open the built-in
                // window. The Korean channel is tested first and wins over Thailand.
                Read(version.CheckIsKoreaChannel() ? 7910003 : version.CheckIsThailand() ? 79010101 : 0);
                break;
            case "policyBtn":
                Read(version.CheckIsKoreaChannel() ? 7910004 : 0);
                break;
            case "checkBtn":
                // Sets both ticks and never clears them, so a second press changes nothing.
                m_termAgree = m_policyAgree = true;
                RefreshCheckBox();
                break;
            case "termCheckBox":
                m_termAgree = !m_termAgree;
                RefreshCheckBox();
                break;
            case "policyCheckBox":
                m_policyAgree = !m_policyAgree;
                RefreshCheckBox();
                break;
            case "commitBtn":
                Commit();
                break;
        }
    }

    /// <summary>On a web page, where the edition has one.</summary>
    private static void Read(int linkText)
    {
        if (linkText == 0)
        {
            TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.xieyi_ui_window, true);
            return;
        }
        WrapSys.PopupWindowSys_SetVisitUrl(TextData.GetText(linkText));
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.wangye_ui_window, true, WebPage);
    }

    private void Commit()
    {
        // With a tick missing, the window stays open and neither the setting nor the event is
        // touched.
        if (!m_termAgree || !m_policyAgree)
        {
            ShowTips(BothText);
            return;
        }
        CloseSelf();
        Settings.Set(Accepted, 1);
        EventSys.Instance.AddEvent(Event.OpenQVSDKLoginWindow);
    }
}
