namespace Server;

/// <summary>Names the logic node on which an account plays.</summary>
internal static class RouterService
{
    public static void Open(Connection connection, byte[] message)
    {
        var request = PackageCodec.UnPackRequest(message, 0, message.Length, connection.Cipher);
        var isKnown = Array.Exists(Zones.All, zone => zone.Id == request.body?.RouterGetReq?.sid);
        connection.Greet(PackageCodec.Pack(
            new SCPackage
            {
                head = new() { cmd = (int)CS_CMD.CS_LOGIC_CMD_ROUTER_GET, errno = isKnown ? 0 : (int)CS_ERRNO.ERRNO_ZONE_NOT_EXIST },
                body = isKnown ? new() { RouterGetRsp = new() { index = Zones.Node } } : null,
            },
            connection.Cipher));
        connection.Reader = static (connection, _) => connection.Close();
    }
}
