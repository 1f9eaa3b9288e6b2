/*
 * Drives sign-in, server choice, hero creation and notices by raising the client's own events and
 * reading its windows and singletons. SignIn brings the client to the signed-in login window, a
 * test may then pick a server, and Enter goes on to that server, where a new player lands in hero
 * creation. Each test gets a TestWorld of its own but shares the client, so Dispose signs out and
 * waits for the login state before the next one begins. What a test swaps in static members it
 * puts back itself.
 */
using System.Text.Json;
using Task = System.Threading.Tasks.Task;

namespace Client.Tests;

/// <summary>The way from the sign-in to a hero and back, with the real windows and a real server.</summary>
public sealed class LoginTests : IDisposable
{
    private readonly ClientFixture _client;
    private readonly TestWorld _world;

    public LoginTests(ClientFixture client)
    {
        _client = client;
        _world = new(client);
        // Other tests may have closed it.
        Windows.SetWindowStatus(TarvoWindowEnum.login_ui_window, RessType.RT_CommonWindow, true);
    }

    private static TarvoWindowMgr Windows => TarvoWindowMgr.Instance!;

    /// <summary>
    /// The world goes first and the sign-out follows, so the last wait has to run on the client
    /// alone. Without that wait the next test could start while the client is still leaving.
    /// </summary>
    public void Dispose()
    {
        Windows.SetWindowStatus(TarvoWindowEnum.error_ui_window, false, animated: false);
        _world.Dispose();
        EventSys.Instance.AddEventNow(Event.UI_Msg_LoginOut);
        _client.Until(() => GameStateMgr.Instance.GetCurStateType() == EGameStateType.LoginState);
    }

    [Fact]
    public void New_player_makes_a_hero_and_finds_it_again()
    {
        SignIn("Mulan");
        EventSys.Instance.AddEventNow(Event.OnSelectServer, 12, 2);
        Assert.Equal((12, 12, 2), (Chosen, CNetSys.Instance.m_stClientData.zid, CNetSys.Instance.m_stClientData.m_zPage));
        EventSys.Instance.AddEventNow(Event.OnSelectServer, 999, 1);
        // A server that isn't in the list must not become the choice. Server 12 is picked again
        // afterwards so that the rest doesn't depend on what the refused pick left.
        Assert.NotEqual(999, Chosen);
        EventSys.Instance.AddEventNow(Event.OnSelectServer, 12, 2);

        Enter();
        _world.Until(() => GameStateMgr.Instance.GetCurStateType() == EGameStateType.CreateCharacterState);
        var window = Window<HandleCreateWindow>(TarvoWindowEnum.create_role_ui_window)!;
        var field = window.GetTrans("nameinput")!.GetBelow<TextField>()!;
        // The window opens with a name already filled in, and that name must pass the check.
        Assert.Equal(0, AuthCharacter.CheckChrName(field.Value));
        // This has 14 letters, and the check refuses 13 with verdict 2. A verdict of 0 therefore
        // shows that the field itself did not keep the whole text.
        field.Value = "ThirteenLetter";
        Assert.Equal(0, AuthCharacter.CheckChrName(field.Value));

        foreach (var bad in (string[])["", "xmoderatorx"])
        {
            field.Value = bad;
            // Cleared before each try, so that the tip of the last bad name can't pass for this
            // one's.
            HandleErrTipsWindow.m_contentStr = "";
            window.CreateAndPlay();
            // A bad name is turned down on the spot: no call to the server may be waiting.
            Assert.False(WindowRoot.m_hasWaitCall);
            Assert.NotEqual("", HandleErrTipsWindow.m_contentStr);
        }

        field.Value = "Mulan";
        window.CreateAndPlay();
        _world.Until(() => CAccMgr.Instance.HasPlayer && !WindowRoot.m_hasWaitCall);
        Assert.Equal("Mulan", CAccMgr.Instance.Name);

        EventSys.Instance.AddEventNow(Event.UI_Msg_LoginOut);
        _client.Until(() => GameStateMgr.Instance.GetCurStateType() == EGameStateType.LoginState);
        // The first screens' pictures were freed meanwhile, and come back.
        var login = Window<LoginWindow>(TarvoWindowEnum.login_ui_window)!;
        _client.Until(() => login.GetTrans("gameLogo") is { Active: true } logo && logo.Get<TextureView>()!.Texture is { IsDestroyed: false });
        SignIn("Mulan");
        // No server was picked after this second sign-in, so 12 must have been remembered.
        Assert.Equal(12, Chosen);
        Enter();
        _world.Until(() => CAccMgr.Instance.HasPlayer);
        Assert.Equal(("Mulan", 112), (CAccMgr.Instance.Name, MapMgr.Instance.m_PreMapID));
    }

