/*
 * Slides two black bars in and out whenever the movie mode event says so; CreateModule finds them
 * and subscribes, and InitModule hides them until the first event.
 */
namespace Client;

/// <summary>Black bars for a window that wants them during cut-scenes.</summary>
public sealed class MovieBlankModule : ModuleRoot
{
    private Node? m_top, m_bottom;

    public void ShowMovieBlank(bool show)
    {
        foreach (var bar in (Node?[])[m_top, m_bottom])
        {
            // Needed when hiding too, as the closing tween must be seen.
            bar?.SetActive(true);
            PlayTweenCallBack(bar, null, show, true, false);
        }
    }

    protected override void CreateModule()
    {
        (m_top, m_bottom) = (GetTrans("topBlank"), GetTrans("bottomBlank"));
        EventSys.Instance.AddHandler(Event.UI_Msg_MovieMode, ShowMovieBlank);
    }

    protected override void InitModule(bool isOpen, int state)
    {
        m_top?.SetActive(false);
        m_bottom?.SetActive(false);
    }
}
