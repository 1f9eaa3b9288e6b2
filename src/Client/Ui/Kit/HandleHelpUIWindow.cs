/*
 * Fills the help window from m_helpWindowInfo at each opening. The scroll view is built on the
 * first opening only and kept, so RefreshPos runs each time, after the new text is in place.
 */
namespace Client;

/// <summary>The help of the window whose question mark was clicked.</summary>
public sealed class HandleHelpUIWindow : WindowRoot
{
    private TarvoTextScrollView? m_scrollView;

    protected override void Opened(int state)
    {
        SetLabel(GetTrans("txt_title"), m_helpWindowInfo?.helpTitle);
        SetLabel(GetTrans("content"), m_helpWindowInfo?.helpText);
        m_scrollView ??= TarvoTextScrollView.InitScrollViewContent(GetTrans("help_scrollview")!, GetTrans("content")!);
        m_scrollView.RefreshPos();
    }

    public override void Click(Node obj)
    {
        if (obj.Name is "bg_blk" or "closebtn")
        {
            CloseSelf();
        }
    }
}
