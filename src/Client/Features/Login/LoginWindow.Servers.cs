/*
 * Shows the chosen server with its notices and fits the login screen to the edition.
 * InitServerView records the server's sid here and in the network client data, starts the merge
 * lookup and, for a server under maintenance, fetches its notice. Downloads answer later through
 * callbacks, so ShowPublicNotice checks that its server is still the chosen one before it touches
 * the screen. ShowEdition and SetLoginBgAndLogo depend on channel and version instead of the
 * server.
 */
using System.Text.Json;
using tarvo_dir;

namespace Client;

/// <summary>The signed-in view: the chosen server and what there is to know about it.</summary>
public sealed partial class LoginWindow
{
    private const int NoServerText = 10100004;

    /// <summary>The notes that some stores want on the screen, by channel.</summary>
    private static readonly Dictionary<int, int> s_editionNotes = new()
    {
        [102000] = 2640111,
        [111000] = 2640115,
        [101000] = 2640110,
        [150000] = 2640110,
        [182000] = 2640110,
        [194000] = 2640110,
        [909000] = 250,
    };

    /// <summary>
    /// Set at the first signed-in view, so that later ones on this window don't fetch the notices
    /// by themselves again.
    /// </summary>
    private bool isShowNotice;
    private int m_selectServerSid;
    private string m_zoneNotice = "";
    private SCDirServer? _server;

    /// <summary>Shows the server that will be entered.</summary>
    public void InitServerView(SCDirServer? server)
    {
        _server = server;
        SetActive("svrItem", server != null);
        // Hidden for every new choice; only the answer in ShowPublicNotice brings it back.
        SetActive("noticeTitle", false);
        if (server == null)
        {
            // Leaves before the sid and the client data are written, so both keep their former
            // values.
            ShowTips(NoServerText);
            return;
        }
        SelectServerWindow.InitSvrItem(GetTrans("svrItem"), server);
        CNetSys.Instance.ClearLogicMsg();
        // Must be set before ShowPublicNotice runs, which copies it to recognise its own answer
        // later.
        m_selectServerSid = server.sid;
        HandleLoginNoticeWindow.SvrOnCombine(server.sid);
        CNetSys.Instance.m_stClientData.zid = server.sid;
        CNetSys.Instance.SaveLoginData();
        // A server without stat counts as low, and so no maintenance notice is requested for it.
        ShowPublicNotice(server.stat?.load ?? DirServerLoad.low);
    }

    private void ShowSignedIn()
    {
        EventSys.Instance.AddEventNow(Event.DT_BeforeLogin);
        IGAWMgr.InitNaverCafe();
        // Read ahead of ReportOnce, which is given the same key.
        if (Settings.GetInt("IsFirstTimeEnterServerWindow") == 0)
        {
            EventSys.Instance.AddEventNow(Event.DT_FirstBeforeLogin);
        }
        ReportOnce("IsFirstTimeEnterServerWindow", "进入选择服务器界面");
        ShowAccCenterBtn();
        SetLabel(GetTrans("accountName"), m_userName);
        if (!isShowNotice)
        {
            isShowNotice = true;
            HandleLoginNoticeWindow.OpenLoginNotice(onlyUnread: true);
        }
    }

    private void ShowAccCenterBtn()
    {
        // Hidden only when both conditions hold; either one alone leaves the button visible.
        SetActive("accoutBtn", !(Version.Instance.CheckIsRuvexChannel() && Version.Instance.CheckIsPrePublish()));
        SetActive(TryGetTrans("setbtn"), false);
        SetActive(TryGetTrans("storeOther"), false);
    }

    private void OnBtnChangeClicked()
    {
        // With no last server known, a servers page is requested first, and the selection window
        // opens from its callback.
        if (CNetSys.Instance.LastServer != null)
        {
            ChooseServer();
        }
        else
        {
            CNetSys.Instance.DoServersPageReq(-1, 2, (_, _) => ChooseServer());
        }
    }

