/*
 * Shows pages of faces and sends the code of the clicked one to the chat input. Opened takes the
 * pages from CChatSys, builds the scroll view and lets FillPage name and fill the page nodes;
 * Click later finds the face through those names. Pages count from 1, so the node at index i of
 * page_list belongs to key i + 1 of m_emotionDic.
 */
namespace Client;

/// <summary>The faces, page beside page. A click puts one into the input.</summary>
public sealed class ChatEmotionWindow : WindowRoot
{
    private const string PageMark = "_EmotionPage";
    private const int Markers = 3;

    private static readonly Vector2 page_Scale = new(480, 240);

    private Dictionary<int, List<ResEmotionItem>> m_emotionDic = [];
    private TarvoScollView? emotion_page_scroll;
    private List<Node> page_list = [];
    private int cur_page = 1;

    protected override void Opened(int state)
    {
        // A page stays, whole, if at least one of its faces has ifAppear 1.
        m_emotionDic = CChatSys.Instance.GetEmotionDic().Where(page => page.Value.Exists(face => face.ifAppear == 1)).ToDictionary();
        if (m_emotionDic.Count == 0)
        {
            CloseSelf();
        }
        // Built on the first opening and kept, so DragFinished gets its handler only once.
        if (emotion_page_scroll == null)
        {
            emotion_page_scroll = new(
                GetTrans("scroll_view_root"), GetTrans("page_gameobject")!, page_Scale, ScrollViewDirection.SVD_Horizontal, 1, CurPage, specialScrollType: 1);
            // A swipe ends on a whole page, which then tells the markers.
            emotion_page_scroll.GetScrollView()!.DragFinished += () => emotion_page_scroll.GetCenterOnChild()?.Recenter();
        }
        page_list = emotion_page_scroll.GetScrollView(m_emotionDic.Count);
        for (var i = 0; i < page_list.Count; i++)
        {
            FillPage(page_list[i], i + 1);
        }
        SetSlider(cur_page);
    }

    public override void Click(Node obj)
    {
        if (obj.Parent?.Name.EndsWith(PageMark, StringComparison.Ordinal) == true)
        {
            // The slot's node name is its index in the page: node "3" under "2_EmotionPage" gives
            // m_emotionDic[2][3].
            ChatMainWindow.SendMsgToChatInput(ChatMoreType.Emotion, m_emotionDic[page_list.IndexOf(obj.Parent) + 1][CChatSys.NumberOf(obj.Name)].pCode);
            CloseSelf();
        }
        else if (obj.Name == "btn_bg")
        {
            CloseSelf();
        }
    }

    private void FillPage(Node page, int number)
    {
        page.Name = number + PageMark;
        for (var slot = 0; slot < page.ChildCount; slot++)
        {
            var face = m_emotionDic.GetValueOrDefault(number)?.ElementAtOrDefault(slot);
            // Slots beyond the page's faces are hidden, which also clears nodes used before.
            page.Children[slot].SetActive(face != null);
            LoadUISprite(page.Children[slot], face?.picture);
        }
    }

    private void CurPage(Node page, int key, int index) => SetSlider(cur_page = page_list.IndexOf(page) + 1);

    private void SetSlider(int page)
    {
        // A page outside 1 to 3 ends the loop at once and leaves the markers as they were.
        for (var i = 1; page is >= 1 and <= Markers && i <= Markers; i++)
        {
            SetActive(GetTrans("sliderRoot", $"white{i}"), i == page);
        }
    }
}
