using System.Text;

namespace Client;

/// <summary>
/// The build's configuration: addresses, keys, versions, switches. The fields start with what is written here and are overwritten once
/// at start, from the table of build values that ships with the data and then from pre_config.cf in the data folder.
/// </summary>
[ScriptLibrary]
public static partial class Constants
{
    public const string NATIVE_IMPORT = "Dornik2";
    public const int ScreenMediumHeight = 600;
    public const int ScrrenLowHeight = 480;
    public const float gravity = 20;
    public const float StopMoveDistance = 2;
    public const float RimLightScale = 3;
    public const float RimLightPower = 3;
    public const float Zero = 0.000001f;
    public const string CB_APPID = "";
    public const string CB_APP_TOKEN = "";
    public const float DEFAULT_NAVMESH_AGENT_RADIUS = 0.7f;
    public const float DEFAULT_NAVMESH_MOUNT_RADIUS = 1;
    public const float DEFAULT_NAV_STOPPING_DISTANCE = 0.5f;
    public const float DEFAULT_NAV_NPC_DISTANCE = 2;
    public const float COS10DEGREES = 0.9848f;
    public const float COS20DEGREES = 0.9659f;
    public const float COS30DEGREES = 0.866f;
    public const float COS45DEGREES = 0.7071f;
    public const string TARVODA_IP = "localhost";
    public const int TARVODA_PORT = 8000;
    public const float PLAYER_LOD = 0.28f;
    public const int DOF_DEVICE_MEMORY_MIN = 1200;
    public const int SHADOW_DEVICE_MEMORY_MIN = 700;
    public const float SCROLLVIEWMOMENTUMAMOUNT = 100;
    public const float COMMON_HEADER_SCALA = 1;
    public static readonly bool ENABLE_TARVO_EVENTDATA_SEND = true;

    private const string Local = "127.0.0.1";

    public static string ORGIN_LANGUAGE_FONT = "ARIALN";
    public static float m_downScaleUpdate = 0.2f;
    public static Color RimLightColor = new(1, 0.82f, 0.57f);

    public static bool RELEASE;
    public static bool HasPreConfigFile;
    public static bool WITH_RELEASE_EXP = true;
    public static bool USE_PRE_VERSION_2;
    public static string APP_VERSION = "1.0.0";
    public static string RESS_VERSION = "1.0.5";

    /// <summary>The row of the build values that holds the app's version.</summary>
    public static int APP_VERSION_ID = 4;

    // Ids of outside services; empty ones are not in use.
    public static string DATAEYE_ID = "";
    public static string TARVODA_APPID = "";
    public static string BUGLY_APPID = "";
    public static string SERVICE_KEY = "";

    public static string UPDATE_URL = $"http://{Local}/Dn2/beta/";
    public static string CDN_DOWNLOAD_URL = $"http://{Local}/Dn2/beta/";
    public static string UPDATE_URL_BAK = $"http://{Local}/Dn2/beta/";
    public static string RELEASE_NOTICE_URL = $"http://{Local}/Dn2/beta3/notice/";
    public static string NOTICE_URL = RELEASE_NOTICE_URL;
    public static string UPDATE_CONFIG_FILE = "update_config.json";
    public static string STREAMMING_PKG_CFG_NAME = "streamming_pkg.json";
    public static string CDN_DOWNLOAD_TEST_NUM = "0";
    public static string APPNAME = "";

    public static string SVR_DOMAIN_NAME = Local;
    public static string SVR_IP = Local;
    public static string PRE_IOS_SVR_DOMAIN = Local;
    public static string PRE_IOS_SVR_IP = Local;
    public static string PRE_ANDROID_SVR_DOMAIN = Local;
    public static string PRE_ANDROID_SVR_IP = Local;
    public static string SVR_SECOND_NAME = "";
    public static string SVR_SECOND_IP = "";
    public static string SVR_THIRD_NAME = "";
    public static string SVR_THIRD_IP = "";
    public static string Exp_SVR_DOMAIN = Local;
    public static string Exp_SVR_IP = Local;

