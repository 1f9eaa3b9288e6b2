/*
 * Wraps outgoing records in packs for the base connection and unwraps arriving ones for the
 * callback, so callers handle only CST and SCT, while all packs share the connection's cipher.
 */
namespace Client;

/// <summary>A connection whose messages are single records, like that to the directory.</summary>
public sealed class CProtoNetConnect<CST, SCT>(string name) : CNetConnection(name)
    where CST : WireRecord
    where SCT : WireRecord, new()
{
    /// <summary>
    /// A null cmsg lets the token travel alone. The cast holds because received packs come from
    /// GetPack.
    /// </summary>
    public void ConnectServer(
        string strAddr, string? strIp, int nPort, NetToken? token, ConnectCallBack? ConnetCallback, ConnectRecvProtoMsg<SCT>? connectRecvPack,
        CST? cmsg) =>
        ConnectServer(strAddr, strIp, nPort, token, ConnetCallback, pack => connectRecvPack?.Invoke(((ProtoNetPack)pack).m_sct!),
            cmsg == null ? null : new ProtoNetPack(m_crypte) { m_pack = cmsg });

    public void SendMsg(CST msg) => SendMsg(new ProtoNetPack(m_crypte) { m_pack = msg });

    protected override IPack GetPack() => new ProtoNetPack(m_crypte);

    private sealed class ProtoNetPack(NetCrypte netCrypte) : IPack
    {
        public CST? m_pack;
        public SCT? m_sct;

        public int ErrorID { get; set; }

        /// <summary>
        /// Stays false when the greeting has under 7 bytes, as UnPack is then skipped; the callback
        /// thus never gets a null record.
        /// </summary>
        public bool HasData => m_sct != null;

        public void UnPack(byte[] data, int offset, int length) => m_sct = PackageCodec.UnPack<SCT>(data, offset, length, netCrypte);

        public byte[] PackMsg() => PackageCodec.Pack(m_pack!, netCrypte);
    }
}
