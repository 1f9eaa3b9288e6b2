namespace Client.Tests;

/// <summary>Requests to the logic server over lines that fail.</summary>
public sealed class RequestTests : IDisposable
{
    private readonly ClientFixture _client;
    private readonly TestWorld _world;
    private readonly List<int> _outcomes = [];

    public RequestTests(ClientFixture client)
    {
        _client = client;
        _world = new(client);
        _world.Enter("Zhao Yun");
        // At the login screen nothing reconnects by itself.
        EventSys.Instance.AddEventNow(Event.ChangeGameState, EGameStateType.CreateCharacterState, null);
        client.Until(() => GameStateMgr.Instance.GetCurStateType() == EGameStateType.CreateCharacterState);
    }

    private static CNetSys Net => CNetSys.Instance;

    public void Dispose()
    {
        Net.m_BlockCallBack = null;
        _world.Dispose();
        EventSys.Instance.AddEventNow(Event.UI_Msg_LoginOut);
        _client.Until(() => GameStateMgr.Instance.GetCurStateType() == EGameStateType.LoginState);
    }

    [Theory]
    [InlineData("the request is cut")]
    [InlineData("the answer is cut")]
    [InlineData("the answer is garbage")]
    [InlineData("the answer never ends")]
    [InlineData("the answer comes twice")]
    [InlineData("the server dies after it")]
    public void Request_is_carried_out_once_whatever_is_lost(string loss)
    {
        Logged.Expect("can't be read", "refuses the login token");
        var isLost = false;
        switch (loss)
        {
            case "the request is cut":
                _world.LogicPlug.FromClient = _ => Lose(null);
                break;
            case "the answer is garbage":
                _world.LogicPlug.FromServer = _ => Lose([0, 5, 1, 2, 3, 4, 5]);
                break;
            case "the answer never ends":
                _world.LogicPlug.FromServer = _ => Lose([255, 255, 1, 2, 3, 4, 5]);
                break;
            case "the answer comes twice":
                _world.LogicPlug.FromServer = bytes => Lose([.. bytes, .. bytes]);
                break;
            default:
                _world.LogicPlug.FromServer = _ => Lose(null);
                break;
        }
        Send(CS_CMD.CS_LOGIC_CMD_NEW_USER, SigningInTests.NewHero("Zilong"));
        _world.Until(() => isLost);
        _world.LogicPlug.Repair();
        if (loss == "the server dies after it")
        {
            _world.Restart();
        }
        else if (loss is "the answer is garbage" or "the answer never ends")
        {
            _client.Frames(1, 8.1);
        }
        UntilAnswered(1);
        Assert.Equal([0], _outcomes);
        Assert.Equal("Zilong", _world.Ask(CS_CMD.CS_LOGIC_CMD_GET_ACC).body!.accInfoRsp.name);

        byte[]? Lose(byte[]? instead)
        {
            isLost = true;
            return instead;
        }
    }

    [Fact]
    public void Slow_server_makes_the_player_wait_then_reconnects()
    {
        var states = new List<int>();
        Net.m_BlockCallBack = (_, state) => states.Add(state);
        _world.LogicPlug.FromServer = _ => [];
        Send(CS_CMD.CS_LOGIC_CMD_GET_ACC);
        _client.Frames(1, 2.9);
        Assert.Equal([1], states);
        _client.Frames(1, 0.2);
        Assert.Equal([1, 2], states);
        Assert.False(Net.IsRetry());

        _client.Frames(1, 5);
        _world.LogicPlug.Repair();
        UntilAnswered(1);
        _client.Frames();
        Assert.Equal([1, 2, 0], states);
        Assert.False(Net.IsRetry());
    }

    [Fact]
    public void Requests_wait_for_the_connection_once_each()
    {
        Assert.Equal(0, _world.Ask(CS_CMD.CS_LOGIC_CMD_NEW_USER, SigningInTests.NewHero("Zilong")).head!.errno);
        Assert.Equal(0, _world.Ask(CS_CMD.CS_LOGIC_CMD_CLIENT_STORE_SET, Text(2, "two")).head!.errno);
        _world.RouterPlug.FromClient = _ => null;
        _world.LogicPlug.Pull();
        _world.Until(Net.IsRetry);

        var texts = new List<string>();
        CClientStore.Instance.CSClientGet(2, msg => texts.Add(msg.body!.clientstoreGetRsp.value));
        CClientStore.Instance.CSClientGet(3, msg => texts.Add(msg.body!.clientstoreGetRsp.value));
        CClientStore.Instance.CSClientGet(3, null, () => texts.Add("asked twice"));
        Net.SendNetMsg(CS_CMD.CS_LOGIC_CMD_CLIENT_STORE_SET, Text(3, "now or never"), null, () => texts.Add("too late"), canAbandon: true);
        Assert.Equal(["too late"], texts);

        _world.RouterPlug.Repair();
        for (var i = 0; i < 3 && !Net.CheckConnected(); i++)
        {
            _client.Frames(1, 4);
            _world.Until(() => Net.CheckConnected() || Net.NetStateConnect.NetState == ENETSYSSTATE.Disconnected);
        }
        _world.Until(() => texts.Count == 4);
        Assert.Equal(["too late", "asked twice", "two", ""], texts);

        TarvoTools.CheckIfFirstTimeSeneEvent(5, "share", () => texts.Add("first time"));
        _world.Until(() => texts.Count == 5);
        TarvoTools.CheckIfFirstTimeSeneEvent(5, "share", () => texts.Add("again"));
        CClientStore.Instance.CSClientGet(5, msg => texts.Add(msg.body!.clientstoreGetRsp.value));
        _world.Until(() => texts.Count == 6);
        Assert.Equal(["first time", "share,"], texts[4..]);
    }