    [Fact]
    public void Who_is_refused_reads_why_and_can_try_again_at_once()
    {
        Logged.Expect("account service", "Login Failed", "No list of servers");
        var accounts = QVSDKMgr.AskAccounts;
        // An answer of null stands for an account service that gives nothing. The delegate is
        // static, so the real one has to be back before SignIn tries again.
        QVSDKMgr.AskAccounts = _ => Task.FromResult<byte[]?>(null);
        EventSys.Instance.AddEventNow(Event.PlayerLogin, "Mulan", QVSDKParam.m_strDebug);
        _world.Until(() => HandleErrorWindow.m_isOpen);
        // A few frames more give a reconnect or wait window time to appear over the error, which
        // must not happen.
        _client.Frames(3);
        Assert.False(Windows.CheckWindowOpen(TarvoWindowEnum.reconnect_ui_window) || Windows.CheckWindowOpen(TarvoWindowEnum.wait_ui_window));
        QVSDKMgr.AskAccounts = accounts;
        SignIn("Mulan");
    }

    [Fact]
    public void Who_signs_out_while_he_signs_in_is_out_and_can_sign_in_at_once()
    {
        // Every answer from the server is emptied, so the sign-in hangs midway and the sign-out
        // meets it there. Repair lifts this before the second try.
        _world.DirectoryPlug.FromServer = _ => [];
        EventSys.Instance.AddEventNow(Event.PlayerLogin, "Mulan", QVSDKParam.m_strDebug);
        _client.Frames(10);
        EventSys.Instance.AddEventNow(Event.UI_Msg_LoginOut);
        _client.Frames(2);
        Assert.False(Windows.CheckWindowOpen(TarvoWindowEnum.wait_ui_window));
        _world.DirectoryPlug.Repair();
        SignIn("Mulan");
    }

    [Fact]
    public void Taken_name_is_told_and_the_choice_stays()
    {
        _world.Enter("First");
        // The first player takes the name by a direct request, without the window, so that the
        // second one finds it in use.
        _world.Ask(CS_CMD.CS_LOGIC_CMD_NEW_USER, SigningInTests.NewHero("Diaochan"));
        SignIn("Second");
        EventSys.Instance.AddEventNow(Event.OnSelectServer, 1, 1);
        Enter();
        _world.Until(() => GameStateMgr.Instance.GetCurStateType() == EGameStateType.CreateCharacterState);
        var window = Window<HandleCreateWindow>(TarvoWindowEnum.create_role_ui_window)!;
        var field = window.GetTrans("nameinput")!.GetBelow<TextField>()!;
        field.Value = "Diaochan";
        HandleErrTipsWindow.m_contentStr = "";
        window.CreateAndPlay();
        _world.Until(() => !WindowRoot.m_hasWaitCall);
        // The typed name stays in the field for the player to change, and no hero has come into
        // being.
        Assert.Equal(("Diaochan", false), (field.Value, CAccMgr.Instance.HasPlayer));
        Assert.Contains("this name", HandleErrTipsWindow.m_contentStr);
    }

    [Fact]
    public void Servers_show_by_pages_with_the_newest_first()
    {
        SignIn("Mulan");
        var window = (SelectServerWindow)Windows.SetWindowStatus(TarvoWindowEnum.SelectServer_ui_window, true, 0, null, false, 11)!;
        // The list fills only after an answer, so the tabs are read once server 13 has its item.
        _world.Until(() => window.GetTrans(window.GetTrans("server_scrollview"), "ServerListItem_13") != null);
        var tabs = window.GetTrans("tabScrollview")!.GetAllBelow<ButtonMessage>().Select(tab => tab.Node);
        // Sorted from the highest Y down: tab_0 leads, and after it the later page 2 comes before
        // page 1.
        Assert.Equal(["tab_0", "tab_2", "tab_1"], tabs.OrderByDescending(tab => tab.Position.Y).Select(tab => tab.Name));
        window.OnServerClicked("ServerListItem_13");
        _client.Until(() => Chosen == 13);
    }

