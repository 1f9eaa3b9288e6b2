namespace Client;

internal sealed class ArenaTour : Tour
{
    public override TourStop[] Stops =>
    [
        new(TarvoWindowEnum.atone_ui_window),
        new(TarvoWindowEnum.arena_ui_window) { When = IsOpen, Open = static _ => ArenaSys.OpenArenaInfoWindow() },
        new(TarvoWindowEnum.arena_record_ui_window),
        new(TarvoWindowEnum.arena_fight_ui_window) { ClosesItself = true },
        new(TarvoWindowEnum.arena_finish_ui_window)
        {
            States = [0, 1],
            Open = static state => ArenaSys.Instance.DisplayFinishWindow(
                state == 0, new() { challengeAward = [new(100060, 20), new(ItemIds.Gold, 2000)], newHistoryRecord = state == 0,
                    newRecordAward = state == 0 ? new(100030, 24) : null }),
        },
    ];

    private static bool IsOpen() => OpenFunctionAdvanceSys.Instance.isComeInToSysByLevel(EnumFunctionID.ArenaSystem);
}
