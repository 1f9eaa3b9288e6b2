namespace Client;

/// <summary>A long text that the player drags up and down: help, rules, tips. The node's box tells what is seen.</summary>
public sealed class TarvoTextScrollView : Component
{
    private const int Depth = 101;

    private Vector3 m_startPos;
    private float m_panelOff;
    private Panel? m_panel;

    /// <summary>Where the text can be taken hold of: all that is seen of it.</summary>
    private BoxCollider? _hold;

    public Node m_scrollviewRoot => Node;

    public static TarvoTextScrollView InitScrollViewContent(Node obj, Node content)
    {
        var view = obj.GetOrAdd<TarvoTextScrollView>();
        view.Init(content);
        return view;
    }

    public void Init(Node content)
    {
        if (content.Parent != Node)
        {
            content.SetParent(Node, false);
        }
        var isFirst = m_panel == null;
        m_panel = Node.GetOrAdd<Panel>();

        // The text belongs above the sheet that it is written on.
        m_panel.Depth = Math.Max(Depth, (Node.Parent?.GetAbove<Panel>()?.Depth ?? 0) + 1);
        if (_hold == null && Node.Get<BoxCollider>() is { } box)
        {
            (m_panel.Clips, m_panel.ClipSize, m_panel.ClipCenter) = (true, new(box.Size.X, box.Size.Y), new(box.Center.X, box.Center.Y));
            m_panel.ClipSoftness = default;
            _hold = box;
        }
        var scroll = Node.GetOrAdd<ScrollView>();
        scroll.Movement = ScrollMovement.Vertical;
        content.GetOrAdd<DragScroll>().ScrollView = scroll;
        if (isFirst)
        {
            (m_startPos, m_panelOff) = (Node.LocalPosition, m_panel.ClipOffset.Y);
        }
        RefreshPos();
    }

    protected override void OnLateFrame()
    {
        if (_hold != null && m_panel != null && new Vector3(m_panel.ClipCenter + m_panel.ClipOffset, 0) is var seen && seen != _hold.Center)
        {
            _hold.Center = seen;
        }
    }

    /// <summary>Back to the first lines.</summary>
    public void RefreshPos()
    {
        if (m_panel != null)
        {
            Node.Get<ScrollView>()?.Stop();
            Node.LocalPosition = m_startPos;
            m_panel.ClipOffset = m_panel.ClipOffset with { Y = m_panelOff };
        }
    }
}
