/*
 * Turns the script's table of announcements into a list sorted by rank. InitSys asks the script,
 * and the event that Init listens to runs InitData, which lists entries with a current picture and
 * starts a DownloadPic routine for each of the others. The routines share two counters with
 * Update, which sorts the list once they are equal and OpenUpdateSwitch has been called. Reset
 * makes all of this possible again.
 */
using Entries = System.Collections.Generic.Dictionary<string, object>;

namespace Client;

/// <summary>The operators' announcements: fetches the pictures that are new, and puts the entries in order once all are there.</summary>
[RegisterSystem(typeof(ActivityPopSys), isInitNeed: false)]
public sealed class ActivityPopSys : TCoreSystem<ActivityPopSys>, IInitializeable, IResetable, IUpdateable
{
    /// <summary>
    /// Unread is a count that m_finishedDownloadNum can't equal, so Update waits until InitData has
    /// found data, even if nothing needs a download.
    /// </summary>
    private const int PopUps = 5, Unread = -1;

    private readonly List<ActivityPopItem> m_itemList = [];
    private int m_needDownloadNum = Unread, m_finishedDownloadNum;
    private bool m_updateSwitch, m_windowOpened;

    public int m_actID { get; private set; }

    private static LuaSystemRoot? Source => LuaRootSys.Instance.GetLuaSystem("ActivityData");

    /// <summary>The end of an address; empty when that could name anything but a file in the pictures' folder.</summary>
    public static string GetPicName(string addr) =>
        addr[(addr.LastIndexOfAny(['/', '\\']) + 1)..] is var name && name.Trim('.') != "" && name.IndexOfAny([':', '\0']) < 0 ? name : "";

    /// <summary>
    /// Creates the folder when it is missing and overwrites an older file. Gives false on an I/O or
    /// access error; other exceptions pass through.
    /// </summary>
    public static bool SaveFiles(string name, byte[] bytes)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(name)!);
            File.WriteAllBytes(name, bytes);
            return true;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    /// <summary>
    /// Keys that aren't whole numbers are left out, and a value other than a true bool counts as
    /// false. A null table gives an empty result.
    /// </summary>
    public static Dictionary<int, bool> ChangePickedDataToList(Entries? tbl) =>
        (tbl ?? []).Where(pair => int.TryParse(pair.Key, out _)).ToDictionary(pair => int.Parse(pair.Key, null), pair => pair.Value is true);

    public static void InitSys() => Source?.CallLuaFunc("ReqDataCallbackEvent", (int)EEventType.ActivityPopSysInit);

    public void Init() => EventSys.Instance.AddHandler(Event.ActivityPopSysInit, InitData);

    public void Reset()
    {
        m_itemList.Clear();
        m_needDownloadNum = Unread;
        m_finishedDownloadNum = 0;
        m_updateSwitch = false;
        m_windowOpened = false;
    }

    public void Update()
    {
        // m_windowOpened limits this to one run until Reset, whatever CheckOpenWindow answers.
        if (m_updateSwitch && !m_windowOpened && m_needDownloadNum == m_finishedDownloadNum)
        {
            SortItemList();
            CheckOpenWindow();
            m_windowOpened = true;
        }
    }

    public void OpenUpdateSwitch() => m_updateSwitch = true;

    public int GetItemListCount() => m_itemList.Count;

    /// <summary>
    /// Null when the index is outside the list.
    /// </summary>
    public ActivityPopItem? GetPopItem(int index) => m_itemList.ElementAtOrDefault(index);

    public void SetSkip(int id, bool skip_flag) => m_itemList.FindAll(item => item.m_id == id).ForEach(item => item.m_skip = skip_flag);

    /// <summary>Whether the player could be shown some now; no window does so.</summary>
    public bool CheckOpenWindow()
    {
        const int FromLevel = 260003;
        return !Version.Instance.CheckIsPrePublish() && GameStateMgr.Instance?.GetCurStateType() == EGameStateType.MainCityState
            && CAccMgr.Instance.Level >= ConstantsData.GetValue(FromLevel) && GetItemListCount() > 0;
    }

    public void InitData()
    {
        // Reads just the first activity of the table. Without it or its context nothing is
        // touched, so the count stays Unread and Update goes on waiting.
        if (Source?.GetLuaTableData("Data", PopUps)?.FirstOrDefault() is not { Key: var key, Value: Entries activity }
            || activity.GetValueOrDefault("context") is not Entries context)
        {
            return;
        }
        var skipped = ChangePickedDataToList(context.GetValueOrDefault("picked") as Entries);
        (m_actID, m_needDownloadNum) = (int.TryParse(key, out var id) ? id : 0, Math.Max(m_needDownloadNum, 0));
        foreach (var entry in (context.GetValueOrDefault("content") as Entries ?? []).Values.OfType<Entries>())
        {
            int Number(string name) => (int)Convert.ToDouble(entry.GetValueOrDefault(name), null);
            var address = entry.GetValueOrDefault("addr") as string ?? "";
            ActivityPopItem item = new(Number("pic_id"), Number("rank"), GetPicName(address), Number("system_id"), Number("activity_id"));
            if (Version.Instance.CheckActivityPopVersion(item.m_id, Number("version")))
            {
                // Counted before the routine starts, so that the finished ones can't run ahead of
                // the needed ones.
                m_needDownloadNum++;
                Routine.Start(null, DownloadPic(item, Number("version"), address, skipped.GetValueOrDefault(item.m_id)));
            }
            else if (!skipped.GetValueOrDefault(item.m_id))
            {
                m_itemList.Add(item);
            }
        }
    }

    /// <summary>
    /// The lowest rank comes first. List.Sort isn't stable, so entries of equal rank have no fixed
    /// order.
    /// </summary>
    private void SortItemList() => m_itemList.Sort((a, b) => a.m_rank.CompareTo(b.m_rank));

    private IEnumerator DownloadPic(ActivityPopItem item, int version, string addr, bool skip)
    {
        var request = WebRequest.Get(addr);
        yield return request;
        if (request.Error != "")
        {
            Log.Error(request.Error + addr);
        }
        else if (item.m_name == "" || !SaveFiles(Path.Combine(Folders.Data, "ACTexture", item.m_name), request.Bytes))
        {
            Log.Error("save file error" + item.m_name);
        }
        else
        {
            // Stored after the file is written, so that a failed picture isn't recorded as
            // fetched.
            Version.Instance.SetActivityPopVersion(item.m_id, version);
            Version.Instance.StoreActivityPopVersion();
            // A picture that the player skips is still saved and its version kept, but its entry
            // stays off the list.
            m_itemList.AddRange(skip ? [] : [item]);
        }
        // Failures count too, or Update would wait for them forever.
        m_finishedDownloadNum++;
    }
}
