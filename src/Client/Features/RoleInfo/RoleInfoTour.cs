namespace Client;

internal sealed class RoleInfoTour : Tour
{
    /// <summary>The server knows no friends yet.</summary>
    [Pending]
    private static readonly string[] s_toCome = ["FRIENDS_BLACK", "250021"];

    public override TourStop[] Stops =>
    [
        new(TarvoWindowEnum.watch_people_ui_window)
        {
            Commands = ["residents 2"],
            Expects = s_toCome,
            Open = _ => HandleWatchPeopleWindow.Open(new(default, new(CAccMgr.Instance.RID + 2, "Xiao Lan", 15, 203, 3, 0, 0) { m_isOnline = true })),
        },
        new(TarvoWindowEnum.renamecard_ui_window) { States = [0, 1], Open = state => BaseUI.OpenRenameWindow(101101 + state) },
    ];
}