    [Fact]
    public void Player_is_asked_when_nothing_helps_and_can_try_again()
    {
        _world.RouterPlug.FromClient = _ => null;
        _world.LogicPlug.Pull();
        _world.Until(Net.IsRetry);
        Send(CS_CMD.CS_LOGIC_CMD_GET_ACC);
        for (var i = 0; i < 4; i++)
        {
            _world.Until(() => Net.NetStateConnect.NetState == ENETSYSSTATE.Disconnected);
            _client.Frames(1, 4.1);
        }
        Assert.False(Net.IsRetry());
        Assert.True(HandleNetTimeOutWindow.m_okCallBack.ContainsKey("Login"));

        _world.RouterPlug.Repair();
        HandleNetTimeOutWindow.m_okCallBack["Login"]();
        UntilAnswered(1);
    }

    [Fact]
    public void Signing_out_fails_what_is_left_and_stays_out()
    {
        _world.LogicPlug.FromServer = _ => [];
        Send(CS_CMD.CS_LOGIC_CMD_GET_ACC);
        Net.ResetToken(false);
        Send(CS_CMD.CS_LOGIC_CMD_GET_ACC);
        _client.Frames(3, 5);
        Assert.Equal([(int)CS_ERRNO.COMMON_CLIENT_TIMEOUT_FAILCALLBACK, (int)CS_ERRNO.COMMON_CLIENT_TIMEOUT_FAILCALLBACK], _outcomes);
        Assert.False(Net.IsRetry() || Net.CheckConnected());
    }

    [Fact]
    public void Request_too_long_for_a_frame_fails()
    {
        Logged.Expect("do not fit");
        var failures = 0;
        CClientStore.Instance.CSClientSet(2, new string('x', 70000), null, () => failures++);
        CClientStore.Instance.CSClientSet(2, new string('x', 70000), null, () => failures++, canAbandon: true);
        _client.Frames();
        Assert.Equal(2, failures);
        Assert.True(Net.CheckConnected());
    }

