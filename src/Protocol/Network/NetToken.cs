/*
 * Turns the account service's texts into numbers and bytes, and carries them to the other end.
 * Pack and UnPack must keep the same order of fields, since nothing in the bytes names them. The
 * open ids, the channel and the time of receipt are not sent; UnPack takes its own time, so each
 * end counts the lifetime from when it got the token.
 */
using System.Globalization;

namespace Protocol;

/// <summary>The login token with which every connection to a server begins.</summary>
public sealed class NetToken
{
    private const int LifetimeMinutes = 1440;

    private readonly TimeProvider _time = TimeProvider.System;

    public ulong m_UID;
    public uint m_TimeStamp;
    public ushort m_Ver = 1;
    public ushort m_TokenIndex;
    public byte[] m_Token = [];
    public DateTime m_RecvTime;
    public string m_openid = "";
    public string m_qvOpenID = "";
    public string m_loginChannel = "";

    public NetToken()
    {
    }

    /// <exception cref="FormatException">The token is not Base64.</exception>
    public NetToken(TarvoTokenData tokenData, TimeProvider? time = null)
    {
        _time = time ?? _time;
        // Only plain digits parse; a missing, signed or too large number leaves 0 and throws
        // nothing.
        ulong.TryParse(tokenData.m_strTarvoOpenID, NumberStyles.None, CultureInfo.InvariantCulture, out m_UID);
        uint.TryParse(tokenData.m_strTime, NumberStyles.None, CultureInfo.InvariantCulture, out m_TimeStamp);
        ushort.TryParse(tokenData.m_strKeyIndex, NumberStyles.None, CultureInfo.InvariantCulture, out m_TokenIndex);
        // A missing token becomes an empty array, and the "" is also written back into the
        // caller's tokenData.
        m_Token = Convert.FromBase64String(tokenData.m_strTarvoToken ??= "");
        m_RecvTime = _time.GetLocalNow().DateTime;
        m_openid = tokenData.m_strOpenID ?? "";
        m_qvOpenID = tokenData.m_strTarvoOpenID ?? "";
        m_loginChannel = tokenData.m_strChannel ?? "";
    }

    public void Pack(NetBinaryWriter bw)
    {
        bw.PushUInt64(m_UID);
        bw.PushUInt32(m_TimeStamp);
        bw.PushUInt16(m_Ver);
        bw.PushUInt16(m_TokenIndex);
        bw.PushString(m_Token);
    }

    /// <summary>Reads the token at the start of a connection's first frame; what the reader holds behind it is the first message.</summary>
    public static NetToken UnPack(NetBinaryReader br) => new()
    {
        m_UID = br.popUInt64(),
        m_TimeStamp = br.popUInt32(),
        m_Ver = br.popUInt16(),
        m_TokenIndex = br.popUInt16(),
        m_Token = br.popString(),
        m_RecvTime = DateTime.Now,
    };

    /// <summary>
    /// Exactly 1440 minutes still count as valid. After the empty constructor m_RecvTime is the
    /// default date, so the token is expired until that is set.
    /// </summary>
    public bool isExpired() => (_time.GetLocalNow().DateTime - m_RecvTime).TotalMinutes > LifetimeMinutes;
}
