namespace Client;

public sealed partial class Version
{
    /// <summary>Sub-channel within the publisher's channel, and the medium that led the player here; 0 until known.</summary>
    private int m_cchid;
    private int m_mdid;

    /// <summary>The label that the SDK configuration gives this build.</summary>
    public string AndroidChannelname { get; private set; } = "";

    /// <summary>Developers choose among all servers.</summary>
    public bool IsShowServerList { get; private set; }

    public int GetCChid() => m_cchid;

    public int GetMDid() => m_mdid;

    /// <summary>Settles which edition this is, from the SDK configuration.</summary>
    public void SetPlatformID()
    {
        QVSDKMgr.Instance.InitQVSDK(false, false);
        AndroidChannelname = QVSDKMgr.Instance.GetQVSDKChannelLabelKey();
        if (AndroidChannelname.Length == 0)
        {
            Log.Error("GameData.cf is Null");
            return;
        }
        var appId = QVSDKMgr.Instance.GetQVSDKAppID();
        var channel = ChannelTable.Find(AndroidChannelname, appId);
        switch (AndroidChannelname)
        {
            case "debug": IsShowServerList = appId != "1103"; break;
            case "debug_android": Constants.SetDeBugAndroidIp(); break;
            default: InitVellinSDKID(); break;
        }
        m_versionData.platform = channel;
        CIAPSys.InitPlat(channel);
        SetAppName();
        if (CheckIsPersia())
        {
            ReportOpening();
        }
        WriteVersionInfoToFile();
    }

    public void InitVellinSDKID()
    {
        var key = TarvoTools.ParseJson(System.Text.Encoding.UTF8.GetBytes(QVSDKMgr.Instance.GetSDKPlatformKey()), "the SDK's platform key");
        Read(key, "cchid", ref m_cchid);
        Read(key, "mdid", ref m_mdid);
        // The package knows better.
        Read(TarvoTools.GetPlatformCryteIVByPlatform(), "cchid", ref m_cchid);

        static void Read(System.Text.Json.Nodes.JsonNode? json, string name, ref int id) =>
            id = TarvoTools.TryGetJsonString(json, name, out var text) && int.TryParse(text, out var number) ? number : id;
    }

    public void SetAppName() => m_versionData.m_appName = (EnumAppName)AppNameOfChannel();

    /// <summary>The game's name as the directory server knows it.</summary>
    public string GetAppName() =>
        Constants.SHOW_ALL_SVR ? nameof(EnumAppName.dornik)
        : Constants.APPNAME.Length > 0 ? Constants.APPNAME
        : m_versionData.m_appName.ToString();

    public EnumAppName GetAppNameEnum() => m_versionData.m_appName;

    public int GetCurrentSdkPlatform() => GetChannel() + (CheckIsVellinChannel() ? m_cchid : 0);

    public string GetPackageUniqueIdentifier() => CheckIsVellinChannel() ? $"{GetChannel()}_{m_cchid}_{m_mdid}" : GetChannel().ToString();

    /// <summary>What the update service knows this edition by.</summary>
    public int GetBaseUpdatePlatform() => true switch
    {
        _ when CheckIsVellinChannel() => OnIos ? 10002 : 10001,
        _ when CheckIsKoreaChannel() => OnIos ? 10007 : CheckIsKoreaGoogle() ? 10006 : 10005,
        _ when CheckIsEuropeAndAmerica() => OnIos ? 10009 : CheckIsNewAmericaAndroid() ? 10010 : 10008,
        _ when CheckIsArab() => OnIos ? 100015 : 100014,
        _ when CheckIsPersia() => OnIos ? 100017 : 100016,
        _ when CheckIsThailand() => OnIos ? 100013 : 100012,
        _ when CheckIsVietnam() => OnIos ? 100011 : 100010,
        _ => 0,
    };

    private static void ReportOpening()
    {
        AdjustSDKMgr.Instance?.HandleAppOpen();
        if (!Settings.Has("FirstOpen"))
        {
            Settings.Set("FirstOpen", 1);
            AdjustSDKMgr.Instance?.HandleFirstAppOpen();
        }
    }

    private int AppNameOfChannel()
    {
        var channel = GetChannel();
        switch (channel)
        {
            case 666: return 20003;
            case 888: return 20002;
            case 101000 when OnIos: return 10002;
            case 101000:
                return m_cchid switch
                {
                    102 or 109 => 10009,
                    103 or 111 or 114 or 115 or 116 => 10004,
                    107 => 10005,
                    185 or 212 => 10008,
                    _ => 10003,
                };
            case 103000: return OnIos ? 10002 : 10001;
            case 106000 or 107000 or 108000 or 112000 or 116000 or 117000 or 126000 or 137000 or 141000 or 142000:
            case 144000 or 146000 or 147000 or 150000 or 153000 or 154000 or 160000:
                return 10002;
            case 109000: return 10013;
            case 110000 or 136000 or 138000 or 139000 or 140000 or 164000 or 911000 or 917000 or 918000: return 10003;
            case 111000 or 127000: return 10007;
            case 113000 or 114000: return 10006;
            case 115000 or 122000 or 145000: return 10010;
            case 118000 or 119000 or 120000: return 10011;
            case 121000: return 10012;
            case 123000 or 124000 or 125000 or 131000 or 132000: return 10005;
            case 128000 or 148000: return 10014;
            case 129000: return 10015;
            case 130000 or 151000 or 152000: return 10016;
            case 133000: return 10017;
            case 134000 or 135000: return 10018;
            case 143000: return OnIos ? 10022 : 10003;
            case 149000: return 10020;
            case 155000: return 10023;
            case 156000: return OnAndroid ? 10024 : 10025;
            case 157000 or 158000 or 159000 or 161000 or 162000 or 163000 or 181000 or 183000 or 185000 or 186000 or 187000:
            case 189000 or 190000 or 192000 or 193000 or 195000 or 196000 or 910000 or 916000:
            case >= 167000 and <= 178000 when channel % 1000 == 0:
            case >= 902000 and <= 907000 when channel % 1000 == 0:
                return 10025;
            case 165000 or 166000 or 194000: return 10026;
            case 179000 or 180000: return 10027;
            case 182000: return QVSDKMgr.Instance.GetQVSDKAppID() == "1087" ? 20005 : 10003;
            case 184000: return 20004;
            case 188000 or 191000: return 20005;
            case 908000 or 912000 or 913000 or 914000 or 915000: return 10028;
            case 909000: return 10029;
            case 919000 or 920000 or 921000 or 923000: return 10030;
            case 922000: return 10031;
            case 924000: return 10032;
            case 925000: return 10033;
            case 300001 or 300002: return 50001;
            case 666001: return 30001;
            case 666004: return 30003;
            case 666005: return 30002;
            case 809001: return 60001;
            case 809002: return 60002;
            case 888101 or 888103: return 40001;
            case 888102: return 40002;
            case 888104: return 40003;
            case 888201: return 70001;
            case 888202: return 70002;
            case 888203: return 80001;
            case 888204: return 80002;
            default: return 1;
        }
    }
}
