namespace Client;

/// <summary>The account, server and page that the player used last, kept over starts. Passwords are never written.</summary>
public sealed partial class CNetSys
{
    private const int MostAccounts = 10;

    private static CDLoginDataList m_stLoginRecordList = new();

    /// <summary>Who signs in, and where. Save after a change.</summary>
    public CDLoginData m_stClientData { get; private set; } = new() { zid = -1 };

    private static string LoginFile => Path.Combine(Folders.Data, "EncryloginEx.bytes");

    public static CDLoginData CloneClientData(CDLoginData data) => new()
    {
        name = data.name,
        loginServer = data.loginServer,
        zid = data.zid,
        m_sdkUid = data.m_sdkUid,
        m_isGuestLogin = data.m_isGuestLogin,
        m_zPage = data.m_zPage,
    };

    /// <summary>The latest saved record, or one without a server (-1). Also before the network system exists.</summary>
    public static CDLoginData GetLocalLoginData()
    {
        if (Files.Read(LoginFile) is { } file && HeadUtil.IsContains(file, out var offset, out var length))
        {
            try
            {
                m_stLoginRecordList = Wire.Decode<CDLoginDataList>(NetCrypte.ForFiles().Decrypte(file, offset, length));
                if (m_stLoginRecordList.accList is [var latest, ..])
                {
                    return CloneClientData(latest);
                }
            }
            catch (WireException fault)
            {
                Log.Error($"get local logindata error: {fault.Message}");
            }
        }
        return new() { zid = -1 };
    }

    /// <summary>No account is remembered, so none signs in by itself at the next start.</summary>
    public static void ForgetLoginData() => Files.Delete(LoginFile);

    public void LoadLoginData() => m_stClientData = GetLocalLoginData();

    public void SaveLoginData()
    {
        var accounts = m_stLoginRecordList.accList;
        accounts.RemoveAll(other => other.m_sdkUid == m_stClientData.m_sdkUid);
        accounts.Insert(0, CloneClientData(m_stClientData));
        if (accounts.Count > MostAccounts)
        {
            accounts.RemoveRange(MostAccounts, accounts.Count - MostAccounts);
        }
        var file = new MemoryStream();
        HeadUtil.WriteDatas(NetCrypte.ForFiles().Encrypte(Wire.Encode(m_stLoginRecordList)), file);
        Files.Write(LoginFile, file.ToArray());
    }
}
