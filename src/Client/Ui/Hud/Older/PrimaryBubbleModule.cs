/*
 * Turns chat events into speech bubbles that hang over actors. CreateModule hooks the add and
 * remove events and a window update; a message then goes through OnLine and UpdateBubbleInfoField
 * to SetBubbleInfoField, which fills the text, sizes the background and places the bubble. On each
 * window update MoveBubbleWithTarget places the live bubbles again and ages the set that holds
 * them.
 */
namespace Client;

/// <summary>Speech bubbles as widgets of the main screen, for when <see cref="HeadObjectSys.m_OpenSystem"/> is off.</summary>
public sealed class PrimaryBubbleModule : ModuleRoot
{
    private const int RowNumPixel = 18, m_charHeight = 21, m_maxWidth = 150, m_minHeight = 42, m_minWidth = 80, Edge = 12, OverLabel = 35;

    private readonly BubbleSet m_actorBubbleLabels = new(RessType.RT_UIItem, "chat_bubble_item");

    public Node m_bubbleRoot => GetTrans("bubbleroot")!;

    public void UpdateBubbleInfoField(SceneActor actor, BubbleMsg bubbleMsg)
    {
        if (m_actorBubbleLabels.Show(actor, m_bubbleRoot) is { } bubble)
        {
            SetBubbleInfoField(bubble, bubbleMsg);
        }
    }

    public void RemoveBubbleInfoField(SceneActor? actor, bool canDestroy) => m_actorBubbleLabels.Remove(actor, !canDestroy);

    protected override void CreateModule()
    {
        EventSys.Instance.AddHandler(Event.UI_Msg_AddOrUpdateBubbleMsg, OnLine);
        EventSys.Instance.AddHandler(Event.UI_Msg_RemoveBubbleMsg, RemoveBubbleInfoField);
        windowRoot!.RegisterUpdate(MoveBubbleWithTarget);
    }

    /// <summary>The background grows with the text.</summary>
    private static void SetBubbleItemBg(Node back, Label text, int bubbleId)
    {
        // Rows come from the printed height and count as one at least, so empty text still gets a
        // bubble. One row 60 wide gives a background of 92 by 42, since 21 + 12 is below the least
        // height; three rows give 162 by 75.
        var rows = Math.Max((int)MathF.Round(text.PrintedSize.Y / m_charHeight), 1);
        var width = rows == 1 ? Math.Max(MathF.Ceiling(text.PrintedSize.X), m_minWidth) : m_maxWidth;
        back.Get<Widget>()!.Size = new(width + Edge, Math.Max(m_minHeight, (rows * m_charHeight) + Edge));
        LoadUISprite(back, CChatSys.Instance.GetResByBubbleId(bubbleId)?.icon ?? "morenqipao2");
    }

    private void SetBubbleInfoField(ActorBubbleField bubble, BubbleMsg bubbleMsg)
    {
        var (node, text) = (bubble.m_bubbleTrans, bubble.m_bubbleTrans.FindDeep("txt_content")!.Get<Label>()!);
        // The width must be set before the text, since SetBubbleItemBg measures what was printed
        // at this width.
        text.Width = m_maxWidth;
        CChatSys.Instance.ShowChatContent_ContainEmotion(node, bubbleMsg.Msg, CChatSys.Instance.ReplaceEmotionBySpace(bubbleMsg.Msg, RowNumPixel), RowNumPixel);
        SetBubbleItemBg(node.FindDeep("bg")!, text, bubbleMsg.BubbleId);
        SetBubblePos(bubble);
    }

    private void MoveBubbleWithTarget()
    {
        foreach (var bubble in m_actorBubbleLabels.Live)
        {
            SetBubblePos(bubble);
        }
        m_actorBubbleLabels.Age();
    }

    private void SetBubblePos(ActorBubbleField bubble)
    {
        var (node, view) = (bubble.m_bubbleTrans, bubble.m_SceneActor.viewComponent);
        var top = (GetModuleByType(ModuleType.CommonHeadModuleType) as CommonHeadModule)?.GetHeadPos(bubble.m_SceneActor);
        var spot = WorldToScreenPos(top ?? view.position + new Vector3(0, view.height, 0));
        // The background's height lifts the bubble clear of its anchor, so the size must be known
        // by now; OverLabel is added when a head label gave the anchor.
        node.LocalPosition = spot + new Vector3(0, node.FindDeep("bg")!.Get<Widget>()!.Height + (top == null ? 0 : OverLabel), 0);
        if (spot.X >= int.MaxValue || !bubble.IsSpeakerThere)
        {
            node.SetActive(false);
        }
    }

    private void OnLine(SceneActor speaker, object line)
    {
        if (BubbleSet.LineOf(line) is { } message)
        {
            UpdateBubbleInfoField(speaker, message);
        }
    }
}
