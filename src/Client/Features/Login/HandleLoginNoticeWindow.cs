/*
 * Downloads the notices as JSON and keeps those valid at the current time in a static list, which
 * the window shows as tabs beside one article. OpenLoginNotice fills and sorts the list before it
 * asks for the window, so Opened, InitWindowDetail and the tab callbacks find it ready. Each tab
 * carries its list index in its node name, and Click parses that index to choose the article.
 * SvrOnCombine goes through the same Fetch with another address and leaves its answer in onCombine
 * and CombineStr. These static fields outlive any one window.
 */
using System.Text.Json;

namespace Client;

/// <summary>The notices before the game: a list of titles and the chosen article. Also knows whether the chosen server moves to another one.</summary>
public sealed class HandleLoginNoticeWindow : WindowRoot
{
    /// <summary>
    /// Click splits a tab's name at '_' and takes the second part as the index, so the prefix must
    /// hold exactly one underscore, at its end.
    /// </summary>
    private const string TabPrefix = "notice_";
    private const string SeenKey = "SeenNotices";

    /// <summary>What there is to read now, in order.</summary>
    public static readonly List<ANotice> m_noticeList = [];

    /// <summary>The chosen server takes part in a merge, so that it can't be entered.</summary>
    public static bool onCombine;

    /// <summary>What the operator says of the merge.</summary>
    public static string CombineStr = "";

    /// <summary>
    /// The number of the latest merge request. Each callback keeps the number it was started with
    /// and gives up when this one has moved on.
    /// </summary>
    private static int s_mergeRequest;

    private TarvoLimitScrollView? m_serverScrollView;

    /// <summary>Fetches the notices, and opens the window when there is something to read.</summary>
    /// <param name="onlyUnread">Not for notices that were shown here before.</param>
    public static void OpenLoginNotice(bool onlyUnread = false) => Fetch(Constants.NOTICE_URL + "gameNotice/", articles =>
    {
        // Clearing comes before the null check, so a failed download ("-1") leaves an empty list.
        // Text that can't be parsed never gets here, and the former list then stays.
        m_noticeList.Clear();
        if (articles is not { } list)
        {
            return;
        }
        foreach (var article in list.EnumerateArray())
        {
            ANotice notice = new()
            {
                id = Number(article, "id"),
                title = Text(article, "title"),
                timeBegin = Number(article, "timeBegin"),
                timeEnd = Number(article, "timeEnd"),
                context = Text(article, "context"),
                rank = Number(article, "rank"),
                status = Number(article, "state"),
            };
            if (IsNow(notice.timeBegin, notice.timeEnd))
            {
                m_noticeList.Add(notice);
            }
        }
        if (m_noticeList.Count > 0)
        {
            // Highest rank first: 1, 5, 3 becomes 5, 3, 1. List.Sort promises no order among equal
            // ranks.
            m_noticeList.Sort(static (a, b) => b.rank.CompareTo(a.rank));
            // One hash stands for the whole list in its shown order. A changed title, time or text
            // makes the list unread again; a changed state does not, and a changed rank does so
            // only when it alters the order.
            var seen = TarvoTools.GetMD5(string.Join('\n',
                m_noticeList.Select(notice => $"{notice.id}:{notice.title}:{notice.timeBegin}:{notice.timeEnd}:{notice.context}")));
            // The answer may come after the player has left the login screen, and the window must
            // not open there. With onlyUnread false the stored hash is not asked for.
            if (GameStateMgr.Instance.GetCurStateType() == EGameStateType.LoginState && !(onlyUnread && Settings.GetText(SeenKey) == seen))
            {
                Settings.Set(SeenKey, seen);
                TarvoWindowMgr.Instance?.SetWindowStatus(TarvoWindowEnum.gonggao_ui_window, true);
            }
        }
    });

    /// <summary>Finds out whether a server takes part in a merge.</summary>
    public static void SvrOnCombine(int mzid)
    {
        // Reset before the request goes out, so the former server's result doesn't count while
        // this one is under way or when it fails. CombineStr is not reset and has meaning only
        // while onCombine is true.
        onCombine = false;
        var request = ++s_mergeRequest;
        Fetch(Constants.RELEASE_NOTICE_URL + "hefuNotice/", merges =>
        {
            if (request != s_mergeRequest || merges is not { } list)
            {
                // Another server was chosen meanwhile: this answer says nothing about it.
                return;
            }
            foreach (var merge in list.EnumerateArray())
            {
                // Here "context" is a list of zone ids parted by commas. With "12,15,x" and mzid
                // 15, 12 differs, 15 matches, and an entry such as x would simply fail TryParse.
                // The loop doesn't stop at a match, so the last fitting merge gives the text.
                if (IsNow(Number(merge, "timeBegin"), Number(merge, "timeEnd"))
                    && Text(merge, "context").Split(',').Any(id => int.TryParse(id, CultureInfo.InvariantCulture, out var zone) && zone == mzid))
                {
                    (onCombine, CombineStr) = (true, Text(merge, "text"));
                }
            }
        });
    }

