/*
 * Builds a looping, self-centring list beneath a given drag node. The constructor creates a
 * clipped scroll node and, inside it, a content node that carries both the wrapping and the
 * centring component; it makes no items yet. GetScrollView then copies or destroys items until the
 * wanted number is held, and recentres. Filling is left to the callback handed to the wrapping
 * component, so GetScrollView itself writes no data into items. DestroyScroll detaches the
 * callbacks and leaves the nodes in place.
 */
namespace Client;

/// <summary>An endless list in a drag area: a few items that come round again, with the nearest one in the middle.</summary>
public sealed class TarvoScollViewNormal
{
    private const float Stiffness = 13;
    private const float FadeUnits = 200;

    /// <summary>
    /// Shared by all instances, so each scroll node gets a different number in its name, which
    /// GetScrollName returns.
    /// </summary>
    private static int m_NameIndex;

    private readonly Node m_DragTrans;
    private readonly Node m_ScrollTrans;
    private readonly Node m_UIWrapTrans;
    private readonly Node m_fillobj;
    private readonly List<Node> m_objList = [];
    /// <summary>
    /// MoveToChoose multiplies this by a count relative to the present position: with a vertical
    /// step of -120, choosing 2 moves the content by +240.
    /// </summary>
    private readonly Vector3 m_itemVec;
    private readonly ScrollViewDirection m_direction;
    private readonly ScrollView _scroll;
    private readonly CenterOnChild _center;
    private int m_uiLayer;

    /// <param name="DragTrans">Its box is the part that is seen.</param>
    /// <param name="shift">The step from one item to the next.</param>
    /// <param name="fillObj">The template of an item.</param>
    /// <param name="direction">The way to scroll.</param>
    /// <param name="callBack">Fills an item for its slot.</param>
    /// <param name="finishedCallback">An item has arrived in the middle.</param>
    public TarvoScollViewNormal(
        Node DragTrans, Vector3 shift, Node fillObj, ScrollViewDirection direction, Action<Node, int>? callBack, Action? finishedCallback)
    {
        m_DragTrans = DragTrans;
        m_itemVec = shift;
        m_fillobj = fillObj;
        m_direction = direction;
        m_uiLayer = DragTrans.Layer;
        m_ScrollTrans = new("Scroll View" + m_NameIndex++, DragTrans);
        var panel = m_ScrollTrans.Add<Panel>();
        (panel.Clips, panel.Depth) = (true, 100);
        // Without a box the panel keeps the clip size it was created with.
        if (DragTrans.Get<BoxCollider>() is { } box)
        {
            panel.ClipSize = new(box.Size.X, box.Size.Y);
        }
        // Softness is set along the scroll axis only, so the sides across it get none.
        panel.ClipSoftness = IsVertical ? new(0, FadeUnits) : new(FadeUnits, 0);
        _scroll = m_ScrollTrans.Add<ScrollView>();
        _scroll.Movement = IsVertical ? ScrollMovement.Vertical : ScrollMovement.Horizontal;
        DragTrans.GetOrAdd<DragScroll>().ScrollView = _scroll;
        m_UIWrapTrans = new("UIWrap Content", m_ScrollTrans);
        var wrap = m_UIWrapTrans.Add<WrapContent>();
        (wrap.ItemSize, wrap.ItemMoved) = ((int)(IsVertical ? shift.Y : shift.X), callBack);
        _center = m_UIWrapTrans.Add<CenterOnChild>();
        (_center.onFinished, _center.springStrength) = (finishedCallback, Stiffness);
    }

    private bool IsVertical => m_direction == ScrollViewDirection.SVD_Vertical;

    /// <summary>Makes so many items. Those beyond go.</summary>
    public List<Node> GetScrollView(int count)
    {
        // A negative count would make RemoveRange throw, so it is treated as zero and empties the
        // list.
        count = Math.Max(count, 0);
        for (var i = m_objList.Count; i < count; i++)
        {
            var item = m_fillobj.Copy(m_UIWrapTrans);
            (item.Name, item.LocalPosition, item.LocalScale) = ($"{m_fillobj.Name}{i}", default, Vector3.One);
            // A copy may come from a template that is switched off.
            item.OwnActive = true;
            item.GetOrAdd<DragScroll>().ScrollView = _scroll;
            item.GetOrAdd<CenterOnClick>();
            if (item.Get<ButtonScale>() is { } scale)
            {
                scale.Enabled = false;
            }
            m_objList.Add(item);
        }
        foreach (var surplus in m_objList.Skip(count))
        {
            surplus.Destroy();
        }
        // Runs after the loop because Skip reads the list lazily. Going from 5 items to 3 destroys
        // those at 3 and 4, then removes two entries from index 3.
        m_objList.RemoveRange(count, m_objList.Count - count);
        m_uiLayer = m_DragTrans.Layer;
        SetDepth();
        _center.Recenter();
        // This is the live list, which the next call changes.
        return m_objList;
    }

    public void SetDepth()
    {
        // Applies the layer last read by the constructor or GetScrollView, to the drag node as
        // well.
        foreach (var node in m_objList.Append(m_DragTrans).Append(m_ScrollTrans).Append(m_UIWrapTrans))
        {
            node.Layer = m_uiLayer;
        }
    }

    public Node? GetCenterObj() => _center.centeredObject;

    public void MoveDirection(Vector3 vec) => _scroll.MoveAbsolute(vec);

    public int GetItemCount() => m_objList.Count;

    public void DestroyScroll()
    {
        _center.onFinished = null;
        // The content node may already have been destroyed along with its window.
        if (m_UIWrapTrans is { IsDestroyed: false } && m_UIWrapTrans.Get<WrapContent>() is { } wrap)
        {
            wrap.ItemMoved = null;
        }
    }

    public string GetScrollName() => m_ScrollTrans.Name;

    /// <summary>Jumps so many items along the list.</summary>
    public void MoveToChoose(int chooseIndex) =>
        _scroll.MoveRelative(IsVertical ? new(0, -chooseIndex * m_itemVec.Y, 0) : new(-chooseIndex * m_itemVec.X, 0, 0));
}
