namespace Client;

public delegate void JoystickTouchHandle(bool isPress, Vector2 vec);

/// <summary>The stick on the main screen: tells in each frame how far the finger is from its middle.</summary>
public sealed class JoystickTouch : Component, IPointerTarget
{
    public static JoystickTouchHandle? On_JoystickTouchUp, On_JoystickMove, On_JoystickTap;

    /// <summary>The camera that shows the stick.</summary>
    public static Camera? m_cam;

    /// <summary>Zero while nobody touches it.</summary>
    private Vector2 m_currentPos;

    public void OnPress(bool down)
    {
        if (!down)
        {
            On_JoystickTouchUp?.Invoke(false, default);
            m_currentPos = default;
            return;
        }
        On_JoystickTap?.Invoke(true, default);
        if (m_cam == null)
        {
            return;
        }
        Follow();
        const NewPlayerGuideConditionType ClickButton = NewPlayerGuideConditionType.ClickButton;
        if (NewPlayerGuideSys.Instance?.IsNeedTrigger(ClickButton) == true)
        {
            NewPlayerGuideSys.Instance.Trigger(ClickButton, [Node.Name, "play_ui_window", ""]);
        }
    }

    public void OnDrag(Vector2 delta) => Follow();

    protected override void OnEnabled() => m_currentPos = default;

    protected override void OnDisabled() => m_currentPos = default;

    protected override void OnLateFrame()
    {
        if (m_currentPos != default && m_cam != null && On_JoystickMove != null)
        {
            var middle = m_cam.WorldToScreen(Node.Position);
            On_JoystickMove(true, m_currentPos - new Vector2(middle.X, middle.Y));
        }
    }

    private void Follow() => m_currentPos = EventCamera.CurrentTouch?.Position ?? default;
}
