using System.Text;

namespace Client;

public static partial class Constants
{
    /// <summary>The build values by id: for the first, second and third configured server.</summary>
    private static readonly Dictionary<int, string> m_valueDic = [];
    private static readonly Dictionary<int, string> m_SecValueDic = [];
    private static readonly Dictionary<int, string> m_ThirdValueDic = [];

    /// <summary>Takes the build values over. Without their table everything keeps its built-in value.</summary>
    public static void InitValue()
    {
        Log.Info("Constant InitValue");
        if (!InitClientImportValueJson())
        {
            return;
        }
        SetValue(2, ref WITH_RELEASE_EXP);
        SetValue(3, ref USE_PRE_VERSION_2);
        SetValue(4, ref APP_VERSION);
        SetValue(5, ref RESS_VERSION);
        SetValue(RELEASE ? 6 : 29, ref DATAEYE_ID);
        SetValue(RELEASE ? 31 : 30, ref TARVODA_APPID);
        SetValue(7, ref UPDATE_URL);
        SetValue(8, ref UPDATE_CONFIG_FILE);
        SetValue(9, ref RELEASE_NOTICE_URL);
        SetValue(10, ref SVR_DOMAIN_NAME);
        SetValue(11, ref SVR_IP);
        SetValue(12, ref PRE_IOS_SVR_DOMAIN);
        SetValue(13, ref PRE_IOS_SVR_IP);
        SetValue(14, ref PRE_ANDROID_SVR_DOMAIN);
        SetValue(15, ref PRE_ANDROID_SVR_IP);
        SetValue(17, ref SHOW_ALL_SVR);
        SetValue(18, ref M_IS_IOS_PRE);
        SetValue(19, ref SCREEN_HEIGHT);
        SetValue(20, ref TIME_RATIO);
        SetValue(21, ref VALUE_RATIO);
        SetValue(22, ref BOSS_MIN_QUALITY, 3);
        SetValue(23, ref GUILD_BOSS_MIN_QUALITY, 3);
        SetValue(24, ref WITH_TEST);
        if (!RUN_WITH_EN_LUA)
        {
            SetValue(26, ref RUN_WITH_EN_LUA);
        }
        SetValue(27, ref FORCE_DEBUG_PLATFORM);
        switch (Version.Device)
        {
            case DevicePlatform.Android: SetValue(16, ref BUGLY_APPID); break;
            case DevicePlatform.Ios: SetValue(28, ref BUGLY_APPID); break;
        }
        SetValue(32, ref CDN_DOWNLOAD_URL);
        SetValue(33, ref CDN_DOWNLOAD_TEST_NUM);
        SetOtherServers();
        SetValue(35, TIMEZONE_LIST);
        if (Files.Read(Path.Combine(TarvoTools.StreamPath, "jobNum.cf")) is { } jobNumber)
        {
            CDN_DOWNLOAD_TEST_NUM = Encoding.UTF8.GetString(jobNumber).Replace("\n", "").Trim();
        }
        GameRoot.InitBugly();
    }

    /// <summary>Reads the table again: an update may have changed the other servers.</summary>
    public static void SetOtherValue()
    {
        if (InitClientImportValueJson())
        {
            SetOtherServers();
        }
    }

    public static bool InitClientImportValueJson()
    {
        if (TarvoTools.GetClientImportValueJsonData("ResClientImportValueList") is not { } rows)
        {
            return false;
        }
        foreach (var row in rows)
        {
            if (!TarvoTools.TryGetJsonInt(row, "ID", out var id) || !TarvoTools.TryGetJsonString(row, "value", out var value))
            {
                continue;
            }
            m_valueDic.TryAdd(id, value);
            if (TarvoTools.TryGetJsonString(row, "SecValue", out value) && value.Length > 0)
            {
                m_SecValueDic[id] = value;
            }
            if (TarvoTools.TryGetJsonString(row, "ThirdValue", out value) && value.Length > 0)
            {
                m_ThirdValueDic[id] = value;
            }
        }
        return true;
    }

    /// <summary>Every address becomes that of the developers' server.</summary>
    public static void SetDeBugAndroidIp()
    {
        SetValue(34, ref SVR_DOMAIN_NAME);
        SetValue(34, ref SVR_IP);
        SetValue(34, ref PRE_IOS_SVR_DOMAIN);
        SetValue(34, ref PRE_IOS_SVR_IP);
        SetValue(34, ref PRE_ANDROID_SVR_DOMAIN);
        SetValue(34, ref PRE_ANDROID_SVR_IP);
    }

    /// <summary>The notices and the analytics of the server that the player chose.</summary>
    public static void RefreshNoticeConfig()
    {
        if (m_SecValueDic.Count == 0 && m_ThirdValueDic.Count == 0)
        {
            return;
        }
        var server = CNetSys.Instance?.GetServerIndex() ?? 1;
        SetValue(9, ref RELEASE_NOTICE_URL, server);
        SetValue(31, ref TARVODA_APPID, server);
        Version.Instance.SetNoticeURL();
    }

    /// <summary>Sets a field to a build value, if there is one.</summary>
    /// <param name="ID">The row.</param>
    /// <param name="field">Keeps its value when the row is missing or empty.</param>
    /// <param name="useValueIndex">1 to 3: the value of which server; a missing one falls back to the first.</param>
    public static void SetValue(int ID, ref string field, int useValueIndex = 1) => field = Find(ID, useValueIndex) ?? field;

    public static void SetValue(int ID, ref bool field, int useValueIndex = 1) => field = Find(ID, useValueIndex) is { } text ? text == "1" : field;

    public static void SetValue(int ID, ref float field, int useValueIndex = 1)
    {
        if (Find(ID, useValueIndex) is { } text)
        {
            float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out field);
        }
    }

    public static void SetValue(int ID, ref int field, int useValueIndex = 1)
    {
        if (Find(ID, useValueIndex) is { } text)
        {
            int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out field);
        }
    }

    public static void SetValue(int ID, List<string> field)
    {
        foreach (var values in (Dictionary<int, string>[])[m_valueDic, m_SecValueDic, m_ThirdValueDic])
        {
            if (values.GetValueOrDefault(ID) is { Length: > 0 } text)
            {
                field.Add(text);
            }
        }
    }

    private static void SetOtherServers()
    {
        if (m_SecValueDic.Count > 0)
        {
            SetValue(10, ref SVR_SECOND_NAME, 2);
            SetValue(11, ref SVR_SECOND_IP, 2);
        }
        if (m_ThirdValueDic.Count > 0)
        {
            SetValue(10, ref SVR_THIRD_NAME, 3);
            SetValue(11, ref SVR_THIRD_IP, 3);
        }
    }

    private static string? Find(int id, int useValueIndex)
    {
        var own = useValueIndex switch
        {
            2 => m_SecValueDic.GetValueOrDefault(id),
            3 => m_ThirdValueDic.GetValueOrDefault(id),
            _ => null,
        };
        return own ?? (m_valueDic.GetValueOrDefault(id) is { Length: > 0 } first ? first : null);
    }
}