    private void ChooseServer() =>
        TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.SelectServer_ui_window, true, 0, null, false, m_selectServerSid);

    private void OnBtnEnterAccCenter()
    {
        MapMgr.Instance?.ResetSendingCMD();
        m_isVellinLogout = false;
        OnClickPlayCenter();
    }

    /// <summary>While a server rests, its notice says why.</summary>
    private void ShowPublicNotice(DirServerLoad load)
    {
        if (load != DirServerLoad.maintenance)
        {
            return;
        }
        // The copy keeps the sid this request was made for, while the field may change before the
        // answer arrives.
        var sid = m_selectServerSid;
        GameRoot.StartWWW($"{Constants.NOTICE_URL}zoneNotice/{sid}.json", text =>
        {
            // If server 12 was asked about and 15 is chosen meanwhile, 12 no longer equals the
            // field and the answer is dropped. The window may also have been destroyed by then,
            // and an unreadable answer gives null.
            if (sid == m_selectServerSid && Node is { IsDestroyed: false } && ReadContext(text) is { } notice)
            {
                m_zoneNotice = notice;
                SetActive("noticeTitle", true);
                SetLabel(GetTrans("noticeTitle"), m_zoneNotice);
            }
        });
    }

    private static string? ReadContext(string text)
    {
        try
        {
            using var notice = JsonDocument.Parse(text);
            // The kind is tested first because TryGetProperty throws InvalidOperationException on
            // anything but an object, and only JsonException is caught below. A bare "-1" is valid
            // JSON, a number, and so ends as null here.
            return notice.RootElement is { ValueKind: JsonValueKind.Object } root && root.TryGetProperty("context", out var context)
                ? context.ToString() : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>
    /// A coroutine: the notice is hidden first and stays so while the request runs, and also
    /// afterwards if it ends in an error.
    /// </summary>
    private IEnumerator ShowLoginNotice()
    {
        SetActive("notice", false);
        var request = WebRequest.Get($"{Constants.NOTICE_URL}loginNotice/{Version.Instance.GetCurrentSdkPlatform()}.html");
        yield return request;
        if (request.Error.Length == 0)
        {
            CAccMgr.Instance.m_strPublicNotice = request.Text.Trim();
            SetActive("notice", true);
            SetLabel(GetTrans("notice"), CAccMgr.Instance.m_strPublicNotice);
        }
    }

    /// <summary>What differs from edition to edition and never changes: version, notes and buttons.</summary>
    private void ShowEdition()
    {
        var version = Version.Instance;
        // The first fitting case decides: a fixed text for the debug check, nothing before
        // publishing, and otherwise package version, app version with the test number after a dot,
        // and resource version.
        var text = WrapSys.CheckIsHOSKARDebug() ? "ver:1.0" : version.CheckIsPrePublish() ? ""
            : $"ver:{version.GetVersion(VersionType.PackageVersion)} {version.GetVersion(VersionType.App)}.{Constants.CDN_DOWNLOAD_TEST_NUM} {version.GetVersion(VersionType.Resource)}";
        SetLabel(GetTrans("VersionLbl"), text);
        SetActive("VersionLbl", !version.CheckIsRuvexChannel() && !version.CheckIsPrePublish());
        var note = EditionNote();
        SetActive("softLable", note != 0);
        if (note != 0)
        {
            SetLabel(GetTrans("softLable"), TextData.GetText(note));
        }
        SetActive("ServerList", !Constants.RELEASE);
        SetActive("banben", false);
        SetActive("jiancha", !WrapSys.CheckIsHOSKARDebug() && !(version.CheckIsPrePublish() && version.CheckIsArabic()));
        // Before publishing, only Vietnam and Thailand lose this button; the debug check hides it
        // everywhere.
        SetActive("gongGaoBtn", !WrapSys.CheckIsHOSKARDebug() && !(version.CheckIsPrePublish() && (version.CheckIsVietnam() || version.CheckIsThailand())));
        SetActive("suituState", !version.CheckIsRuvexChannel() || !version.CheckIsPrePublish());
    }

    /// <summary>
    /// Gives the text id of the note, or 0 for none, in which case ShowEdition hides the label. The
    /// first match wins, from the two channels that depend on the device, through the table, to the
    /// edition checks. Channel 909000 therefore gets 250 from the table, even if a later check
    /// would fit too.
    /// </summary>
    private static int EditionNote()
    {
        var version = Version.Instance;
        return version.GetChannel() is 103000 or 137000 ? Version.Device == DevicePlatform.Ios ? 2640110 : 2640109
            : s_editionNotes.TryGetValue(version.GetChannel(), out var note) ? note
            : version.CheckIsFarrow() ? 2640110
            : version.CheckIsVeskar() ? 2640118
            : version.CheckIsKelb() || WrapSys.CheckIsHOSKARDebug() ? 2640110
            : version.CheckIsKoreaChannel() ? 238 : 0;
    }

    /// <summary>An edition may bring a background and a name of its own in place of the scene and the built-in one.</summary>
    private void SetLoginBgAndLogo()
    {
        SetActive("quanpin", false);
        var version = Version.Instance;
        // Two channels never get a background. Of the others, those at home do, and overseas only
        // Vietnam.
        var hasBackground = version.GetChannel() is not (924000 or 925000) && (!version.CheckIsOversea() || version.CheckIsVietnam());
        if (hasBackground && GetTrans("quanpin")?.Get<TextureView>() is { } background)
        {
            // The node is switched on only in the callback, so it stays hidden until the picture
            // is there.
            DownloadStreamingTextureSys.Instance.DownloadTexture2DByType(StreamingTextureType.loginBg, this, picture =>
            {
                TarvoUITools.Cover(background, picture);
                SetActive("quanpin", true);
            });
        }
        // Runs for every edition, with or without a background.
        SetLogo();
    }

    private void SetLogo()
    {
        // Hidden until the download delivers, so no earlier texture shows in the meantime.
        SetActive("gameLogo", false);
        DownloadStreamingTextureSys.Instance.DownloadTexture2DByType(StreamingTextureType.gameLogo, this, picture =>
        {
            SetTexture(GetTrans("gameLogo"), picture);
            SetActive("gameLogo", true);
        });
    }
}
