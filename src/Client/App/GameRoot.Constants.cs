/*
 * Settles the game's constants at startup and sets up crash reports and logging from them. The
 * order in InitGameConstants matters: build values first, then the overrides from the file, then
 * the limit that depends on RELEASE. InitBugly and SetupDeviceLogger read Constants as they stand,
 * so they belong after it.
 */
namespace Client;

public sealed partial class GameRoot
{
    private static bool hasInitGameConstants;

    /// <summary>Loads the build values, then the overrides of pre_config.cf in the data folder. Once a run, whoever calls first.</summary>
    public static void InitGameConstants()
    {
        if (hasInitGameConstants)
        {
            return;
        }
        // Set before the work starts, so a call made during the loading returns at once.
        hasInitGameConstants = true;
        Log.Info("GameRoot:InitGameConstants");
        Constants.InitValue();
        ReadOverrides(Path.Combine(TarvoTools.AvailablePath, "pre_config.cf"));
        // Must follow the overrides, since withReleaseExp can switch it on: true in the file with
        // RELEASE false ends as false.
        Constants.WITH_RELEASE_EXP &= Constants.RELEASE;
    }

    public static void InitBugly() => CrashReporter.Start(Constants.BUGLY_APPID);

    /// <summary>A release tells only what went wrong, unless the settings ask for more.</summary>
    public static void SetupDeviceLogger(bool logEnabled)
    {
        // Info messages are dropped only when RELEASE is set and __LogPersistent is empty; any
        // text there keeps them.
        Log.Threshold = Constants.RELEASE && Settings.GetText("__LogPersistent").Length == 0 ? LogLevel.Warning : LogLevel.Info;
        Log.Info("Setup Device Logger finished");
    }

    private static void ReadOverrides(string path)
    {
        if (!File.Exists(path))
        {
            return;
        }
        // Records that the file exists, even if it is then passed over for want of an appVersion.
        Constants.HasPreConfigFile = true;
        var config = TarvoTools.ParseJson(TarvoTools.ReadFileStream(path), path);
        if (!TarvoTools.JsonDataContainsKey(config, "appVersion"))
        {
            return;
        }
        Text("updateUrl", ref Constants.UPDATE_URL);
        Text("downloadUrl", ref Constants.CDN_DOWNLOAD_URL);
        Text("noticeUrl", ref Constants.RELEASE_NOTICE_URL);
        Text("downloadTestNum", ref Constants.CDN_DOWNLOAD_TEST_NUM);
        Text("appname", ref Constants.APPNAME);
        // One key feeds three constants, the general one and those for the two mobile platforms,
        // so they can't differ through this file. The same goes for serverIp.
        Text("serverDomain", ref Constants.SVR_DOMAIN_NAME);
        Text("serverDomain", ref Constants.PRE_IOS_SVR_DOMAIN);
        Text("serverDomain", ref Constants.PRE_ANDROID_SVR_DOMAIN);
        Text("serverIp", ref Constants.SVR_IP);
        Text("serverIp", ref Constants.PRE_IOS_SVR_IP);
        Text("serverIp", ref Constants.PRE_ANDROID_SVR_IP);
        Text("updateConfigFile", ref Constants.UPDATE_CONFIG_FILE);
        Text("dataEyeId", ref Constants.DATAEYE_ID);
        Flag("forceDebugPlatform", ref Constants.FORCE_DEBUG_PLATFORM);
        Flag("withReleaseExp", ref Constants.WITH_RELEASE_EXP);
        Flag("isIosPre", ref Constants.M_IS_IOS_PRE);
        Flag("showAllServer", ref Constants.SHOW_ALL_SVR);

        // A key that is missing or can't be read as text leaves the constant as it was, so the
        // file need only name what it changes.
        void Text(string key, ref string constant) => constant = TarvoTools.TryGetJsonString(config, key, out var value) ? value : constant;

        void Flag(string key, ref bool constant) => constant = TarvoTools.TryGetJsonBool(config, key, out var value) ? value : constant;
    }
}