    protected internal override string[] GoOnButtons => ["btn_ok"];

    protected override void Opened(int state)
    {
        EventSys.Instance.AddEventNow(Event.DT_Announcement);
        InitWindowDetail();
    }

    public override void Click(Node obj)
    {
        if (obj.Name is "btn_ok" or "head")
        {
            CloseSelf();
        }
        else if (obj.Name.Contains(TabPrefix) && int.TryParse(obj.Name.Split('_')[1], CultureInfo.InvariantCulture, out var index))
        {
            // "notice_3" splits into "notice" and "3" and shows article 3. A range check is left
            // to ShowNoticeByIndex.
            ShowNoticeByIndex(index);
        }
    }

    public void InitWindowDetail()
    {
        // The tabs come first, because the first call creates the scroll view on which
        // ShowNoticeByIndex then sets the selection.
        InitServerScrollView(true);
        ShowNoticeByIndex(0);
    }

    public void ShowNoticeByIndex(int index)
    {
        // Also covers the empty list: index 0 is then already out of range, and the labels stay as
        // they are.
        if (index < 0 || index >= m_noticeList.Count)
        {
            return;
        }
        if (m_serverScrollView != null)
        {
            m_serverScrollView.SelectIndex = index;
        }
        var article = GetTrans("notice_item");
        SetLabel(GetTrans(article, "titile"), m_noticeList[index].title);
        SetLabel(GetTrans(article, "content"), m_noticeList[index].context);
        GetTrans("server_scrollview")?.GetBelow<ScrollView>(withInactive: true)?.ResetPosition();
    }

    /// <summary>
    /// Loads the JSON for the current platform and hands its root to take, or null when the
    /// download answers "-1". The document is disposed when take returns, so take must not keep the
    /// element for later. Exceptions thrown inside take are caught here as well: one record with a
    /// missing key or a bad number ends the reading, and what take had stored by then remains.
    /// </summary>
    private static void Fetch(string address, Action<JsonElement?> take) =>
        GameRoot.StartWWW($"{address}{Version.Instance.GetCurrentSdkPlatform()}.json", text =>
        {
            try
            {
                using var document = text == "-1" ? null : JsonDocument.Parse(text);
                take(document?.RootElement);
            }
            catch (Exception fault) when (fault is JsonException or KeyNotFoundException or InvalidOperationException or FormatException or OverflowException)
            {
                Log.Warning($"The notices at {address} can't be read: {fault.Message}");
            }
        });

    /// <summary>
    /// Both ends count: with begin 100 and end 200, the times 100 and 200 are inside and 201 is
    /// not.
    /// </summary>
    private static bool IsNow(int begin, int end) => TimerSys.Instance.GetCurrentDateTime() is var now && begin <= now && now <= end;

    /// <summary>
    /// Accepts a JSON number as well as a string, since 5 and "5" both come out as the text 5. A
    /// missing key throws KeyNotFoundException, which Fetch catches.
    /// </summary>
    private static string Text(JsonElement record, string key) => record.GetProperty(key).ToString();

    /// <summary>
    /// Throws FormatException on text that is no whole number and OverflowException beyond the
    /// range of int; Fetch turns both into a warning.
    /// </summary>
    private static int Number(JsonElement record, string key) => int.Parse(Text(record, key), CultureInfo.InvariantCulture);

    /// <summary>
    /// Builds the scroll view once and afterwards only sets its item count. When either node is
    /// missing the field stays null, and the window goes without tabs.
    /// </summary>
    private void InitServerScrollView(bool isResetCamera)
    {
        if (m_serverScrollView == null && GetTrans("tabScrollview") is { } root && GetTrans("tab_item") is { } item)
        {
            m_serverScrollView = TarvoLimitScrollView.GetOrAddLimitScr(root);
            m_serverScrollView.Init(
                root, item, InitServerItem, SelectServerItem, UnSelectServerItem, System.Numerics.Vector2.One, new(2, 5),
                LimitScrollViewDirection.SVD_Vertical);
        }
        m_serverScrollView?.InitItemCount(m_noticeList.Count, isResetCamera);
    }

    private void InitServerItem(Node item, int index)
    {
        if (index < m_noticeList.Count)
        {
            item.Name = TabPrefix + index;
            // Both labels get the title, because the select callbacks switch only the "select"
            // node and leave "unselect" alone.
            SetLabel(GetTrans(item, "select"), m_noticeList[index].title);
            SetLabel(GetTrans(item, "unselect"), m_noticeList[index].title);
            SetActive(GetTrans(item, "new"), m_noticeList[index].status == 1);
        }
    }

    private void SelectServerItem(Node item, int index) => SetActive(GetTrans(item, "select"), true);

    private void UnSelectServerItem(Node item, int index) => SetActive(GetTrans(item, "select"), false);
}
