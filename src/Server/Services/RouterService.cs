namespace Server;

/// <summary>Names the logic node on which an account plays.</summary>
internal sealed class RouterService
{
    public static async Task Serve(Connection connection)
    {
        var request = PackageCodec.UnPackRequest(connection.First, 0, connection.First.Length, connection.Cipher);
        var isKnown = Array.Exists(Zones.All, zone => zone.Id == request.body?.RouterGetReq?.sid);
        connection.Greet(PackageCodec.Pack(
            new SCPackage
            {
                head = new() { cmd = (int)CS_CMD.CS_LOGIC_CMD_ROUTER_GET, errno = isKnown ? 0 : (int)CS_ERRNO.ERRNO_ZONE_NOT_EXIST },
                body = isKnown ? new() { RouterGetRsp = new() { index = Zones.Node } } : null,
            },
            connection.Cipher));
        await connection.Read();
    }
}
