/*
 * Lists the escort windows for a tour, the first two for guild members, and opens the main one
 * through YaBiaoSys, which fetches the escort's info first.
 */
namespace Client;

internal sealed class EscortTour : Tour
{
    public override TourStop[] Stops =>
    [
        new(TarvoWindowEnum.yabiao_main_ui_window) { When = IsMember, Open = static _ => YaBiaoSys.Instance.ShowYaBiaoMainWindow() },
        new(TarvoWindowEnum.start_yunbiao_main_ui_window) { When = IsMember },
        new(TarvoWindowEnum.pveEscort_ui_window),
    ];

    private static bool IsMember() => GuildSys.Instance.CheckHasJoinGuild();
}
