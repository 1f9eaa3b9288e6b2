namespace Client;

/// <summary>Keeps the picture of a camera that shows a part of a window with that window while it slides, and inside the screen.</summary>
public sealed class TarvoScrollViewStableCamera : Component
{
    private Vector3 m_pos;
    private Vector3 m_lastPos;
    private Node? m_parentTrans;
    private Vector4 m_rect;

    /// <summary>Takes the present place as the one where the picture fits.</summary>
    public void MarkData()
    {
        m_parentTrans = Node.Parent;
        m_pos = m_lastPos = m_parentTrans?.Position ?? default;
        m_rect = Node.Get<Camera>()?.Viewport ?? new(0, 0, 1, 1);
    }

    protected override void OnLateFrame()
    {
        if (m_parentTrans is not { IsDestroyed: false } parent || Node.Get<Camera>() is not { } camera || parent.Position == m_lastPos)
        {
            return;
        }
        m_lastPos = parent.Position;
        Vector2 screen = new(TarvoWindowMgr.Instance!.GetScreenWidth(), TarvoWindowMgr.Instance.GetScreenHeight());
        var shift = (parent.Position - m_pos) * (screen.Y / 2);
        var (x, offsetX) = Clamp(m_rect.X + (shift.X / screen.X), m_rect.Z, screen.X);
        var (y, offsetY) = Clamp(m_rect.Y + (shift.Y / screen.Y), m_rect.W, screen.Y);
        Node.LocalPosition = new(offsetX, offsetY, 0);
        camera.Viewport = new(x, y, m_rect.Z, m_rect.W);
    }

    /// <summary>Back into the screen; the camera looks aside by as much.</summary>
    private static (float Start, float Offset) Clamp(float start, float size, float units)
    {
        var inside = start < 0 ? 0 : Math.Min(start, 1 - size);
        return (inside, (inside - start) * units);
    }
}
