using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Client;

public static partial class TarvoTools
{
    /// <summary>Reads text that people or other programs wrote; null, and a line in the log, when it is no JSON.</summary>
    public static JsonNode? ParseJson(byte[]? text, string source)
    {
        if (text == null || text.Length == 0)
        {
            return null;
        }
        try
        {
            return JsonNode.Parse(text, documentOptions: new() { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip });
        }
        catch (JsonException fault)
        {
            Log.Error($"{source} is damaged: {fault.Message}");
            return null;
        }
    }

    /// <summary>Where to read a data file: the copy that an update brought, else the shipped one.</summary>
    /// <param name="ut">The kind of file.</param>
    /// <param name="rn">Its name; folders in it count for the shipped copy only.</param>
    /// <param name="suf">Its suffix; empty for the usual one of its kind.</param>
    public static string GetResPath(UpdateType ut, string rn, string suf)
    {
        var updated = UpdatedCopy(ut, rn, suf);
        if (File.Exists(updated))
        {
            Log.Info($"get res path:{updated}");
            return updated;
        }
        switch (ut)
        {
            case UpdateType.MapFile: return $"{StreamPath}/MapFile/{rn}.mapFile";
            case UpdateType.DLL: return Path.Combine(StreamPath, $"{LastSegment(rn)}.{Dn2UpdateSys.UpdateFileSuffix[(int)ut]}");
        }
        Log.Info($"get res path:{rn}");
        return rn;
    }

    public static bool IsUseUpdatedMapfile(string rn, string suf) => File.Exists(UpdatedCopy(UpdateType.MapFile, rn, suf));

    /// <summary>The hash of a map file, or an empty text when it is missing.</summary>
    public static string getFileHash(string fileName) =>
        ReadFile(GetResPath(UpdateType.MapFile, fileName, "")) is { } content ? GetMD5(content) : "";

    public static string GetJsonTablePath(string fileName)
    {
        var updated = $"{AvailablePath}/Table/{fileName}.json";
        return File.Exists(updated) ? updated : $"{StreamPath}/Table/{fileName}.json";
    }

    /// <summary>The rows of a table of build values: the updated ones unless they belong to an older version than the shipped ones.</summary>
    public static JsonArray? GetClientImportValueJsonData(string fileName)
    {
        var shipped = ReadRows($"{StreamPath}/Table/{fileName}.json");
        var updated = ReadRows($"{AvailablePath}/Table/{fileName}.json");
        if (shipped == null || updated == null)
        {
            return shipped;
        }
        for (var i = 0; i < Math.Min(shipped.Count, updated.Count); i++)
        {
            if (TryGetJsonInt(updated[i], "ID", out var id) && TryGetJsonInt(shipped[i], "ID", out var shippedId)
                && id == Constants.APP_VERSION_ID && shippedId == id
                && TryGetJsonString(updated[i], "value", out var value) && TryGetJsonString(shipped[i], "value", out var shippedValue)
                && Version.CodeOf(value) >= Version.CodeOf(shippedValue))
            {
                return updated;
            }
        }
        return shipped;
    }

    public static JsonNode? GetPlatformCryteIVByPlatform()
    {
        var path = Path.Combine(StreamPath, "PlatformInfo.json");
        return ParseJson(Files.Read(path), path);
    }

    public static string GetAppVersion()
    {
        foreach (var row in GetClientImportValueJsonData("ResClientImportValueList") ?? [])
        {
            if (TryGetJsonInt(row, "ID", out var id) && id == Constants.APP_VERSION_ID && TryGetJsonString(row, "value", out var version))
            {
                return version;
            }
        }
        return Version.Instance.GetVersion(VersionType.App);
    }

    public static bool JsonDataContainsKey(JsonNode? data, string key) => data is JsonObject members && members.ContainsKey(key);

    /// <summary>The text form of a member of any kind.</summary>
    public static bool TryGetJsonString(JsonNode? item, string key, out string val)
    {
        val = JsonDataContainsKey(item, key) ? item![key]?.ToString() ?? "" : "";
        return JsonDataContainsKey(item, key);
    }

    /// <summary>False when the member is missing or no whole number.</summary>
    public static bool TryGetJsonInt(JsonNode? item, string key, out int val)
    {
        val = 0;
        return JsonDataContainsKey(item, key) && item![key] is JsonValue value && value.TryGetValue(out val);
    }

    /// <summary>False when the member is missing or neither true nor false.</summary>
    public static bool TryGetJsonBool(JsonNode? item, string key, out bool val)
    {
        val = false;
        return JsonDataContainsKey(item, key) && item![key] is JsonValue value && value.TryGetValue(out val);
    }

    public static string GetMD5(string text) => GetMD5(Encoding.UTF8.GetBytes(text));

    /// <summary>32 lower-case hexadecimal digits.</summary>
    public static string GetMD5(byte[] data) => Hash.Md5(data);

    /// <summary>The sum of a file in upper-case digits; empty when it is missing.</summary>
    public static string GenMD5(string path) => Files.Read(path) is { } content ? Hash.Md5(content).ToUpperInvariant() : "";

    public static bool VerifyMD5(string path, string md5) => md5.Length > 0 && GenMD5(path) == md5;

    private static string LastSegment(string name) => name[(name.LastIndexOfAny(['/', '\\']) + 1)..];

    private static string UpdatedCopy(UpdateType ut, string rn, string suf)
    {
        var suffix = suf.Length > 0 ? suf : Dn2UpdateSys.UpdateFileSuffix.ElementAtOrDefault((int)ut);
        return $"{CachePath}/{ut}/{LastSegment(rn)}.{suffix}";
    }

    private static JsonArray? ReadRows(string path) => (ParseJson(Files.Read(path), path) as JsonObject)?["list"] as JsonArray;
}
