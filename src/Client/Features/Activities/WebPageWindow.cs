namespace Client;

/// <summary>Names a web page and opens it in the player's browser: the survey (state 1), or the address that was set for a visit (2).
/// State 0 is for who wants to write to the makers.</summary>
public sealed class WebPageWindow : WindowRoot
{
    public const int NobodyText = 4040904;

    private const int Survey = 1, Visit = 2, SurveyText = 4040901, PageText = 4040902, NoPageText = 4040903;

    private string _address = "";

    /// <summary>Where this installation's makers can be reached; empty if nobody has said so.</summary>
    public static string ContactPage => Settings.GetText("contact_page");

    protected override void Opened(int state)
    {
        _address = state switch { Survey => SurveyAddress(), Visit => WrapSys.PopupWindowSys_GetVisitUrl(), _ => ContactPage } ?? "";

        // The real host, whatever else the address says.
        var host = Uri.TryCreate(_address, UriKind.Absolute, out var page) && page.Scheme is "http" or "https" ? page.IdnHost : null;
        SetLabel(GetTrans("text"),
            TextData.GetText(host == null ? (state is Survey or Visit ? NoPageText : NobodyText) : state == Survey ? SurveyText : PageText));
        SetLabel(GetTrans("host"), host ?? "");
        SetActive("btn_open", host != null);
    }

    /// <summary>The page wants to know which activity, server and hero an answer belongs to.</summary>
    private static string? SurveyAddress() => CAccMgr.Instance is { m_questInfo: { url.Length: > 0 } survey } account
        ? $"{survey.url}?sojumpparm=aid:{survey.aid},zid:{CNetSys.Instance.m_stClientData.zid},rid:{account.RID}"
        : null;

    public override void Click(Node obj)
    {
        if (obj.Name == "btn_open")
        {
            Browser.Open(_address);
            CloseSelf();
        }
    }
}