    [Fact]
    public void Notices_of_the_moment_show_by_rank()
    {
        var folder = Directory.CreateDirectory(Path.Combine(_client.DataFolder, "notices")).FullName;
        var now = TimerSys.Instance.GetCurrentDateTime();
        // Each triple is rank, begin and the sign of the end. Ranks 1, 5 and 3 began 10 before now
        // and end 1000 after it. Rank 9 begins only at now + 1000, and rank 8 ended at now - 1000,
        // so 5, 3, 1 must remain, highest first.
        Write("gameNotice", new[] { (1, 0, 1), (5, 0, 1), (3, 0, 1), (9, 1000, 1), (8, -9, -1) }.Select(article => new
        {
            id = article.Item1,
            title = "t" + article.Item1,
            timeBegin = now + article.Item2 - (article.Item2 == 0 ? 10 : 0),
            timeEnd = (now + (1000 * article.Item3)).ToString(),
            context = "",
            rank = article.Item1,
            state = "1",
        }));
        // Server 15 is in both entries, and the later one must win. The x among the numbers must
        // not keep the list from being read.
        Write("hefuNotice", new[]
        {
            new { timeBegin = 0, timeEnd = int.MaxValue, context = "12,x,15", text = "old" },
            new { timeBegin = 0, timeEnd = int.MaxValue, context = "15", text = "new" },
        });
        var address = (Constants.NOTICE_URL, Constants.RELEASE_NOTICE_URL);
        // Both addresses lead to the folder as a file URI, so the notices are read from disk. They
        // are static and are restored in the finally block, even when an assertion fails.
        Constants.NOTICE_URL = Constants.RELEASE_NOTICE_URL = new Uri(folder + "/").AbsoluteUri;
        try
        {
            // Emptied first, so that a count above zero can only come from this load.
            HandleLoginNoticeWindow.m_noticeList.Clear();
            HandleLoginNoticeWindow.OpenLoginNotice();
            _client.Until(() => HandleLoginNoticeWindow.m_noticeList.Count > 0);
            Assert.Equal([5, 3, 1], HandleLoginNoticeWindow.m_noticeList.Select(notice => notice.rank));

            // The answer for a server that is no longer shown says nothing.
            HandleLoginNoticeWindow.SvrOnCombine(15);
            HandleLoginNoticeWindow.SvrOnCombine(1);
            // Sixty frames leave time for the answer about 15 to arrive, although 1 has been asked
            // for since.
            _client.Frames(60);
            Assert.False(HandleLoginNoticeWindow.onCombine);
            HandleLoginNoticeWindow.SvrOnCombine(15);
            _client.Until(() => HandleLoginNoticeWindow.onCombine);
            Assert.Equal("new", HandleLoginNoticeWindow.CombineStr);
        }
        finally
        {
            (Constants.NOTICE_URL, Constants.RELEASE_NOTICE_URL) = address;
            HandleLoginNoticeWindow.onCombine = false;
        }

        void Write<T>(string kind, IEnumerable<T> articles)
        {
            Directory.CreateDirectory(Path.Combine(folder, kind));
            File.WriteAllText(Path.Combine(folder, kind, $"{Version.Instance.GetCurrentSdkPlatform()}.json"), JsonSerializer.Serialize(articles));
        }
    }

    /// <summary>
    /// Gives 0 while no server is chosen.
    /// </summary>
    private static int Chosen => LoginAuthSys.Instance.asMgr.Chosen?.sid ?? 0;

    /// <summary>
    /// Gives null when the window isn't there or is of another class, so waiting conditions can ask
    /// for it early.
    /// </summary>
    private static T? Window<T>(TarvoWindowEnum id) where T : WindowRoot => Windows.GetWindowRoot(id) as T;

    /// <summary>
    /// Returns only when there is a UID and the login window stands in its SignedIn state, as the
    /// tests go on to choose a server or enter at once.
    /// </summary>
    private void SignIn(string name)
    {
        EventSys.Instance.AddEventNow(Event.PlayerLogin, name, QVSDKParam.m_strDebug);
        _world.Until(() => CNetSys.Instance.UID != 0 && Window<LoginWindow>(TarvoWindowEnum.login_ui_window)?.m_selfOpenState == LoginWindow.SignedIn);
        _client.Frames();
    }

    /// <summary>
    /// Resets the account before asking to log in, because the callers then wait for its HasPlayer,
    /// which must not be answered by an earlier hero.
    /// </summary>
    private static void Enter()
    {
        CAccMgr.Instance.Reset();
        EventSys.Instance.AddEventNow(Event.PlayerLoginToSvr);
    }
}
