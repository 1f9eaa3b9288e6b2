namespace Client;

internal sealed class LoginTour : Tour
{
    public override TourStop[] Stops =>
    [
        new(TarvoWindowEnum.login_ui_window) { IsBeforeLogin = true, ClosesItself = true },
        new(TarvoWindowEnum.SelectServer_ui_window) { IsBeforeLogin = true },
        new(TarvoWindowEnum.create_role_ui_window) { IsBeforeLogin = true, ClosesItself = true },
        new(TarvoWindowEnum.jiaoyan_ui_window) { IsBeforeLogin = true, ClosesItself = true },
        new(TarvoWindowEnum.gonggao_ui_window) { IsBeforeLogin = true },
        new(TarvoWindowEnum.term_ui_window) { IsBeforeLogin = true },
        new(TarvoWindowEnum.xieyi_ui_window) { IsBeforeLogin = true },
    ];
}
