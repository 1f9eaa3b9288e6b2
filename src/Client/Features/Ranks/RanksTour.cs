namespace Client;

internal sealed class RanksTour : Tour
{
    public override TourStop[] Stops =>
    [
        new(TarvoWindowEnum.rank_ui_window)
        {
            States = [2, 3, 7, 8, 20, 27, 28],
            Commands = ["ladder"],
            Open = static state => WrapSys.RankSys_OpenRankWindow(state == 0 ? 2 : state),
        },
    ];
}
