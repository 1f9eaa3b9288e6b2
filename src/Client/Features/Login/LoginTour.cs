/*
 * Lists the login windows that a tour visits, each with the conditions it needs.
 */
namespace Client;

internal sealed class LoginTour : Tour
{
    public override TourStop[] Stops =>
    [
        new(TarvoWindowEnum.login_ui_window) { IsBeforeLogin = true, ClosesItself = true },
        new(TarvoWindowEnum.SelectServer_ui_window) { IsBeforeLogin = true },
        new(TarvoWindowEnum.create_role_ui_window) { IsBeforeLogin = true, ClosesItself = true, Stage = EGameStateType.CreateCharacterState },
        new(TarvoWindowEnum.jiaoyan_ui_window) { IsBeforeLogin = true, ClosesItself = true },
        new(TarvoWindowEnum.gonggao_ui_window)
        {
            IsBeforeLogin = true,
            Prepare = () =>
            {
                // The notice window reads only this static list when it opens, so an example entry
                // is put there without a download. Clearing first keeps repeated visits from
                // piling up entries; status 1 turns on the "new" mark.
                HandleLoginNoticeWindow.m_noticeList.Clear();
                HandleLoginNoticeWindow.m_noticeList.Add(new() { title = "Curfew", context = Example, timeEnd = int.MaxValue, status = 1 });
            },
        },
        new(TarvoWindowEnum.term_ui_window) { IsBeforeLogin = true },
        new(TarvoWindowEnum.xieyi_ui_window) { IsBeforeLogin = true },
    ];
}
