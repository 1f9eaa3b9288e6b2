namespace Client;

/// <summary>Turns its node while the mouse is dragged anywhere.</summary>
public sealed class DragRotateObject : Component
{
    /// <summary>Degrees for each pixel: x about the world's upright axis, y about its right one.</summary>
    public Vector2 m_rotateAxis = new(1, 0);

    private Vector2 m_prevPos;
    private bool m_isPress;

    protected override void OnFrame()
    {
        if (!m_isPress)
        {
            m_isPress = Input.WentDown(MouseButton.Left) && !Input.WentUp(MouseButton.Left);
        }
        else if (m_isPress = !Input.WentUp(MouseButton.Left))
        {
            var turn = (m_prevPos - Input.Pointer) * m_rotateAxis;
            Node.Rotation = Geometry.Rotation(turn.Y, 0, 0) * Geometry.Rotation(0, turn.X, 0) * Node.Rotation;
        }
        m_prevPos = Input.Pointer;
    }
}
