using System.Text.Json;

namespace Client;

/// <summary>The pictures of loading screens: the server's list names them, and each is fetched once a version.</summary>
[RegisterSystem(typeof(LoadingBgSys), isInitNeed: true)]
public sealed class LoadingBgSys : TCoreSystem<LoadingBgSys>, IInitializeable
{
    private readonly List<int> m_playOrder = [];
    private readonly Dictionary<int, string> m_picDic = [];
    private int m_currentPlayIndex;
    private (int Id, Texture Picture)? m_cacheTexture;

    private static string m_savePath => Folders.Data + "/LoadingTexture/";

    public void Init()
    {
        if (Constants.RELEASE_NOTICE_URL.Length > 0)
        {
            Routine.Start(null, ReadList(), nameof(LoadingBgSys));
        }
    }

    /// <summary>Hands over the next picture if it is at hand, and gets the one after that ready.</summary>
    public void GetTexture(Action<Texture> onDownloaded)
    {
        if (!m_playOrder.Exists(m_picDic.ContainsKey))
        {
            return;
        }
        while (!m_picDic.ContainsKey(m_playOrder[m_currentPlayIndex]))
        {
            m_currentPlayIndex = (m_currentPlayIndex + 1) % m_playOrder.Count;
        }
        var id = m_playOrder[m_currentPlayIndex];
        if (m_cacheTexture?.Id == id)
        {
            onDownloaded(m_cacheTexture.Value.Picture);
            m_currentPlayIndex = (m_currentPlayIndex + 1) % m_playOrder.Count;
            id = m_playOrder[m_currentPlayIndex];
        }
        if (m_picDic.TryGetValue(id, out var file))
        {
            Routine.Start(null, Decode(id, file), nameof(LoadingBgSys));
        }
    }

    private IEnumerator Decode(int id, string file)
    {
        var reading = Background.Run(() => Files.Read(file) is { } bytes ? Engine.Pictures.Decode(Path.GetFileName(file), bytes) : null);
        yield return Wait.Until(() => reading.IsCompleted);
        if (reading.IsCompletedSuccessfully && reading.Result is { } picture)
        {
            m_cacheTexture = (id, picture);
        }
        else
        {
            // Fetched again at the next start.
            m_picDic.Remove(id);
            Files.Delete(file);
        }
    }

    private IEnumerator ReadList()
    {
        var folder = Version.Instance.CheckIsPrePublish() || Constants.DEBUG_LOADING_BG ? "pre/gameLoading/" : "gameLoading/";
        var request = WebRequest.Get($"{Constants.RELEASE_NOTICE_URL}{folder}loadingconfig.json", 10);
        yield return request;
        if (request.Error.Length > 0 || Parse(request.Bytes) is not { } pictures)
        {
            yield break;
        }
        foreach (var (id, url, version) in pictures)
        {
            var file = $"{m_savePath}{id.ToString(CultureInfo.InvariantCulture)}.png";
            if (Version.Instance.CheckActivityPopVersion(id, version) || !File.Exists(file))
            {
                var download = WebRequest.Get(url, 60);
                yield return download;
                if (download.Error.Length > 0 || !Files.Write(file, download.Bytes))
                {
                    continue;
                }
                Version.Instance.SetActivityPopVersion(id, version);
                Version.Instance.StoreActivityPopVersion();
            }
            m_picDic[id] = file;
        }
    }

    private List<(int Id, string Url, int Version)>? Parse(byte[] file)
    {
        try
        {
            using var json = JsonDocument.Parse(file);
            if (json.RootElement.TryGetProperty("play_order", out var order))
            {
                m_playOrder.AddRange(order.ToString().Split(',').Select(text => int.TryParse(text, out var id) ? id : -1).Where(id => id >= 0));
            }
            List<(int, string, int)> pictures = [];
            foreach (var entry in json.RootElement.TryGetProperty("pic_list", out var list) ? list.EnumerateArray().ToArray() : [])
            {
                if (Number(entry, "id") is { } id && Number(entry, "version") is { } version && entry.TryGetProperty("url", out var url))
                {
                    pictures.Add((id, url.ToString(), version));
                }
            }
            return pictures;
        }
        catch (Exception fault) when (fault is JsonException or InvalidOperationException)
        {
            Log.Warning($"The list of loading pictures can't be read: {fault.Message}");
            return null;
        }
    }

    private static int? Number(JsonElement entry, string name) =>
        entry.TryGetProperty(name, out var value) && int.TryParse(value.ToString(), CultureInfo.InvariantCulture, out var number) ? number : null;
}
