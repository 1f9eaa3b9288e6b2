/*
 * Keeps track of who hosts the room, loads his picture and photo, and plays music for him. Host
 * data comes from PullHostInfo or from pushes and is stored in m_curVoiceChannelInfo; FollowHost
 * then moves listeners when the host has changed. Pictures go through Fetch, a routine that hands
 * the result to a callback, so getters may return null at first. Music is listed from a folder
 * that DownloadBgm fills in the background, and only a host who is in his room can start it.
 */
using System.Text.Json;

namespace Client;

/// <summary>The host, his picture, and the music that he plays into his room.</summary>
public sealed partial class RTVoiceChatSys
{
    public Texture? m_hostPic;

    /// <summary>
    /// One entry for each host asked for, kept with its load state so that a failed load is not
    /// tried again on each call.
    /// </summary>
    private readonly Dictionary<long, HostPhotoData> m_hostPhotoDic = [];
    private string m_photoNetPath = "", m_photoPath = "", m_bgmCfgPath = "", m_bgmPath = "";
    private List<string> m_bgmList = [];
    /// <summary>
    /// The host whose photo was asked for last; a photo read from disk for another one is not
    /// refreshed from the web.
    /// </summary>
    private long m_needUpdateHostRid;
    private int m_curBgmIndex;
    /// <summary>
    /// The first is true while a download runs, the second once a list could be read.
    /// </summary>
    private bool m_isWaitingBgmWWW, m_hasCheckBgm;

    public bool isBGMPlaying => getMusicName.Length > 0;

    public string getMusicName { get; private set; } = "";

    public int BgmVolume { get; private set; } = 50;

    /// <summary>
    /// Outside the host's room it names one of the speakers, and the getter itself sets the index
    /// back to 0 when it has run past the end: with 2 names, index 2 becomes 0.
    /// </summary>
    public string SpeakHostName => m_curChannel == null ? "" : IsIn(ChatMessageType.Host) ? m_curVoiceChannelInfo.host_name
        : m_curVoiceChannelInfo.role_name is [_, ..] names ? names[m_curSpeakerIndex = m_curSpeakerIndex < names.Count ? m_curSpeakerIndex : 0] : "";

    private bool IsHosting => m_curChannel is { IsInRoom: true } && IsHost();

    public static bool ContainsIgnoreType(string source, string value, StringComparison comparison) => source.Contains(value, comparison);

    /// <param name="rid">-1 for the player.</param>
    public bool IsHost(long rid = -1) => m_curVoiceChannelInfo.host_rid > 0 && (rid == -1 ? CAccMgr.Instance.RID : rid) == m_curVoiceChannelInfo.host_rid;

    public void PullHostInfo(Action<bool>? callback)
    {
        Ask(CS_CMD.CS_LOGIC_CMD_ANCHOR_INFO, new(), hasHost =>
        {
            // A failed request never reaches the reader below, so the old host is cleared here.
            if (!hasHost)
            {
                Take(new());
            }
            callback?.Invoke(hasHost);
        }, answer =>
        {
            Take(answer?.anchorInfo ?? new());
            return m_curVoiceChannelInfo.host_rid > 0;
        });

        void Take(SCAnchorInfo host) => m_curVoiceChannelInfo.SetHostData(host.name, host.rid, host.avatar);
    }

    public void OnPushHostInfo(SCPackage package)
    {
        if (package.body?.voiceInfo?.anchor is { } host)
        {
            m_curVoiceChannelInfo.SetHostData(host.name, host.rid, 0);
        }
    }

    public void OnPushChangeHost(SCPackage package)
    {
        // Read before the new data overwrites it; FollowHost needs it to see a change.
        var before = m_curVoiceChannelInfo.host_rid;
        if (package.body?.voiceAnchorChange?.anchor is { } host)
        {
            m_curVoiceChannelInfo.SetHostData(host.name, host.rid, 0);
        }
        FollowHost(before);
    }

    /// <summary>The address of the host's picture; one without a scheme lies among the photos.</summary>
    public string GetHostPic() => TextData.GetText(2626046, $"{m_curVoiceChannelInfo.host_rid}") is var address
        && address.Contains("://", StringComparison.Ordinal)
        ? address
        : $"file://{m_photoPath}{address}";

    public void SetHostPic(Node? node)
    {
        if (m_hostPic != null)
        {
            Show();
        }
        else
        {
            // Keeps the picture for later calls, until FollowHost drops it for a new host. A
            // failed load leaves the node as it was.
            Fetch(GetHostPic(), picture => (m_hostPic = picture == null ? null : TarvoTools.CompressTex(picture)) != null, Show);
        }

        void Show()
        {
            TarvoUITools.SetActive(node, true);
            TarvoUITools.SetTexture(node, m_hostPic);
        }
    }