    [Fact]
    public void Pushes_reach_all_handlers_and_closed_owners_hear_nothing()
    {
        Logged.Expect("A fault in a handler");
        var heard = new List<string>();
        NetMsgCallBack first = _ => throw new InvalidOperationException("A fault in a handler.");
        Net.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_HEARTBEAT, first);
        NetMsgCallBack second = _ => heard.Add("handler");
        Net.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_HEARTBEAT, second);
        Net.RegisterMsgHandler(CS_CMD.CS_LOGIC_CMD_HEARTBEAT, second);
        var window = new Window(heard);
        Net.SendNetMsg(CS_CMD.CS_LOGIC_CMD_HEARTBEAT, new() { heartbeat = new() }, window.OnAnswer);
        Net.RemoveHander(window);
        Assert.NotNull(_world.Ask(CS_CMD.CS_LOGIC_CMD_HEARTBEAT, new() { heartbeat = new() }).body);
        Assert.Equal(["handler", "handler"], heard);
        Net.NetStateConnect.RemoveMsgHandle(CS_CMD.CS_LOGIC_CMD_HEARTBEAT, first);
        Net.NetStateConnect.RemoveMsgHandle(CS_CMD.CS_LOGIC_CMD_HEARTBEAT, second);
    }

    [Fact]
    public void Answer_comes_within_two_frames()
    {
        _world.Ask(CS_CMD.CS_LOGIC_CMD_HEARTBEAT, new() { heartbeat = new() });
        var sent = Engine.Clock.Frame;
        _world.Ask(CS_CMD.CS_LOGIC_CMD_HEARTBEAT, new() { heartbeat = new() });
        Assert.InRange(Engine.Clock.Frame - sent, 1, 2);
    }

    /// <summary>Both ask the same, scripts also under numbers like the client's own, and a handler of the client hears all.</summary>
    [Fact]
    public void Scripts_and_the_client_get_each_their_own_answers()
    {
        const CS_CMD Command = CS_CMD.CS_LOGIC_CMD_HEARTBEAT;
        List<object?> pushes = [];
        NetMsgCallBack handler = msg => pushes.Add(msg.body?.heartbeat);
        Net.RegisterMsgHandler(Command, handler);
        Script($$"""
            heard = ''
            function ask()
                LuaNetWork.Send({{(int)Command}}, 'tarvo.CSPackageBody', { heartbeat = {} }, 'tarvo.SCPackageBody', function(ok, answer)
                    heard = heard .. tostring(ok) .. tostring(answer and answer.heartbeat ~= nil) .. ' '
                end)
            end
            ask()
            LuaNetWork.Listen({{(int)Command}}, 'tarvo.SCPackageBody', function(answer) heard = heard .. tostring(answer.heartbeat ~= nil) .. ' ' end)
            for _, number in ipairs({ 0, 1000000 }) do
                WrapSys.CNetSys_SendLuaNet({{(int)Command}}, number, true, pb.encode('tarvo.CSPackageBody', { heartbeat = {} }), false)
            end
            """);
        Assert.NotNull(_world.Ask(Command, new() { heartbeat = new() }).body?.heartbeat);
        Assert.Equal("truetrue true true ", Script("return heard"));
        Assert.Equal(4, pushes.Count);
        Assert.DoesNotContain(null, pushes);
        Net.NetStateConnect.RemoveMsgHandle(Command, handler);

        _world.LogicPlug.FromServer = _ => [];
        Script("ask()");
        Net.ResetToken(false);
        _client.Frames(2);
        Assert.Equal("truetrue true true falsenil ", Script("return heard"));

        static object? Script(string chunk) => LuaRootSys.Instance.LuaMgr.DoString(chunk, "test").FirstOrDefault();
    }

    [Fact]
    public void Failure_that_waits_for_the_next_frame_goes_with_its_owner()
    {
        List<string> heard = [];
        Window closed = new(heard), open = new(heard);
        foreach (var window in (Window[])[closed, open])
        {
            Net.SendNetMsg(CS_CMD.CS_LOGIC_CMD_HEARTBEAT, new() { heartbeat = new() }, window.OnAnswer, false, window.OnAnswer);
        }
        Net.NetStateConnect.FailAll();
        Net.RemoveHander(closed);
        _client.Frames(2);
        Assert.Single(heard);
    }

    [Fact]
    public void Late_answer_to_a_closed_window_leaves_the_next_request_under_way()
    {
        var isUnderWay = false;
        WindowRoot.SendNetRequest(CS_CMD.CS_LOGIC_CMD_HEARTBEAT, new() { heartbeat = new() }, _ => isUnderWay = WindowRoot.m_hasWaitCall);
        WindowRoot.m_hasWaitCall = false;
        WindowRoot.SendNetRequest(CS_CMD.CS_LOGIC_CMD_HEARTBEAT, new() { heartbeat = new() }, null);
        _world.Until(() => !WindowRoot.m_hasWaitCall);
        Assert.True(isUnderWay);
    }

    [Fact]
    public void Script_window_hears_the_number_of_a_refusal_though_another_request_is_under_way()
    {
        var window = TarvoWindowMgr.Instance!.SetWindowStatus(TarvoWindowEnum.register_ui_window, true)!;
        LuaRootSys.Instance.LuaMgr.DoString(
            $"""
            function ask(window, request)
                local function hear(answer) heard = answer end
                window:SendNetRequest_GetCode({(int)CS_CMD.CS_LOGIC_CMD_TOWER_START}, request, hear, hear, false, false, false)
            end
            """, "test");
        WindowRoot.m_hasWaitCall = true;
        LuaRootSys.Instance.LuaMgr.CallLuaFunction("ask", window, new CSClientLuaReq());
        _world.Until(() => LuaRootSys.Instance.LuaMgr.DoString("return heard", "test").FirstOrDefault() is double and > 0);
        WindowRoot.m_hasWaitCall = false;
        TarvoWindowMgr.Instance.SetWindowStatus(TarvoWindowEnum.register_ui_window, false);
    }

    private static CSPackageBody Text(int key, string text) => new() { clientstoreSetReq = new() { type = key, value = text } };

    private void Send(CS_CMD command, CSPackageBody? body = null) => Net.SendNetMsg(
        command, body, msg => _outcomes.Add(msg.head!.errno), false, msg => _outcomes.Add(msg.head!.errno), needPopErrWindow: false);

    /// <summary>Lets the reconnection have its pauses.</summary>
    private void UntilAnswered(int count)
    {
        for (var i = 0; i < 4 && _outcomes.Count < count; i++)
        {
            _world.Until(() => _outcomes.Count >= count || Net.NetStateConnect.NetState == ENETSYSSTATE.Disconnected);
            if (_outcomes.Count < count)
            {
                _client.Frames(1, 4.1);
            }
        }
        Assert.Equal(count, _outcomes.Count);
    }

    private sealed class Window(List<string> heard)
    {
        public void OnAnswer(SCPackage msg) => heard.Add("window");
    }
}
