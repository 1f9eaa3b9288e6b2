namespace Client;

internal sealed class MailTour : Tour
{
    public override TourStop[] Stops =>
    [
        // A new letter moves the others down, and the mark of the chosen one with it.
        new(TarvoWindowEnum.Email_ui_window) { Expects = ["took away Email_ui_window/page/scrollviewRoot_root/scrollviewRoot/scrollviewRoot/EmailItem"] },
    ];
}
