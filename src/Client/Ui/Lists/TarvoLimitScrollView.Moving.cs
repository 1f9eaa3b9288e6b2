namespace Client;

public sealed partial class TarvoLimitScrollView
{
    private bool m_isCanDrag = true;
    private bool m_CanClick = true;
    private string m_ClickName = "";

    /// <summary>Scrolls so that a cell stands at the beginning of what is seen.</summary>
    public int StartIndex
    {
        get => curStartIndex;
        set => ScrollTo(value / _side * Step);
    }

    /// <summary>Scrolls so that it stands at the end.</summary>
    public int EndIndex
    {
        get => curEndIndex;
        set => ScrollTo((((value / _side) + 1) * Step) - Seen);
    }

    /// <summary>Scrolls so that it stands in the middle, or as near as the list allows.</summary>
    public int FocusIndex
    {
        set => ScrollTo((((value / _side) + 0.5f) * Step) - (Seen / 2));
    }

    public void OnCenterOnIndex(int index, bool isInRange = true)
    {
        if (isInRange && m_centerOnChild != null && GetItem(index) is { } item)
        {
            m_centerOnChild.CenterOn(item);
        }
        else
        {
            FocusIndex = index;
        }
    }

    /// <summary>Follows the list in a bar.</summary>
    public void InitScrollBar(ScrollBar scrollbar) => _frame?.SetBar(scrollbar, IsVertical);

    public void SetScrollViewStoppedMoving(Action? action)
    {
        if (_frame != null)
        {
            _frame.Scroll.StoppedMoving = action;
        }
    }

    /// <summary>
    /// Tells when the player pulls the list past an end and lets go, to turn pages: -1 when its place is below the range that it has, 1 when
    /// above. So the start of a vertical list is -1, and that of a horizontal one 1.
    /// </summary>
    /// <param name="offset">How far past.</param>
    /// <param name="onDragFinished">Also called with 0.</param>
    public void InitDragTogglePage(float offset, Action<int>? onDragFinished)
    {
        if (_frame == null)
        {
            return;
        }
        var (before, behind) = IsVertical ? (-1, 1) : (1, -1);
        _frame.Scroll.DragFinished = () =>
        {
            onDragFinished?.Invoke(Scrolled < -MathF.Abs(offset) ? before : Scrolled > Math.Max(Length - Seen, 0) + MathF.Abs(offset) ? behind : 0);
        };
    }

    public void InitDragTogglePageForLua(float offset, string luaFunc) =>
        InitDragTogglePage(offset, page => WindowBaseLua.m_luaMgr?.CallLuaFunction(luaFunc, page));

    public void SetCanDrag(bool canDrag)
    {
        m_isCanDrag = canDrag;
        ApplyToAll();
    }

    /// <summary>Switches clicks on the items whose names hold a text; the others get the opposite.</summary>
    public void SetCanClickItem(bool canClick, string name = "")
    {
        (m_CanClick, m_ClickName) = (canClick, name);
        ApplyToAll();
    }

    /// <summary>Goes so far from the start, at once.</summary>
    public void ScrollTo(float scrolled)
    {
        if (_frame != null)
        {
            LookAt(scrolled);
            Bind(false, true, true);
        }
    }

    /// <summary>Goes there at once, but not past the ends.</summary>
    private void LookAt(float scrolled)
    {
        scrolled = Math.Clamp(scrolled, 0, Math.Max(Length - Seen, 0));
        _frame!.Scroll.Stop();
        _frame.LookAt(IsVertical ? new Vector3(0, scrolled, 0) : new Vector3(-scrolled, 0, 0));
    }

    private void ApplyToAll()
    {
        foreach (var item in m_usedTrans.Values)
        {
            Apply(item);
        }
    }

    private void Apply(Node item)
    {
        if (item.Get<DragScroll>() is { } drag)
        {
            drag.Enabled = m_isCanDrag;
        }
        if (item.Get<Collider>() is { } collider)
        {
            collider.Enabled = item.Name.Contains(m_ClickName) == m_CanClick;
        }
    }
}
