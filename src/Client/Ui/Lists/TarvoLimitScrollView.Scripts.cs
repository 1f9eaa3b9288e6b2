namespace Client;

/// <summary>What scripts may ask of any list. There is no camera for each list any more, so what only concerned that does nothing.</summary>
public sealed partial class TarvoLimitScrollView
{
    private int m_InBatchLayer;

    /// <summary>Moves the list, and fills the cells that come into sight.</summary>
    /// <param name="cameraPos">The root's place; only the axis that scrolls counts.</param>
    /// <param name="isInitAll">Fill those again that stayed.</param>
    /// <param name="disableSpringPanel">End a running movement.</param>
    /// <param name="isNeedSelectCallBack">Tell the selected cell.</param>
    /// <param name="isNeedUnSelectCallBack">Tell the others.</param>
    public void RefreshCameraPosition(
        Vector3 cameraPos, bool isInitAll, bool disableSpringPanel = false, bool isNeedSelectCallBack = true, bool isNeedUnSelectCallBack = true)
    {
        if (_frame is { Root.IsDestroyed: false })
        {
            SetLookPosition(IsVertical ? new(0, cameraPos.Y, 0) : new(cameraPos.X, 0, 0), disableSpringPanel);
            Bind(isInitAll, isNeedSelectCallBack, isNeedUnSelectCallBack);
        }
    }

    public void SetLookPosition(Vector3 pos, bool isDisableSpringPanel)
    {
        if (isDisableSpringPanel)
        {
            _frame?.Scroll.Stop();
        }
        _frame?.LookAt(pos);
    }

    /// <summary>Puts the list into the layer of its window.</summary>
    public void SetDepth()
    {
        if (_frame != null)
        {
            m_InBatchLayer = TarvoUITools.FindWindowTrans(_frame.Root)?.Layer ?? m_InBatchLayer;
            WindowRoot.SetLayer(_frame.Root, m_InBatchLayer);
        }
    }

    public CenterOnChild? GetCenterOnChild() => m_centerOnChild;

    public DragCamera? getDraggableCamera() => null;

    public void UpdateCameraRect(float scale) { }

    public void ResetCameraBoxCollider() { }
}
