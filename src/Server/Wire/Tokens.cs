using System.Buffers.Binary;
using System.Security.Cryptography;

namespace Server;

/// <summary>Issues the login tokens and knows them again. The secret behind them lives as long as the server.</summary>
internal sealed class Tokens(TimeProvider time)
{
    /// <summary>What a connection with a bad token is told.</summary>
    private const short Refused = 1;

    /// <summary>A client uses a token for a day.</summary>
    private const long LifetimeSeconds = 25 * 3600;

    private readonly byte[] _secret = RandomNumberGenerator.GetBytes(32);

    public NetToken Issue(ulong account)
    {
        var token = new NetToken { m_UID = account, m_TimeStamp = (uint)time.GetUtcNow().ToUnixTimeSeconds() };
        token.m_Token = Sign(token);
        return token;
    }

    /// <summary>Checks the token in a connection's first frame. Gives the message behind it, or turns the client away.</summary>
    /// <param name="hasKeyOfToken">Messages are enciphered with a key made of the token, not with the common one.</param>
    public byte[]? Admit(Connection connection, byte[] first, bool hasKeyOfToken)
    {
        var reader = new NetBinaryReader(first);
        var token = NetToken.UnPack(reader);
        if (!IsGenuine(token))
        {
            connection.Send(Frame.Greeting(Refused));
            connection.Close();
            return null;
        }
        if (hasKeyOfToken)
        {
            connection.Cipher.setKey(KeyOf(token));
        }
        connection.Account = token.m_UID;
        return reader.popLastData();
    }

    private bool IsGenuine(NetToken token) =>
        time.GetUtcNow().ToUnixTimeSeconds() - token.m_TimeStamp < LifetimeSeconds
        && CryptographicOperations.FixedTimeEquals(token.m_Token, Sign(token));

    /// <summary>The key of the connections that this token opens.</summary>
    private static string KeyOf(NetToken token) => Convert.ToHexStringLower(MD5.HashData(token.m_Token));

    private byte[] Sign(NetToken token)
    {
        Span<byte> content = stackalloc byte[14];
        BinaryPrimitives.WriteUInt64BigEndian(content, token.m_UID);
        BinaryPrimitives.WriteUInt32BigEndian(content[8..], token.m_TimeStamp);
        BinaryPrimitives.WriteUInt16BigEndian(content[12..], token.m_TokenIndex);
        return HMACSHA256.HashData(_secret, content);
    }
}