    public void InitHostPhoto() =>
        (m_photoNetPath, m_photoPath) = (Constants.RELEASE_NOTICE_URL + (Constants.RELEASE ? "kzt/host_photo/" : "kzt/dev/host_photo/"),
            Folders.Data + "/HostPhoto/");

    /// <summary>Null until it has been loaded.</summary>
    public Texture? GetHostPhoto()
    {
        if (m_curVoiceChannelInfo.host_rid <= 0)
        {
            return null;
        }
        // This adds the entry if it is missing, so the lookup below finds one even before anything
        // is loaded.
        CheckUpdateHostPhoto(m_needUpdateHostRid = m_curVoiceChannelInfo.host_rid);
        return m_hostPhotoDic[m_needUpdateHostRid].m_texture;
    }

    /// <summary>Takes it from the disk, and once in a run from the web.</summary>
    public void CheckUpdateHostPhoto(long rid)
    {
        m_hostPhotoDic.TryAdd(rid, new());
        var photo = m_hostPhotoDic[rid];
        // The disk comes first, while there is no picture and the disk has not failed. Without a
        // file, the trace is: disk fails, m_isLocalBreak is set, the method runs again, and this
        // time it asks the web. With a file, the picture shows at once and the second run
        // refreshes it.
        var fromDisk = photo.m_texture == null && !photo.m_isLocalBreak;
        if (photo.m_isLoading || (!fromDisk && (photo.m_hasDownload || photo.m_isNetBreak)))
        {
            return;
        }
        // Set before the fetch, since GetHostPhoto may be called again while it runs.
        photo.m_isLoading = true;
        Fetch($"{(fromDisk ? "file://" + m_photoPath : m_photoNetPath)}{rid}.jpg", Take, () => CheckUpdateHostPhoto(rid));

        bool Take(WebRequest? file)
        {
            (photo.m_isLoading, photo.m_texture) = (false, file == null ? photo.m_texture : TarvoTools.CompressTex(file));
            if (fromDisk)
            {
                // True starts the second run, for the web: after a failed read, or if this is
                // still the host that is wanted.
                return (photo.m_isLocalBreak = file == null) || rid == m_needUpdateHostRid;
            }
            (photo.m_isNetBreak, photo.m_hasDownload) = (file == null, file != null);
            // The right side runs even if the flag is already false, so each downloaded photo is
            // written to disk. The flag is cleared only when that write succeeds.
            photo.m_isLocalBreak &= file == null || !Files.Write($"{m_photoPath}{rid}.jpg", file.Bytes);
            return false;
        }
    }

    /// <summary>
    /// Run again before each use, so that tracks downloaded since then are found.
    /// </summary>
    public void InitBGM()
    {
        (m_bgmCfgPath, m_bgmPath) = (Settings.GetText("voice_music_list", $"file://{Folders.Data}/kzt/Update/BGM/bgmConfig.json"), Folders.Data + "/BGM/");
        Directory.CreateDirectory(m_bgmPath);
        m_bgmList = [.. Files.List(m_bgmPath, "*.mp3").Select(file => Path.GetFileName(file))];
    }

    /// <summary>Fetches the tracks of the list that the folder lacks, one after the other.</summary>
    public void CheckDownloadBGM()
    {
        if (!m_isWaitingBgmWWW && !m_hasCheckBgm)
        {
            m_isWaitingBgmWWW = true;
            GameRoot.Instance?.StartRoutine(DownloadBgm());
        }
    }

    /// <summary>
    /// Takes the first name that contains the text, in any case. True means that a track was found,
    /// not that it plays, as PlayBGM ignores a player who is not hosting.
    /// </summary>
    public bool isContainMus(string text)
    {
        InitBGM();
        if (m_bgmList.FindIndex(name => ContainsIgnoreType(name, text, StringComparison.OrdinalIgnoreCase)) is not (>= 0 and var index))
        {
            return false;
        }
        PlayBGM(true, m_bgmPath + m_bgmList[m_curBgmIndex = index]);
        return true;
    }

    public void PlayBGM(bool enable, string? path = null)
    {
        const int NoMusicText = 4034003;
        // Anyone may stop the music; the test for the host guards only the start.
        if (!enable)
        {
            Service.PlayMusic(null);
        }
        if (!enable || !IsHosting)
        {
            return;
        }
        InitBGM();
        CheckDownloadBGM();
        if (m_bgmList.Count == 0)
        {
            BaseUI.ShowTips(NoMusicText);
        }
        else
        {
            Service.PlayMusic(path ?? GetNextBgmPath());
        }
    }

    /// <summary>
    /// Goes round the list: with 3 tracks the indexes run 0, 1, 2 and 0 again. The list must not be
    /// empty, which PlayBGM checks first.
    /// </summary>
    public string GetNextBgmPath()
    {
        m_curBgmIndex = m_curBgmIndex < m_bgmList.Count ? m_curBgmIndex : 0;
        return m_bgmPath + m_bgmList[m_curBgmIndex++];
    }

    /// <summary>
    /// The checked way in, for the host alone. SetBGMVolume, whose name differs only in case, sets
    /// the volume without asking.
    /// </summary>
    public void SetBgmVolume(int volume)
    {
        const int OnlyHostText = 2626054;
        if (IsHosting)
        {
            SetBGMVolume(volume);
        }
        else
        {
            BaseUI.ShowTips(OnlyHostText);
        }
    }

    public void SetBGMVolume(int volume)
    {
        Service.SetMusicVolume(BgmVolume = volume);
        EventSys.Instance.AddEvent(Event.UI_Msg_BgmVolume, volume);
    }

    /// <summary>Hands over the answer, or null for a failure; what is to follow runs if that says so.</summary>
    private static void Fetch(string address, Func<WebRequest?, bool> take, Action then)
    {
        GameRoot.Instance?.StartRoutine(Run());

        IEnumerator Run()
        {
            var request = WebRequest.Get(address);
            yield return request;
            if (take(request.Error.Length == 0 ? request : null))
            {
                then();
            }
        }
    }

    /// <summary>Only plain names of tracks: the list must not write outside the folder.</summary>
    private static List<(string Name, string Address)>? TracksOf(string list)
    {
        // Null means that the list could not be read, which differs from an empty one. One entry
        // without a name or url voids the whole list, while an entry such as "../a.mp3" is only
        // left out.
        try
        {
            using var json = JsonDocument.Parse(list);
            return [.. json.RootElement.GetProperty("bgm_list").EnumerateArray()
                .Select(entry => (Name: $"{entry.GetProperty("name")}", $"{entry.GetProperty("url")}"))
                .Where(track => track.Name == Path.GetFileName(track.Name) && track.Name.EndsWith(".mp3", StringComparison.Ordinal))];
        }
        catch (Exception fault) when (fault is JsonException or InvalidOperationException or KeyNotFoundException)
        {
            return null;
        }
    }

    private IEnumerator DownloadBgm()
    {
        var list = WebRequest.Get(m_bgmCfgPath);
        yield return list;
        // An unreadable list leaves m_hasCheckBgm false, so a later PlayBGM tries again. A single
        // track that fails is passed over, and the list still counts as checked.
        var m_needDownloadBgm = TracksOf(list.Text);
        foreach (var (name, address) in m_needDownloadBgm?.FindAll(track => !m_bgmList.Contains(track.Name)) ?? [])
        {
            var track = WebRequest.Get(address);
            yield return track;
            if (track.Error.Length == 0)
            {
                Files.Write(m_bgmPath + name, track.Bytes);
            }
        }
        (m_isWaitingBgmWWW, m_hasCheckBgm) = (false, m_needDownloadBgm != null);
    }

    private void FollowMusic()
    {
        // Tells listeners only when the track changes; no music is held as an empty string.
        if ((Service.Music ?? "") != getMusicName)
        {
            getMusicName = Service.Music ?? "";
            EventSys.Instance.AddEvent(Event.UI_Msg_playBgm, isBGMPlaying);
        }
    }

    /// <summary>Goes with a listener into the new host's room, or out of one that has none.</summary>
    internal void FollowHost(long before)
    {
        RefreshMainView();
        if (m_curVoiceChannelInfo.host_rid == before)
        {
            return;
        }
        // The picture belongs to the former host, so SetHostPic has to load it again.
        m_hostPic = null;
        if (IsIn(ChatMessageType.Host))
        {
            EnterChannel(m_curVoiceChannelInfo.host_rid > 0 ? ChatMessageType.Host : ChatMessageType.Silent);
        }
    }

    private sealed class HostPhotoData
    {
        /// <summary>
        /// The two break flags mean that the disk or the web gave no photo; m_hasDownload ends the
        /// web's part for this run.
        /// </summary>
        public bool m_isLoading, m_isLocalBreak, m_isNetBreak, m_hasDownload;
        public Texture? m_texture;
    }
}
