namespace Client;

/// <summary>Counts what players use. This edition counts nothing.</summary>
public sealed class GameAnalyzeSys : TSingleton<GameAnalyzeSys>
{
    public void AddDataPacket(int id) { }

    public void SetID(long rid, long uid) { }

    public void SetIp(string ip) { }
}
