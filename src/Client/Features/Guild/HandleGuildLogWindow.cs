/*
 * Lists the guild's log lines in a scroll view. Show is the way in: it registers the window, opens
 * it and fills it from the logs GuildSys already holds. It requests nothing, so the logs must have
 * been pulled before.
 */
namespace Client;

/// <summary>The guild's log on a sheet of its own.</summary>
public sealed class HandleGuildLogWindow : GuildWindow
{
    public const string WindowName = "guild_log_ui_window";

    private TarvoScollView? _list;

    /// <summary>This edition writes the day before the month.</summary>
    public static bool IsDayFirst => Version.Instance.CheckIsVietnam() || Version.Instance.CheckIsThailand();

    protected override bool HasScrollView => true;

    /// <summary>
    /// The invariant culture matters because the slash and colon in a format string otherwise turn
    /// into the separators of the system's culture.
    /// </summary>
    public static string TimeText(int time, bool isDayFirst) =>
        TarvoTools.ConvertIntDateTime(time).ToString(isDayFirst ? "dd/MM/yyyy HH:mm" : "yyyy/MM/dd HH:mm", CultureInfo.InvariantCulture);

    /// <summary>It has no id, and goes by its name.</summary>
    public static void Show()
    {
        var windows = TarvoWindowMgr.Instance;
        // The window is registered under its name first, as the call below opens it by that name
        // through the shared luaWindow id. The logs are passed as a new list, empty when none are
        // known.
        windows?.RegisterWindowInfo(WindowName, typeof(HandleGuildLogWindow), WindowName, null, false, false);
        (windows?.SetWindowStatus(TarvoWindowEnum.luaWindow, true, 0,
            WindowName) as HandleGuildLogWindow)?.RefreshLogWindow([.. Guilds.m_data.m_guildLogs ?? []]);
    }

    /// <summary>
    /// The scroll view is built at the first opening and kept for later ones; until then
    /// RefreshLogWindow does nothing.
    /// </summary>
    protected override void Opened(int state) => _list ??= MakeScroll("log_scroll_view_root", Template("guildLogItem"));

    public void RefreshLogWindow(List<GuildLog> logs) => _list?.GetScrollView([new(0, logs.Count, (row, i) => RefreshLogItem(row, i, logs[i]))], true);

    public override void Click(Node obj)
    {
        if (obj.Name == "bg_blk")
        {
            CloseSelf();
        }
    }

    private void RefreshLogItem(Node row, int index, GuildLog line)
    {
        row.Name = $"log_{index}";
        Write(row, "name", GuildSys.GetLogLine(line));
        Write(row, "timer", TimeText(line.time, IsDayFirst));
        // Stripes the list: rows 0, 2, 4 and so on get the background.
        Show(row, "bg1", index % 2 == 0);
    }
}
