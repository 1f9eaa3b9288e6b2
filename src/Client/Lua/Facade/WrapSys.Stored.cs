namespace Client;

/// <summary>What scripts keep on this machine, and what they may know of its files.</summary>
public static partial class WrapSys
{
    private const string autoDrinkStateSaveKey = "cultivate_autoDrinkState";
    private const string luckWheelStateSaveKey = "luckWheel_NotShowToday";

    public static string LuaPersistPath => Folders.Data;

    private static string TodayText => TimerSys.Instance.GetCurrentDayText();

    public static void SaveAutoDrinkState(bool value) => Settings.Set(autoDrinkStateSaveKey, value.ToString());

    public static bool GetAutoDrink() => bool.Parse(Settings.GetText(autoDrinkStateSaveKey, bool.FalseString));

    /// <summary>The lucky wheel stays away for the rest of the day.</summary>
    public static void SaveLuckWheelState() => Settings.Set(luckWheelStateSaveKey, TodayText);

    public static bool GetLuckWheelState() => Settings.GetText(luckWheelStateSaveKey) == TodayText;

    /// <summary>This hero isn't asked again today.</summary>
    public static void SaveTipsSkipState(string funcName) => SaveInKeyStore(funcName, TodayText);

    public static bool GetTipsSkipState(string funcName) => GetStringFromKeyStore(funcName) == TodayText;

    /// <summary>Asks for the key as it is, without the hero's number.</summary>
    public static bool CheckHasKey(string key) => Settings.Has(key);

    public static string JointKeyForKeyStore(string key) => $"{key}_{CAccMgr.Instance.RID}";

    public static void SaveInKeyStore(string key, string content) => Settings.Set(JointKeyForKeyStore(key), content);

    public static void SaveInKeyStore(string key, int content) => Settings.Set(JointKeyForKeyStore(key), content);

    public static void SaveInKeyStore(string key, float content) => Settings.Set(JointKeyForKeyStore(key), content);

    public static string? GetStringFromKeyStore(string key) => CheckHasKey(JointKeyForKeyStore(key)) ? Settings.GetText(JointKeyForKeyStore(key)) : null;

    public static int GetIntFromKeyStore(string key) => Settings.GetInt(JointKeyForKeyStore(key));

    /// <summary>Also what was stored as a whole number: to a script 2 and 2.0 are the same.</summary>
    public static float GetFloatFromKeyStore(string key) => Settings.GetFloat(JointKeyForKeyStore(key), GetIntFromKeyStore(key));

    /// <summary>A script in the folder of the tables. A name that leads out of it names none.</summary>
    public static string? TarvoTools_ReadLua(string fileName) => Util.LuaPath(fileName) == null ? null : TarvoTools.ReadLua(fileName);

    // Only the package of a phone is looked into, to see whether it was tampered with.
    public static bool IsFileExsits(string filePath) => false;

    public static string GetFileMd5(string filePath) => "";

    public static int GetFileSize(string filePath) => 0;

    public static string GetSoFileMd5() => "";

    public static string GetSoFile32Md5() => "";

    public static string GetConstantMD5() => Constants.MD5;

    public static string GetConstant32MD5() => Constants.MD532;
}
