namespace Client;

/// <summary>Turns pages: each swipe goes to the page before or behind.</summary>
public sealed class TarvoDraggableCameraPage : SnappingCamera
{
    /// <summary>Items of a page along the way to scroll.</summary>
    public int curNum = 1;

    /// <summary>Items of a page across it.</summary>
    public int boxContaintRowCount = 1;

    /// <summary>The script function that is told each new page.</summary>
    public string m_luaChangePage = "";

    public int nowPage;

    public Vector2 ContentVec;

    public int maxPage
    {
        get
        {
            var items = rootForBounds == null ? 0 : GetChildCount(rootForBounds);
            return (int)MathF.Ceiling(items / (float)Math.Max(curNum * boxContaintRowCount, 1));
        }
    }

    private bool IsVertical => scale.Y > 0;

    public int GetChildCount(Node node) => ActiveChildren.Count(node);

    public Node? GetActiveChild(Node node, int index) => ActiveChildren.At(node, index);

    /// <param name="size">Of a page; zero takes it from the gap and the numbers of items.</param>
    public void SetPageSize(Vector2 size) =>
        ContentVec = size != default ? size : mGap * (IsVertical ? new Vector2(boxContaintRowCount, curNum) : new(curNum, boxContaintRowCount));

    public override bool CenterOnChild(int offset)
    {
        if (rootForBounds == null)
        {
            return false;
        }
        nowPage = Math.Max(0, Math.Min(nowPage + offset, maxPage - 1));
        CenterOn(IsVertical ? new Vector3(0, ContentVec.Y * nowPage, 0) : new(ContentVec.X * nowPage, 0, 0));
        return true;
    }

    public override void CenterOn(Vector3 position)
    {
        base.CenterOn(OnAxis(position));
        if (m_luaChangePage.Length > 0)
        {
            WindowBaseLua.m_luaMgr?.CallLuaFunction(m_luaChangePage, nowPage);
        }
    }

    /// <summary>A page never glides on.</summary>
    protected override bool IsShort(Vector2 distance) => true;

    protected override void OnFrame()
    {
        if (mPressed)
        {
            SpringPosition.Stop(Node);
            mScroll = 0;
        }
        else if (mJumpNextActive)
        {
            CenterOnChild(Direction(mDragDistance));
            EndGesture();
        }
        Spring.Dampen(ref mMomentum, 6, Clock.RealDelta);
    }
}
