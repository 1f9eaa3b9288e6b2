namespace Client.Tests;

public sealed class AreaConnectionTests : IDisposable
{
    private readonly ClientFixture _client;
    private readonly TestWorld _world;

    public AreaConnectionTests(ClientFixture client)
    {
        _client = client;
        _world = new(client);
        _world.Enter("Ma Chao");
        Assert.Equal(0, _world.Ask(CS_CMD.CS_LOGIC_CMD_NEW_USER, SigningInTests.NewHero("Mengqi")).head!.errno);
        EventSys.Instance.AddEventNow(Event.ChangeGameState, EGameStateType.CreateCharacterState, null);
        client.Until(() => GameStateMgr.Instance.GetCurStateType() == EGameStateType.CreateCharacterState);
    }

    private static MapNetSys Net => MapNetSys.Instance;

    public void Dispose()
    {
        _world.Dispose();
        EventSys.Instance.AddEventNow(Event.UI_Msg_LoginOut);
        _client.Until(() => GameStateMgr.Instance.GetCurStateType() == EGameStateType.LoginState);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void First_connection_is_tried_again(bool isSilent)
    {
        var calls = new List<bool>();
        _world.AreaPlug.FromClient = _ => isSilent ? [] : null;
        Net.CreateConnect("127.0.0.1", _world.AreaPlug.Port, calls.Add);
        if (isSilent)
        {
            _world.Until(() => _world.AreaPlug.Count == 1);
            _client.Frames(10, 0.1);
            _client.Frames(1, 10.1);
        }
        _world.Until(() => _world.AreaPlug.Count == 2);
        _world.AreaPlug.Repair();
        _client.Frames(1, 4.1);
        _world.Until(() => calls.Count > 0);
        Assert.Equal([true], calls);
    }

    [Fact]
    public void Server_that_refuses_to_let_the_hero_go_is_left_all_the_same()
    {
        var isConnected = false;
        Net.CreateConnect("127.0.0.1", _world.AreaPlug.Port, connected => isConnected = connected);
        _world.Until(() => isConnected);
        Net.m_canSendMsg = true;
        NetMsgCallBack refuse = static answer => answer.head!.errno = (int)CS_ERRNO.ERRNO_ITEM_LESS;
        Net.RegPvpPush(CS_CMD.CS_AREA_CMD_QUIT, refuse);
        MapMgr.Instance.ConnectMapSrv("localhost", _world.AreaPlug.Port, new());
        _world.Until(() => _world.AreaPlug.Count == 2);
        Net.RemoveByTarget(refuse.Target!);
    }

    [Fact]
    public void Area_server_is_held_beside_the_logic_server()
    {
        var address = _world.Ask(CS_CMD.CS_LOGIC_CMD_AREA_ADDR, new() { areaAddr = new() { area_id = 112 } }).body!.areaAddr;
        var isConnected = false;
        var outcomes = new List<int>();
        Net.CreateConnect(address.ip, address.port, connected => isConnected = connected);
        _world.Until(() => isConnected);

        Ask(isForceSend: false);
        Ask(isForceSend: true);
        _world.Until(() => outcomes.Count == 2);
        Assert.Equal([(int)CS_ERRNO.COMMON_CLIENT_TIMEOUT_FAILCALLBACK, 0], outcomes);

        // A lost line comes back by itself, and what was asked meanwhile is answered.
        Net.m_canSendMsg = true;
        var isBack = false;
        Action onBack = () => isBack = true;
        EventSys.Instance.AddHandler(Event.MapNetReconnectSuccess, onBack);
        _world.AreaPlug.Pull();
        _world.Until(() => !Net.CheckIsConnected());
        Ask(isForceSend: false);
        _world.Until(() => isBack && outcomes.Count == 3);
        EventSys.Instance.RemoveHandleByEventType(Event.MapNetReconnectSuccess, onBack);
        Assert.Equal(0, outcomes[2]);
        Assert.True(CNetSys.Instance.CheckConnected());

        // A heartbeat whose answer puts the hero out of the place is followed by others.
        var heartbeats = 0;
        NetMsgCallBack putOut = answer => (heartbeats, answer.head!.errno) = (heartbeats + 1, (int)CS_ERRNO.ERRNO_AREA_PLAYER_NO_FIGHT);
        Net.RegPvpPush(CS_CMD.CS_LOGIC_CMD_HEARTBEAT, putOut);
        for (var seconds = 0; seconds < 45; seconds++)
        {
            _client.Frames(1, 1);
            _client.Frames(2, 0);
        }
        Assert.Equal(2, heartbeats);
        Net.RemoveByTarget(putOut.Target!);

        // The heartbeat notices a server that has fallen silent.
        _world.AreaPlug.FromServer = _ => [];
        var connections = _world.AreaPlug.Count;
        _client.Frames(2, 10.1);
        _world.Until(() => _world.AreaPlug.Count > connections);
        _world.AreaPlug.Repair();

        Net.CloseConnect();
        _client.Frames(3, 5);
        Assert.False(Net.CheckIsConnected());

        void Ask(bool isForceSend) => Net.SendMsgToPVPSrv(
            CS_CMD.CS_LOGIC_CMD_CLIENT_STORE_GET, new() { clientstoreGetReq = new() { type = 2 } }, msg => outcomes.Add(msg.head!.errno),
            msg => outcomes.Add(msg.head!.errno), needErrowWindow: false, isForceSend: isForceSend);
    }
}
