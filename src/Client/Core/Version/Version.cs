using System.Text;
using System.Text.Json;

namespace Client;

/// <summary>
/// The versions of the installed game, kept in a small file, and which edition this is: features ask its checks. The edition follows
/// from the channel id, which the SDK configuration settles at start.
/// </summary>
[ScriptVisible, ScriptLibrary]
public sealed partial class Version
{
    private static Version? s_instance;

    private readonly VersionData m_versionData = new();
    private string m_verFilePath = "";
    private int m_netActivityVersion;
    private bool m_customServiceResponed;

    private Version() { }

    public static Version Instance => s_instance ?? Create();

    /// <summary>What the game runs on.</summary>
    public static DevicePlatform Device { get; set; } = DevicePlatform.Desktop;

    /// <summary>The store has this build under review.</summary>
    public bool m_isPrePublish { get; private set; }

    /// <summary>a.b.c as a × 10000 + b × 100 + c; 0 for an empty text. Parts that are no numbers count as 0.</summary>
    public static int CodeOf(string? version)
    {
        if (string.IsNullOrEmpty(version))
        {
            return 0;
        }
        var parts = version.Split('.');
        return (PartAt(parts, 0) * 10000) + (PartAt(parts, 1) * 100) + PartAt(parts, 2);
    }

    /// <summary>-1, 0 or 1. Only the parts that the first one has are compared; a missing version is the older one.</summary>
    public static int CompareVersion(string? localVer, string? cmpVer)
    {
        if (string.IsNullOrEmpty(localVer))
        {
            return -1;
        }
        if (string.IsNullOrEmpty(cmpVer))
        {
            return 1;
        }
        var local = localVer.Split('.');
        var other = cmpVer.Split('.');
        for (var i = 0; i < local.Length; i++)
        {
            if (i >= other.Length)
            {
                return 1;
            }
            if (local[i] is "" or " ")
            {
                return -1;
            }
            if (other[i] is "" or " ")
            {
                return 1;
            }
            var order = PartAt(local, i).CompareTo(PartAt(other, i));
            if (order != 0)
            {
                return order;
            }
        }
        return 0;
    }

    public static string VersionIntToStr(int v) => $"{v / 10000}.{v % 10000 / 100}.{v % 100}";

    /// <summary>Connects the SDK and reads what earlier runs remembered.</summary>
    public void Init()
    {
        QVSDKMgr.Instance.InitQVSDK(false, false);
        m_verFilePath = Path.Combine(TarvoTools.AvailablePath, "ver");
        ReadVersionInfoFromFile();
    }

    public string GetVersion(VersionType type) => m_versionData.versions.ElementAtOrDefault((int)type) ?? "";

    public int GetVersion(string version) => CodeOf(version);

    public int GetVersionCode(string version) => CodeOf(version);

    public int GetRessVersion() => CodeOf(Constants.RESS_VERSION);

    /// <summary>Stores a version. That of the resources never goes down.</summary>
    public void SetVersion(VersionType type, string version)
    {
        if (type != VersionType.Resource || CodeOf(version) > CodeOf(GetVersion(type)))
        {
            m_versionData.versions[(int)type] = version;
        }
        WriteVersionInfoToFile();
    }

    /// <summary>Takes note of the installed package. A newer one than last time makes earlier downloads worthless.</summary>
    public void SetPackageVersion(string version)
    {
        var stored = GetVersion(VersionType.PackageVersion);
        if (CodeOf(stored) < CodeOf(version))
        {
            DeleteLocalRessCache();
        }
        SetVersion(VersionType.PackageVersion, version);
    }

    public string GetPackagetVersion() => GetVersion(VersionType.PackageVersion);

    public int GetPackageVersionInt() => CodeOf(GetPackagetVersion());

    public void SetPackageInfo(string desc, string url)
    {
        m_versionData.m_packageInfo["desc"] = desc;
        m_versionData.m_packageInfo["url"] = url;
        WriteVersionInfoToFile();
    }

    public string GetPackageURL() => m_versionData.m_packageInfo.GetValueOrDefault("url", "");

    public void SetAnnounce(string announce) => m_versionData.announce = announce;

    public string GetAnnounce() => m_versionData.announce;

    public void SetNetActivityVersion(SCNoticeInfo msg)
    {
        m_netActivityVersion = msg.version;
        m_customServiceResponed = msg.customer_nt;
    }

    public void SetNetActivityVersion(int version) => m_netActivityVersion = version;

    public int GetNetActivityVersion() => m_netActivityVersion;

    /// <summary>The server has newer activity notices than the player has seen.</summary>
    public bool CheckActivityVersion() => PartAt([GetVersion(VersionType.Activity)], 0) < m_netActivityVersion;

    public void StoreActivityVersion()
    {
        SetVersion(VersionType.Activity, m_netActivityVersion.ToString());
        m_netActivityVersion = 0;
    }

    /// <summary>A pop-up has not been shown yet in this version.</summary>
    public bool CheckActivityPopVersion(int id, int version) =>
        !m_versionData.act_pop_versions.TryGetValue(id.ToString(), out var seen) || seen < version;

