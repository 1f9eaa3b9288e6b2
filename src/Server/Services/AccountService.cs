namespace Server;

/// <summary>Signs players in by name, and takes their orders to the till.</summary>
internal sealed class AccountService(World world, Tokens tokens, bool stagesHeroes)
{
    private const int LongestName = 40;
    private const int InvalidName = 11;

    public NetToken SignIn(string name)
    {
        var account = world.Store.AccountOf(name);
        if (stagesHeroes && StagedHero.Find(name) is { } hero && world.Store.FindRole(account, Zones.Newest) == null)
        {
            world.Get<Heroes>().Stage(hero, name, world.ZoneOf(Zones.Newest));
        }
        return tokens.Issue(account);
    }

    public void Receive(Connection connection, byte[] message)
    {
        var request = Wire.Decode<login.CSPackage>(message);
        var head = request.head ?? throw new WireException("a request has no head");
        var answer = new login.SCPackage { head = new() { cmd = head.cmd, seq = head.seq } };
        switch (head.cmd)
        {
            case login.CS_CMD.CS_LOGIN_CMD_GET_RAND:
                answer.body = new() { getRandRsp = new() { rand = world.Chance.Next() } };
                break;
            case login.CS_CMD.CS_LOGIN_CMD_GUEST when request.body?.guestReq?.id?.Trim() is { Length: > 0 and <= LongestName } name:
                NetToken? token = null;
                answer.head.errno = (int)world.Do("signing in", () => { token = SignIn(name); });
                answer.body = answer.head.errno == 0 ? Describe(token!, name) : null;
                break;
            case login.CS_CMD.CS_LOGIN_CMD_ORDER or login.CS_CMD.CS_LOGIN_CMD_PAY when request.body?.orderReq is { } order:
                login.SCLoginOrderRsp? written = null;
                answer.head.errno = (int)world.Do("the till", () =>
                {
                    written = world.Get<Till>()
                    .Serve(order, isPaid: head.cmd == login.CS_CMD.CS_LOGIN_CMD_PAY);
                });
                answer.body = answer.head.errno == 0 ? new() { orderRsp = written } : null;
                break;
            default:
                answer.head.errno = InvalidName;
                break;
        }
        connection.Send(Wire.Encode(answer));
    }

    private static login.SCPackageBody Describe(NetToken token, string name) => new()
    {
        tokenRsp = new()
        {
            token = Convert.ToBase64String(token.m_Token),
            tokenIdx = token.m_TokenIndex,
            ts = token.m_TimeStamp,
            ver = token.m_Ver,
            uid = token.m_UID,
            key = "",
            openid = name,
        },
    };
}
