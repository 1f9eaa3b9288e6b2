namespace Client.Tests;

public sealed class SigningInTests(ClientFixture client) : IDisposable
{
    private readonly TestWorld _world = new(client);

    private static CNetSys Net => CNetSys.Instance;

    public void Dispose() => _world.Dispose();

    [Fact]
    public void Account_gets_its_hero_and_finds_it_again()
    {
        Logged.Expect("refuses the login token");
        _world.Enter("Guan Yu", zone: 12);
        Assert.Equal(ENETSYSSTATE.Logined, Net.NetStateConnect.NetState.m_curState);

        var answer = _world.Ask(CS_CMD.CS_LOGIC_CMD_GET_ACC);
        Assert.Equal((int)CS_ERRNO.ERRNO_NO_CREATE_USER, answer.head!.errno);
        Assert.Equal((int)Net.UID, answer.body!.accInfoRsp.uid);

        answer = _world.Ask(CS_CMD.CS_LOGIC_CMD_NEW_USER, NewHero("Yunchang"));
        Assert.Equal((0, "Yunchang", 1), (answer.head!.errno, answer.body!.accInfoRsp.name, answer.body.accInfoRsp.level));

        _world.Restart();
        Net.ClearServers();
        _world.SignIn("Guan Yu");
        Assert.Equal(12, Net.LastServer!.sid);
        Assert.Equal("Yunchang", Net.GetRecommendServer()!.role.name);
        _world.Enter("Guan Yu", zone: 12);
        Assert.Equal("Yunchang", _world.Ask(CS_CMD.CS_LOGIC_CMD_GET_ACC).body!.accInfoRsp.name);

        _world.Enter("Zhang Fei", zone: 12);
        Assert.Null(Net.LastServer);
        Assert.Equal((int)CS_ERRNO.ERRNO_NAME_ALREADY_USE, _world.Ask(CS_CMD.CS_LOGIC_CMD_NEW_USER, NewHero("yunchang")).head!.errno);
        foreach (var name in (string[])[" ", "Thirteen_here", "two words", "xModeratorx"])
        {
            Assert.Equal((int)CS_ERRNO.ERRNO_NAME_INVALID, _world.Ask(CS_CMD.CS_LOGIC_CMD_NEW_USER, NewHero(name)).head!.errno);
        }
        foreach (var (model, character) in ((int, int)[])[(104, 1001), (101, 1999), (0, 0)])
        {
            Assert.NotEqual(0, _world.Ask(CS_CMD.CS_LOGIC_CMD_NEW_USER, NewHero("Impossible", model, character)).head!.errno);
        }
    }

    [Fact]
    public void Guest_is_never_stopped_and_keeps_the_account()
    {
        _world.SignIn("");
        var guest = Net.UID;
        Net.ResetToken(true);
        _world.SignIn("Guan Yu");
        Assert.NotEqual(guest, Net.UID);
        _world.SignIn("");
        Assert.Equal(guest, Net.UID);
    }

    /// <summary>The hero who comes then has not asked.</summary>
    [Fact]
    public void What_is_asked_for_at_the_login_screen_fails_at_once()
    {
        _world.SignIn("Guan Yu");
        _world.RouterPlug.FromServer = _ => [];
        Net.LoginByDebug(1, null, null, false, true);
        Assert.Equal((int)CS_ERRNO.COMMON_CLIENT_TIMEOUT_FAILCALLBACK, _world.Ask(CS_CMD.CS_LOGIC_CMD_RANK_SHOWINFO).head!.errno);
    }

    [Fact]
    public void Servers_come_in_pages()
    {
        _world.SignIn("Guan Yu");
        var all = Net.GetServerList()!.Count;
        Assert.Equal(all, Net.GetTotalNumOfServer());
        Assert.Equal(2, Net.GetServerPageID(11));

        var isDone = false;
        Net.DoServersPageReq(11, 2, (_, _) => isDone = true);
        _world.Until(() => isDone);
        Assert.Equal([11, 12, 13], Net.GetShowServers(2)!.Select(server => server.sid));
        Assert.Equal(all, Net.GetServerList()!.Count);

        // A directory that greets and then says nothing.
        Logged.Expect("No list of servers");
        var failed = false;
        Action onFail = () => failed = true;
        EventSys.Instance.AddHandler(Event.PlayerLoginFail, onFail);
        _world.DirectoryPlug.FromServer = _ => Frame.Wrap(Frame.Greeting(0));
        Net.DoServersPageReq(1, 2, (_, _) => Assert.Fail("There was no page."));
        client.Frames(10, 1.1);
        _world.Until(() => failed);
        EventSys.Instance.RemoveHandleByEventType(Event.PlayerLoginFail, onFail);
    }