    /// <summary>Kept in the file only with <see cref="StoreActivityPopVersion"/>.</summary>
    public void SetActivityPopVersion(int id, int version) => m_versionData.act_pop_versions[id.ToString()] = version;

    public void StoreActivityPopVersion() => WriteVersionInfoToFile();

    public int GetQuestionnaireBegineTime() => m_versionData.m_questionnaireBeginTime;

    public void SetQuestionnaireBegineTime()
    {
        m_versionData.m_questionnaireBeginTime = TimerSys.Instance.GetCurrentDateTime();
        WriteVersionInfoToFile();
    }

    public bool GetQuestionnaireClicked() => m_versionData.m_questionnaireClicked;

    public void SetQuestionnaireClicked(bool clicked)
    {
        m_versionData.m_questionnaireClicked = clicked;
        WriteVersionInfoToFile();
    }

    public void SetCustomServiceResponed(bool flag)
    {
        m_customServiceResponed = flag;
        EventSys.Instance.AddEvent(Event.UI_Msg_RefreshCustomService, flag);
    }

    public bool GetCustomServiceResponed() => m_customServiceResponed;

    public void SetPrePublish(bool isPrePublish) => m_isPrePublish = isPrePublish;

    /// <summary>A package that is newer than the published one reads the notices that are still being prepared.</summary>
    public void SetNoticeURL()
    {
        var published = GetVersion(VersionType.PublishedAppVersion);
        var isPublished = !Constants.M_TEST_NOTICE && (published.Length == 0 || CodeOf(published) >= GetPackageVersionInt());
        Constants.NOTICE_URL = Constants.RELEASE_NOTICE_URL + (isPublished ? "" : "pre/");
    }

    /// <summary>Removes everything that earlier updates brought.</summary>
    public void DeleteLocalRessCache()
    {
        for (var type = UpdateType.Table; type < UpdateType.MAX; type++)
        {
            Files.DeleteFolder(Path.Combine(TarvoTools.CachePath, type.ToString()));
        }
        Files.DeleteFolder(Path.Combine(TarvoTools.CachePath, "StreammingPkg"));
        Files.Delete(Path.Combine(TarvoTools.AvailablePath, "ress.cf"));
        Files.Delete(Path.Combine(TarvoTools.AvailablePath, "STREAM_PKG_READY"));
    }

    public void ReadVersionInfoFromFile()
    {
        if (ReadFile() is not { } file)
        {
            WriteVersionInfoToFile();
            return;
        }
        var rewrite = false;
        for (var i = 0; i < Math.Min(file.versions.Count, m_versionData.versions.Count); i++)
        {
            var order = CompareVersion(file.versions[i], m_versionData.versions[i]);
            rewrite |= order < 0;
            if (order > 0)
            {
                m_versionData.versions[i] = file.versions[i];
            }
        }
        foreach (var (id, version) in file.act_pop_versions)
        {
            m_versionData.act_pop_versions[id] = Math.Max(version, m_versionData.act_pop_versions.GetValueOrDefault(id));
        }
        m_versionData.platform = file.platform;
        InitVellinSDKID();
        m_versionData.m_questionnaireBeginTime = file.m_questionnaireBeginTime;
        m_versionData.m_questionnaireClicked = file.m_questionnaireClicked;
        if (rewrite)
        {
            WriteVersionInfoToFile();
        }
        SetNoticeURL();
    }

    public void WriteVersionInfoToFile()
    {
        if (m_verFilePath.Length == 0)
        {
            return;
        }
        using var framed = new MemoryStream();
        HeadUtil.WriteDatas(JsonSerializer.SerializeToUtf8Bytes(m_versionData), framed);
        Files.Write(m_verFilePath, framed.GetBuffer().AsSpan(0, (int)framed.Length));
        SaveAppCfg();
    }

    /// <summary>The version of the resources alone, for programs that look at it from outside.</summary>
    public void SaveAppCfg()
    {
        if (!Files.Write(Path.Combine(TarvoTools.AvailablePath, "localAppVer.cfg"), Encoding.UTF8.GetBytes(GetVersion(VersionType.Resource))))
        {
            Log.Error("version file error: localAppVer.cfg was not written");
        }
    }

    private static Version Create()
    {
        s_instance = new Version();
        GameRoot.InitGameConstants();
        s_instance.m_versionData.versions = [Constants.APP_VERSION, Constants.RESS_VERSION, "0", "", ""];
        s_instance.m_versionData.platform = 1;
        return s_instance;
    }

    private static int PartAt(string[] parts, int index) => index < parts.Length && int.TryParse(parts[index], out var part) ? part : 0;

    /// <summary>Null when there is no file, or only a damaged one.</summary>
    private VersionData? ReadFile()
    {
        if (Files.Read(m_verFilePath) is not { Length: > 0 } content)
        {
            return null;
        }
        try
        {
            if (HeadUtil.IsContains(content, out var offset, out var length)
                && JsonSerializer.Deserialize<VersionData>(content.AsSpan(offset, length)) is { versions: not null } file)
            {
                file.act_pop_versions ??= [];
                return file;
            }
        }
        catch (JsonException)
        {
        }
        Files.SetAside(m_verFilePath, "it holds no versions");
        return null;
    }
}
