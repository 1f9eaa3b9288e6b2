namespace Client;

/// <summary>Texts by kind that the game server keeps for the role, with a copy here.</summary>
public sealed class ServerUserDataMgr : TSingleton<ServerUserDataMgr>
{
    private readonly Dictionary<int, string> m_udatas = [];

    public enum ServerDataType
    {
        /// <summary>"true" once a hero was made.</summary>
        UserIsRegetered = 10001,
    }

    public void SendToUData(ServerDataType type, string value)
    {
        if (GetUData(type) == value)
        {
            return;
        }
        m_udatas[(int)type] = value;
        CNetSys.Instance.SendNetMsg(
            CS_CMD.CS_LOGIC_CMD_CLIENT_PLAYER_STORE_SET, new() { clientPlayerStoreSetReq = new() { type = (int)type, value = value } }, null,
            canAbandon: true);
    }

    /// <summary>The value last sent or received.</summary>
    public string? GetUData(ServerDataType type) => m_udatas.GetValueOrDefault((int)type);

    /// <summary>Takes over what the server has.</summary>
    public void GetUserDatas() => CNetSys.Instance?.SendNetMsg(CS_CMD.CS_LOGIC_CMD_CLIENT_PLAYER_STORE_GET, null, msg =>
    {
        m_udatas.Clear();
        foreach (var entry in msg.body?.clientPlayerStoreGetRsp?.list ?? [])
        {
            m_udatas.TryAdd(entry.type, entry.value);
        }
    });
}