    /// <summary>For each configured server its zones, joined by semicolons.</summary>
    public static readonly List<string> TIMEZONE_LIST = [];

    public static bool SHOW_ALL_SVR;
    public static bool M_IS_IOS_PRE = true;
    public static float SCREEN_HEIGHT = 640;
    public static float TIME_RATIO = 0.001f;
    public static float VALUE_RATIO = 0.001f;
    public static int BOSS_MIN_QUALITY = 5;
    public static int GUILD_BOSS_MIN_QUALITY = 20;
    public static bool WITH_TEST;
    public static bool FORCE_LOAD_AB;
    public static bool RUN_WITH_EN_LUA;
    public static bool FORCE_DEBUG_PLATFORM;

    // Developers' switches.
    public static bool M_TEST_NOTICE;
    public static bool M_EDITOR_RUN_IPHONE_X;
    public static bool DEBUG_LOADING_BG;
    public static bool IsReloadLuaWindow;
    public static bool IsShowBuffView;

    public static bool DISABLE_RTVOICEC_CHAT;
    public static bool TEMP_CLOSE = true;
    public static bool DISABLE_CREATE_CHARACTER;
    public static bool DISABLE_NEWGUILD;
    public static bool M_IS_SAMLL_TW;

    private static bool _isSmallPkg;
    private static bool _hasCheckSmallPkgFlag;

    /// <summary>The keys of data files, from the key file beside the game's data. No script reads them.</summary>
    internal static string CryptoIV => CipherKeys.Current.FileIV;

    internal static string CryptoKey => CipherKeys.Current.FileKey;

    internal static string CryptoIV_New => CipherKeys.Current.FileIV;

    internal static string CryptoKey_New => CipherKeys.Current.FileKey;

    /// <summary>Part of the data is downloaded while the player plays. Setting it, whatever the value, says so.</summary>
    public static bool IS_SMALL_PKG
    {
        get
        {
            if (!_hasCheckSmallPkgFlag)
            {
                _hasCheckSmallPkgFlag = true;
                _isSmallPkg = File.Exists(Path.Combine(TarvoTools.StreamPath, "IS_SMALL_PKG"));
            }
            return _isSmallPkg;
        }
        set => _isSmallPkg = true;
    }

    /// <summary>Sums of a small package's content, which only phones have.</summary>
    public static string MD5 => SumIn("IS_SMALL.json");

    public static string MD532 => SumIn("IS_SMALL_32.json");

    public static string Mac
    {
        get
        {
            var mac = "00:00:00:00:00:00:00:00";
            try
            {
                mac = File.ReadLines("/sys/class/net/wlan0/address").First();
            }
            catch (Exception fault) when (fault is IOException or UnauthorizedAccessException or InvalidOperationException)
            {
                Log.Info(fault.Message);
            }
            Log.Info($"mac: {mac}");
            return mac;
        }
    }

    /// <summary>The machine's memory in MB.</summary>
    public static int SYSTEM_MEMORY { get; } = (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);

    public static bool IsSmallTw => Version.Instance.CheckIsPrePublish() && M_IS_SAMLL_TW;

    public static bool Is_OpenWarRefusalToken => !Version.Instance.CheckIsKoreaChannel() || ConstantsData.CheckConstantIsOn(3000005);

    /// <summary>There is no choice of servers to offer.</summary>
    public static bool SecServerIsEmpty() => SVR_SECOND_NAME.Length == 0 || SVR_SECOND_IP.Length == 0;

    private static string SumIn(string file) =>
        Version.Device == DevicePlatform.Android ? Encoding.ASCII.GetString(TarvoFileUtil.LoadFileByData(Path.Combine(TarvoTools.StreamPath, file))) : "";
}