    public static TheoryData<string, string> Troubles => new(
        from plug in (string[])["directory", "router", "logic"]
        from trouble in (string[])["refused", "silent end", "half an answer", "garbage", "another server's answer"]
        select (plug, trouble));

    /// <summary>Wherever the plug is pulled, the client says so, and the next try works.</summary>
    [Theory]
    [MemberData(nameof(Troubles))]
    public void Trouble_at_any_step_ends_in_a_failure_and_the_next_try_works(string step, string trouble)
    {
        Logged.Expect("No list of servers", "refuses the login token");
        var plug = step switch { "directory" => _world.DirectoryPlug, "router" => _world.RouterPlug, _ => _world.LogicPlug };
        switch (trouble)
        {
            case "refused": plug.FromClient = _ => null; break;
            case "silent end": plug.FromServer = _ => null; break;
            case "half an answer": plug.FromServer = bytes => HalfThenEnd(plug, bytes); break;
            case "garbage": plug.FromServer = _ => [0, 9, 0, 0, 1, 2, 3, 4, 5, 6, 7]; break;
            case "another server's answer": plug.FromServer = _ => Frame.Wrap(Frame.Greeting(7)); break;
        }
        var failed = false;
        Action onFail = () => failed = true;
        EventSys.Instance.AddHandler(Event.PlayerLoginFail, onFail);
        try
        {
            if (step == "directory")
            {
                Net.LoginByDebugDir("Guan Yu", "", (_, _) => Assert.Fail("There was no list."));
                _world.Until(() => failed);
            }
            else
            {
                _world.SignIn("Guan Yu");
                Net.LoginByDebug(1, (_, _) => Assert.Fail("There was no server."), null, false, true);
                _world.Until(() => Net.NetStateConnect.NetState == ENETSYSSTATE.Disconnected);
            }
        }
        finally
        {
            EventSys.Instance.RemoveHandleByEventType(Event.PlayerLoginFail, onFail);
        }
        plug.Repair();
        _world.Enter("Guan Yu");
        Assert.Equal((int)CS_ERRNO.ERRNO_NO_CREATE_USER, _world.Ask(CS_CMD.CS_LOGIC_CMD_GET_ACC).head!.errno);
    }

    [Fact]
    public void Frames_may_arrive_in_any_pieces()
    {
        foreach (var plug in (Plug[])[_world.DirectoryPlug, _world.RouterPlug, _world.LogicPlug])
        {
            plug.PieceSize = 1;
        }
        _world.Enter("Guan Yu");
        Assert.NotEqual(0, _world.Ask(CS_CMD.CS_LOGIC_CMD_HEARTBEAT, new() { heartbeat = new() { smtime = 1 } }).body!.heartbeat.smtime);
    }

    [Fact]
    public void Saved_account_holds_no_secrets_and_survives_damage()
    {
        Logged.Expect("logindata error");
        Net.m_stClientData.password = "sesame";
        _world.SignIn("Guan Yu");
        var path = Path.Combine(Folders.Data, "EncryloginEx.bytes");
        var file = File.ReadAllBytes(path);
        Assert.Equal(("Guan Yu", ""), (CNetSys.GetLocalLoginData().name, CNetSys.GetLocalLoginData().password));
        Assert.False(file.AsSpan().IndexOf("Guan Yu"u8) >= 0);

        file[20] ^= 1;
        File.WriteAllBytes(path, file);
        Assert.Equal(("", -1), (CNetSys.GetLocalLoginData().name, CNetSys.GetLocalLoginData().zid));
        File.Delete(path);
        Assert.Equal(("", -1), (CNetSys.GetLocalLoginData().name, CNetSys.GetLocalLoginData().zid));
    }

    internal static CSPackageBody NewHero(string name, int model = 101, int character = 1001) =>
        new() { newUserReq = new() { nickName = name, model = model, character = character } };

    private static byte[]? HalfThenEnd(Plug plug, byte[] bytes)
    {
        plug.FromServer = _ => null;
        plug.Pull();
        return bytes[..(bytes.Length / 2)];
    }
}
