/*
 * Shows consecutive ResText rows, from id 202 on, as the pages of a text. Opening counts the
 * pages, and each turn redraws counter, text and scroll position through InitWindowDetail.
 */
namespace Client;

/// <summary>The agreement with the player, page by page.</summary>
public sealed class HandleAgreementWindow : WindowRoot
{
    private const int MostPages = 36;

    private readonly int m_startIndex = 202;
    private int m_MaxCount, m_curIndex;

    protected override void Opened(int state)
    {
        m_curIndex = 0;
        // Counting stops at the first unreadable id or after 36: with 202 to 204 present and 205
        // missing there are 3 pages, even if 206 exists.
        m_MaxCount = Enumerable.Range(m_startIndex, MostPages).TakeWhile(text => TableLoader.Instance.FindIfReadable<ResText>(text) != null).Count();
        InitWindowDetail();
    }

    public void InitWindowDetail()
    {
        SetLabel(GetTrans("count_label"), $"{m_curIndex + 1}/{m_MaxCount}");
        SetLabel(GetTrans("content"), TextData.GetText(m_startIndex + m_curIndex));
        GetTrans("server_scrollview")?.GetBelow<ScrollView>(withInactive: true)?.ResetPosition();
    }

    public override void Click(Node obj)
    {
        switch (obj.Name)
        {
            case "btn_ok" or "head":
                CloseSelf();
                break;
            case "right_button":
                Turn(1);
                break;
            case "left_button":
                Turn(-1);
                break;
        }
    }

    private void Turn(int pages)
    {
        // With 3 pages the index stays within 0 to 2, so turning left on the first page only
        // redraws it.
        m_curIndex = Math.Clamp(m_curIndex + pages, 0, m_MaxCount - 1);
        InitWindowDetail();
    }
}
