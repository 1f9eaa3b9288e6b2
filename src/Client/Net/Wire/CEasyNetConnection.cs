namespace Client;

public delegate void ConnectRecvProtoMsg<T>(T msg);

/// <summary>A connection that speaks the game protocol: to the router, a logic server or an area server.</summary>
/// <param name="isForScripts">Which answers and pushes scripts read, too. Asked on the connection's own thread.</param>
public sealed class CEasyNetConnection(string name, Func<SCPackageHead, bool>? isForScripts = null) : CNetConnection(name)
{
    public void ConnectServer(
        string strAddr, string? strIp, int nPort, NetToken? token, ConnectCallBack? ConnetCallback,
        ConnectRecvProtoMsg<SCPackage>? connectRecvPack, CSPackage? cmsg) =>
        ConnectServer(strAddr, strIp, nPort, token, ConnetCallback, pack => connectRecvPack?.Invoke(((EasyNetPack)pack).m_sct!),
            cmsg == null ? null : new EasyNetPack(m_crypte, isForScripts) { m_pack = cmsg });

    public void SendMsg(CSPackage msg) => SendMsg(new EasyNetPack(m_crypte, isForScripts) { m_pack = msg });

    protected override IPack GetPack() => new EasyNetPack(m_crypte, isForScripts);

    private sealed class EasyNetPack(NetCrypte netCrypte, Func<SCPackageHead, bool>? isForScripts) : IPack
    {
        public CSPackage? m_pack;
        public SCPackage? m_sct;

        public int ErrorID { get; set; } = -1;

        public bool HasData => m_sct != null;

        public void UnPack(byte[] data, int offset, int length) => m_sct = PackageCodec.UnPackAnswer(data, offset, length, netCrypte, isForScripts);

        public byte[] PackMsg() => PackageCodec.Pack(m_pack!, netCrypte);
    }
}
