using System.Text;

namespace Client;

/// <summary>What ends the game unforeseen is written down in the data folder, for whoever is asked about it. Nothing leaves the machine.</summary>
public static class CrashReporter
{
    private static string s_appId = "", s_userId = "";
    private static bool s_isListening;

    public static string ReportFile => Path.Combine(Folders.Data, "crash.txt");

    /// <param name="appId">What a reporting service would know this build by; empty in an edition without one.</param>
    public static void Start(string appId)
    {
        s_appId = appId;
        if (!s_isListening)
        {
            s_isListening = true;
            AppDomain.CurrentDomain.UnhandledException += (_, fault) => Write(fault.ExceptionObject);
        }
    }

    /// <summary>Who plays, from now on.</summary>
    public static void SetUserId(string userId) => s_userId = userId;

    /// <summary>A fault that the game lives through.</summary>
    public static void Report(string text) => Log.Error(text);

    internal static void Write(object fault) => Files.Write(ReportFile, Encoding.UTF8.GetBytes(string.Join('\n', [
        $"{Clock.UtcNow.ToString("u", CultureInfo.InvariantCulture)}, version {Constants.APP_VERSION}, build {s_appId}, player {s_userId}",
        $"{fault}",
        "",
        "The last lines of the log:",
        .. LogUIMgr.Lines,
        ""])));
}
